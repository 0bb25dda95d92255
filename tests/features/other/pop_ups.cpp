#include "core/records/notice.hpp"
#include "core/records/questionnaire.hpp"
#include "core/records/user.hpp"
#include "support/browser.hpp"
#include "support/calls.hpp"
#include "support/home.hpp"
#include "support/town_client.hpp"
#include <cmath>
#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::EndsWith;

TEST(PopUps, TheQuestionComesUntilItIsAnswered) {
    TestTown town;
    TownClient yui(town);
    auto popUps = [&] {
        std::vector<int> types;
        const auto home = yui.call<API_user_mainPage::result>();
        for (auto& popUp : home->popUpInfoList) types.push_back(popUp->type);
        return types;
    };
    auto nextDay = [&] { return yui.arrange("wait 1d"), popUps(); };
    EXPECT_THAT(popUps(), ElementsAre());
    EXPECT_THAT(nextDay(), ElementsAre());
    EXPECT_THAT(nextDay(), ElementsAre(3));
    yui.call<API_questionnaire_execute::result>({{"code", 1}, {"select", API_questionnaire_execute::Later}});
    EXPECT_THAT(popUps(), ElementsAre()) << "later";
    EXPECT_THAT(nextDay(), ElementsAre(3, 2));
    yui.call<API_questionnaire_execute::result>({{"code", 1}, {"select", API_questionnaire_execute::Yes}});
    EXPECT_THAT(nextDay(), ElementsAre());
    yui.arrange("tally win 10");
    EXPECT_THAT(popUps(), ElementsAre(1));
    EXPECT_THAT(popUps(), ElementsAre()) << "a review is asked for once";

    for (auto* change : {"薄氷の 一本勝負（初日）", "四英傑 火花くらべ（最終日）"})
        EXPECT_NE(yui.page("web/calendar").find(change), std::string::npos) << change << " comes within a week";

    const auto notices = yui.call<API_notice_getPushInfo::result>();
    for (auto& push : notices->pushList) EXPECT_GT(push->notice_time, 0) << push->text;
    const int apart = notices->pushList[1]->notice_time - notices->pushList[0]->notice_time;
    EXPECT_EQ((std::lround(apart / 3600.) + 7 * 24) % 24, 11) << "a week begins at 10:00, the evening's hour at 21:00";
}

TEST(PopUps, AnAnswerAndAReviewLeadToTheBrowser) {
    constexpr auto question = "UIPageCommon_QuestionnairePopUp", review = "UIPageCommon_ReviewPopUp";
    Browser browser;
    Player player;
    ASSERT_TRUE(player.goesHome());
    player.start();
    ASSERT_TRUE(player.goesHome("wait 1d"));
    player.start();
    ASSERT_TRUE(entersTown(player, "wait 1d; tally win 10"));
    auto meets = [&](const std::string& popUp) {
        return player.until([&] {
            return player.sees(popUp) ||
                   (!player.sees("UIPageMypage_Main") && (player.tap("btOK") || player.tap("btn_back")), false);
        });
    };
    ASSERT_TRUE(meets(question));
    player.look("pop-up-question");
    player.server.next(R"(result={"url":"http://127.0.0.1/more"})");
    const Calls answers("questionnaire/execute");
    ASSERT_TRUE(player.tap("btNo"));
    ASSERT_TRUE(meets(review));
    EXPECT_THAT(answers.sent("select"), ElementsAre(std::to_string(API_questionnaire_execute::No)));
    EXPECT_THAT(answers.sent("code"), ElementsAre("1"));
    player.look("pop-up-review");
    ASSERT_TRUE(player.tap("btContact") && player.waitsFor("UIPageCommon_YesNoDialog") && player.tap("btNo"));
    ASSERT_TRUE(player.waitsFor(review) && player.tap("btReview"));
    EXPECT_TRUE(settlesAtHome(player));
    EXPECT_THAT(Browser::opened, ElementsAre("http://127.0.0.1/more", EndsWith("site/store")));
}
