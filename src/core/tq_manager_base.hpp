#pragma once
#include "core/tq_custom_behaviour.hpp"
#include <algorithm>

/// The base of what exists once for everyone: `class TQAudioManager : public TQManagerBase<TQAudioManager>`.
template <class T> class TQManagerBase : public TQCustomBehaviour {
public:
    /// The manager of this kind in the scene, or none. It is never created here: the scene or the start-up adds it.
    static Handle<T> Instance() {
        if (!_instance) {
            auto here = std::ranges::find_if(
                _all, [](TQManagerBase* m) { return m->object() && m->object()->activeInTree() && !m->ended(); });
            if (here != _all.end()) _instance = static_cast<T*>(*here);
        }
        return _instance;
    }

protected:
    TQManagerBase() { _all.push_back(this); }
    ~TQManagerBase() override { std::erase(_all, this); }

private:
    inline static Handle<T> _instance;
    inline static std::vector<TQManagerBase*> _all; ///< in the order made
};
