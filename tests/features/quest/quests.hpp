#pragma once
#include "support/adventurer.hpp"
#include "support/home.hpp"
#include "support/logged.hpp"
#include "support/reader.hpp"
#include <gmock/gmock.h>

/// A player with the quests before him.
struct Quests : Reader {
    static constexpr const char *stages = "UIPageStageSelect", *confirmation = "UIPageStageConfirmation",
                                *heroChoice = "UIPageCharacterSelect", *progress = "UIPageStageProgress",
                                *result = "UIPageResult_Quest", *offer = "UIPageCommon_YesNoDialogAddSub";

    void TearDown() override {
        if (HasFailure())
            player.look(std::string("quest-failed-") + testing::UnitTest::GetInstance()->current_test_info()->name());
    }
    int ap() { return std::stoi(player.server.arrange("ap-left")); }
    void looks(const std::string& name) { player.plays(0.6), player.look("quest-" + name); }

    /// Below it lie 出発する, 決定, バトルへ and この配置で出陣.
    static constexpr Vec2 theWay{92, -495};
    /// A tap each so many seconds, whatever has come up there. True as soon as it holds.
    bool tapsOn(Vec2 at, double each, double most, const std::function<bool()>& test = [] { return false; }) {
        for (double time = 0; time < most; time += each) {
            player.screen.tap(at);
            if (player.until(test, each - 2 / 30.)) return true;
        }
        return false;
    }

    Adventurer he{player};
};
