#pragma once
#include "app/battle_entry.hpp"
#include "support/adventurer.hpp"
#include "support/home.hpp"
#include "support/reader.hpp"
#include "support/touches.hpp"
#include "support/versus_client.hpp"

/// A player on the versus pages, by touches.
struct Rival : Reader {
    using Reader::Reader;

    Adventurer adventurer{player};
    Fighter& fighter = adventurer.fighter;

    /// Set-ups: a full-grown deck. With it he mostly wins against a beginner.
    static constexpr const char* grown = "deck tsubame dragon fox komainu frog teru snail rabbit; exp dragon 9000; "
                                         "exp fox 9000; exp komainu 9000; exp rabbit 9000; exp frog 9000";

    /// From here on the town's clock goes with the game's. It is 10:00, so that no day ends on his way.
    bool comesHome(const std::string& setUps = {}) {
        if (!player.goesHome("stop; wait day; dice 5; " + setUps)) return false;
        knowsTheTown(player);
        townKeepsTime();
        return true;
    }
    void townKeepsTime() {
        AppWWWManager::Instance()->run([this]() -> Routine {
            while (true) {
                co_await seconds(1);
                player.server.arrange("wait 1");
            }
        });
    }
    bool opens(const std::string& cell, const std::string& page) {
        return opensCell(player, cell) && player.waitsFor(page);
    }
    /// Moves the strip of events on until that card is in sight, and taps it.
    bool picks(const std::string& name) {
        for (int drags = 0; drags < 8 && player.waitsFor("UIPageDalvoraList"); ++drags) {
            if (const auto* label = labelWith(name); label && std::abs(label->object()->worldPosition().x) < 220) {
                player.screen.tap(label->object()->worldPosition().xy());
                return adventurer.goesOnTo({"UIPageDalvoraDetail"});
            }
            swipes(player, {150, 0}, {-150, 0}, 2);
        }
        return false;
    }
    bool challenges(const std::string& name) {
        return picks(name) && press("ChallengeButton") && choosesHero() && places();
    }
    /// From home, as far as the choice of the hero.
    bool entersLadder() {
        return opens("PvPCell", "UIPageDalvoraList") && picks("灯籠ダルボラ") && press("ChallengeButton");
    }
    bool givesWatchword(const std::string& word) {
        return opens("IntrasquadGameCell", "UIPageFreeBattle_Top") && press("PasswordMatchingButton") &&
               enters("_passwordInputLabel", word) && press("DecisionButton");
    }
    bool choosesHero() { return adventurer.goesOnTo({"UIPageCharacterSelect"}) && player.tap("btOk"); }
    bool isPlacing() { return adventurer.goesOnTo({"UIPageElection"}, 60); }
    bool places() { return isPlacing() && player.tap("CompleatButton"); }
    bool givesUp() {
        return fighter.waitsForHisTurn() && goes("btMenu", "UIPageMainGame_Menu") && player.tap("btEnd") &&
               answers("UIPageCommon_YesNoDialogAddSub", "btOk");
    }
    bool seesResult() { return player.waitsFor("UIPageResult_PvP", 120); }
    /// Through the rest of the result, and the experience.
    bool goesHome() {
        return player.until([&] {
            player.sees("UIPageResult_PvP") ? void(player.tap("ToNextButton")) : adventurer.readsOn();
            return player.finds("UIPageMypage_Main");
        }) && settlesAtHome(player);
    }
    bool answers(const std::string& dialog, const std::string& button, double most = 60) {
        return player.waitsFor(dialog, most) && player.tap(button);
    }
    bool comesTo(const std::string& screen) {
        return player.until([&] { return TQUISystemManager::Instance()->CurrentSceneName() == screen; });
    }
    void look(const std::string& name, double after = 0.6) {
        player.plays(after);
        player.look("versus-" + name);
    }
};

/// Another player, whose time goes with the game's.
struct Friend {
    explicit Friend(Player& player)
        : account(player.server, {}, "ソラ"), client(account, player.screen.world.root().frames()) {}
    void searches() { client.run(client.plays({.watchword = "ないしょ"})); }
    TownClient account;
    VersusClient client;
};
