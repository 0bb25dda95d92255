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

    Adventurer he{player};
};
