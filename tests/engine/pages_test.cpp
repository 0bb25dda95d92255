#include "screen.hpp"
#include <gtest/gtest.h>

using namespace engine;

TEST(Pages, LookLikeTheirDesign) {
    for (auto name : {"home", "battle", "text", "nest"}) {
        TestScreen screen;
        screen.load(name);
        screen.shot(name);
    }
}
