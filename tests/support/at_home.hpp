#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "resources/audio/tq_audio_player.hpp"
#include "support/current_pages.hpp"
#include <algorithm>
#include <gtest/gtest.h>

/// For tests that begin on the home screen, with all that the server says of the player there.
struct AtHome : testing::Test {
    void SetUp() override {
        ASSERT_TRUE(player.goesHome());
        state = AppGNaviStaticParam::Instance();
        ASSERT_TRUE(player.until([&] { return bool(state->GlobalInfo()); }));
        player.plays(1);
    }
    /// Is a sound on whose id ends so?
    bool sounds(const char* name) {
        return std::ranges::any_of(player.screen.world.root().all<TQAudioPlayer>(),
                                   [&](auto* sound) { return sound->ResID().ends_with(name); });
    }

    Player player;
    Handle<AppGNaviStaticParam> state;
};
