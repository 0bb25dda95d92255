#include "ui/screens.hpp"
#include "app/battle_entry.hpp"
#include "core/records/gym.hpp"
#include "pages/tq_stack_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/calls.hpp"
#include "support/current_pages.hpp"
#include "support/home.hpp"
#include "support/reader.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct GameScreens : testing::Test {
    Player player;
    void SetUp() override {
        ASSERT_TRUE(player.goesHome());
        knowsTheTown(player);
    }
    bool goes(const char* screen, const char* page) {
        TQUISystemManager::setScreenChange(screen);
        return player.waitsFor(page, 5);
    }
    bool declines() {
        for (auto* button : {"btNo", "btOk"})
            if (!player.until([&] { return player.isAsked(); }) || !player.tap(button)) return false;
        return player.server.always(""), player.waitsFor("UIPageTitle_Main");
    }
};

} // namespace

TEST_F(GameScreens, TheGymOpensByWhatThePlayerBelongsTo) {
    Calls calls("gym/getDetail");
    player.server.next(R"(result={"gymInfo":{"id":0},"waitingGymInfo":[{"id":5}],"myAgentPolicy":2})");
    ASSERT_TRUE(goes("RES_ID_UISCREENGYM", "UIPageGym_Unassigned"));
    EXPECT_THAT(calls.sent("user_id"), ElementsAre(AccountManager::Instance().UserID.get()));
    EXPECT_EQ(*currentPages().Stack().get<int>("AGENT_POLICY"), 2);
    EXPECT_EQ((*currentPages().Stack().get<List<API_common::gymInfo>>())[0]->id, 5);
    ASSERT_TRUE(goes("RES_ID_UIScreenMypage", "UIPageMypage_Main"));

    player.server.arrange("join ishidan");
    ASSERT_TRUE(goes("RES_ID_UISCREENGYM", "UIPageGym_Top"));
    EXPECT_TRUE(Reader::reads("石段道場"));
    ASSERT_TRUE(goes(SCREEN_LIST::MYPAGE, "UIPageMypage_Main"));

    player.server.next(R"(result={"ErrorInfo":{"errorCode":1,"errorMessage":"解散しました"}})");
    ASSERT_TRUE(goes("RES_ID_UISCREENGYM", "UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "解散しました");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageMypage_Main", 5));

    player.server.always("status=500");
    TQUISystemManager::setScreenChange("RES_ID_UISCREENGYM");
    EXPECT_TRUE(declines());
}

TEST_F(GameScreens, LeavingTheFormationKeepsItsHeroAndRefreshes) {
    Calls heroes("chara/setMainDeck");
    const std::pair<const char*, int> visits[] = {
        {SCREEN_LIST::FORMATION, -1}, {SCREEN_LIST::FORMATION, 1001}, {"RES_ID_UISCREENPARTYSELECT", 1002}};
    for (auto [screen, hero] : visits) {
        ASSERT_TRUE(goes(screen, "UIPageFormation_Main"));
        TQStackManager::set("STACK_LAST_SELECT_HERO", hero);
        ASSERT_TRUE(goes(SCREEN_LIST::MYPAGE, "UIPageMypage_Main"));
    }
    EXPECT_THAT(heroes.sent("item_group_code"), ElementsAre("1001", "1002"));
    EXPECT_THAT(heroes.sent("change_type"), ElementsAre("1", "1"));

    Calls refreshes("common/getGlobalInfo");
    ASSERT_TRUE(goes(SCREEN_LIST::FORMATION, "UIPageFormation_Main"));
    BattleEntry::Save(std::make_shared<Competition_Data>(Competition_Data{.BTType = BattleType::PvP}));
    ASSERT_TRUE(goes("RES_ID_UISCREENCHARACTERSELECT", "UIPageCharacterSelect"));
    ASSERT_TRUE(goes(SCREEN_LIST::FORMATION, "UIPageFormation_Main"));
    EXPECT_EQ(refreshes.sent("uid").size(), 2u);

    player.server.always("status=500");
    TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    EXPECT_TRUE(declines());
}

TEST(EveryScreen, ThatABannerCanNameHasItsPageItsMusicAndAWayHome) {
    Player player;
    ASSERT_TRUE(player.goesHome("cleared 100101"));
    knowsTheTown(player);
    const struct {
        std::string screen, page, music, wayOut = "btMain";
    } screens[] = {
        {"QUESTSELECT", "UIPageQuestSelect", "QUEST"},
        {"HEROESQUESTSELECT", "UIPageHeroesQuestSelect", "QUEST"},
        {"DALVORA", "UIPageDalvoraList", "EVENT_BATTLE"},
        {"SHOP", "UIPageShop_Main", "SHOP"},
        {"FORMATION", "UIPageFormation_Main", "HOME"},
        {"PARTYSELECT", "UIPageFormation_Main", "HOME"},
        {"EMBLEMEDITOR", "UIPageEmblemEditor", "HOME", "BackButton"},
        {"FREEBATTLE", "UIPageFreeBattle_Top", "HOME"},
        {"WATCHING", "UIPageWatching_Main", "HOME"},
        {"MIRVEK", "UIPageMirvek_Top", "HOME"},
        {"BLACKLIST", "UIPageCommon_OkDialog", "HOME", "btOk"}, // it says that nobody is blocked
        {"GYM", "UIPageGym_Unassigned", "HOME"},
        {"STAGEMAKER", "UIPageStageMaker_Top", "HOME"},
        {"OTHER", "UIPageOther_Top", "HOME"},
        {"GEM", "UIPageGem", "HOME", "btnClose"},
        {"MISSION", "UIPageMission_Main", "HOME", "btnClose"},
    };
    for (auto& to : screens) {
        TQAudioManager::Play("RES_ID_BGM_RESULT_LOSS"); // whatever played before
        player.plays(0.1);
        TQUISystemManager::setScreenChange("RES_ID_UISCREEN" + to.screen);
        ASSERT_TRUE(player.waitsFor(to.page, 10)) << to.screen << " has " << player.page();
        EXPECT_TRUE(player.until([&] { return TQAudioManager::GetCurrentBGMResID() == "RES_ID_BGM_" + to.music; }, 3))
            << to.screen;
        ASSERT_TRUE(player.until([&] { return player.tap(to.wayOut); }, 3)) << to.screen;
        ASSERT_TRUE(settlesAtHome(player)) << to.screen;
    }
}
