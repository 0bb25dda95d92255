/*
 * Two ways to remove an effect whose particles are gone: one asks on a timer that runs while it is
 * enabled, the other goes through a list gathered at the start.
 */
#include "resources/effects/particle_removers.hpp"
#include "engine/ui/particles.hpp"

using engine::UIParticles;

COMPONENT(effTrash_AutoDestructParticles)
COMPONENT(TQUtil_ParticleDestroyer)

void effTrash_AutoDestructParticles::describe(Describe<effTrash_AutoDestructParticles> d) {
    d.field("OnlyDeactivate", &effTrash_AutoDestructParticles::OnlyDeactivate);
}

void effTrash_AutoDestructParticles::onEnable() {
    const Handle particles = get<UIParticles>();
    if (!particles) return;
    _watching = engine::every(0.5).subscribe(this, [this, particles] {
        // Particles that were destroyed in the meantime count as gone.
        if (particles && particles->alive()) return;
        OnlyDeactivate ? object()->setActive(false) : object()->destroy();
    });
}

void TQUtil_ParticleDestroyer::onStart() {
    for (auto particles : object()->all<UIParticles>()) particleSystems.push_back(particles);
}

void TQUtil_ParticleDestroyer::onUpdate() {
    for (auto& particles : particleSystems) {
        if (!particles) continue;
        // With a lifetime of 1 and a duration of 5 it is stopped at 1 second.
        if (particles->lifetime() < particles->duration() && particles->time() >= particles->lifetime())
            particles->stop();
        // Those behind it in the list have to wait, and aren't stopped yet either.
        if (particles->alive()) return;
    }
    object()->destroy();
}
