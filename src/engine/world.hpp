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

    /// One frame, in the order that everything relies on: what came from outside is handed over; components start; each
    /// updates; routines go on; timers and streams tell; then the phases below; routines that wait for the frame's end;
    /// the destroyed leave.
    void step(double seconds);

    /// For the engine's own parts, told in this order.
    Subject<double> motion; ///< animators, tweens and movies advance, by the frame's seconds
    Subject<> layout;       ///< what depends on the places of others settles
    Subject<> drawing;

    /// The first component of a type in an active object, or none.
    template <class T> T* find() const { return _root->belowActive<T>(); }
    /// The first object of that name, or none.
    Object* find(std::string_view name) const { return _root->find(name); }

private:
    friend class Object;
    friend class Component;
    void startComponents();
    void update();
    void dropGone();

    std::unique_ptr<Object> _root;
    std::vector<Component*> _unstarted, _updated;
    std::vector<std::unique_ptr<Object>> _goneObjects;
    std::vector<std::unique_ptr<Component>> _goneComponents;
};

} // namespace engine
