#include "app/app_data_parsers.hpp"
#include "app/app_save_data.hpp"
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

TEST(AppDataParsers, RowsKeepTheirColumns) {
    RowMap row;
    for (auto& column : ParsedInfo_TestSkillMaster::columns()) row.add(column.name, "007");
    ParsedInfo_TestSkillMaster skill;
    skill.Convert(row);
    EXPECT_EQ(skill._skill_effect[4], 7);
    EXPECT_EQ(skill._skill_name, "007");
    EXPECT_EQ(skill.Revert()["SKILL_EFFECT_4"], "7");
}
