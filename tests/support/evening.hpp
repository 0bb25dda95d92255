#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "support/home.hpp"
#include <gtest/gtest.h>

/// A player who hasn't come home yet.
struct Evening : testing::Test {
    /// Taps a button as soon as it can be reached, and waits for a page.
    testing::AssertionResult goes(const std::string& button, const std::string& page) {
        if (!player.until([&] { return !player.page().empty() && player.tap(button); }, 10))
            return testing::AssertionFailure() << "no " << button << " on '" << player.page() << "'";
        player.plays(0.1);
        if (!player.waitsFor(page, 10))
            return testing::AssertionFailure() << button << " led to '" << player.page() << "'";
        return testing::AssertionSuccess();
    }

    /// Keeps a picture, once all has come to rest.
    void look(const std::string& name, double after = 0.5) {
        player.plays(after);
        player.look(name);
    }

    /// What all shown labels of this name say, from the top down.
    std::vector<std::string> texts(const std::string& name) {
        std::vector<UILabel*> labels = player.screen.world.root().all<UILabel>();
        std::erase_if(labels, [&](auto* label) { return label->name() != name || !label->object()->activeInTree(); });
        std::ranges::stable_sort(labels, {}, [](auto* label) { return -label->object()->worldPosition().y; });
        std::vector<std::string> said;
        for (auto* label : labels) said.push_back(label->text());
        return said;
    }

    /// He starts the game anew.
    bool comesAgain(const std::string& setUps = {}) {
        player.start();
        return player.goesHome(setUps);
    }

    static int gemsInHeader() { return AppGNaviStaticParam::Instance()->GemCount; }

    static constexpr const char *home = "UIPageMypage_Main", *detail = "UIPageCommon_ServantDetail";
    Player player;
};
