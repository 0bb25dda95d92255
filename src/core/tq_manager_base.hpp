#pragma once
#include "core/tq_custom_behaviour.hpp"
#include <typeinfo>

/// What managers of all kinds have in common. Only `TQManagerBase` derives from it.
class TQAnyManager : public TQCustomBehaviour {
protected:
    explicit TQAnyManager(const std::type_info& kind);
    ~TQAnyManager() override;
    /// The first of this kind that was made and is in the scene, or none.
    static TQAnyManager* inScene(const std::type_info& kind);

private:
    const std::type_info& _kind;
};

/// The base of what exists once for everyone: `class TQAudioManager : public TQManagerBase<TQAudioManager>`.
template <class T> class TQManagerBase : public TQAnyManager {
public:
    /// The manager of this kind in the scene, or none. It is never created here: the scene or the start-up adds it.
    static Handle<T> Instance() {
        if (!_instance) _instance = static_cast<T*>(inScene(typeid(T)));
        return _instance;
    }

protected:
    TQManagerBase() : TQAnyManager(typeid(T)) {}

private:
    inline static Handle<T> _instance;
};
