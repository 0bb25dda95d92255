#include "app/app_data_parsers.hpp"
#include "app/app_save_data.hpp"
#include "battle/model/battle_save.hpp"
#include "core/util/tq_utility.hpp"
#include "engine/io/files.hpp"
#include "support/shipped.hpp"
#include <gtest/gtest.h>

TEST(AppSaveData, KeepsTheBattleUntilTheNextStart) {
    Shipped client;
    AppSaveData::Clear();
    AppSaveData::Load(); // no file yet
    AppSaveData::SetInt("COUNT", 2);
    AppSaveData::SetString("INPUT_DATA0", R"({"a":"\"b\""})");
    AppSaveData::SetFloat("RATE", 0.5f);
    AppSaveData::Save();
    AppSaveData::SetInt("COUNT", 3);
    AppSaveData::Remove("RATE");
    AppSaveData::Load();
    EXPECT_EQ(AppSaveData::GetInt("COUNT"), 2);
    EXPECT_EQ(AppSaveData::GetInt("INPUT_DATA0"), 0);
    EXPECT_EQ(AppSaveData::GetString("INPUT_DATA0"), R"({"a":"\"b\""})");
    EXPECT_EQ(AppSaveData::GetFloat("RATE"), 0.5f);

    std::string path = AppSaveData::Path() + AppSaveData::FileName;
    for (std::string damaged :
         {std::string("x"), TQUtility::EncryptRJ256("[]"), TQUtility::EncryptRJ256("{\"keys\":[1]}"),
          TQUtility::EncryptRJ256(R"({"keys":["a","a"],"values":["1","2"]})")}) {
        engine::files::write(path, damaged);
        EXPECT_ANY_THROW(AppSaveData::Load()) << damaged;
        EXPECT_EQ(AppSaveData::GetInt("COUNT"), 2);
    }
}

TEST(AppSaveData, NoWriteOfABattleOvertakesALaterOne) {
    Shipped client;
    IBattleSave& battle = AppSaveData::BattleSave();
    const auto saveTurn = [&](int turn, std::size_t weight) {
        battle.SetString("COUNT", std::to_string(turn));
        battle.SetString("WEIGHT", std::string(weight, 'x'));
        battle.Save();
    };
    saveTurn(1, 300'000);
    saveTurn(2, 0);
    battle.Load();
    EXPECT_EQ(battle.GetString("COUNT"), "2");

    saveTurn(3, 300'000);
    battle.Clear();
    battle.Save();
    const std::string atOnce = engine::files::read(AppSaveData::Path() + AppSaveData::FileName);
    EXPECT_LT(atOnce.size(), 100u) << "a kill now would bring the battle back";
    battle.Load();
    EXPECT_EQ(battle.GetString("COUNT"), "");
}

TEST(AppDataParsers, RowsKeepTheirColumns) {
    RowMap row;
    for (auto& column : ParsedInfo_TestSkillMaster::columns()) row.add(column.name, "007");
    ParsedInfo_TestSkillMaster skill;
    skill.Convert(row);
    EXPECT_EQ(skill._skill_effect[4], 7);
    EXPECT_EQ(skill._skill_name, "007");
    EXPECT_EQ(skill.Revert()["SKILL_EFFECT_4"], "7");
}
