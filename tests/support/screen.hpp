#pragma once
#include "engine/draw/assets.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/draw/gl_window.hpp"
#include "engine/template.hpp"
#include "engine/window/application.hpp"
#include <filesystem>
#include <fstream>
#include <sstream>

/// A screen without a display: pages are put on it, touched, and looked at as pictures.
class TestScreen : public engine::Application {
public:
    explicit TestScreen(int width = 640, int height = 1136) : Application(engine::Screen(width, height)) {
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
    /// What was put on it last.
    engine::Object* page() { return world.root().children().back().get(); }

    void frames(int count, double seconds = 1 / 30.) {
        while (count--) awaited(), step(seconds);
    }
    /// What each frame waits for, so that a busy machine takes no more of them.
    std::function<void()> awaited = [] {};
    void tap(engine::Vec2 at) { pointer.press(at), frames(1), pointer.release(), frames(1); }
    /// Moves the finger in equal steps, one a frame, and leaves it there.
    void drag(engine::Vec2 from, engine::Vec2 to, int steps = 5) {
        pointer.press(from), frames(1);
        for (int i = 1; i <= steps; ++i) {
            float k = float(i) / steps;
            pointer.move({from.x + (to.x - from.x) * k, from.y + (to.y - from.y) * k}), frames(1);
        }
    }

    /// One frame, and what is seen then.
    const engine::Image& shot(double seconds = 0) {
        step(seconds);
        return picture = screenshot();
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
    engine::Image picture;

private:
    static bool prepare() {
        engine::assets::addFolder(SOURCE_DIR "/tests/engine/pages");
        for (auto folder :
             {"", "/content/resources/atlases", "/content/resources/textures", "/content/resources/movies"})
            engine::assets::addFolder(std::string(BUILD_DIR) + folder);
        engine::Fonts::all().load(SOURCE_DIR "/content/fonts.txt");
        return true;
    }
};
