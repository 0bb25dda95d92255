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

TEST(Draw, WhereOneThingMovesTheRestStays) {
    TestScreen screen;
    screen.setDisplay({64, 64}); // all of the window: its own pixels are looked at
    std::string rows = "scene\n  card\n    + UIPanel depth=1\n    + UISprite atlas=pages sprite=white size=150,150\n";
    for (int i = 0; i < 18; ++i)
        rows += "  row pos=0," + std::to_string(i * 63 - 540) + ",0\n    + UIPanel\n" +
                "    + UISprite atlas=pages sprite=white size=640,63 color=" + (i % 2 ? "#800000" : "#008000") + "\n";
    auto* card = screen.make(rows)->find("card");
    screen.frames(2);
    for (float at : {-300.f, -271.f, -33.f, 200.f}) {
        card->setPosition({at, at, 0}), screen.frames(1);
        const Image shown = Frame{0, 64, 64}.read();
        EXPECT_EQ(shown.pixels, screen.screenshot().pixels) << at;
    }
}
