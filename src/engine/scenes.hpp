#pragma once
#include "engine/world.hpp"
#include <map>

namespace engine {

/// The trees that an application is made of, by name. One of them stands at a time.
class Scenes {
public:
    explicit Scenes(World& world);
    ~Scenes();

    /// Those of the running application, or none.
    static Scenes* now;

    /// Says how to build a scene below the root of the world.
    void offer(std::string name, Function<void(Object& root)> build);

    /// Ends the scene that stands and builds this one, at the beginning of the next frame.
    void load(std::string name);

    /// The scene that was loaded last, from the call on; empty before the first.
    const std::string& active() const { return _active; }

private:
    void change();
    World& _world;
    std::map<std::string, Function<void(Object&)>> _all;
    std::string _active;
    bool _waits = false;
    Subscription _frame;
};

} // namespace engine
