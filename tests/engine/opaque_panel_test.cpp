#include "engine/ui/panel.hpp"
#include "support/screen.hpp"
#include <gtest/gtest.h>

using namespace engine;

TEST(Draw, WhatAnOpaquePanelHidesIsNotDrawn) {
    TestScreen screen;
    screen.setDisplay({64, 114});
    auto* scene = screen.make(R"(scene
  page
    + UIPanel
    + UISprite atlas=pages sprite=white size=100,100
  cover
    + UIPanel depth=1 opaque=true
    + UISprite atlas=pages sprite=white size=1400,1400 color=#000080
  dialog active=false
    + UIPanel depth=2
    + UISprite atlas=pages sprite=white size=50,50
)");
    auto drawsAfter = [&](auto change) {
        const int before = screen.canvas.renderer.draws;
        change(), screen.frames(1);
        return screen.canvas.renderer.draws - before;
    };
    EXPECT_EQ(drawsAfter([] {}), 1);
    EXPECT_EQ(drawsAfter([&] { scene->find("page")->setPosition({9, 9, 0}); }), 0);
    EXPECT_EQ(drawsAfter([&] { scene->find("dialog")->setActive(true); }), 2);
    EXPECT_EQ(drawsAfter([&] { scene->find("page")->setPosition({0, 0, 0}); }), 0) << "nor with something above";
    EXPECT_EQ(drawsAfter([&] { scene->find("dialog")->setPosition({0, 40, 0}); }), 2);
    EXPECT_EQ(drawsAfter([&] { scene->find("dialog")->get<UIPanel>()->setClip({20, 20}); }), 2);
    EXPECT_EQ(drawsAfter([&] { scene->find("dialog")->destroy(); }), 1) << "it must be wiped away";
    EXPECT_GE(drawsAfter([&] { scene->find("cover")->get<UIPanel>()->setAlpha(0.9f); }), 2);
}
