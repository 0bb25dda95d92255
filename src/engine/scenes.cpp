#include "engine/scenes.hpp"
#include "engine/log.hpp"

namespace engine {

Scenes* Scenes::now = nullptr;

Scenes::Scenes(World& world) : _world(world) {
    now = this;
    _frame = world.frames.arrivals.subscribe(world.frames, [this] {
        if (_waits) change();
    });
}

Scenes::~Scenes() {
    _frame.end();
    if (now == this) now = nullptr;
}

void Scenes::offer(std::string name, Function<void(Object&)> build) {
    _all.insert_or_assign(std::move(name), std::move(build));
}

void Scenes::load(std::string name) {
    if (!_all.contains(name)) return logError("there is no scene '" + name + "'");
    _active = std::move(name), _waits = true;
}

void Scenes::change() {
    _waits = false;
    auto& root = _world.root();
    while (!root.children().empty()) root.children().back()->destroy();
    _all.at(_active)(root);
}

} // namespace engine
