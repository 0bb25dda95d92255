#include "engine/io/database.hpp"
#include "features/title/ui_page_common_boot_tips.hpp"
#include "support/current_pages.hpp"
#include "support/logged.hpp"
#include "support/player.hpp"
#include <gtest/gtest.h>

// The navigator's talk while packages come. build/shots/boot-tips-….png shows it.

namespace {

constexpr const char *home = "UIPageMypage_Main", *tips = "UIPageCommon_BootTips";

class BootTips : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(player.goesHome()); }

    /// Opens the page with a download that hasn't begun.
    void open() {
        auto& pages = currentPages();
        download = pages.object()->add<UIObjectBundleDownload>();
        download->SetUP({});
        pages.PageOpenOverFrame("RES_ID_UIPAGECOMMON_BOOTTIPS",
                                {.sender = std::make_shared<UIPageCommon_BootTips::Sender>(download)});
        ASSERT_TRUE(player.waitsFor(tips));
    }
    bool hears(const std::string& line) {
        return player.until([&] { return player.text("_talkTextLabel") == line; });
    }
    bool presses(const std::string& button) {
        return player.until([&] { return player.tap(button); });
    }
    /// What the server has kept, in the order in which it came.
    std::string answers() {
        std::string all;
        engine::Database(player.server.playersFile())
            .run("select code, answer from answer order by rowid", {},
                 [&](auto& row) { all += row.text(0) + ":" + row.text(1) + " "; });
        return all;
    }

    Player player;
    Handle<UIObjectBundleDownload> download;
};

} // namespace

TEST_F(BootTips, AsksItsQuestionsAndSendsTheAnswers) {
    open();
    ASSERT_TRUE(hears("待つあいだに、ひとつ聞かせて。\n知らない相手との勝負は、好き？"));
    player.look("boot-tips-question");
    ASSERT_TRUE(player.tap("_yesButton"));
    ASSERT_TRUE(hears("いいね！　ダルボラで、\n強い人たちが待ってるよ。"));
    EXPECT_FALSE(player.tap("_yesButton"));
    ASSERT_TRUE(presses("_noButton"));
    ASSERT_TRUE(hears("わたしと同じ！\n筆は、止めないのがいちばん。"));
    EXPECT_FALSE(player.tap("NextButton"));

    download->StartDownload();
    player.plays(6);
    player.look("boot-tips-done");
    EXPECT_EQ(player.text("_nextButtonLabel"), "Touch Start");
    Logged logged;
    player.server.next(R"(result={"errorCode":7})");
    ASSERT_TRUE(player.tap("NextButton"));
    player.plays(1);
    EXPECT_TRUE(player.sees(tips));
    EXPECT_EQ(logged.count("Error: ErrorCode7"), 1);

    ASSERT_TRUE(player.tap("NextButton"));
    EXPECT_TRUE(player.waitsFor(home));
    EXPECT_EQ(answers(), "11:2 12:1 ");
}

TEST_F(BootTips, KeepsFirstAnswersInTheOrderGiven) {
    auto question = [](std::string code) {
        return R"({"TALK_TEXT":"?","YES_BUTTON_TEXT":"y","WAITING_TIME_ELAPSED":1,"TIPS_CODE":)" + code + "}";
    };
    player.server.next(R"(result={"tipsInfo":{"NAVI_FILE_PATH":"nobody","TALK_DATA_LIST":[)" + question("13") + "," +
                       question("11") + "]}}");
    open();
    for (auto button : {"_noButton", "_yesButton", "_yesButton"}) ASSERT_TRUE(presses(button));
    download->StartDownload();
    ASSERT_TRUE(presses("NextButton"));
    EXPECT_TRUE(player.waitsFor(home));
    EXPECT_EQ(answers(), "13:1 11:2 ");
}

TEST_F(BootTips, AnswersThatAreAlwaysRefusedDontKeepHimOut) {
    player.server.next("spoilt=unknown");
    open();
    ASSERT_TRUE(player.until([&] { return player.tap("_yesButton") || (player.screen.tap({0, 0}), false); }));
    download->StartDownload();
    Logged log;
    EXPECT_TRUE(player.until([&] { return player.tap("NextButton"), player.sees(home); }));
    EXPECT_EQ(log.count("ErrorCode"), 2);
}

TEST_F(BootTips, GoesOnWithoutATalkAndSendsNothing) {
    for (auto order : {R"(result={"errorCode":3})", "result={}", R"(result={"tipsInfo":{"NAVI_FILE_PATH":"fumi"}})"}) {
        player.server.next(order + std::string("\nstatus=500"));
        open();
        download->StartDownload();
        ASSERT_TRUE(presses("NextButton")) << order;
        ASSERT_TRUE(player.waitsFor(home)) << order;
    }
}
