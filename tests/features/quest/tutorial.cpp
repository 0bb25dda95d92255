// The first night, by touches. With LOOK=1 build/shots/tutorial-… keeps each page and each line.
#include "app/start/application_quit_yes_no_dialog.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/home.hpp"
#include "support/logged.hpp"
#include "support/pupil.hpp"
#include "support/traveller.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <random>
#include <span>

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;

namespace {

constexpr int everyStep[] = {30,  40,  50,  60,  70,  80,  90,  100, 110, 130, 150,
                             180, 190, 200, 210, 220, 230, 240, 250, 260, 990};

struct FirstNight : testing::Test {
    Player player;
    Pupil pupil{player};
    std::vector<int> steps; ///< that he has reached, each once

    void SetUp() override {
        Traveller traveller(player);
        ASSERT_TRUE(traveller.beginsTutorial()) << traveller.fault;
        player.server.arrange("dice 1");
    }
    void TearDown() override {
        if (HasFailure()) player.look("tutorial-failed");
    }

    /// `meanwhile`: in each frame, before he acts.
    testing::AssertionResult comesHome(const std::function<void()>& meanwhile = [] {}) {
        for (int step = -1; step != AppTutorialManager::FINAL_STEP;) {
            if (!player.until([&] { return meanwhile(), pupil.acts(), Pupil::step() != step; }, 900))
                return testing::AssertionFailure() << "stranded in step " << step << " on '" << player.page() << "'";
            steps.push_back(step = Pupil::step());
        }
        return testing::AssertionResult(settlesAtHome(player));
    }
};

} // namespace

TEST_F(FirstNight, LeadsFromTheFirstStartToTheHomePage) {
    Logged logged;
    std::string seen;
    int pictures = 0;
    auto looks = [&] {
        auto shown = [&] { return player.page() + std::to_string(Pupil::step()) + player.text("_talkTextLabel"); };
        if (!std::getenv("LOOK") || player.page().empty() || shown() == seen || Pupil::step() == 260) return;
        player.until([] { return Pupil::step() == 260; }, 1.6); // which passes by itself
        seen = shown();
        player.look(std::to_string(1000 + ++pictures).replace(0, 1, "tutorial-"));
    };
    pupil.he.onLine = [&] {
        const std::string line = player.text("_talkTextLabel");
        EXPECT_TRUE(lineFits(player)) << line;
        EXPECT_NE(TQAudioManager::GetCurrentBGMResID(), "RES_ID_BGM_RESULT_WIN")
            << line << ": in silence, once it ends";
    };
    ASSERT_TRUE(comesHome(looks));
    EXPECT_THAT(steps, ElementsAreArray(everyStep));
    EXPECT_THAT(logged.lines, ElementsAre(testing::HasSubstr("opening_movie"))); // a desktop plays no film
    EXPECT_EQ(player.server.amount("gem"), 250); // it has cost nothing, and paid nothing
}

TEST_F(FirstNight, RandomTapsStrandNobody) {
    std::mt19937 chance(std::getenv("SEED") ? std::atoi(std::getenv("SEED")) : 1);
    auto between = [&](int low, int high) { return float(low + int(chance() % (high - low))); };
    ASSERT_TRUE(comesHome([&] {
        if (Pupil::step() == 150 && MGManager::InitEnd()) return; // the trial is a real battle, with its menu
        if (chance() % 3 == 0) player.screen.tap({between(-320, 320), between(-568, 568)});
        if (Pupil::step() != AppTutorialManager::S0240_FORMATION) return;
        player.tap("btMain");
        EXPECT_NE(player.page(), "UIPageMypage_Main") << "he is shown his deck, and goes nowhere meanwhile";
    }));
    EXPECT_THAT(steps, ElementsAreArray(everyStep));
}

TEST_F(FirstNight, WhatHeIsShownCantBeSwipedAway) {
    std::string swiped;
    ASSERT_TRUE(comesHome([&] {
        const Handle frame = player.screen.world.root().belowActive<UIMaskObject_WidgetPickupFrame>();
        if (!frame || std::exchange(swiped, player.page()) == player.page()) return;
        player.plays(1); // it comes up
        if (!frame) return;
        const Vec2 at = frame->object()->worldPosition().xy();
        player.screen.drag(at, at - Vec2{250, 0}), player.screen.pointer.release();
        player.plays(2);
    }));
}

TEST_F(FirstNight, KilledInEachStepHeGoesOnFromIt) {
    std::map<int, int> frames;
    auto killedAfter = [](int step) { return step == AppTutorialManager::S0260_MOVIE ? 1 : 3; }; // a film ends at once
    ASSERT_TRUE(comesHome([&] {
        const int step = Pupil::step();
        if (player.page().empty() || step == AppTutorialManager::FINAL_STEP || ++frames[step] != killedAfter(step))
            return;
        player.start();
        ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    }));
    EXPECT_THAT(steps, ElementsAreArray(everyStep));
    for (int step : std::span(everyStep).first(std::size(everyStep) - 1))
        EXPECT_GE(frames[step], killedAfter(step)) << step;
}

TEST_F(FirstNight, TheTrialAndTheDrawCanBeTriedAgain) {
    auto reaches = [&](const char* page, int step = 150) {
        return player.until([&] { return (Pupil::step() == step && player.sees(page)) || (pupil.acts(), false); }, 900);
    };
    ASSERT_TRUE(reaches("UIPageMainGame") && pupil.he.fighter.waitsForHisTurn());
    ASSERT_TRUE(pupil.he.losesHisHero());
    ASSERT_TRUE(reaches("UIPageQuestSelect"));

    ASSERT_TRUE(reaches("UIPageGacha_ResultList", 210) && player.tap("btRetry")); // and draws once more
    ASSERT_TRUE(player.waitsFor("UIPageCommon_GachaBox"));
    ASSERT_TRUE(comesHome());
    EXPECT_EQ(player.server.amount("gem"), 250);
}

TEST_F(FirstNight, TheBubbleOverTheFirstBattleLeadsToItsCardsAndBack) {
    int cards = 0;
    for (std::string last : {"属性について", "召喚について", "突撃について"}) {
        ASSERT_TRUE(player.until([&] { return player.tap("btFukidasi") || (pupil.acts(), false); }, 300)) << last;
        ASSERT_TRUE(player.waitsFor("UIPageTutorial_TipsDisp"));
        EXPECT_FALSE(MGManager::Page<UIPageMainGame>()->IsCan3DTouch())
            << "what he does here isn't meant for the field";
        do player.plays(1), player.look("tips-" + std::to_string(++cards));
        while (player.tap("btRightArrow"));
        EXPECT_EQ(player.text("_tipsTitle"), last);
        EXPECT_EQ(player.text("_nextLabel"), "とじる");
        ASSERT_TRUE(player.tap("btNext") && player.waitsFor("UIPageTutorial_BattleTalk"));
        ASSERT_TRUE(player.until([&] { return !player.finds("btFukidasi") || (pupil.acts(), false); }));
    }
    EXPECT_EQ(cards, 5);
    EXPECT_TRUE(player.until([&] { return pupil.acts(), Pupil::step() == 50; }, 300));
}

TEST_F(FirstNight, HisFirstDeckStaysInViewUntilHeTapsOn) {
    const auto reaches = [&](auto test) { return player.until([&] { return test() || (pupil.acts(), false); }, 900); };
    ASSERT_TRUE(reaches([&] { return player.sees("UIPageElection"); }));
    EXPECT_FALSE(player.finds("_hint")) << "a tap on a card tells nothing in a lesson";
    ASSERT_TRUE(reaches([&] { return player.text("_talkTextLabel").starts_with("これが、きみの"); }));
    player.plays(10);
    player.look("tutorial-deck");
    EXPECT_EQ(Pupil::step(), AppTutorialManager::S0240_FORMATION);
    EXPECT_TRUE(reaches([] { return Pupil::step() == AppTutorialManager::S0250_MYPAGE; }));
}

TEST_F(FirstNight, AnAnswerThatIsCutIsAskedForAgain) {
    int failedIn = 0, asked = 0;
    ASSERT_TRUE(comesHome([&] {
        if (std::exchange(failedIn, Pupil::step()) != Pupil::step())
            player.server.at("/appli/tutorial/manageProgress.json 1 cut");
        asked += player.isAsked() && player.tap("btOk");
    }));
    EXPECT_THAT(steps, ElementsAreArray(everyStep));
    EXPECT_GT(asked, 15);
}

TEST_F(FirstNight, AStepThatCantGoOnIsToldAndLeftBehind) {
    const std::map<int, std::pair<int, const char*>> spoilt{
        // on the way to the next step: so many answers
        {30, {1, "spoilt=refused"}}, // no skill finds a target: the battle outlasts its script
        {60, {2, "result={}"}},      // no maps
        {80, {1, "result={}"}},      // no stage
        {90, {1, "spoilt=unknown"}}, // nobody stands where the talk points
        {100, {1, "result={}"}}};    // no battle
    std::vector<int> told;
    for (int step = Pupil::step(); step < AppTutorialManager::S0130_TALK; step = Pupil::step()) {
        if (const auto found = spoilt.find(step); found != spoilt.end()) {
            std::string orders;
            for (int nth = 1; nth <= found->second.first; ++nth)
                orders += fmt::format("/appli/tutorial/manageProgress.json {} {}\n", nth, found->second.second);
            player.server.at(orders);
        }
        const auto goesOn = [&] {
            if (!player.isAsked()) return pupil.acts(), Pupil::step() != step;
            player.look(fmt::format("tutorial-astray-{}", step));
            if (player.tap("btOk")) told.push_back(step);
            return false;
        };
        ASSERT_TRUE(player.until(goesOn, 300)) << step << " on " << player.page();
    }
    EXPECT_THAT(told, ElementsAre(40, 70, 90, 100, 110));
}

TEST(Lessons, TheBottlesLessonGivesItsLantern) {
    Logged logged;
    Player player;
    Pupil pupil(player);
    ASSERT_TRUE(player.goesHome() && pupil.he.tapsStage(960101) && player.until(&MGManager::InitEnd));
    ASSERT_TRUE(player.until([&] { return player.sees("UIPageStageSelect") || (pupil.acts(), false); }, 300))
        << player.page();
    EXPECT_EQ(player.server.amount("lantern"), 1);
    EXPECT_THAT(logged.lines, IsEmpty());
}

TEST(Lessons, OneThatCantGoOnIsToldAndLeadsHome) {
    Player player;
    Pupil pupil(player);
    ASSERT_TRUE(player.goesHome());
    const auto talk = [](const std::string& command) {
        return R"({"talkList":[{"talk_data":"{\"talkData\":{\"10\":{\"command_all\":\"phase_wait,input\",)"
               R"(\"next_step\":20},\"20\":{\"command_all\":\")" +
               command + R"(\"}}}"}]})";
    };
    for (const std::string& answer :
         {std::string("{}"), talk("phase_wait,battleend"), talk("input_wait,unitmove,8,7")}) { // there is nobody on 8
        ASSERT_TRUE(pupil.he.tapsStage(960101)) << answer;
        player.server.at("/appli/common/getTalkData.json 1 result=" + answer);
        ASSERT_TRUE(player.until([&] { return player.isAsked(); }, 60)) << answer;
        EXPECT_TRUE(player.tap("btOk") && player.waitsFor("UIPageMypage_Main")) << answer;
    }
}

TEST(Lessons, ATouchOnAQuestionAboveTheLessonIsNoneOnTheField) {
    Player player;
    Pupil pupil(player);
    ASSERT_TRUE(player.goesHome() && pupil.he.tapsStage(960101) && player.until(&MGManager::InitEnd));
    auto reachesTheField = [&] {
        const auto* mark = player.screen.world.root().belowActive<UIObjectTutorial_focusBoard>();
        player.screen.pointer.press(mark->object()->worldPosition().xy()), player.plays(0.1);
        const bool isHeld = MGManager::Stage()->touch().isDragNow();
        player.screen.pointer.cancel(), player.plays(0.1);
        return isHeld;
    };
    bool wasAsked = false;
    pupil.pointedAt = [&] {
        if (std::exchange(wasAsked, true)) return;
        ApplicationQuit_YesNoDialog::OpenDialog().subscribe(&player.screen.world.root(), [](bool) {});
        player.plays(0.5);
        EXPECT_FALSE(reachesTheField());
        Handle(player.screen.world.find<ApplicationQuit_YesNoDialog>())->OnClickNo();
        player.plays(0.5);
        EXPECT_TRUE(reachesTheField());
    };
    ASSERT_TRUE(player.until([&] { return pupil.acts(), wasAsked; }));
}
