#pragma once
#include "app/app_gnavi_static_param.hpp"
#include "support/home.hpp"
#include "support/touches.hpp"
#include <gtest/gtest.h>

/// A player who hasn't come home yet.
struct Evening : testing::Test {
    testing::AssertionResult goes(const std::string& button, const std::string& page) {
        return goesBy(player, button, page);
    }

    /// Keeps a picture, once all has come to rest.
    void look(const std::string& name, double after = 0.5) {
        player.plays(after);
        player.look(name);
    }

    /// What all shown labels of this name say, in the order in which one reads.
    std::vector<std::string> texts(const std::string& name) {
        std::vector<std::string> said;
        for (auto* label : shownLabels(player, name)) said.push_back(label->text());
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
