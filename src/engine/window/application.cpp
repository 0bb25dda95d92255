#include "engine/window/application.hpp"
#include "engine/sound/mixer.hpp"
#include "engine/sound/sound_device.hpp"
#include <algorithm>

namespace engine {

static std::vector<Application*> running;

Application::Application(Screen screen) : canvas(world, screen), pointer(*world.root().add<Pointer>()), _given(screen) {
    running.push_back(this);
    _drawing = world.drawing.subscribe(world.frames, [this] {
        _drawn = false;
        if (_display.width <= 0 || paused.get()) return; // nobody sees it: what changes meanwhile is drawn afterwards
        _undrawn |= canvas.update();
        _drawn = std::exchange(_undrawn, false);
        if (_drawn) draw();
    });
}
Application::~Application() { std::erase(running, this); }

Application& Application::of(const Component& c) {
    for (auto a : running)
        if (&a->world == c.object()->world()) return *a;
    throw Gone();
}

void Application::step(double seconds) {
    if (!SoundDevice::open()) Mixer::main().pass(seconds);
    world.step(seconds);
}

void Application::setDisplay(Size size) {
    _display = size;
    fit();
}
void Application::setResolution(Size size) {
    _resolution = size;
    fit();
}
void Application::fit() {
    auto size = _resolution.width > 0 ? _resolution : _display;
    canvas.setScreen(size.width > 0 ? Screen(size.width, size.height) : _given);
    if (_resolution.width <= 0) _page.reset();
}

void Application::draw() {
    if (_resolution.width <= 0) return canvas.draw();
    canvas.draw(sized(_page, _resolution.width, _resolution.height).frame());
    canvas.renderer.begin({0, _display.width, _display.height});
    _stretch.run(*_page);
}

void Application::quit() {
    if (std::exchange(_quit, true)) return;
    quitting.next();
}

Image Application::screenshot() {
    RenderTarget target(canvas.screen().width(), canvas.screen().height());
    _undrawn |= canvas.update();
    canvas.draw(target.frame());
    return target.frame().read();
}

} // namespace engine
