#include "core/util/tenths.hpp"
#include "in_formation.hpp"
#include "support/adventurer.hpp"
#include "support/home.hpp"
#include "support/town_tables.hpp"
#include "support/unit_pages.hpp"
#include <fmt/format.h>

using Growth = InFormation;

TEST_F(Growth, WhatABattleLeavesMissingIsBoughtAndFightsInTheNext) {
    Adventurer adventurer(player);
    constexpr int gained = 23;
    const std::string missing = std::to_string(stepsOf(3)[0] - gained);
    ASSERT_TRUE(player.goesHome("own soul " + missing + "; dice 1"));
    knowsTheTown(player);
    const int speed = unitOf(player, "ram")->SPD();
    ASSERT_TRUE(adventurer.setsOut(100101) && adventurer.beginsWave() && adventurer.fights());
    ASSERT_TRUE(adventurer.goesOnTo({"UIPageCommon_GetExp"}) && player.until([&] { return player.finds("btClose"); }));
    EXPECT_EQ(player.text("_totalLabel"), std::to_string(gained));
    player.plays(1.5);
    player.look("unit-exp-quest");
    ASSERT_TRUE(adventurer.goesOnTo({"UIPageQuestSelect", "UIPageStageSelect"}) && press("btMain") &&
                settlesAtHome(player));

    ASSERT_TRUE(goes("btFormation", heroes) && goes("btToFormation", editor) && press("btInfoSelector"));
    ASSERT_TRUE(taps("ram") && press("btFrontToBack"));
    player.plays(0.3);
    EXPECT_EQ(player.text("_labelUseCrystal"), missing + "個");
    ASSERT_TRUE(goes("btUseCrystal", asking) && goes("btOk", detail));
    player.plays(2);
    ASSERT_TRUE(goes("btCancelBack", editor));
    EXPECT_TRUE(labelWith(tenthsText(speed + 1), *iconOf("ram").object())) << "the editor shows the step, too";
    ASSERT_TRUE(taps("wolf") && press("btFrontToBack"));
    player.plays(0.3);
    EXPECT_EQ(player.text("_labelHaveCrystal"), std::to_string(player.server.amount("soul")) + "個")
        << "the next one's page knows what is left";
    ASSERT_TRUE(goes("btCancelBack", editor) && press("btMain"));
    ASSERT_TRUE(settlesAtHome(player) && adventurer.setsOut(100101) && adventurer.beginsWave());
    const auto& ram = *MGManager::BattleData().BattleInfo->deckInfo[1]->charaInfo;
    EXPECT_EQ(std::tuple(ram.FILE_PATH, ram.LEVEL, ram.TOTAL_SPEED), std::tuple("ram", 2, speed + 1));
}

TEST_F(Growth, AFlickChangesTheValueThatTheListShowsAndSortsBy) {
    ASSERT_TRUE(edits("servants 32"));
    std::set<int> deck;
    for (auto* icon : icons()) deck.insert(icon->ServantUniq()->uniqID());
    ASSERT_TRUE(goes("btHenkou", bulk) && settles());
    auto flicks = [&](Vec2 way, double rests = 0) {
        player.screen.drag({0, -300}, Vec2{0, -300} + way);
        player.plays(rests);
        player.screen.pointer.release();
        player.plays(0.3);
        return icons()[0]->object()->find("UIObjectCommon_ServantIconCaption")->get<UILabel>()->text();
    };
    EXPECT_EQ(flicks({-40, 0}), "コスト") << "too short";
    EXPECT_EQ(flicks({-100, -100}), "コスト") << "not sideways";
    EXPECT_EQ(flicks({-100, 20}, 1.2), "コスト") << "too slow";
    EXPECT_NE(flicks({-100, 20}), "コスト");
    EXPECT_EQ(flicks({100, 0}), "コスト");

    for (int flick = 0; flick < 3; ++flick) {
        const std::string shown = flicks({-100, 20});
        ASSERT_TRUE(press("btSort"));
        std::vector<double> values;
        for (auto* icon : icons())
            values.push_back(
                std::stod(icon->object()->find("UIObjectCommon_ServantIconValue")->get<UILabel>()->text()));
        EXPECT_TRUE(std::ranges::is_sorted(values, std::greater())) << shown;
    }
    swipes(player, {0, -300}, {0, 100});
    for (auto* icon : icons())
        EXPECT_EQ(icon->IsSelected(), deck.contains(icon->ServantUniq()->uniqID())) << icon->ServantUniq()->Name();
}

TEST_F(Growth, ScrollsThatWereSpentElsewhereAreCountedAnew) {
    ASSERT_TRUE(arrives("mastery tsubame 4 8; own scroll-scissors 6") && press("btLevelUp"));
    player.server.arrange("own scroll-scissors 0");
    ASSERT_TRUE(goes("btOk", "UIPageCommon_OkDialog") && goes("btOk", heroes));
    EXPECT_TRUE(player.until([&] { return player.text("_labelLevelUpItemCount") == "0巻"; }, 5));
}
