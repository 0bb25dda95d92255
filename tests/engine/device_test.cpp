#include "engine/io/battery.hpp"
#include "engine/io/share.hpp"
#include <SDL.h>
#include <gtest/gtest.h>

using namespace engine;

TEST(Device, TellsItsBatteryWithinBounds) {
    Battery b = battery();
    EXPECT_TRUE(b.level == -1 || (b.level >= 0 && b.level <= 1)) << b.level;
}

TEST(Device, SharingCopiesTextAndLink) {
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    EXPECT_FALSE(share({"", "", "/tmp/picture.png"})) << "a picture alone can't be copied here";
    EXPECT_TRUE(share({"勝った！", "https://example.com/7", ""}));
    char* copied = SDL_GetClipboardText();
    EXPECT_STREQ(copied, "勝った！\nhttps://example.com/7");
    SDL_free(copied);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
