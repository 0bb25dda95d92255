#pragma once
#include "core/game.hpp"
#include "engine/template.hpp"

/// The base of every component of the game.
class TQCustomBehaviour : public Component {
public:
    static void describe(Describe<TQCustomBehaviour>) {}

    Object* CacheObject() const { return object(); }
    Object* CacheTransform() const { return object(); }

    /// A copy of the template under `owner`, at the template's own place there or at `pos`.
    static Object* CreateWork(const Object& copied, Object& owner);
    static Object* CreateWork(const Object& copied, Object& owner, Vec3 pos);
    static Object* CreateWork(const engine::Template& copied, Object& owner) { return copied.make(owner); }
    static Object* CreateWork(const engine::Template& copied, Object& owner, Vec3 pos);
    /// A new, empty object.
    static Object* CreateWork(std::string name, Object& owner, Vec3 pos = {});

    /// The application ends: from now on no component's safety hook runs.
    static void OnApplicationQuit();

protected:
    virtual void OnEnableSafety() {}
    virtual void OnDisableSafety() {}
    virtual void OnDestroySafety() {}

private:
    void onEnable() final;
    void onDisable() final;
    void onDestroy() final;
};
