#pragma once
#include "engine/component.hpp"
#include "engine/vector.hpp"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class World;

/// A named place in the tree: it holds components and children, and is shown or not.
class Object final : public Owner {
public:
    std::string name;

    // The tree

    Object* create(std::string name);
    /// A deep copy under `parent`: what points into this object points into the copy there. Hooks run as soon as all of
    /// it stands. `keeps` may leave components out; a reference to one reads as none.
    Object* copy(Object& parent, bool (*keeps)(const Component&) = nullptr) const;
    void setParent(Object& parent);

    /// Gone for everyone at once; its memory stays until the end of the frame, so that it may do this itself.
    void destroy();
    void destroyAfter(double seconds);

    Object* parent() const { return _parent; }
    const std::vector<std::unique_ptr<Object>>& children() const { return _children; }
    const std::vector<std::unique_ptr<Component>>& components() const { return _components; }
    World* world() const { return _world; }
    Frames& frames() override;

    // Its place, from its parent: degrees about x, y, z

    const Vec3& position() const { return _position; }
    const Vec3& scale() const { return _scale; }
    const Vec3& rotation() const { return _rotation; }
    void setPosition(Vec3 v) { place(_position, v); }
    void setScale(Vec3 v) { place(_scale, v); }
    void setRotation(Vec3 v) { place(_rotation, v); }

    // The same from the root of the tree

    Vec3 worldPosition() const;
    Vec3 worldScale() const;
    void setWorldPosition(Vec3);
    /// Puts it below another without moving, turning or resizing it for who looks.
    void setParentInPlace(Object& parent);

    // Shown or not. In an inactive object updates pause; routines and streams go on.

    void setActive(bool);
    bool active() const { return _active; }
    /// It and all its parents are.
    bool activeInTree() const { return _inTree; }

    // Components and look-ups: inactive ones are found too

    template <class T> T* add() { return static_cast<T*>(add(classOf<T>())); }
    Component* add(const Class&);
    template <class T> T* get() const {
        for (auto& component : _components)
            if (T* found = dynamic_cast<T*>(component.get())) return found;
        return nullptr;
    }
    template <class T> T* getOrAdd() {
        T* found = get<T>();
        return found ? found : add<T>();
    }
    /// The nearest here or above.
    template <class T> T* above() const {
        for (auto object = this; object; object = object->_parent)
            if (T* found = object->get<T>()) return found;
        return nullptr;
    }
    /// The first here or below: a child with all its own comes before the next child.
    template <class T> T* below() const {
        if (T* found = get<T>()) return found;
        for (auto& child : _children)
            if (T* found = child->below<T>()) return found;
        return nullptr;
    }
    /// The same among active objects.
    template <class T> T* belowActive() const {
        if (!_inTree) return nullptr;
        if (T* found = get<T>()) return found;
        for (auto& child : _children)
            if (T* found = child->belowActive<T>()) return found;
        return nullptr;
    }
    /// Every one here and below, in that order.
    template <class T> std::vector<T*> all() const {
        std::vector<T*> found;
        each([&](Object& object) {
            for (auto& component : object._components)
                if (T* t = dynamic_cast<T*>(component.get())) found.push_back(t);
        });
        return found;
    }
    /// The first below with this name.
    Object* find(std::string_view name) const;
    /// This object and all below, in the same order. `f` must not change the tree.
    template <class F> void each(F f) const {
        f(const_cast<Object&>(*this));
        for (auto& child : _children) child->each(f);
    }

    /// Something to see changed here. Setters say so; a still tree costs one look at its root.
    void touch() { _changed = true, tell(); }
    /// Did something change here or below since it was last shown?
    bool stale() const { return _stale; }

    explicit Object(World* world) : _world(world) {}
    ~Object() override;

private:
    friend class World;
    friend class Component;
    friend class Copy;
    friend class Canvas;
    friend class UIPanel;

    void place(Vec3& at, const Vec3& v) {
        if (!(at == v)) at = v, _moved = true, tell();
    }
    /// Up to the first that already knows. One that is hidden may know while its parents don't: showing it tells them.
    void tell() {
        _stale = true;
        for (Object* o = _parent; o && !o->_stale; o = o->_parent) o->_stale = true;
    }
    void refresh();
    void setInTree(bool);
    void wake();
    void sleep();
    void sayGoodbye();
    void end();
    std::unique_ptr<Object> leaveParent();

    Vec3 _position, _scale{1, 1, 1}, _rotation;
    bool _stale = true, _changed = true, _moved = true; ///< for whoever draws: here or below, here, its place
    bool _active = true, _inTree = false, _leaving = false;
    World* _world;
    Object* _parent = nullptr;
    mutable Object* _twin = nullptr; ///< its copy, while it is copied
    std::vector<std::unique_ptr<Component>> _components;
    std::vector<std::unique_ptr<Object>> _children;
};

template <class T> T* Component::get() const { return _object->get<T>(); }

} // namespace engine
