/*
 * Checks which notifications LocalPush places from the server's list and the player's options, how
 * a time is reckoned from spans, and which milestones Adjust passes on. Hooks and a desktop
 * notification device take the place of the real services, so the tests can read back what was
 * placed or sent.
 */
#include "engine/io/attribution.hpp"
#include "services/adjust.hpp"
#include "services/notification_info.hpp"
#include "support/hooked.hpp"
#include "support/player.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(LocalPush, PlacesWhatThePlayerWantsAndKeepsItWhileTheServerFails) {
    Player player;
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    // Rounding to whole hours hides the moments that pass between placing and reading.
    auto placed = [] {
        std::vector<std::string> all;
        for (auto& [label, one] : dynamic_cast<engine::DesktopNotifications&>(LocalPush::PushObject()).waiting())
            all.push_back(fmt::format("{} {} in {:.0f} h", label, one.text, (one.time - engine::now()) / 3600));
        return all;
    };
    auto push = LocalPush::Instance();
    auto fetch = [&](const std::string& order) {
        player.server.always(order);
        push->appointomentNotification();
        return player.until([&] { return !push->isBusy(); });
    };
    EXPECT_TRUE(push->isBusy()) << "it waits for an account";

    auto& account = AccountManager::Instance();
    account.UserID = "7";
    // Id 4 gives two notifications a week apart: 1 h and 1 + 7 * 24 = 169 h. Id 3 gives one, and
    // the other three ids give none. The four backslashes end up as one.
    ASSERT_TRUE(fetch(R"(made result={"pushList":[{"id":4,"text":"a\\\\b","notice_time":3600},)"
                      R"({"id":1,"text":"present","notice_time":3600},{"id":77,"text":"unknown","notice_time":3600},)"
                      R"({"id":100,"text":"past","notice_time":0},{"id":3,"text":"core","notice_time":7200}]})"));
    EXPECT_THAT(placed(),
                ElementsAre("CORE_TIME_1 core in 2 h", "GACHA_UPDATE_1 a\\b in 1 h", "GACHA_UPDATE_2 a\\b in 169 h"));

    // Switching the kind off removes its two notifications even though the fetch fails, while the
    // core time stays from the last good answer.
    account.setNotificationOptionValue(LocalPush::NOTIFICATION_OPTION_TYPE::GACHA_UPDATE, false);
    ASSERT_TRUE(fetch("status=500"));
    EXPECT_THAT(placed(), ElementsAre("CORE_TIME_1 core in 2 h"));
    push->renew();
    EXPECT_TRUE(push->isBusy()) << "the next chance is taken";

    // A good answer replaces the old list: id 3 is gone from it, and id 4 is still switched off.
    ASSERT_TRUE(fetch(R"(made result={"pushList":[{"id":4,"text":"off","notice_time":3600}]})"));
    EXPECT_THAT(placed(), ElementsAre());

    push->renew();
    EXPECT_FALSE(push->isBusy());
    // After a good fetch, renew() does nothing until more than a day has passed.
    engine::missedTime += 24 * 3600 + 1;
    push->renew();
    EXPECT_TRUE(push->isBusy()) << "each day that he plays, who is missed after three is told so later";
}

TEST(LocalPush, AKindCanBePlacedASpanFromNow) {
    Hooked clock(engine::clockSource.now, [] { return 1000.; });
    engine::DesktopNotifications device;
    LocalPush::NotificationInfo kind{.notificationType = LocalPush::NOTIFICATION_TYPE::OTHER, .name = "OTHER"};
    kind.appointomentNotificationShiftTime(device);
    EXPECT_TRUE(device.waiting().empty()) << "now is too late";
    kind.daySpan = 1, kind.hoursSpan = 2, kind.minutesSpan = 3, kind.secondsSpan = 4;
    kind.appointomentNotificationShiftTime(device);
    // 86,400 + 7,200 + 180 + 4 = 93,784 seconds after the fixed clock's 1000.
    EXPECT_EQ(device.waiting().at("OTHER_1").time, 1000 + 93'784);
}

TEST(Adjust, SendsTheMilestonesThatHaveAToken) {
    Shipped client;
    static std::vector<std::string> sent;
    Hooked service(engine::attribute, [](const engine::Milestone& m) {
        return sent.push_back(fmt::format("{} {}{} {}", m.token, m.revenue, m.currency, m.transaction)), true;
    });
    // Two of the four calls below get through: one item code, without revenue or transaction, and
    // the purchase of 480.
    AdjustSettings::Instance()->tokens["ADJUST_EVENT_BUY_PREMIUM"] = "abc123";
    Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_QUEST);
    Adjust::tqTrackEventWithItemCode(40700003);
    Adjust::tqTrackEventWithItemCode(40700002);
    Adjust::tqTrackRevenueEvent(Adjust::ADJUST_EVENT_BUY_PREMIUM, 480, "t1");
    EXPECT_THAT(sent, ElementsAre("abc123 0 ", "abc123 480JPY t1"));
}
