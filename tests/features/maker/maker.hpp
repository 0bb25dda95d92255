#pragma once
#include "core/widgets.hpp"
#include "engine/io/share.hpp"
#include "support/evening.hpp"
#include "support/fighter.hpp"
#include "support/hooked.hpp"
#include "support/logged.hpp"

using Texts = std::vector<std::string>;

/// A player at the stage maker's door.
struct Maker : Evening {
    static constexpr const char *top = "UIPageStageMaker_Top", *others = "UIPageStageMaker_PlayTop",
                                *mine = "UIPageStageMaker_MyStageTop", *war = "UIPageStageMaker_WarTop",
                                *stage = "UIPageStageMaker_PlayDialog", *picture = "UIPageStageMaker_ImageDialog",
                                *share = "UIPageStageMaker_SendChallengeDialog", *result = "UIPageResult_StageMaker",
                                *asked = "UIPageCommon_YesNoDialog", *told = "UIPageCommon_OkDialog";
    static constexpr const char* steps[] = {"UIPageStageMaker_CreateField",      "UIPageStageMaker_CreateItemSelect",
                                            "UIPageStageMaker_CreateUnitSelect", "UIPageStageMaker_CreateElection",
                                            "UIPageStageMaker_CreateAISelect",   "UIPageStageMaker_CreateOtherOption"};
    /// A deck that beats what these tests make, whatever the luck.
    static constexpr const char* strong =
        "deck hari komainu golem tiger wolf ram mantis; "
        "exp komainu 9000; exp tiger 9000; exp wolf 9000; exp golem 9000; exp ram 9000; exp mantis 9000; dice 7";

    bool arrives(const std::string& setUps = {}) {
        if (!player.goesHome(setUps)) return false;
        knowsTheTown(player);
        return enters();
    }
    /// From the home page.
    bool enters() { return settlesAtHome(player) && opensCell(player, "StageMakerCell") && player.waitsFor(top); }

    /// Taps these, one after the other, on the page that he is on.
    testing::AssertionResult taps(std::initializer_list<std::string> buttons) {
        const std::string page = player.page();
        for (auto& button : buttons)
            if (auto done = goes(button, page); !done) return done;
        return testing::AssertionSuccess();
    }

    void types(const std::string& input, const std::string& text) {
        EXPECT_TRUE(player.tap(input));
        player.type(text);
        player.plays(0.2);
    }

    /// Where these are seen, in reading order.
    std::vector<engine::Vec2> placesOf(const std::string& name) {
        std::vector<engine::Vec2> places;
        for (auto* widget : player.screen.world.root().all<UIWidget>())
            if (widget->name() == name && widget->object()->activeInTree())
                places.push_back({widget->object()->worldPosition().x, widget->object()->worldPosition().y});
        std::ranges::sort(places, {}, [](auto at) { return std::pair(-at.y, at.x); });
        return places;
    }
    void tapsNth(const std::string& name, int n) {
        player.screen.tap(placesOf(name).at(n));
        player.plays(0.3);
    }
    bool opensCard(int n, const std::string& card = "UIObject_StageMakeCell") {
        player.plays(0.3);
        tapsNth(card, n);
        return player.waitsFor(stage, 10);
    }
    std::vector<std::string> titles() {
        player.plays(0.3);
        return texts("_stageNameLabel");
    }

    /// What this button of the share dialog hands to the device.
    std::string shares(const std::string& button) {
        static std::string text;
        text.clear();
        Hooked sheet(engine::share, [](auto& what) { return text = what.text, true; });
        EXPECT_TRUE(goes(button, told) && goes("btOk", share));
        return text;
    }

    /// From the choice of a hero to his first turn.
    testing::AssertionResult setsOut() {
        if (!player.waitsFor("UIPageCharacterSelect")) return testing::AssertionFailure() << "on " << player.page();
        if (auto done = goes("btOk", "UIPageElection"); !done) return done;
        if (auto done = goes("CompleatButton", "UIPageMainGame"); !done) return done;
        return testing::AssertionResult(fighter.waitsForHisTurn());
    }
    bool fightsItOut() { return fighter.playsToTheEnd() && player.waitsFor(result); }
    bool givesUp() {
        for (auto* button : {"btMenu", "btEnd", "btOk"}) {
            if (!player.until([&] { return player.tap(button); }, 5)) return false;
            player.plays(0.6);
        }
        return player.waitsFor(result);
    }

    Fighter fighter{player};
    Logged logged;
};
