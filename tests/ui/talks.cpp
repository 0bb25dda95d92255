/*
 * Plays talks the way a player meets them: a script of numbered steps goes to a page by way of a
 * Sender, and the tests tap through it and read the labels. A talk starts at step "10" and follows
 * next_step, whatever order the steps are written in. The fixture begins each test on the home
 * page, and most tests end by waiting for that page again, since a finished talk must give it
 * back. Logged gathers messages, so a test can ask for silence or for one particular complaint.
 */
#include "app/tutorial/app_tips_manager.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/talk/tq_talk_character_base.hpp"
#include "support/current_pages.hpp"
#include "support/logged.hpp"
#include "support/player.hpp"
#include "ui/talk/movie_object_story_back.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include <gmock/gmock.h>
#include <set>

// Stories and tips as a player reads them. build/shots/talk-….png shows them.

namespace {

using Texts = std::vector<std::string>;
using Sender = UIPageTalk_AppTalk::Sender;
constexpr const char *home = "UIPageMypage_Main", *story = "UIPageTalk_Story", *tip = "UIPageTalk_TipsTalk";

// Helpers to start a talk, read it and look at its parts. If the home page is not reached in
// SetUp, the test's body does not run.
class Talks : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(player.goesHome()); }

    template <class T> T* find() { return player.screen.world.root().below<T>(); }
    // Uses what it finds without a check, so a talk that has this part must be open.
    template <class T> T& part(const char* name) { return *find<UIPageTalk_AppTalk>()->object()->find(name)->get<T>(); }

    /// The server's story on its own screen, with a button to skip it.
    void beginStory() {
        // The script arrives through the callback, so the sender can be made only then, and the
        // wait below covers the answer as well as the change of screen.
        UIPageTalk_AppTalk::PlayAppTalk("30001", currentPages(), [](const std::string& script) {
            auto sender = std::make_shared<Sender>(script, "RES_ID_UISCREENMYPAGE");
            sender->IsShowSkipButton = true;
            TQUISystemManager::setScreenChange("RES_ID_UISCREENTALKSTORY", {.sender = sender});
        });
        ASSERT_TRUE(player.waitsFor(story));
    }
    /// A table of steps over the home page.
    Ref<Sender> begin(const std::string& steps, const char* page = UIPageTalk_AppTalk::RES_ID_TIPS) {
        // The caller shares the sender with the page and can still ask how the talk ended when the
        // page is gone.
        auto sender = std::make_shared<Sender>(steps, "BACK_PAGE");
        sender->IsTips = true;
        EXPECT_TRUE(currentPages().PageOpenOverFrame(page, {.sender = sender}));
        return sender;
    }
    /// Taps until another step is there, or the talk is over.
    void readOn() {
        // The handle goes empty when the talk closes, which a plain pointer would not show.
        Handle<UIPageTalk_AppTalk> talk = find<UIPageTalk_AppTalk>();
        const std::string text = talk->CurrentText();
        ASSERT_TRUE(player.until([&] {
            // One tap may only complete the text, so tapping goes on until the text differs. Two
            // steps in a row with the same text would be read as one.
            if (!talk || talk->CurrentText() != text) return true;
            if (!player.tap("btSubText")) player.tap("btTapArea");
            return false;
        }));
    }
    /// Reads at leisure until the talk has ended: all that stood whole in its window.
    Texts readAll(const Sender& sender) {
        Texts read;
        player.until([&] {
            const std::string text = player.text("_talkTextLabel");
            // Empty text is tested first because part() needs an open talk. The tap sign shows
            // that the text stands whole; until then nothing is recorded or tapped. Steps without
            // text leave no entry.
            if (text.empty() || !part<UISprite>("_tapSign").object()->activeInTree()) return sender.IsEnded();
            if (read.empty() || read.back() != text) read.push_back(text);
            player.tap("btTapArea");
            return false;
        });
        return read;
    }

    Player player;
};

} // namespace

TEST_F(Talks, AStoryPlaysToItsEnd) {
    Logged logged;
    beginStory();
    Texts speakers;
    for (int step = 1; step <= 10; ++step) {
        // Long enough for the step's text to be written out before it is compared.
        player.plays(3);
        player.look("talk-story-" + std::to_string(step));
        speakers.push_back(player.text("_talkCharaNameLabel"));
        // The story opens with a step in the sub-text window: the talk window and the speaker's
        // name stay empty, and its own button must be tapped to go on.
        if (step == 1) {
            EXPECT_EQ(player.text("_subTextLabel"), find<UIPageTalk_AppTalk>()->CurrentText());
            EXPECT_EQ(player.text("_talkTextLabel"), "");
        }
        if (step == 4)
            EXPECT_EQ(player.text("_talkTextLabel"), "逃げられてないもん。\nちょっと[FFA060]お散歩[-]してるだけ！");
        if (step == 6) {
            EXPECT_EQ(part<UITexture>("_backgoundTexture").texture()->name(), "back-forest");
            EXPECT_EQ(TQAudioManager::GetCurrentBGMResID(), "RES_ID_BGM_TALK_TENSE");
        }
        ASSERT_TRUE(player.tap(step == 1 ? "btSubText" : "btTapArea")) << step;
    }
    const std::string fumi = "墨描きフミ", kagura = "大槌のカグラ";
    EXPECT_EQ(speakers, (Texts{"", fumi, kagura, fumi, "夜渡りツバメ", kagura, "スズカミソリ", fumi, kagura, fumi}));
    EXPECT_TRUE(player.waitsFor(home));
    EXPECT_EQ(logged.lines, Texts{});
}

TEST_F(Talks, AStoryCanBeSkippedAtEachStep) {
    Logged logged;
    // Each round starts the story anew and skips it after one step more, from none read up to
    // nine.
    for (int read = 0; read < 10; ++read) {
        beginStory();
        for (int i = 0; i < read; ++i) readOn();
        ASSERT_TRUE(player.tap("SkipButton")) << read;
        player.tap("SkipButton"); // in haste: it must end once
        ASSERT_TRUE(player.waitsFor(home)) << read;
    }
    EXPECT_EQ(logged.lines, Texts{});
}

TEST_F(Talks, TheFirstTapHurriesAndTheSecondGoesOn) {
    const std::string first = "ひとつめの、とても長いせりふを、ひと文字ずつ。";
    // Step 20 is written first on purpose: the talk must still begin with 10.
    begin(R"({"20": {"text": "ふたつめ", "bg_image": "back-room"}, "10": {"next_step": 20, "text": ")" + first +
          "\"}}");
    // Catches the moment when just three characters are out, which shows that the text is written
    // one by one.
    ASSERT_TRUE(player.until([&] { return player.text("_talkTextLabel") == "ひとつ"; }));
    // The sender did not ask for a skip button, so there must be none to tap.
    EXPECT_FALSE(player.tap("SkipButton"));
    ASSERT_TRUE(player.tap("btTapArea"));
    player.plays(0.1);
    EXPECT_EQ(player.text("_talkTextLabel"), first);

    ASSERT_TRUE(player.tap("btTapArea"));
    // If these taps counted, they would complete the second text and then end the talk, and the
    // label below would no longer show it.
    for (int i = 0; i < 4; ++i) player.screen.tap({0, 0}); // while the place changes, none counts
    player.plays(2);
    EXPECT_EQ(player.text("_talkTextLabel"), "ふたつめ");
    ASSERT_TRUE(player.tap("btTapArea"));
    EXPECT_TRUE(player.waitsFor(home));
}

TEST_F(Talks, WhatFailsIsLeftOutAndTheTalkGoesOn) {
    const char* noPicture = "リソースロード時にエラーが発生しました";
    // Each row is the content of step 20, between a step saying A and one saying C. If the step
    // has text, B is read even when its picture, face or music fails; if not, the talk passes
    // straight from A to C. A row without a log must leave no message at all.
    const struct {
        std::string step;
        Texts read;
        const char* log = nullptr;
    } cases[] = {
        {R"("text": "B", "bgm": "BGM_NONE")", {"A", "B", "C"}, "BGM_NONE"},
        {R"("text": "B", "bg_image": "back-none")", {"A", "B", "C"}, noPicture},
        {R"("text": "B", "bg_image": "BGM_HOME", "chara1_image": "BGM_HOME")", {"A", "B", "C"}},
        {R"("text": "B", "chara1_image": "Inobody_story", "chara1_position": "L")", {"A", "B", "C"}, noPicture},
        {R"("text": "B", "chara1_image": "Icat_full", "chara1_position": "XA", "command1": "dance")",
         {"A", "B", "C"},
         "キャラID:1　コマンド:dance"},
        {R"("text": "B", "chara1_image": "Ifumi_story", "chara1_emotion": "bored")", {"A", "B", "C"}, "bored_01"},
        {R"("bg_image": "BACK-ROOM")", {"A", "C"}},
        {R"("command_all": "")", {"A", "C"}},
        {R"("command_all": "unheard_of,1")", {"A", "C"}},
        {R"("command_all": "text_field_offset,up")", {"A", "C"}, "text_field_offset,up"},
        {R"("command_all": "MOVIE_ENDWAIT")", {"A", "C"}, "MOVIE_ENDWAIT"},
        {R"("command_all": "MOVIE_PLAY,back-none")", {"A", "C"}, "back-none"},
    };
    for (auto& [step, read, log] : cases) {
        SCOPED_TRACE(step);
        Logged logged;
        auto sender = begin(R"({"10": {"text": "A", "bg_image": "back-room", "next_step": 20}, "30": {"text": "C"},
                                "20": {"next_step": 30, )" +
                            step + "}}");
        // The sender outlives the page, so readAll can see the end through it.
        EXPECT_EQ(readAll(*sender), read);
        EXPECT_TRUE(log ? logged.count(log) : logged.lines.empty()) << testing::PrintToString(logged.lines);
        ASSERT_TRUE(player.waitsFor(home));
    }
}

TEST_F(Talks, AScriptThatCantBePlayedGivesThePageBack) {
    // In turn: JSON that breaks off, steps wrapped in another object, and a table without the
    // first step, "10". Each must be logged exactly once.
    for (auto [script, log] : {std::pair{"{\"10\": {", "トークデータのパースに失敗しました"},
                               {R"({"talkData": {"10": {}}})", "トークデータのパースに失敗しました"},
                               {R"({"20": {"text": "A"}})", "初期ステップのトークデータ取得に失敗しました"}}) {
        Logged logged;
        auto sender = begin(script);
        ASSERT_TRUE(player.waitsFor(home)) << script;
        EXPECT_EQ(sender->End(), Sender::END::NEVER_CAME);
        EXPECT_EQ(logged.count(log), 1) << script;
    }
    // Steps that lead round and round don't stop the game.
    auto circle = begin(R"({"10": {"next_step": 10}})");
    ASSERT_TRUE(player.waitsFor(tip));
    player.plays(0.5);
    circle->ClosePage();
    EXPECT_TRUE(player.waitsFor(home));
}

TEST_F(Talks, ATalkMayStayForItsOpenerToClose) {
    auto sender = begin(R"({"10": {"text": "A"}})");
    // Set after the page was asked for, so it has to be heeded when the talk ends. With this value
    // the page stays until ClosePage is called.
    sender->NextSceneResID = "NO_ACTON";
    ASSERT_TRUE(player.waitsFor(tip));
    readOn();
    player.plays(1);
    EXPECT_TRUE(player.sees(tip));
    sender->ClosePage();
    EXPECT_TRUE(player.waitsFor(home));
}

TEST_F(Talks, WhoAsksForAScriptHearsWhenNoneComes) {
    Texts heard;
    // Every ask ends in one entry, script or none, so the size of the list tells how many have
    // been answered.
    auto ask = [&](const char* id) {
        UIPageTalk_AppTalk::PlayAppTalk(
            id, currentPages(), [&](auto&) { heard.push_back("script"); }, [&] { heard.push_back("none"); });
    };
    ask("999");
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "お話が見つかりませんでした。");
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.waitsFor(home));

    // Sets a failure for the coming call only; the ask after it gets its script again.
    player.server.next("result={}\nstatus=500");
    ask("30001");
    ASSERT_TRUE(player.until([&] { return heard.size() == 2; }));
    ask("30001");
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    ASSERT_TRUE(player.tap("btOk"));
    // Not asserted here, because the comparison below fails anyway if the third answer is missing.
    player.until([&] { return heard.size() == 3; });
    EXPECT_EQ(heard, (Texts{"none", "none", "script"}));
}

TEST_F(Talks, ATipDimsThePageGentlyAndOnlyOnce) {
    // The picture must be taken before its pixel is read. The shift leaves the bits from 16 up as
    // a measure of brightness.
    auto moon = [&] { return player.screen.shot(), int(player.screen.at(100, 280) >> 16); };
    player.plays(1);
    const int bright = moon();
    begin(R"({"10": {"text": "A"}})");
    // Stops at the first visible darkening. With 200 at the start that is 196 or less; the final
    // value must be below 120 and more than 20 under this first one, so the light fades instead of
    // jumping.
    ASSERT_TRUE(player.until([&] { return moon() < bright - 3; }));
    const int first = moon();
    player.plays(1);
    const int dimmed = moon();
    EXPECT_LT(dimmed, bright * 0.6);
    EXPECT_GT(first, dimmed + 20);

    AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogOKSender>("", ""));
    ASSERT_TRUE(player.until([&] { return player.isAsked(); }));
    // The dialog has a mask of its own, but the page must not get darker a second time.
    EXPECT_NEAR(moon(), dimmed, 3);
}

TEST_F(Talks, CharactersStandAtTheirPlacesAndBlink) {
    begin(R"({"10": {"text": "A", "command_all": "text_field_offset,0,300",
        "chara7_image": "Icat_full", "chara7_position": "l2",
        "chara3_image": "Ifumi_story", "chara3_emotion": "sad", "chara3_position": "R"}})");
    ASSERT_TRUE(player.waitsFor(tip));
    std::set<std::string> faces;
    // Never met on purpose: for four seconds each frame adds the face shown, so a whole blink is
    // collected. A set keeps the names sorted for the comparison.
    player.until([&] { return faces.insert(part<UISprite>("_emotionSprite").sprite()), false; }, 4);
    faces.erase("");
    EXPECT_THAT(faces, testing::ElementsAre("Ifumi_story_sad_01", "Ifumi_story_sad_02", "Ifumi_story_sad_03"));

    // The cast comes by character number, not in the script's order: chara3 is first and chara7
    // second, though 7 is written before 3.
    auto cast = find<UIPageTalk_AppTalk>()->object()->all<TQTalkCharacterBase>();
    ASSERT_EQ(cast.size(), 2u);
    EXPECT_EQ(cast[0]->object()->find("_emotionSprite")->worldPosition().x, 200); // its face, not its picture's middle
    EXPECT_EQ(cast[0]->object()->find("_emotionSprite")->get<UISprite>()->depth(), 502);
    // The place is written "l2" in the script, so small letters are accepted too.
    EXPECT_EQ(cast[1]->object()->position(), (Vec3{-200, 125, 0}));
    EXPECT_EQ(cast[1]->object()->find("_characterTexture")->get<UITexture>()->depth(), 401);
    EXPECT_NEAR(player.screen.world.root().find("_talkTextField")->position().y, 300, 0.01);
}

TEST_F(Talks, WhoListensStandsInLessLight) {
    begin(R"({"10": {"text": "A", "speaker": 2, "next_step": 20,
        "chara1_image": "Icat_full", "chara1_position": "L", "chara2_image": "Ifumi_story", "chara2_position": "R"},
        "20": {"text": "B", "speaker": "1", "next_step": 30}, "30": {"text": "誰の声でもない。"}})");
    ASSERT_TRUE(player.waitsFor(tip));
    const auto shade = [](TQTalkCharacterBase& one, const char* picture) {
        // Full light is a red of 1; a listener's picture is tinted below that.
        return one.object()->find(picture)->get<UIWidget>()->color().r < 1;
    };
    // Whether the first and the second character are dark, step by step: speaker 2, then "1" as a
    // string, then nobody, which leaves both in full light.
    for (auto dark : {std::pair{true, false}, {false, true}, {false, false}}) {
        player.plays(1);
        // A character may be drawn as one texture or as a body with a separate face, and body and
        // face must darken together.
        auto cast = find<UIPageTalk_AppTalk>()->object()->all<TQTalkCharacterBase>();
        ASSERT_EQ(cast.size(), 2u);
        EXPECT_EQ(shade(*cast[0], "_characterTexture"), dark.first);
        EXPECT_EQ(shade(*cast[1], "_characterSprite"), dark.second);
        EXPECT_EQ(shade(*cast[1], "_emotionSprite"), dark.second);
        readOn();
    }
}

TEST_F(Talks, AMovieOpensAndClosesAStory) {
    Logged logged;
    auto sender = begin(R"({"10": {"command_all": "MOVIE_PLAY,back-quest", "next_step": 20},
        "20": {"text": "A", "next_step": 30}, "30": {"command_all": "MOVIE_ENDWAIT", "next_step": 40},
        "40": {"text": "むかし、むかし。", "command_all": "SUB_TEXT"}})",
                        "RES_ID_UIPAGETALK_STORYMOVIEBACK");
    ASSERT_TRUE(player.until([&] { return player.text("_talkTextLabel") == "A"; }));
    player.plays(1);
    player.look("talk-movie");
    auto& root = find<MovieObject_StoryBack>()->clip("_root");
    // The movie has started but now holds somewhere past its first frame while the text waits for
    // the reader.
    EXPECT_TRUE(root.currentFrame() > 0 && !root.playing());
    readOn();
    ASSERT_TRUE(player.until([&] { return !player.text("_subTextLabel").empty(); }));
    // Sub-text belongs to step 40, which may come only after MOVIE_ENDWAIT has let the movie run
    // to its last frame. The frames count from zero, hence the one added.
    EXPECT_EQ(root.currentFrame() + 1, root.frames());
    player.plays(1);
    player.look("talk-sub-text");
    readOn();
    EXPECT_TRUE(player.waitsFor(home));
    EXPECT_EQ(logged.lines, Texts{});
}

TEST_F(Talks, AFirstTimeTipShowsOnceAndNeverAgain) {
    // Pages are known by their names: this one stands in for the shop.
    auto visitShop = [&] {
        // The name has to be changed before the talk opens. The script itself has no text, so
        // whatever appears comes from the tip kept for that page.
        currentPages().CurrentPage()->object()->name = "UIPageShop_Main";
        begin(R"({"10": {}})");
        return player.until([&] { return !player.text("_talkTextLabel").empty(); }, 3);
    };
    ASSERT_TRUE(visitShop());
    player.plays(2);
    player.look("talk-tip");
    EXPECT_THAT(player.text("_talkTextLabel"), testing::HasSubstr("お店"));
    // The tip has two steps. The page below still bears its new name, so waiting for the usual
    // home page would fail.
    readOn(), readOn();
    ASSERT_TRUE(player.waitsFor("UIPageShop_Main"));
    EXPECT_FALSE(visitShop());

    // The tip must still count as seen after another player was taken in between and the first one
    // has come home again.
    player.takes("other"), player.takes("first");
    ASSERT_TRUE(player.goesHome());
    EXPECT_FALSE(visitShop());
    // Only the shop's tip is used up; a page not visited yet still has its own.
    EXPECT_EQ(AppTipsManager::Instance()->GetTipsTalkResourceID("UIPageQuestSelect"), "170001");
}
