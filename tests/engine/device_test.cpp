#include "engine/io/album.hpp"
#include "engine/io/battery.hpp"
#include "engine/io/browser.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/notifications.hpp"
#include "engine/io/program.hpp"
#include "engine/io/share.hpp"
#include "engine/io/video.hpp"
#include "engine/io/web_view.hpp"
#include "engine/world.hpp"
#include "support/hooked.hpp"
#include "support/shipped.hpp"
#include <SDL.h>
#include <atomic>
#include <gtest/gtest.h>

using namespace engine;

TEST(Device, TellsItsBatteryWithinBounds) {
    Battery b = battery();
    EXPECT_TRUE(b.level == -1 || (b.level >= 0 && b.level <= 1)) << b.level;
}

TEST(Device, SharingCopiesTextAndLink) {
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    EXPECT_FALSE(share({}));
    EXPECT_TRUE(share({"", "", "/tmp/picture.png"})) << "its path";
    EXPECT_TRUE(share({"勝った！", "https://example.com/7", ""}));
    char* copied = SDL_GetClipboardText();
    EXPECT_STREQ(copied, "勝った！\nhttps://example.com/7");
    SDL_free(copied);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST(Device, PicturesGoWhereTheDesktopKeepsThePlayers) {
    Shipped client;
    setenv("HOME", client.root.c_str(), false); // a service has none
    const std::string config = client.root + "/config", home = std::getenv("HOME");
    std::filesystem::create_directories(config);
    setenv("XDG_CONFIG_HOME", config.c_str(), 1), unsetenv("XDG_PICTURES_DIR");
    EXPECT_EQ(picturesFolder(), home + "/Pictures") << "it names none";
    for (auto [named, folder] : {std::pair{"$HOME/画像", home + "/画像"},
                                 {"/mnt/pictures", "/mnt/pictures"},
                                 {"${HOME}/Bilder", home + "/Pictures"}}) {
        files::write(config + "/user-dirs.dirs",
                     "# folders\nXDG_MUSIC_DIR=\"$HOME/音楽\"\nXDG_PICTURES_DIR=\"" + std::string(named) + "\"\n");
        EXPECT_EQ(picturesFolder(), folder);
    }
    unsetenv("XDG_CONFIG_HOME");
}

TEST(Device, ShowsANotificationOnceWhenItFallsDue) {
    struct Desktop : DesktopNotifications {
        std::string shown;
        void show(const std::string& text) override { shown += text; }
    } desktop;
    desktop.schedule("a", "replaced ", now() - 1), desktop.schedule("a", "due ", now() - 1);
    desktop.schedule("b", "later ", now() + 1000);
    desktop.schedule("c", "cancelled ", now() - 1), desktop.cancel("c");
    desktop.update(), desktop.update();
    desktop.setEnabled(false), desktop.schedule("d", "unwanted ", now() - 1), desktop.update();
    desktop.setEnabled(true), desktop.update();
    EXPECT_EQ(desktop.shown, "due ");
    EXPECT_EQ(desktop.waiting().size(), 1u);
}

TEST(Device, HandsWebPagesToTheBrowserAndNothingElse) {
    static std::string opened;
    opened.clear();
    auto before = std::exchange(browser, [](const char* url) { return opened += url, 0; });
    auto view = makeWebView("test");
    EXPECT_FALSE(view->load("file:///etc/passwd"));
    EXPECT_TRUE(view->load("https://example.com/"));
    EXPECT_EQ(opened, "https://example.com/");
    browser = before;
}

TEST(Device, WhatAnotherProgramSaysNeverReachesTheLog) {
    static std::atomic<int> faults;
    const Hooked log(logSink, [](std::string_view line) { faults += line.starts_with("no page: "); });
    testing::internal::CaptureStderr();
    EXPECT_FALSE(startProgram({"no-such-program", "a secret"}, "no page"));
    EXPECT_TRUE(startProgram({"sh", "-c", "echo $0 >&2; exit 3", "a secret"}, "no page"));
    for (int i = 0; faults < 2 && i < 5000; ++i) usleep(1000);
    EXPECT_EQ(faults, 2);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}

TEST(Device, HandsAFilmToItsPlayerAndWaitsForTheEnd) {
    Shipped client;
    const std::string player = client.root + "/ffplay", path = std::getenv("PATH");
    files::write(player, "#!/bin/sh\necho \"$@\" >\"$0.told\"\ncase $* in *endless*) exec /bin/sleep 60;; esac\n");
    std::filesystem::permissions(player, std::filesystem::perms::owner_all);
    for (auto film : {"a film.mp4", "an endless one.mp4"}) files::write(folders().content + "/streaming/" + film, "");
    World world;
    Scope scope(&world.root());
    auto plays = [&](const Video& film, double frame = 0.1) {
        std::optional<bool> shown;
        playVideo(film).subscribe(&scope, [&](bool was) { shown = was; });
        for (; !shown; usleep(1000)) world.step(frame);
        return *shown;
    };

    setenv("PATH", (client.root + "/data").c_str(), 1);
    EXPECT_FALSE(plays({"a film.mp4"})) << "there is no player";
    setenv("PATH", client.root.c_str(), 1);
    EXPECT_FALSE(plays({"another.mp4"}));
    EXPECT_TRUE(plays({"a film.mp4", true}));
    EXPECT_TRUE(files::read(player + ".told").ends_with("/streaming/a film.mp4 -exitonmousedown\n"));
    EXPECT_FALSE(plays({"an endless one.mp4"}, 10)) << "the player hangs";
    setenv("PATH", path.c_str(), 1);
}
