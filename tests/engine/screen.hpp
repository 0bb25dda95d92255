#pragma once
#include "engine/draw/assets.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/draw/gl_window.hpp"
#include "engine/template.hpp"
#include "engine/ui/canvas.hpp"
#include <filesystem>
#include <fstream>
#include <sstream>

/// A screen without a display: pages are put on it and looked at as pictures.
class TestScreen {
public:
    explicit TestScreen(int width = 640, int height = 1136)
        : canvas(world, engine::Screen(width, height)), _target(width, height) {
        static bool ready = prepare();
        (void)ready;
    }

    TestScreen& load(const std::string& page) {
        std::ifstream file(SOURCE_DIR "/tests/engine/pages/" + page + ".tpl");
        std::stringstream text;
        text << file.rdbuf();
        return make(text.str(), page), *this;
    }
    engine::Object* make(const std::string& text, const std::string& name = "test") {
        return engine::Template(text, name).make(world.root());
    }

    /// One frame, and what is seen then. With a name, it is kept as build/shots/NAME.png.
    engine::Image shot(const std::string& name = {}, double seconds = 0) {
        world.step(seconds);
        canvas.update(), canvas.draw(_target.frame());
        engine::Image image = _target.frame().read();
        if (!name.empty()) {
            std::filesystem::create_directories(SOURCE_DIR "/build/shots");
            image.write(SOURCE_DIR "/build/shots/" + name + ".png");
        }
        return image;
    }

private:
    static bool prepare() {
        for (auto folder : {"", "/content/resources/textures"})
            engine::assets::addFolder(std::string(BUILD_DIR) + folder);
        auto& fonts = engine::Fonts::all();
        std::string mplus = "/usr/share/fonts/opentype/mplus/Mplus1-ExtraBold.otf";
        std::string noto = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
        fonts.add("body", mplus), fonts.add("body", noto, 0, 1 / 36.f);
        fonts.add("title", "/usr/share/fonts/truetype/reggae/ReggaeOne-Regular.ttf");
        fonts.add("title", mplus), fonts.add("title", noto, 0, 1 / 36.f);
        return true;
    }

public:
    engine::GlWindow window;
    engine::World world;
    engine::Canvas canvas;

private:
    engine::RenderTarget _target;
};
