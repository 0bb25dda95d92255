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

    /// Puts up tests/engine/pages/NAME.tpl.
    TestScreen& load(const std::string& name) {
        std::ifstream file(SOURCE_DIR "/tests/engine/pages/" + name + ".tpl");
        std::stringstream text;
        text << file.rdbuf();
        make(text.str(), name);
        return *this;
    }
    engine::Object* make(const std::string& text, const std::string& name = "test") {
        return engine::Template(text, name).make(world.root());
    }

    /// One frame, and what is seen then.
    const engine::Image& shot(double seconds = 0) {
        world.step(seconds);
        canvas.update(), canvas.draw(_target.frame());
        return picture = _target.frame().read();
    }
    /// Keeps the last one as build/shots/NAME.png, for whoever wants to look.
    void keep(const std::string& name) const {
        std::filesystem::create_directories(SOURCE_DIR "/build/shots");
        picture.write(SOURCE_DIR "/build/shots/" + name + ".png");
    }
    /// The last one's colour at a point of the page, as 0xrrggbb.
    unsigned at(float x, float y) const {
        engine::Vec2 p = canvas.screen().toScreen({x, y});
        auto pixel = picture.at(int(p.x), int(p.y));
        return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
    }

    engine::GlWindow window;
    engine::World world;
    engine::Canvas canvas;
    engine::Image picture;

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
    engine::RenderTarget _target;
};
