#include "engine/sound/mixer.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/texture.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/waits.hpp"
#include "engine/window/application.hpp"
#include "engine/window/window.hpp"
#include <SDL2/SDL.h>
#include <algorithm>
#include <csignal>
#include <cstdlib>
#include <cstring>
#include <gtest/gtest.h>

using namespace engine;

/// What a display sends is handed in; the window can't tell it from the real thing.
TEST(Window, OneFingerOrTheMouseKeysAndPausesReachTheApplicationUntilItQuits) {
    Window window("test", 320, 568);
    Application app;
    Object* page = app.world.root().create("Page");
    page->add<UIPanel>();
    page->add<UITouchArea>()->setSize({640, 1136});
    auto listener = page->add<UIEventListener>();
    std::string told;
    auto note = [&](const char* what) { return [&, what] { told += std::string(what) + " "; }; };
    listener->press.subscribe(page, [&](bool down) {
        if (down)
            told += std::to_string(int(app.pointer.position().x)) + "," +
                    std::to_string(int(app.pointer.position().y)) + " ";
    });
    listener->click.subscribe(page, note("click"));
    listener->key.subscribe(page, [&](Key key) { told += key == Key::Cut ? "cut " : "key "; });
    app.paused.subscribe(page, [&](bool paused) { told += paused ? "pause " : "on "; });
    app.pointer.back.subscribe(page, note("back"));
    app.quitting.subscribe(page, note("quit"));

    auto finger = [](unsigned type, int id, float x, float y) {
        SDL_Event e{};
        e.type = type, e.tfinger.fingerId = id, e.tfinger.x = x, e.tfinger.y = y;
        SDL_PushEvent(&e);
    };
    auto mouse = [](unsigned type, int x, int y) {
        SDL_Event e{};
        e.type = type, e.button.button = SDL_BUTTON_LEFT, e.button.x = x, e.button.y = y;
        SDL_PushEvent(&e);
    };
    auto send = [](unsigned type, int key = 0, int modifiers = 0, bool repeat = false) {
        SDL_Event e{};
        e.type = type, e.key.keysym.sym = key, e.key.keysym.mod = modifiers, e.key.repeat = repeat;
        SDL_PushEvent(&e);
    };
    page->run([&]() -> Routine {
        finger(SDL_FINGERDOWN, 7, 0.25f, 0.5f), finger(SDL_FINGERDOWN, 8, 0.75f, 0.25f),
            finger(SDL_FINGERUP, 8, 0.75f, 0.25f);
        co_await nextFrame();
        finger(SDL_FINGERUP, 7, 0.25f, 0.5f);
        co_await nextFrame();
        mouse(SDL_MOUSEBUTTONDOWN, 240, 142), mouse(SDL_MOUSEBUTTONUP, 240, 142);
        send(SDL_KEYDOWN, SDLK_x, KMOD_LCTRL), send(SDL_KEYDOWN, SDLK_LEFT), send(SDL_KEYDOWN, SDLK_x);
        co_await nextFrame();
        mouse(SDL_MOUSEBUTTONDOWN, 240, 142);
        co_await nextFrame();
        send(SDL_APP_WILLENTERBACKGROUND), send(SDL_APP_DIDENTERFOREGROUND), mouse(SDL_MOUSEBUTTONUP, 240, 142);
        send(SDL_KEYDOWN, SDLK_ESCAPE);
        for (int held : {SDLK_ESCAPE, SDLK_AC_BACK}) send(SDL_KEYDOWN, held, 0, true);
        co_await nextFrame();
        send(SDL_QUIT);
    });
    app.framesPerSecond = 60;
    window.run(app);
    EXPECT_EQ(told, "on -160,0 click 160,284 click cut key 160,284 pause on back quit ");
}

TEST(Window, ALowerResolutionFillsItAndIsTouchedAlike) {
    Window window("test", 320, 568);
    Application app;
    Object* page = app.world.root().create("Page");
    page->add<UIPanel>();
    auto quarter = page->create("UpperRight")->add<UITexture>();
    Image white(1, 1);
    std::ranges::fill(white.pixels, 255);
    quarter->setTexture(std::make_shared<Texture>(white)), quarter->setSize({320, 568}), quarter->setPivot({0, 0});
    auto red = [&](int x, int y) { return int(Frame{0, 320, 568}.read().at(x, y)[0]); };
    page->run([&]() -> Routine {
        for (int width : {80, 0}) {
            co_await nextFrame();
            app.setResolution({width, width * 142 / 80});
            app.screenshot(); // which mustn't keep the change from the display
            co_await frameEnd();
            EXPECT_TRUE(app.drawn());
            EXPECT_EQ(app.canvas.screen().width(), width ? width : 320);
            EXPECT_EQ(red(315, 5), 255);
            EXPECT_EQ(red(5, 5) + red(315, 560), 0);
            EXPECT_EQ(red(160, 100) < 255, width > 0) << "stretched pixels have a soft edge";

            SDL_Event e{};
            e.type = SDL_MOUSEMOTION, e.motion.x = 240, e.motion.y = width;
            SDL_PushEvent(&e);
            co_await nextFrame();
            EXPECT_EQ(app.pointer.position().x, 160);
            EXPECT_NEAR(app.pointer.position().y, 568 - 2 * width, 0.01);
        }
        app.quit();
    });
    window.run(app);
}

/// An input method hands over, late, what the field before has taken already.
TEST(Window, WhatWasComposedInOneFieldIsNotTypedAgainInTheNext) {
    Window window("test", 320, 568);
    Application app;
    Object* page = app.world.root().create("Page");
    page->add<UIPanel>();
    UIInput* fields[2];
    for (int i : {0, 1}) {
        Object* field = page->create("Field" + std::to_string(i));
        field->setPosition({0, i ? 200.f : -200.f, 0});
        field->add<UITouchArea>()->setSize({400, 80});
        fields[i] = field->add<UIInput>();
        fields[i]->setSize({400, 80});
    }
    auto text = [](unsigned type, const char* text) {
        SDL_Event e{};
        e.type = type;
        std::strcpy(type == SDL_TEXTINPUT ? e.text.text : e.edit.text, text);
        SDL_PushEvent(&e);
    };
    page->run([&]() -> Routine {
        auto choose = [&](int field) -> Routine {
            app.pointer.press({0, field ? 200.f : -200.f}), app.pointer.release();
            co_await nextFrame();
            co_await nextFrame();
        };
        co_await choose(0);
        text(SDL_TEXTEDITING, "もも");
        co_await nextFrame();
        co_await choose(1);
        text(SDL_TEXTINPUT, "も"), text(SDL_TEXTINPUT, "も"); // long ones come in parts
        text(SDL_TEXTEDITING, "もり"), text(SDL_TEXTINPUT, "もり");
        co_await nextFrame();
        co_await choose(0);
        text(SDL_TEXTEDITING, "も"), text(SDL_TEXTINPUT, "も"); // another input method hands over nothing
        text(SDL_TEXTEDITING, "も");
        co_await nextFrame();
        co_await choose(1);
        SDL_Event key{};
        key.type = SDL_KEYDOWN, key.key.keysym.sym = SDLK_m;
        SDL_PushEvent(&key), text(SDL_TEXTINPUT, "も"); // typed without one
        co_await nextFrame();
        app.quit();
    });
    app.framesPerSecond = 60;
    window.run(app);
    EXPECT_EQ(fields[0]->value(), "もももも");
    EXPECT_EQ(fields[1]->value(), "ももり");
}

TEST(Window, WhatChangesWhileItIsMinimisedIsDrawnAfterwardsAndItsSoundsHavePassed) {
    Window window("test", 320, 568);
    Application app;
    Object* page = app.world.root().create("Page");
    page->add<UIPanel>();
    auto send = [](unsigned what) {
        SDL_Event e{};
        e.type = SDL_WINDOWEVENT, e.window.event = Uint8(what);
        SDL_PushEvent(&e);
    };
    page->run([&]() -> Routine {
        co_await nextFrame();
        co_await nextFrame();
        send(SDL_WINDOWEVENT_MINIMIZED);
        co_await nextFrame();
        auto added = page->create("Added")->add<UITexture>();
        added->setTexture(std::make_shared<Texture>(Image(1, 1))), added->setSize({9, 9});
        const AudioClip click{"click", 1, Mixer::rate, std::vector<float>(Mixer::rate / 100), {}};
        const auto sound = Mixer::main().play(std::make_shared<AudioClip>(click), {});
        for (int frame : {1, 2}) {
            co_await frameEnd();
            EXPECT_FALSE(app.drawn()) << frame;
            app.screenshot(); // which mustn't keep the change from the display
            co_await nextFrame();
        }
        EXPECT_FALSE(Mixer::main().playing(sound));
        send(SDL_WINDOWEVENT_RESTORED);
        co_await nextFrame();
        co_await frameEnd();
        EXPECT_TRUE(app.drawn());
        app.quit();
    });
    app.framesPerSecond = 60;
    window.run(app);
}

TEST(Window, ClosingItAsksTheApplicationAndASignalDoesNot) {
    Window window("test", 320, 568);
    Application app;
    std::string told;
    app.mayClose = [&] { return told += "asked ", false; };
    app.world.root().run([&]() -> Routine {
        SDL_Event e{};
        e.type = SDL_WINDOWEVENT, e.window.event = SDL_WINDOWEVENT_CLOSE;
        SDL_PushEvent(&e);
        co_await nextFrame();
        co_await nextFrame();
        told += "signal ";
        std::raise(SIGTERM);
        co_await seconds(1);
        told += "it goes on";
        app.quit();
    });
    window.run(app);
    EXPECT_EQ(told, "asked signal ");
    EXPECT_FALSE(SDL_GetHintBoolean(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, SDL_TRUE)) << "SDL would end it all the same";
}

TEST(WindowDeathTest, OpensWhereOnlyTheProcessorHasOpenGlEs3) {
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // in a process that has loaded no other driver
    const auto opens = [] {
        setenv("SDL_VIDEO_EGL_DRIVER", BUILD_DIR "/libold_chip.so", true);
        Window window("test", 320, 568);
        std::_Exit(std::getenv("LIBGL_ALWAYS_SOFTWARE") != nullptr); // programs that the game starts would inherit it
    };
    EXPECT_EXIT(opens(), testing::ExitedWithCode(0), "the processor draws");
}

TEST(Application, IsKnownToWhatLivesInIt) {
    Application first, second;
    EXPECT_EQ(&Application::of(second.pointer), &second);
    World bare;
    EXPECT_THROW(Application::of(*bare.root().create("o")->add<UIPanel>()), Gone);
}
