#pragma once
#include "engine/frames.hpp"
#include "engine/object.hpp"

namespace engine {

/// A tree of objects and its frame.
class World {
public:
    World();
    ~World();
    Object& root() { return *_root; }
    Frames frames;

    /// One frame, in the order that everything relies on.
    void step(double seconds);

private:
    friend class Object;
    friend class Component;
    void start();
    std::unique_ptr<Object> _root;
    std::vector<Component*> _unstarted, _updated;
    std::vector<std::unique_ptr<Object>> _goneObjects;
    std::vector<std::unique_ptr<Component>> _goneComponents;
};

} // namespace engine
