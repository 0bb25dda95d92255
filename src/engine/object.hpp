#pragma once
#include "engine/routine.hpp"
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Component;
class Object;
class UIWidget;
class UIPanel;
class World;
struct Class;
template <class T> const Class& classOf();
template <class T> class Describe;

struct Vec2 {
    float x = 0, y = 0;
    bool operator==(const Vec2&) const = default;
};
struct Vec3 {
    float x = 0, y = 0, z = 0;
    bool operator==(const Vec3&) const = default;
};

/// A named place in the tree: it holds components and children, and is shown or not.
class Object final : public Owner {
public:
    std::string name;

    const Vec3& position() const { return _position; }
    const Vec3& scale() const { return _scale; }
    const Vec3& rotation() const { return _rotation; } ///< degrees about x, y, z
    void setPosition(Vec3 v) { place(_position, v); }
    void setScale(Vec3 v) { place(_scale, v); }
    void setRotation(Vec3 v) { place(_rotation, v); }

    /// Something to see changed here. Setters say so; a still tree costs one look at its root.
    void touch() { _changed = true, tell(); }

    Object* create(std::string name);
    template <class T> T* add() { return static_cast<T*>(add(classOf<T>())); }
    Component* add(const Class& type);

    /// A deep copy under `parent`: what points into this object points into the copy there.
    Object* copy(Object& parent) const;

    /// Gone for everyone at once; its memory stays until the end of the frame, so that it may do this itself.
    void destroy();

    Object* parent() const { return _parent; }
    const std::vector<std::unique_ptr<Object>>& children() const { return _children; }
    const std::vector<std::unique_ptr<Component>>& components() const { return _components; }
    void setParent(Object& parent);

    bool active() const { return _active; }
    bool activeInTree() const { return _inTree; }
    void setActive(bool);

    template <class T> T* get() const {
        for (auto& c : _components)
            if (T* t = dynamic_cast<T*>(c.get())) return t;
        return nullptr;
    }
    template <class T> T* below() const {
        if (T* t = get<T>()) return t;
        for (auto& o : _children)
            if (T* t = o->below<T>()) return t;
        return nullptr;
    }
    template <class T> T* above() const {
        for (auto o = this; o; o = o->_parent)
            if (T* t = o->get<T>()) return t;
        return nullptr;
    }
    Object* find(std::string_view name) const;

    World* world() const { return _world; }
    Frames& frames() override;
    ~Object() override;

    explicit Object(World* world) : _world(world) {}
    Object* twin() const;

private:
    friend class World;
    friend class Component;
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
    Vec3 _position, _scale{1, 1, 1}, _rotation;
    bool _stale = true, _changed = true, _moved = true;
    void wake();
    void refresh();
    void dieBelow();
    World* _world;
    Object* _parent = nullptr;
    mutable Object* _twin = nullptr;
    std::vector<std::unique_ptr<Component>> _components;
    std::vector<std::unique_ptr<Object>> _children;
    bool _active = true, _inTree = false;
};

/// What an object does. Override what you need.
class Component : public Owner {
public:
    /// A class with nothing to name inherits this.
    static void describe(Describe<Component>);
    Object* object() const { return _object; }
    const std::string& name() const { return _object->name; }
    void destroy();
    bool enabled() const { return _enabled; }
    void setEnabled(bool);
    const Class& type() const { return *_type; }
    Frames& frames() override { return _object->frames(); }
    template <class T> T* get() const { return _object->get<T>(); }

    /// Inside the call that creates it, as soon as it is active. The creator sets fields after this.
    virtual void onCreate() {}
    virtual void onEnable() {}
    /// Before its first frame: parents before children.
    virtual void onStart() {}
    virtual void onUpdate() {}
    virtual void onDisable() {}
    /// Inside `destroy`, while all it refers to is still there.
    virtual void onDestroy() {}
    /// A field was written by name: by a template, a copy, a tween.
    virtual void onWritten() {}
    virtual UIWidget* widget() { return nullptr; }
    virtual UIPanel* panel() { return nullptr; }

private:
    friend class Object;
    friend class World;
    void wake();
    Object* _object = nullptr;
    const Class* _type = nullptr;
    mutable Component* _twin = nullptr;
    bool _enabled = true, _woken = false, _started = false, _shown = false;

public:
    Component* twin() const { return _twin; }
};

} // namespace engine
