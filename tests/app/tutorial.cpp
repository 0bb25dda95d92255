#include "app/battle_entry.hpp"
#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "app/tutorial/tutorial_settings.hpp"
#include "engine/io/attribution.hpp"
#include "features/quest/doors/ui_page_tutorial_tips_disp.hpp"
#include "services/adjust.hpp"
#include "support/calls.hpp"
#include "support/home.hpp"
#include "support/stand_ins.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/stages/select_stage_info.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using Tutor = AppTutorialManager;

namespace {

const std::string script = R"("talkList":[{"talk_data":"{\"talkData\":{\"10\":{\"text\":\"こんばんは。\"}}}"}])";
const std::string deck = R"("battleDeckInfo":[{"DECK_ORDER":1,"POSITION_CODE":-1},{"DECK_ORDER":1,"POSITION_CODE":4},)"
                         R"({"DECK_ORDER":1,"POSITION_CODE":5},{"DECK_ORDER":2,"POSITION_CODE":0},)"
                         R"({"DECK_ORDER":3,"POSITION_CODE":-2}])";

/// A registered player at the title, with every step of the tutorial before him.
struct Tutorial : testing::Test {
    Player player;
    void SetUp() override {
        standIn(player, {"UIScreenMainGame", "UIScreenQuestSelect", "UIScreenStageProgress", "UIScreenElection",
                         "UIScreenShop", "UIScreenFormation", "UIScreenResult", "UIPageTutorial_TipsDisp"});
        TutorialSettings::Instance()->onlySteps.reset();
        player.registers();
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    }
    ~Tutorial() override { TutorialSettings::Reload(); }

    static Tutor& tutor() { return *Tutor::Instance(); }
    static std::string stored() { return AccountManager::Instance().TutorialStep; }
    static void store(const std::string& step) {
        AccountManager::Instance().TutorialStep = step;
        tutor().UpdateTutorialStep();
    }

    /// Does something that leads to another screen, and tells its name once a page of it is free.
    std::string leadsTo(const std::function<void()>& act) {
        Handle<TQUIContentBase> before = &currentScreen();
        act();
        return player.until([&] { return !before && !player.page().empty(); }, 20) ? currentScreen().name() : "nowhere";
    }
    std::string resumes(const std::string& step) {
        return leadsTo([&] { store(step), tutor().StartTutorial(currentPages()); });
    }
    std::string next() {
        return leadsTo([] { tutor().CallNextStep(currentPages()); });
    }
};

} // namespace

TEST_F(Tutorial, LeadsThroughAllItsSteps) {
    static std::vector<std::string> milestones;
    auto desktop = std::exchange(engine::attribute, [](auto& told) { return milestones.push_back(told.token), true; });
    for (auto& [event, token] : AdjustSettings::Instance()->tokens) token = event.substr(event.rfind('_') + 1);
    Calls progress("tutorial/manageProgress");
    player.server.always(R"(result={"totalCount":1,)" + script + "}");

    const struct {
        std::string step, screen, page = {}, story = {}, talk = {};
    } steps[] = {
        {"30", "UIScreenTalkStory", "UIPageTalk_StoryMovieBack", "movie_StoryBack"},
        {.step = "40", .screen = "UIScreenMainGame", .talk = "UIPageTutorial_BattleTalk"},
        {"50", "UIScreenTalkStory", "UIPageTalk_StoryMovieBack", "movie_StoryBackCut"},
        {"60", "UIScreenTutorial", "UIPageTutorial_TipsDisp"},
        {"70", "UIScreenQuestSelect"},
        {"80", "UIScreenTalkStory", "UIPageTalk_Story", "movie_StoryBack"},
        {.step = "90", .screen = "UIScreenStageProgress", .talk = "UIPageTutorial_ElectionTalk"},
        {.step = "100", .screen = "UIScreenElection", .talk = "UIPageTutorial_ElectionTalk"},
        {.step = "110", .screen = "UIScreenMainGame", .talk = "UIPageTutorial_BattleTalk"},
        {"130", "UIScreenTalkStory", "UIPageTalk_StoryMovieBack", "movie_StoryBackCut"},
        {"150", "UIScreenQuestSelect"},
        {"180", "UIScreenTalkStory", "UIPageTalk_StoryMovieBack", "movie_StoryBackCut"},
        {.step = "190", .screen = "UIScreenMypage", .talk = "UIPageTalk_TipsTalk"},
        {.step = "200", .screen = "UIScreenShop", .talk = "UIPageTutorial_ElectionTalk"},
        {"210", "UIScreenShop"},
        {.step = "220", .screen = "UIScreenShop", .talk = "UIPageTutorial_ElectionTalk"},
        {.step = "230", .screen = "UIScreenMypage", .talk = "UIPageTalk_TipsTalk"},
        {"240", "UIScreenFormation"},
        {.step = "250", .screen = "UIScreenMypage", .talk = "UIPageTalk_TipsTalk"},
    };
    store("S0010_OPENING");
    std::vector<std::string> told;
    for (auto& step : steps) {
        SCOPED_TRACE(step.step);
        // A talk goes on by its own end; on other pages he taps again and again.
        const bool talks = player.page().find("Talk") != std::string::npos;
        ASSERT_EQ(leadsTo([&] {
                      Handle<TQUIContentManager> pages = &currentPages();
                      for (int taps = 0; pages && taps < 200; ++taps, player.plays(0.1))
                          talks ? player.screen.tap({0, -400}) : tutor().CallNextStep(*pages);
                  }),
                  step.screen);
        EXPECT_EQ(stored(), told.emplace_back(step.step));
        if (!step.page.empty()) EXPECT_EQ(player.page(), step.page);
        if (!step.story.empty())
            EXPECT_EQ(currentScreen().NeedSenderObject<UIPageTalk_AppTalk::Sender>()->PlayMovieName, step.story);
        if (step.step == "60")
            EXPECT_EQ(int(currentScreen().NeedSenderObject<UIPageTutorial_TipsDisp_Sender>()->TipsModeID), 4);
        EXPECT_EQ(tutor().isOnStateIdle_PlayTutorial(currentPages()), !step.talk.empty());
        if (!step.talk.empty()) ASSERT_TRUE(player.waitsFor(step.talk, 5));
    }
    EXPECT_TRUE(tutor().IsSameStep({Tutor::S0040_BATTLE, Tutor::S0250_MYPAGE}));

    tutor().CallNextStep(currentPages()); // the film, which goes on by itself
    ASSERT_TRUE(player.until([] { return tutor().IsTutorialEnd(); }));
    EXPECT_TRUE(settlesAtHome(player));
    EXPECT_FALSE(tutor().IsTutorialMode());
    told.insert(told.end(), {"260", "990"});
    EXPECT_EQ(progress.sent("pid"), told);
    EXPECT_THAT(milestones, ElementsAre("GAME", "GACHA", "CYCLE", "STORY"));
    engine::attribute = desktop, AdjustSettings::Reload();
}

TEST_F(Tutorial, GoesOnFromWhatIsStored) {
    Calls progress("tutorial/manageProgress");
    EXPECT_EQ(resumes("110"), "UIScreenMainGame");
    EXPECT_EQ(resumes("120"), "UIScreenResult");
    EXPECT_EQ(currentScreen().NeedSenderObject<UIScreenResult::Sender>()->_battleType, BattleType::Tutorial);
    EXPECT_EQ(next(), "UIScreenMypage") << "no step follows one that isn't listed";
    EXPECT_EQ(resumes("200"), "UIScreenShop");
    EXPECT_EQ(next(), "UIScreenShop");
    EXPECT_EQ(tutor().NowStep(), Tutor::S0220_SHOP) << "there was nothing to draw";
    EXPECT_THAT(progress.sent("pid"), ElementsAre("110", "120", "990", "200", "210", "220"));

    store("no step");
    EXPECT_EQ(stored(), "");
    EXPECT_EQ(tutor().NowStep(), Tutor::S0220_SHOP);
    store("990");
    EXPECT_FALSE(tutor().IsTutorialMode()) << "a finished account was taken over";

    TutorialSettings::Instance()->onlySteps = {"S0010_OPENING"};
    EXPECT_EQ(resumes("110"), "UIScreenMypage") << "this client doesn't play that step";
    EXPECT_EQ(stored(), "990");
}

TEST_F(Tutorial, HandsOutWhatTheServerHasPrepared) {
    Calls progress("tutorial/manageProgress");
    player.server.always(R"(result={"stageList":[{"QUEST_STAGE_CODE":970101}],"errorCode":3,"quest_div":2,)" + deck +
                         "}");
    store("130");
    ASSERT_EQ(next(), "UIScreenQuestSelect");
    EXPECT_EQ(tutor().getAPIReqwardResult()->errorCd, 3);
    auto battle = BattleEntry::GetData();
    EXPECT_EQ(battle->BTType, BattleType::Tutorial);
    EXPECT_EQ(battle->BTID, 0);
    EXPECT_EQ(battle->ChrDic, (std::map<int, int>{{1, 4}, {2, 0}}));
    EXPECT_EQ(battle->StageInfo->StageID, Tutor::STRATEGIST_TRIAL_STAGE_CODE);
    EXPECT_EQ(battle->BattleInfo->quest_div, 2);

    bool called = false;
    player.server.always("result={}");
    tutor().ReCallAPI(currentPages(), [&] { called = true; });
    ASSERT_TRUE(player.until([&] { return called; }));
    EXPECT_TRUE(tutor().getAPIStageListResult()->stageList.empty());
    EXPECT_EQ(BattleEntry::GetData()->BTType, BattleType::StrategistMastery);
    EXPECT_THAT(progress.sent("retry_flg"), ElementsAre("0", "1"));

    called = false, AccountManager::Instance().UserID = "";
    tutor().ReCallAPI(currentPages(), [&] { called = true; });
    EXPECT_TRUE(called) << "also without an account";
}

TEST_F(Tutorial, NoFailureKeepsThePlayer) {
    auto answers = [&](const char* button) {
        return player.until([&] { return player.isAsked() && player.tap(button); });
    };
    ASSERT_EQ(resumes("70"), "UIScreenQuestSelect");
    for (auto [orders, step] : {std::pair{"status=500", "70"}, {"json\nstatus=500", "80"}}) { // the step, or its story
        player.server.next(orders);
        tutor().CallNextStep(currentPages());
        ASSERT_TRUE(answers("btNo") && answers("btOk"));
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
        EXPECT_EQ(stored(), step);
    }

    // The server has no such story: it says so, and the next step comes.
    player.plays(2);
    player.server.always(R"(result={"ErrorInfo":{"errorCode":1}})");
    ASSERT_TRUE(player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(leadsTo([&] { player.tap("btOk"); }), "UIScreenStageProgress");

    Calls talks("common/getTalkData");
    player.server.always("result={}");
    EXPECT_EQ(leadsTo([] {
                  for (int idle = 0; idle < 2; ++idle) tutor().isOnStateIdle_PlayTutorial(currentPages());
              }),
              "UIScreenElection");
    EXPECT_THAT(talks.sent("talk_code1"), ElementsAre("90001"));
}

TEST_F(Tutorial, AStoryThatCantBePlayedCountsAsTold) {
    for (std::string broken : {R"({\"talkData\":{)", R"({\"talkData\":{\"20\":{}}})"}) {
        player.server.always(R"(result={"talkList":[{"talk_data":")" + broken + R"("}]})");
        EXPECT_EQ(resumes("80"), "UIScreenStageProgress") << broken;
    }
}

TEST_F(Tutorial, AStoryThatWasGivenUpAtTheTitleIsStillToCome) {
    player.server.next("json\nstatus=500");
    Handle<TQUIContentBase> title = &currentScreen();
    store("80"), tutor().StartTutorial(currentPages());
    for (auto button : {"btNo", "btOk"}) ASSERT_TRUE(player.until([&] { return player.tap(button); }));
    ASSERT_TRUE(player.until([&] { return !title && player.sees("UIPageTitle_Main"); }));
    player.server.always("result={" + script + "}");
    EXPECT_EQ(leadsTo([] { tutor().StartTutorial(currentPages()); }), "UIScreenTalkStory");
    EXPECT_EQ(stored(), "80");
}

TEST_F(Tutorial, HoldsFirstTimeTipsBack) {
    ASSERT_EQ(resumes("190"), "UIScreenMypage");
    currentPages().CurrentPage()->object()->name = "UIPageShop_Main"; // which has a tip
    UIPageCommon_OkDialog::openDialog(currentPages(), "", "");
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog") && player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageShop_Main"));
    EXPECT_EQ(AppTipsManager::Instance()->GetTipsTalkResourceID("UIPageShop_Main"), "200004");
}

TEST_F(Tutorial, ANoviceMissionBringsItsBattleAndItsReward) {
    using Missions = AppNoviceMissionManager;
    auto& missions = *Missions::Instance();
    Calls calls("tutorial/manageIntroQuest");
    player.server.always(R"(made result={"crossFireGauge":50,"CurrentGem":7,)" + deck + "," + script + "}");
    auto fetches = [&](Missions::STEP step, int area) {
        bool called = false;
        missions.CallNovicMissionAPI(step, area, [&] { called = true; });
        return player.until([&] { return called; });
    };
    for (auto [area, map, type] : {std::tuple{980102, 9801, BattleType::Novice},
                                   {900310, 9003, BattleType::Novice},
                                   {900410, 9003, BattleType::Novice},
                                   {970101, 9601, BattleType::Capture}}) {
        ASSERT_TRUE(fetches(Missions::STEP::BATTLE, area)) << area;
        auto battle = BattleEntry::GetData();
        EXPECT_EQ(std::tuple(battle->AreaID, battle->MapCode, battle->BTType), std::tuple(area, map, type));
        EXPECT_EQ(battle->NoviceInfo->crossFireGauge, 50);
        EXPECT_FALSE(missions.OnStateIdle_OtherPageOpenCheck(currentPages()));
        EXPECT_EQ(player.waitsFor("UIPageTutorial_BattleTalk", 1), type == BattleType::Capture);
    }
    calls.clear();
    ASSERT_TRUE(fetches(Missions::STEP::RESULT, 980102));
    EXPECT_EQ(missions.getAPIRewardResult()->CurrentGem, 7);
    EXPECT_EQ(BattleEntry::GetData()->AreaID, 970101);
    EXPECT_THAT(calls.sent("area_code"), ElementsAre("98010201"));
    EXPECT_THAT(calls.sent("pid"), ElementsAre("40"));
}

TEST(SelectStageInfo, TellsWhatTheStagesRecordDoes) {
    API_quest_getStageList::stageInfo stage{.CAPTURE_FLG = 1, .CONTINUE_DISABLED_FLG = 1};
    auto& task = stage.ACHIEVEMENT_INFO.add();
    task.ITEM_NAME = "ジェム", task.AMOUNT = 3;
    auto info = SelectStageInfoMapper::ToSelectStageInfo(stage);
    EXPECT_EQ(info->CostResID, "");
    EXPECT_EQ(info->BackgroundResID, "RES_ID_QUESTSCREEN_BG_LIST_00");
    EXPECT_FALSE(info->IsCaptured || info->IsContinue);
    EXPECT_EQ(info->RewardInfoList[0]->RewardText, "ジェム 3個");

    auto interrupted = SelectStageInfoMapper::ToSelectStageInfo(
        API_common_getGlobalInfo::stageInfo{.REQUIRE_FILE_PATH = 12, .OPEN_FLG = 1});
    EXPECT_EQ(interrupted->CostResID, "RES_ID_I12_ICON");
    EXPECT_TRUE(interrupted->IsUnlock && interrupted->IsContinue);
}
