#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

namespace engine {
class UIParticles;
class UITrail;
} // namespace engine

/// One hand of `EF1014`. It shoots off anywhere, slows down and turns ever more towards its target; there it fades
/// within a second and goes. Its speeds and turns are those of a sixtieth of a second.
class EF1014_Hand : public Component {
public:
    static void describe(Describe<EF1014_Hand>);

    Vec3 targetPosition; ///< in the tree's space. Set it before the first frame

    void onStart() override;
    void onUpdate() override;

    // Directions: what these give is one unit long, or nothing where there is none.

    static Vec3 getRandomVec();
    static Vec3 getCrossVec(Vec3 a, Vec3 b);
    static Vec3 getRandomCrossVec(Vec3 v) { return getCrossVec(v, getRandomVec()); }
    static Vec3 getRotationVec(Vec3 v, Vec3 axis, float degrees);
    /// Turned to any side.
    static Vec3 getRotationVec(Vec3 v, float minDegree, float maxDegree);
    /// In radians.
    static float getVectorAngle(Vec3 a, Vec3 b);

private:
    void fly(float seconds);
    void steer(Vec3 toAim);
    void watchForArrival(float distance);
    void fade(float seconds);

    Handle<UISprite> sprRenderer;
    Handle<engine::UITrail> trailRenderer;
    Handle<engine::UIParticles> particleSys;
    float hormingPow = 0.1f, hormingPowAdd = 0.001f, hormingPowMax = 0.5f; ///< the share of the angle that it turns
    float speed = 0.2f, speedMin = 0.01f, speedScale = 0.95f;
    float speedFactor = 0.9f;           ///< how much slower one may be than another
    float minAngle = 0, maxAngle = 180; ///< between its first way and the target
    float targetDistanceRate = 0.3f;    ///< it aims so far along the way, a second's worth more each second
    float alpha = 1, factor = 1;

    Vec3 startPosition, dirVec;
    float targetDistance = 0, trailStartWidth = 0, trailEndWidth = 0;
    double _age = 0, _flown = 0; ///< seconds
    bool isArrival = false;
};
