#pragma once
#include "core/tq_custom_behaviour.hpp"
#include <functional>
#include <map>
#include <set>

/// Shows a battle's effects by their resource ids, and keeps their templates as long as it lasts. It removes none: an
/// effect does that by itself, or else whoever asked for it.
class MGEffectManager : public TQCustomBehaviour {
public:
    using effectCreateCallback = std::function<void(Object&)>;

    /// While a saved battle is played through, only effects that last are made.
    bool IsSaveLoading = false;

    /// At a place below `parent`, or beside the manager's own object when there is no such. The callback gets the
    /// effect. One that can't be loaded is left out, with one line in the log.
    void PlayEffect(Vec3 position, std::string resID, Object* parent, effectCreateCallback callback = {},
                    bool isLoop = false);

private:
    Routine EffectPlay(Vec3 position, std::string resID, Handle<Object> parent, effectCreateCallback callback);

    std::map<std::string, std::shared_ptr<engine::Template>> _effectTemplate;
    std::set<std::string> _failed;
};
