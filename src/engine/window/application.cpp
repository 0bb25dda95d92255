#include "engine/window/application.hpp"
#include <algorithm>

namespace engine {

static std::vector<Application*> running;

Application::Application(Screen screen) : canvas(world, screen), pointer(*world.root().add<Pointer>()) {
    running.push_back(this);
    _drawing = world.drawing.subscribe(world.frames, [this] {
        drawn = hasDisplay && canvas.update();
        if (drawn) canvas.draw();
    });
}
Application::~Application() { std::erase(running, this); }

Application& Application::of(const Component& c) {
    for (auto a : running)
        if (&a->world == c.object()->world()) return *a;
    throw Gone();
}

void Application::step(double seconds) { world.step(seconds); }

void Application::quit() {
    if (std::exchange(_quit, true)) return;
    quitting.next();
}

Image Application::screenshot() {
    RenderTarget target(canvas.screen().width(), canvas.screen().height());
    canvas.update();
    canvas.draw(target.frame());
    return target.frame().read();
}

} // namespace engine
