// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"

// What removes an effect when its last particle has gone.

namespace engine {
class UIParticles;
}

/// Looks at the particles of its object, with those below them, twice a second.
class effTrash_AutoDestructParticles : public Component {
public:
    static void describe(Describe<effTrash_AutoDestructParticles>);
    void onEnable() override;
    void onDisable() override { _watching.end(); }

private:
    bool OnlyDeactivate = false; ///< it is hidden instead, and plays again when it is shown
    Subscription _watching;
};

/// Waits for all particles below it, one after another. Those that it waits for bear no longer than their first live.
class TQUtil_ParticleDestroyer : public TQCustomBehaviour {
public:
    void onStart() override;
    void onUpdate() override;

private:
    std::vector<Handle<engine::UIParticles>> particleSystems;
};
