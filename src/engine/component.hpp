#pragma once
#include "engine/routine.hpp"
#include <string>

namespace engine {

class Object;
class UIWidget;
class UIPanel;
struct Class;
template <class T> class Describe;

/// A component class as data knows it: `COMPONENT(Name)` in its .cpp.
template <class T> const Class& classOf();

/// What an object does. Override the hooks that you need; what they throw is logged.
class Component : public Owner {
public:
    /// A class with nothing to name inherits this.
    static void describe(Describe<Component>);

    Object* object() const { return _object; }
    const std::string& name() const; ///< of its object
    const Class& type() const { return *_type; }
    Frames& frames() override;
    /// Another component of the same object.
    template <class T> T* get() const;

    bool enabled() const { return _enabled; }
    void setEnabled(bool);
    /// As `Object::destroy`, for this component alone.
    void destroy();

    /// Inside the call that creates it, or when it is first active. The creator sets fields after this.
    virtual void onCreate() {}
    virtual void onEnable() {}
    /// Before its first frame: parents before children.
    virtual void onStart() {}
    /// Each frame while it is enabled and its object active.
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
    friend class Copy;
    void wake();
    void sleep();
    void sayGoodbye();

    Object* _object = nullptr;
    const Class* _type = nullptr;
    mutable Component* _twin = nullptr; ///< its copy, while it is copied
    bool _enabled = true;               ///< as it was set
    bool _woken = false;                ///< `onCreate` has run
    bool _shown = false;                ///< `onEnable` has run, `onDisable` not yet
    bool _started = false;
    bool _leaving = false;
};

} // namespace engine
