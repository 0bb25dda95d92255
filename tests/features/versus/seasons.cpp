// The turn of a season, and what stays of it.
#include "rival.hpp"
#include <cmath>

namespace {

constexpr const char* movie = "UIPageCommon_SeasonResult";

struct Seasons : Rival {
    /// He starts the game anew, and closes what comes before the movie. False when the home page comes to rest.
    bool seesMovie(const std::string& setUps = {}) {
        player.start();
        if (!entersTown(player, setUps)) return false;
        for (int quiet = 0; quiet < 3 && !player.sees(movie); settles()) {
            quiet = player.sees("UIPageMypage_Main") ? quiet + 1 : 0;
            if (!quiet && player.finds("UIPageMypage_Main") && !player.tap("btOK")) closesFrontPage(player);
        }
        return player.sees(movie);
    }
    /// Its button comes at the end of an act.
    bool waitsFor(const std::string& button) {
        const bool comes = player.until([&] { return player.finds(button); }, 20);
        player.plays(2.5);
        return comes;
    }
};

} // namespace

TEST_F(Seasons, TheFirstIsAnnouncedOnce) {
    ASSERT_TRUE(seesMovie() && waitsFor("OKButton"));
    EXPECT_TRUE(reads("第8シーズン") && reads("ようこそ") && !player.finds("NextButton"));
    ASSERT_TRUE(player.tap("OKButton") && settlesAtHome(player));
    EXPECT_FALSE(seesMovie());
}

TEST_F(Seasons, OneEndsWithItsPrizeAndHalfTheRatingAndTheProfileKeepsIt) {
    ASSERT_TRUE(comesHome("rating 1700") && entersLadder() && choosesHero() && places());
    ASSERT_TRUE(givesUp() && seesResult() && goesHome());
    EXPECT_EQ(player.text("rankLabel"), "B");
    const std::string rating = player.text("ratingLabel");
    const int tenths = int(std::lround(std::stod(rating) * 10)), gems = player.server.amount("gem");

    ASSERT_TRUE(seesMovie("wait 29d"));
    ASSERT_TRUE(seesMovie() && waitsFor("NextButton")) << "until he has seen it";
    look("season-end", 0);
    EXPECT_TRUE(reads("第8シーズン終了!!") && reads("つづら券"));
    EXPECT_EQ(player.text("_labelEndSeasonRate"), rating);
    ASSERT_TRUE(goes("LastSeasonRewardList", "UIPageCommon_WebViewDialog") && closesFrontPage(player));
    ASSERT_TRUE(press("NextButton") && waitsFor("OKButton"));
    look("season-start", 0);
    EXPECT_TRUE(reads("第10シーズン") && reads("開始ランク  D"));
    EXPECT_EQ(std::lround(std::stod(player.text("_labelCurrentSeasonRate")) * 10), tenths / 2)
        << "once, however many he missed";
    ASSERT_TRUE(player.tap("OKButton") && settlesAtHome(player));
    EXPECT_FALSE(seesMovie());

    ASSERT_TRUE(goes("ButtonAchievementView", "UIPageMission_Main") && goes("btProfile", "UIPageCommon_Profile"));
    look("profile");
    EXPECT_EQ(player.text("_bRankCount"), "1");
    EXPECT_TRUE(reads("最高レート：　170.0"));
    ASSERT_TRUE(press("btTitle"));
    look("profile-titles");
    ASSERT_TRUE(press("btKOs") && goes("btnShare", "UIPageCommon_ShareDialog") && closesFrontPage(player));
    ASSERT_TRUE(press("btBack") && settlesAtHome(player));
    EXPECT_EQ(player.server.amount("gem"), gems) << "the prize waits among his presents";
}

TEST_F(Seasons, AProfilesRowScrollsToItsLastEmblem) {
    ASSERT_TRUE(comesHome() && goes("ButtonAchievementView", "UIPageMission_Main"));
    std::string emblems;
    for (char cup : std::string("123456")) emblems += std::string(R"(,{"decorationName":"杯)") + cup + R"("})";
    player.server.at(R"(/appli/user/getProfile.json 1 result={"userInfo":{},"decorationInfo":[)" + emblems.substr(1) +
                     "]}");
    ASSERT_TRUE(goes("btProfile", "UIPageCommon_Profile"));
    auto placeOf = [](const char* name) { return labelWith(name)->object()->worldPosition().xy(); };
    EXPECT_TRUE(placeOf("杯1").x > -280 && placeOf("杯6").x > 320);

    player.screen.drag(placeOf("杯4"), placeOf("杯1"));
    player.screen.pointer.release();
    player.plays(1.5);
    EXPECT_LT(placeOf("杯6").x, 280);
}
