/*
 * Checks that a loaded scene replaces the one before, whose objects and routines end with it, and
 * that loading a name again builds it afresh.
 */
#include "engine/scenes.hpp"
#include <gtest/gtest.h>

using namespace engine;

TEST(Scenes, OneStandsAtATime) {
    World world;
    Scenes scenes(world);
    scenes.offer("boot", [](Object& root) { root.create("root of boot"); });
    scenes.offer("maintenance", [](Object& root) { root.create("message"); });
    scenes.load("boot");
    EXPECT_EQ(scenes.active(), "boot");
    world.step(0.1);
    Handle<Object> boot = world.root().find("root of boot");
    ASSERT_TRUE(boot);

    boot->run([&]() -> Routine { // what asks for another scene may end with its own
        co_await nextFrame();
        // Just asks for the change, which comes after this routine's turn, so boot still stands on
        // the next line.
        scenes.load("maintenance");
        EXPECT_TRUE(boot) << "the caller goes on first";
        co_await nextFrame();
        ADD_FAILURE() << "it ended with its scene";
    });
    for (int i = 0; i < 3; ++i) world.step(0.1);
    EXPECT_FALSE(boot);
    EXPECT_TRUE(world.root().find("message"));

    scenes.load("boot");
    world.step(0.1);
    EXPECT_TRUE(world.root().find("root of boot")) << "it is built anew";
}
