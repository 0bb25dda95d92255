// Towns that exist, after an update of the tables.
#include "battle/model/mg_def.hpp"
#include "core/records/battle.hpp"
#include "core/records/bbs.hpp"
#include "core/records/chara.hpp"
#include "core/records/common.hpp"
#include "core/records/gym.hpp"
#include "core/records/maker.hpp"
#include "core/records/present.hpp"
#include "core/records/pvp.hpp"
#include "core/records/quest.hpp"
#include "core/records/unit.hpp"
#include "core/records/user.hpp"
#include "engine/io/database.hpp"
#include "support/random_stage.hpp"
#include "support/town_client.hpp"
#include "support/town_tables.hpp"
#include <gmock/gmock.h>
#include <regex>

using enum API_battle_getBattleInfo::BattleDiv;

namespace {

namespace fs = std::filesystem;
using testing::ElementsAre, testing::StartsWith;

/// The built content, with tables of its own.
struct OwnTables : Shipped {
    OwnTables() {
        fs::create_directories(content + "/server/town");
        for (auto folder : {"", "/server"})
            for (auto& entry : fs::directory_iterator(BUILD_DIR "/content" + std::string(folder)))
                if (const auto place = content + folder + "/" + entry.path().filename().string(); !fs::exists(place))
                    fs::create_symlink(fs::absolute(entry.path()), place);
        takeBack();
    }
    void takeBack() {
        fs::copy(BUILD_DIR "/content/server/town", content + "/server/town",
                 fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    }
    /// `line`: the beginning of one, or of several.
    void replace(const std::string& table, const std::string& line, const std::string& by = "") {
        const std::string file = content + "/server/town/" + table + ".tsv", text = engine::files::read(file),
                          changed = std::regex_replace(text, std::regex("\n" + line + "[^\n]*"), by);
        EXPECT_NE(changed, text) << table << " has no " << line;
        engine::files::write(file, changed);
    }

    std::string content = root + "/own";
};

struct Updates : testing::Test {
    std::vector<std::string> presents() {
        std::vector<std::string> titles;
        const auto home = yui.call<API_user_mainPage::result>();
        for (auto& present : home->presentList)
            for (auto& good : present->PRESENT_ITEM_LIST)
                titles.push_back(present->PRESENT_TITLE + ": " + good->ITEM_NAME);
        return titles;
    }
    /// The rule under which a battle is shown.
    std::string ruleOf(int battle) {
        const auto record =
            yui.call<API_battle_getBattleInfo::result>({{"battle_div", WatchedBattle}, {"battle_id", battle}});
        return record->SKILL_INFO.empty() ? "" : record->SKILL_INFO[0]->SKILL_NAME;
    }

    OwnTables tables;
    LocalServer town{tables.content};
    TownClient yui{town, "stop; unwrapped; own mini-tanuki, ticket-versus 9; cleared 100101 100102 100103"}, sora{town};
};

} // namespace

TEST_F(Updates, ATownLosesNothingWhenRowsLeaveTheTablesAndComeBack) {
    yui.arrange("send gym mini-teru; send first-week gem 5; follow kinu; give soul 7");
    const auto home = yui.call<API_user_mainPage::result>();
    for (auto& disciple : home->miniCharaInfoList)
        if (disciple->MASCOT_FILE_PATH == "tanuki")
            yui.call<API_chara_updateMascot::result>(
                {{"chara_id", disciple->CHARA_ID}, {"action_div", API_chara_updateMascot::Choose}});
    APIParameters deck{{"deck_gp", 50110001}, {"deck_code", 1}, {"a_cd", 2001}};
    sora.arrange("own ticket-versus 9");
    const int battle = yui.call<API_pvp_startGame::result>(deck)->bID;
    deck["b_id"] = std::to_string(battle);
    sora.call<API_pvp_joinGame::result>(deck);
    for (auto* side : {&yui, &sora})
        side->call<API_battle_setFormation::result>({{"battle_div", VersusBattle}, {"battle_id", battle}});
    EXPECT_EQ(ruleOf(battle), "お月見の傘");
    deck["stage_code"] = "100104";
    EXPECT_EQ(yui.call<API_quest_startStage::result>(deck)->errorCd, 0);
    yui.arrange("own lantern");
    CreateStageInfo design(yui.call<API_maker_getEditInfo::result>({{"stage_code", 0}}));
    design.Title = "門", design.BackGroudId = 5;
    design.Election = {{4, copiesOf(*yui.call<API_unit_getList::result>(makersUnits)).at(0)}};
    const int made = yui.call<API_maker_setEditInfo::result>(design.SaveForm())->STAGE_CODE;
    engine::Database(town.playersFile())
        .run("insert into stock (player, art, skin) values (" + std::to_string(yui.id) + ", 'wolf', 'skin-ram-snow')");
    const auto owned = [&] { return std::tuple(yui.amount("soul"), yui.amount("gem"), yui.amount("star")); };
    const auto before = owned();

    tables.replace("goods", "mini-(teru|tanuki)");
    tables.replace("goods", "skin-ram-snow");
    tables.replace("shop-wares", "ram-snow");
    tables.replace("maker-options", "back\t5");
    tables.replace("home-presents", "first-week");
    tables.replace("versus-events", "moon");
    tables.replace("versus-titles", "[^\t]*\t[^\t]*\t[^\t]*\twins moon");
    tables.replace("quest-stages", "100104");
    tables.replace("folk", "kinu\t", "\nnew\t1099\t新顔\t石がき\t2\t160\t1\t2\t6\t-\tnever\t0\t-\tstar-1\tmini-fumi");
    for (int start : {1, 2}) {
        town.restart();
        EXPECT_THAT(presents(), ElementsAre("七夜のともしび: ジェム")) << start;
        EXPECT_EQ(yui.call<API_user_mainPage::result>()->miniCharaInfoList.size(), 1u);
        EXPECT_FALSE(yui.call<API_common_getGlobalInfo::result>()->battleInfo);
        EXPECT_EQ(ruleOf(battle), "お月見の傘");
        EXPECT_THAT(town.arrange("playing", 1099), StartsWith("石がき: "));
        yui.call<API_pvp_getBattleList::result>({{"list_type", API_pvp_getBattleList::ListType::MirvekAndFollow}});
        const int trial = yui.call<API_maker_startGame::result>({{"stage_code", made}})->battle_id;
        const APIParameters onIt{{"battle_div", StageBattle}, {"battle_id", trial}};
        EXPECT_EQ(yui.call<API_battle_getBattleInfo::result>(onIt)->enemyDeckInfo.size(), 1u);
        EXPECT_EQ(owned(), before);
    }

    tables.takeBack();
    town.restart();
    EXPECT_THAT(presents(), ElementsAre("ジムからの届けもの: こてるのすけ", "七夜のともしび: ジェム"));
    EXPECT_EQ(yui.call<API_user_mainPage::result>()->miniCharaInfoList.size(), 2u);
    EXPECT_EQ(owned(), before);
}

TEST_F(Updates, HisLoginDaysAreShownThoughOneBroughtWhatIsNoMore) {
    yui.arrange("send every-week skin-ram-snow");
    tables.replace("goods", "skin-ram-snow");
    tables.replace("shop-wares", "ram-snow");
    town.restart();
    const auto home = yui.call<API_user_mainPage::result>();
    ASSERT_EQ(home->loginCampList.size(), 2u);
    EXPECT_EQ(home->loginCampList[1]->itemList[0]->itemInfo->ITEM_NAME, "ヒーローチケット");
}

TEST_F(Updates, ACampaignThatHasLostItsGoodsBringsNothing) {
    tables.replace("home-presents", "every-week", "\nevery-week\tlogin, again and again\t99\tまいばんの灯り\t\t");
    town.restart();
    yui.arrange("unwrapped; wait 1d");
    EXPECT_THAT(presents(), testing::Each(testing::Not(StartsWith("まいばんの灯り"))));
}

TEST(Tables, TheBuildHearsWhichLineTheTownCanNotRead) {
    OwnTables tables;
    tables.replace("shop-boxes", "(moon\t[^\n]*)crane moth", "\n$1crane, moth");
    const std::string said = tables.root + "/said";
    EXPECT_NE(std::system((BUILD_DIR "/server -check -content " + tables.content + " 2>" + said).c_str()), 0);
    EXPECT_THAT(engine::files::read(said), testing::ContainsRegex("shop-boxes.tsv:[0-9]+: there is no unit 'crane,'"));
}

TEST_F(Updates, AResidentPlaysTheDeckThatTheTableNamesNow) {
    constexpr int maru = 1021;
    const std::string first = town.arrange("playing", maru);
    tables.replace("folk", "maru\t1021\t豆腐屋マル\t豆腐の角",
                   "\nmaru\t1021\t豆腐屋マル\t石がき\t2\t150\t18\t39\t6\tnagaya\tback\t0\t-\tstar-1\tmini-fumi");
    town.restart();
    EXPECT_THAT(town.arrange("playing", maru), StartsWith("石がき: "));
    tables.takeBack();
    town.restart();
    EXPECT_EQ(town.arrange("playing", maru), first);
}

TEST_F(Updates, AResidentsPostAndGymAreWordedAsTheTablesHaveThemNow) {
    yui.arrange("join ishidan");
    tables.replace("posts", "world\takari", "\nworld\takari\t-1\t15\t灯りを直しました。");
    tables.replace("gyms", "ishidan\t", "\nishidan\t101\t石段道場\t1\tall 1\t三百一段。\t{name}、来たか。\t-");
    town.restart();
    EXPECT_EQ(yui.call<API_gym_getDetail::result>()->gymInfo->detail, "三百一段。");
    const auto board = yui.call<API_bbs_getMessageList::result>({{"bbs_type", API_bbs_getMessageList::World}});
    EXPECT_EQ(board->BbsList[0]->BODY, "灯りを直しました。");
}

TEST_F(Updates, GymsStayTheirFoundersWhoeverComesOrGoes) {
    yui.arrange("found 灯籠組");
    const int hers = firstFounded();
    tables.replace("gyms", "shima\t",
                   fmt::format("$&\nnew\t{}\t新道場\t1\tall 1\tようこそ。\t{{name}}、よく来た。\t-", hers));
    tables.replace("folk", "shino\t");
    tables.replace("maker-stages", "[^\t]*\t[^\t]*\tshino"); // a new day asks for the author of each
    town.restart();
    for (auto [gym, isAnswered] : {std::pair{hers, false}, {103, true}}) { // ユイ is asked, and nobody in place of シノ
        sora.call<API_gym_request::result>({{"gym_id", gym}});
        town.arrange("wait 6m");
        const auto requests = sora.call<API_gym_getDetail::result>()->waitingGymInfo;
        EXPECT_EQ(requests.empty(), isAnswered) << gym;
        sora.call<API_gym_discipleLeave::result>({{"user_id", sora.id}});
    }
    EXPECT_EQ(yui.call<API_gym_getDetail::result>()->gymInfo->detail, "よろしくお願いします。") << "not the new one's";
}

TEST_F(Updates, AnOlderFileGoesOnWithTheColumnsThatItLacks) {
    for (const char* older : {"alter table stock drop column skin", "pragma user_version = 2"})
        engine::Database(town.playersFile()).run(older);
    town.restart();
    EXPECT_EQ(yui.amount("ticket-versus"), 9);
    yui.arrange("give wolf");
    EXPECT_EQ(yui.arrange("stock"), "wolf 1");
}

TEST_F(Updates, TheTimesOfAnOlderFileFollowTheMachinesClock) {
    const auto sent = [&] {
        std::int64_t sent = 0;
        engine::Database(town.playersFile()).run("select max(sent) from present", {}, [&](auto& row) {
            sent = std::stoll(row.text(0));
        });
        return sent;
    };
    engine::Database older(town.playersFile()); // it has no type of their own
    older.run("pragma writable_schema = on");
    older.run("update sqlite_master set sql = replace(replace(sql, ' time,', ' integer,'), ' time)', ' integer)')");
    town.restart();
    yui.arrange("send late; wait -3h");
    presents();
    EXPECT_LE(sent(), std::stoll(town.arrange("now")));
}

TEST_F(Updates, AQuestThatHasLostItsLastWaveEndsWithTheOneBefore) {
    const int id =
        yui.call<API_quest_startStage::result>({{"stage_code", 100104}, {"deck_gp", 50110001}, {"deck_code", 1}})
            ->stage_id;
    const auto winsWave = [&] {
        yui.call<API_battle_getBattleInfo::result>({{"battle_div", QuestBattle}, {"stage_id", id}});
        yui.call<API_battle_setFormation::result>({{"battle_div", QuestBattle}});
        return yui.call<API_quest_endGame::result>({{"v_div", MGDef::RESULT::WIN}, {"s_div", 1}})->quest_status;
    };
    using enum API_common_getGlobalInfo::BATTLE_STATUS;
    EXPECT_EQ(winsWave(), STATUS_QUEST_WAIT_NEXT);
    EXPECT_EQ(winsWave(), STATUS_QUEST_WAIT_NEXT);
    tables.replace("quest-waves", "100104\tかまどの前");
    town.restart();
    EXPECT_TRUE(yui.call<API_common_getGlobalInfo::result>()->battleInfo);
    EXPECT_EQ(yui.call<API_quest_getAreaList::result>()->areaList.size(), 2u);
    EXPECT_EQ(winsWave(), STATUS_QUEST_REWARD);
}
