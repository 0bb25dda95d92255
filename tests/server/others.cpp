// Whatever a player does of an evening, everybody else keeps what he has.
#include "battle/model/mg_def.hpp"
#include "core/records/all.hpp"
#include "engine/io/database.hpp"
#include "features/maker/wizard/create_stage_info.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "support/town_client.hpp"
#include <algorithm>
#include <gtest/gtest.h>

using enum API_battle_getBattleInfo::BattleDiv;
using enum API_gym_discipleUpdate::UPDATE_TYPE;
using enum API_maker_setStageStatus::Action;
using enum MGDef::RESULT;

namespace {

using Rows = std::vector<std::string>;

constexpr int tsubame = 50110001, ram = 1009, goldBottle = 20200005, resident = 1005, freeBattle = 4001,
              disciplesMatch = 4002;

APIParameters withDeck(APIParameters fields) {
    fields["deck_gp"] = std::to_string(tsubame);
    fields["deck_code"] = "1";
    return fields;
}

struct Others : testing::Test {
    /// All that the town keeps, as "TABLE column=value …", in order. Without its own notes, and without the answers for
    /// calls that are sent again.
    Rows rows() const {
        Rows tables, all;
        engine::Database file(town.playersFile());
        file.run("select name from sqlite_master where type = 'table' and name not like 'sqlite_%'", {},
                 [&](auto& row) { tables.push_back(row.text(0)); });
        std::erase(tables, "first_answer");
        for (auto& table : tables)
            file.run("select * from " + table, {}, [&](auto& row) {
                std::string text = table;
                for (int i = 0; i < row.size(); ++i) text += std::string(" ") + row.name(i) + "=" + row.text(i);
                if (!text.starts_with("note player=0 ")) all.push_back(text);
            });
        std::ranges::sort(all);
        return all;
    }

    /// Something has changed, but nothing that others have.
    void expectOthersKeepAll(const std::string& after) {
        const Rows before = std::exchange(all, rows());
        EXPECT_TRUE(all != before) << after << " did nothing";
        Rows lost;
        std::ranges::set_difference(others, all, std::back_inserter(lost));
        if (lost.empty()) return;
        ADD_FAILURE() << after << " changed " << lost.size() << " rows of others, as " << lost[0].substr(0, 300);
        std::erase_if(others, [&](auto& row) { return std::ranges::binary_search(lost, row); });
    }

    void arrange(TownClient& who, const std::string& setUps) {
        who.arrange(setUps);
        expectOthersKeepAll(setUps);
    }
    template <class R> Ref<R> does(TownClient& who, const APIParameters& fields = {}) {
        const auto answer = who.call<R>(fields);
        expectOthersKeepAll(AppWWWManager::getAPIPath(R::fields()));
        return answer;
    }

    /// The id of something that is his: "id from unit where player = ? and art = 'ram'".
    std::string idOf(const TownClient& who, const std::string& what) const {
        std::string id;
        engine::Database(town.playersFile()).run("select " + what, {std::to_string(who.id)}, [&](auto& row) {
            id = row.text(0);
        });
        EXPECT_NE(id, "") << what;
        return id;
    }

    /// He leaves something everywhere, which the next player's calls could spoil.
    void begins(TownClient& who, TownClient& guest) {
        arrange(who, "own skin-ram-snow, gem 900, bottle-gold 5, soul 99990; give soul 30, mini-oribe, golem; "
                     "send gym gem 5; made 3; found 紙の砦; cleared 100101 100102 100103; book quest won 20");
        const auto unit = idOf(who, "id from unit where player = ? and art = 'ram'"),
                   hero = idOf(who, "id from unit where player = ? and art = 'tsubame'"),
                   disciple = idOf(who, "max(id) from disciple where player = ?"),
                   stage = idOf(who, "max(code) from made_stage where author = ?"),
                   gym = idOf(who, "id from gym where master = ?");
        does<API_user_changeUserInfo::result>(who, {{"user_name", "ハル"}});

        does<API_chara_setDeckPosition::result>(
            who, {{"item_code", tsubame}, {"deck_code", 2}, {"position_code_1", hero}, {"position_code_2", unit}});
        does<API_chara_setDeckInfo::result>(who, {{"item_group_code", tsubame}, {"deck_code", 2}, {"deck_name", "夜"}});
        does<API_chara_setMainDeck::result>(who, {{"item_group_code", tsubame}, {"deck_code", 2}, {"change_type", 1}});
        does<API_unit_levelUp::result>(who, {{"chara_id", unit}});
        const auto units = who.call<API_unit_getList::result>()->aryCharaInfo;
        const auto skins = (*std::ranges::find(units, ram, &API_common::charaInfo::ITEM_CODE))->SKIN_LIST;
        does<API_chara_setSkin::result>(who, {{"chara_id", unit}, {"skin_item_code", skins[1]->ITEM_CODE}});
        for (auto action : {API_chara_updateMascot::Choose, API_chara_updateMascot::Rename})
            does<API_chara_updateMascot::result>(
                who, {{"chara_id", disciple}, {"action_div", action}, {"action_value", "こづち"}});

        does<API_bbs_sendMessage::result>(who, {{"bbs_type", API_bbs_getMessageList::World}, {"body", "やあ"}});
        does<API_bbs_goodMessage::result>(
            guest, {{"msg_id", idOf(who, "max(id) from post where writer = ?")}, {"good_flg", 1}});
        does<API_follow_updateStatus::result>(who, {{"status", 1}, {"target_user_id", resident}});
        does<API_follow_updateStatus::result>(guest, {{"status", 1}, {"target_user_id", who.id}});
        does<API_gym_request::result>(guest, {{"gym_id", gym}});
        does<API_gym_edit::result>(who, {{"gym_id", gym}, {"detail", "夜だけ"}});

        does<API_maker_setStageStatus::result>(who, {{"stage_code", stage}, {"action_div", Publish}});
        does<API_maker_startGame::result>(who, {{"stage_code", stage}});
        does<API_maker_startGame::result>(guest, {{"stage_code", stage}});
        does<API_gym_setWarStage::result>(who, {{"stage_code", stage}});
        does<API_maker_setFavorite::result>(
            guest, {{"war_stage_id", idOf(who, "id from dojo where author = ?")}, {"action_div", 1}});

        does<API_tutorial_manageProgress::result>(who, {{"pid", 210}});
        does<API_quest_startStage::result>(who, withDeck({{"stage_code", 100104}}));
        does<API_battle_getBattleInfo::result>(who, {{"battle_div", QuestBattle}});
        does<API_battle_setFormation::result>(who, {{"battle_div", QuestBattle}});
        does<API_quest_capture::result>(who,
                                        {{"c_item_cd", goldBottle}, {"d_order", 1}, {"boss_hp", 1}, {"turn_no", 1}});

        does<API_pvp_setLocation::result>(who, {{"deck_div", API_pvp_startGame::OwnDecks}});
        does<API_pvp_startGame::result>(who, withDeck({{"a_cd", freeBattle}, {"password", "ないしょ"}}));

        // He goes on with another device.
        const auto code = does<API_takeover_getCode::result>(who, {{"ctx", "settings"}})->takeOverCode;
        who.password =
            does<API_takeover_registerCode::result>(guest, {{"takeOverCode", code}, {"user_id", who.id}})->PASSWORD;
    }

    /// He ends all that, uses it up or takes it back.
    void ends(TownClient& who, TownClient& guest) {
        const auto gym = idOf(who, "id from gym where master = ?");
        does<API_present_receivePresent::result>(
            who, {{"reg_id1", idOf(who, "max(id) from present where player = ?")}, {"request_count", 1}});
        does<API_chara_selectOverlapProcessing::result>(
            who, {{"tmp_id", idOf(who, "id from stock where player = ?")}, {"result_div", 1}});
        does<API_battle_addUnitExp::result>(who);

        does<API_tutorial_manageProgress::result>(
            who, {{"pid", 211}, {"tmp_id", 6}, {"result_div", API_chara_selectOverlapProcessing::Crystals}});
        does<API_tutorial_manageProgress::result>(who, {{"pid", 220}});
        does<API_quest_endGame::result>(who, {{"v_div", WIN}, {"s_div", 1}});
        does<API_quest_getReward::result>(who, {{"stage_id", idOf(who, "id from run where player = ?")}});
        does<API_quest_startStage::result>(who, withDeck({{"stage_code", 100104}}));

        does<API_bbs_sendMessage::result>(
            who, {{"bbs_type", 0}, {"delete_msg_id", idOf(who, "max(id) from post where writer = ?")}});
        does<API_follow_search::result>(who, {{"status", API_follow_search::Followers}});
        does<API_blacklist_setList::result>(who, {{"target_uid", resident}, {"del_flg", 0}});

        does<API_maker_endGame::result>(
            who, {{"battle_id", idOf(who, "id from made_battle where player = ?")}, {"v_div", WIN}});
        does<API_maker_setStageStatus::result>(
            who, {{"stage_code", idOf(who, "max(code) from made_stage where author = ?")}, {"action_div", Delete}});
        const auto stage = idOf(who, "max(code) from made_stage where author = ?");
        does<API_gym_setWarStage::result>(who, {{"stage_code", stage}});
        CreateStageInfo edited(who.call<API_maker_getEditInfo::result>({{"stage_code", stage}}));
        edited.Election = {{4, ram}};
        does<API_maker_setEditInfo::result>(who, edited.SaveForm());

        does<API_gym_getDetail::result>(who);
        does<API_gym_discipleUpdate::result>(who, {{"gym_id", gym}, {"user_id", guest.id}, {"status", APPROVAL}});
        does<API_gym_discipleLeave::result>(guest, {{"user_id", guest.id}});
        does<API_gym_delete::result>(who, {{"gym_id", gym}});

        does<API_pvp_setLocationPoolStatus::result>(who, {{"status", API_pvp_setLocationPoolStatus::Gone}});
        does<API_pvp_endGame::result>(who);
        const int battle = does<API_pvp_startGame::result>(who, withDeck({{"a_cd", disciplesMatch}}))->bID;
        town.arrange("wait 3");
        does<API_battle_setFormation::result>(who, {{"battle_div", VersusBattle}, {"battle_id", battle}});
        town.arrange("wait 4");
        does<API_pvp_endGame::result>(who, {{"b_id", battle}, {"v_div", WIN}});
    }

    TestTown town;
    Rows all, others;
};

} // namespace

TEST_F(Others, KeepWhatTheyHaveWhateverAPlayerDoes) {
    town.arrange("stop; wait day; wait 1"); // so that no day begins meanwhile
    others = rows();                        // the residents'
    TownClient fumi(town, {}, "フミ"), mio(town, {}, "ミオ");
    begins(fumi, mio);
    others = rows();
    TownClient yui(town), haru(town, {}, "ハル");
    begins(yui, haru);
    ends(yui, haru);
}
