#include "app/battle_entry.hpp"
#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/tutorial/app_tips_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/io/attribution.hpp"
#include "services/adjust.hpp"
#include "support/calls.hpp"
#include "support/current_pages.hpp"
#include "support/home.hpp"
#include "support/hooked.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/stages/select_stage_info.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using Tutor = AppTutorialManager;

namespace {

const std::string talk = "/appli/common/getTalkData.json";
const std::string script = R"("talkList":[{"talk_data":"{\"talkData\":{\"10\":{\"text\":\"こんばんは。\"}}}"}])";
const std::string deck = R"("battleDeckInfo":[{"DECK_ORDER":1,"POSITION_CODE":-1},{"DECK_ORDER":1,"POSITION_CODE":4},)"
                         R"({"DECK_ORDER":1,"POSITION_CODE":5},{"DECK_ORDER":2,"POSITION_CODE":0},)"
                         R"({"DECK_ORDER":3,"POSITION_CODE":-2}])";

/// A registered player at the title, with every step of the tutorial before him.
struct Tutorial : testing::Test {
    Player player;
    void SetUp() override {
        player.registers();
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    }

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
    Hooked hook(engine::attribute, [](auto& told) { return milestones.push_back(told.token), true; });
    for (auto& [event, token] : AdjustSettings::Instance()->tokens) token = event.substr(event.rfind('_') + 1);
    Calls progress("tutorial/manageProgress");

    const std::string story = "UIScreenTalkStory", movie = "UIPageTalk_StoryMovieBack", tip = "UIPageTalk_TipsTalk";
    const std::string battleTalk = "UIPageTutorial_BattleTalk", pageTalk = "UIPageTutorial_ElectionTalk";
    const struct {
        std::string step, screen, page, movie = {};
    } steps[] = {
        {"30", story, movie, "movie_StoryBack"},
        {"40", "UIScreenMainGame", battleTalk},
        {"50", story, movie, "movie_StoryBackCut"},
        {"60", "UIScreenTutorial", "UIPageTutorial_TipsDisp"},
        {"70", "UIScreenQuestSelect", "UIPageQuestSelect"},
        {"80", story, "UIPageTalk_Story"},
        {"90", "UIScreenStageProgress", pageTalk},
        {"100", "UIScreenElection", pageTalk},
        {"110", "UIScreenMainGame", battleTalk},
        {"130", story, movie, "movie_StoryBackCut"},
        {"150", "UIScreenQuestSelect", "UIPageQuestSelect"},
        {"180", story, movie, "movie_StoryBackCut"},
        {"190", "UIScreenMypage", tip},
        {"200", "UIScreenShop", pageTalk},
        {"210", "UIScreenShop", "UIPageCommon_GachaBox"},
        {"220", "UIScreenShop", pageTalk},
        {"230", "UIScreenMypage", tip},
        {"240", "UIScreenFormation", tip},
        {"250", "UIScreenMypage", tip},
    };
    store("S0010_OPENING");
    std::vector<std::string> told;
    for (auto& step : steps) {
        SCOPED_TRACE(step.step);
        ASSERT_EQ(leadsTo([&] { // asked for again and again, it skips no step
                      Handle<TQUIContentManager> pages = &currentPages();
                      for (int asks = 0; pages && asks < 200; ++asks, player.plays(0.1)) tutor().CallNextStep(*pages);
                  }),
                  step.screen);
        EXPECT_EQ(stored(), told.emplace_back(step.step));
        ASSERT_TRUE(player.until([&] { return player.tap("btAllBoard"), player.sees(step.page); })) << player.page();
        if (!step.movie.empty())
            EXPECT_EQ(currentScreen().NeedSenderObject<UIPageTalk_AppTalk::Sender>()->PlayMovieName, step.movie);
    }
    EXPECT_TRUE(tutor().IsSameStep({Tutor::S0040_BATTLE, Tutor::S0250_MYPAGE}));

    tutor().CallNextStep(currentPages()); // the film, which goes on by itself
    ASSERT_TRUE(player.until([] { return tutor().IsTutorialEnd(); }));
    EXPECT_TRUE(settlesAtHome(player));
    EXPECT_FALSE(tutor().IsTutorialMode());
    told.insert(told.end(), {"260", "990"});
    auto heard = progress.sent("pid"); // the maps ask for their step once more
    heard.erase(std::unique(heard.begin(), heard.end()), heard.end());
    EXPECT_EQ(heard, told);
    EXPECT_THAT(milestones, ElementsAre("GAME", "GACHA", "CYCLE", "STORY"));
    AdjustSettings::Reload();
}

TEST_F(Tutorial, GoesOnFromWhatIsStored) {
    Calls progress("tutorial/manageProgress");
    EXPECT_EQ(resumes("110"), "UIScreenMainGame");
    EXPECT_EQ(resumes("120"), "UIScreenResult");
    EXPECT_EQ(currentScreen().NeedSenderObject<UIScreenResult::Sender>()->_battleType, BattleType::Tutorial);
    EXPECT_EQ(next(), "UIScreenMypage") << "no step follows one that isn't listed";
    EXPECT_EQ(resumes("200"), "UIScreenShop");
    player.server.at(R"(/appli/tutorial/manageProgress.json 1 result={"totalCount":0})");
    EXPECT_EQ(next(), "UIScreenShop");
    EXPECT_EQ(tutor().NowStep(), Tutor::S0220_SHOP) << "there was nothing to draw";
    EXPECT_THAT(progress.sent("pid"), ElementsAre("110", "120", "990", "200", "210", "220"));

    store("no step");
    EXPECT_EQ(stored(), "");
    EXPECT_EQ(tutor().NowStep(), Tutor::S0220_SHOP);
    store("990");
    EXPECT_FALSE(tutor().IsTutorialMode()) << "a finished account was taken over";
}

TEST_F(Tutorial, HandsOutWhatTheServerHasPrepared) {
    Calls progress("tutorial/manageProgress");
    player.server.always(R"(result={"stageList":[{"QUEST_STAGE_CODE":970101}],"errorCode":3,"quest_div":2,)" + deck +
                         "}");
    store("130");
    tutor().CallNextStep(currentPages());
    ASSERT_TRUE(player.until([] { return stored() == "150"; }));
    EXPECT_EQ(tutor().getAPIReqwardResult()->errorCd, 3);
    auto battle = BattleEntry::GetData();
    EXPECT_EQ(battle->BTType, BattleType::Tutorial);
    EXPECT_EQ(battle->BTID, 0);
    EXPECT_EQ(battle->ChrDic, (std::map<int, int>{{1, 4}, {2, 0}}));
    EXPECT_EQ(battle->StageInfo->StageID, Tutor::STRATEGIST_TRIAL_STAGE_CODE);
    EXPECT_EQ(battle->BattleInfo->quest_div, 2);

    player.server.always("result={}");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); })); // the maps ask anew, and say that nothing has come
    EXPECT_TRUE(tutor().getAPIStageListResult()->stageList.empty());
    EXPECT_EQ(BattleEntry::GetData()->BTType, BattleType::StrategistMastery);
    EXPECT_THAT(progress.sent("retry_flg"), ElementsAre("0", "1"));

    bool called = false;
    AccountManager::Instance().UserID = "";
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
    player.server.at(talk + R"( 1 result={"ErrorInfo":{"errorCode":1}})" + "\n" + talk + " 2 result={}");
    ASSERT_TRUE(player.tap("btNext"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));

    // Nor has it that step's talk.
    Calls talks("common/getTalkData");
    ASSERT_TRUE(player.tap("btOk") && player.waitsFor("UIPageTutorial_ElectionTalk"));
    EXPECT_THAT(talks.sent("talk_code1"), ElementsAre("90001", "100001"));
}

TEST_F(Tutorial, AStoryThatCantBePlayedCountsAsTold) {
    for (std::string broken : {R"({\"talkData\":{)", R"({\"talkData\":{\"20\":{}}})"}) {
        player.server.at(talk + R"( 1 result={"talkList":[{"talk_data":")" + broken + R"("}]})");
        EXPECT_EQ(resumes("80"), "UIScreenStageProgress") << broken;
    }
}

TEST_F(Tutorial, AStoryThatWasGivenUpAtTheTitleIsStillToCome) {
    player.server.next("json\nstatus=500");
    Handle<TQUIContentBase> title = &currentScreen();
    store("80"), tutor().StartTutorial(currentPages());
    for (auto button : {"btNo", "btOk"}) ASSERT_TRUE(player.until([&] { return player.tap(button); }));
    ASSERT_TRUE(player.until([&] { return !title && player.sees("UIPageTitle_Main"); }));
    EXPECT_EQ(leadsTo([] { tutor().StartTutorial(currentPages()); }), "UIScreenTalkStory");
    EXPECT_EQ(stored(), "80");
}

TEST_F(Tutorial, HoldsFirstTimeTipsBack) {
    ASSERT_EQ(resumes("200"), "UIScreenShop");
    ASSERT_TRUE(player.waitsFor("UIPageTutorial_ElectionTalk") && closesFrontPage(player));
    player.plays(2);
    EXPECT_TRUE(player.sees("UIPageShop_Main"));
    EXPECT_EQ(AppTipsManager::Instance()->GetTipsTalkResourceID("UIPageShop_Main"), "200004") << "it is still to come";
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
                                   {900410, 9004, BattleType::Novice},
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
