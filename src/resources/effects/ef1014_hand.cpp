/*
 * Flies one hand along a curve to its target. onStart picks a random first direction and a random
 * factor for speed and turning; onUpdate then calls fly once for each step of time gone by, which
 * turns dirVec towards an aim that itself moves on to the target. When the aim has got there,
 * watchForArrival waits for the hand, and after that fade thins it out and destroys it.
 */
#include "resources/effects/ef1014_hand.hpp"
#include "engine/io/random.hpp"
#include "engine/look_along.hpp"
#include "engine/ui/particles.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/trail.hpp"
#include <algorithm>
#include <cmath>

COMPONENT(EF1014_Hand)

namespace {

constexpr float degreesARadian = 57.29578f, nearEnough = 0.1f;

Vec3 direction(Vec3 v) {
    const float length = v.length();
    return length > 1e-5f ? v / length : Vec3{};
}

} // namespace

void EF1014_Hand::describe(Describe<EF1014_Hand> d) {
    using T = EF1014_Hand;
    d.field("sprRenderer", &T::sprRenderer).field("trailRenderer", &T::trailRenderer);
    d.field("particleSys", &T::particleSys).field("targetDistanceRate", &T::targetDistanceRate);
    d.field("hormingPow", &T::hormingPow).field("hormingPowAdd", &T::hormingPowAdd);
    d.field("hormingPowMax", &T::hormingPowMax).field("minAngle", &T::minAngle).field("maxAngle", &T::maxAngle);
    d.field("speed", &T::speed).field("speedMin", &T::speedMin).field("speedScale", &T::speedScale);
    d.field("speedFactor", &T::speedFactor).field("alpha", &T::alpha);
}

// ---- its flight

void EF1014_Hand::onStart() {
    startPosition = object()->worldPosition();
    trailStartWidth = trailRenderer->startWidth(), trailEndWidth = trailRenderer->endWidth();
    factor = engine::randomFloat(speedFactor, 1);
    targetDistance = (targetPosition - startPosition).length();
    dirVec = getRotationVec(targetPosition - startPosition, minAngle, maxAngle);
}

/// In equal steps, however many frames there are.
void EF1014_Hand::onUpdate() {
    constexpr double step = 1 / 60.;
    // The half step rounds to the nearest count, so that tiny errors in the sum neither drop nor
    // add a step: a frame of 0.05 seconds gives three. The test of alpha ends the loop once fade
    // has destroyed the object.
    for (_age += frames().delta; _flown + step / 2 < _age && alpha > 0; _flown += step) fly(float(step));
}

void EF1014_Hand::fly(float seconds) {
    Vec3 position = object()->worldPosition();
    targetDistanceRate = std::min(targetDistanceRate + seconds, 1.f);
    // The aim lies on the straight line from start to target, at the share targetDistanceRate;
    // steer gets the way there from the present position.
    steer(startPosition + (targetPosition - startPosition) * targetDistanceRate - position);
    // By default 0.2, 0.19, 0.1805 and so on, down to 0.01 after about 59 steps.
    speed = std::max(speed * speedScale, speedMin);
    position += dirVec * (speed * factor);
    object()->setWorldPosition(position);
    engine::lookAlong(*object(), dirVec);

    const float distance = (targetPosition - position).length();
    if (isArrival)
        fade(seconds);
    else if (targetDistanceRate >= 1)
        watchForArrival(distance);
}

void EF1014_Hand::steer(Vec3 toAim) {
    const float angle = getVectorAngle(dirVec, toAim) * degreesARadian;
    // With the defaults the first step turns by a share of 0.101: at 90 degrees off and a factor
    // of 1, that is about 9 degrees.
    hormingPow = std::min(hormingPow + hormingPowAdd, hormingPowMax);
    // Straight at it or straight away there is no side to turn to: then any.
    const Vec3 turned = angle == 0 || int(angle) == 180
                            ? getRotationVec(dirVec, 3, 10)
                            : getRotationVec(dirVec, getCrossVec(dirVec, toAim), angle * hormingPow * factor);
    if (turned != Vec3{}) dirVec = turned;
}

/// It is there when it is near, or has just passed.
void EF1014_Hand::watchForArrival(float distance) {
    // The exchange stores the new distance and gives the last one: 0.5 after 0.4 means that the
    // hand has passed its target.
    isArrival = distance > std::exchange(targetDistance, distance) || distance <= nearEnough;
    // From here on it still steers, but half as hard and without growing.
    if (isArrival) hormingPowAdd = 0, hormingPow /= 2;
}

void EF1014_Hand::fade(float seconds) {
    alpha -= seconds;
    if (alpha <= 0) return object()->destroy();
    sprRenderer->setAlpha(alpha);
    trailRenderer->setWidths(trailStartWidth * alpha, trailEndWidth * alpha), trailRenderer->setTime(alpha);
    if (alpha < 0.5f) particleSys->stop();
}

// ---- directions

Vec3 EF1014_Hand::getRandomVec() {
    auto any = [] { return float(engine::randomInt(-100, 100)); };
    return direction({any(), any(), any()});
}

Vec3 EF1014_Hand::getCrossVec(Vec3 a, Vec3 b) { return direction(a.cross(b)); }

Vec3 EF1014_Hand::getRotationVec(Vec3 v, Vec3 axis, float degrees) {
    const Vec3 k = direction(axis);
    const float c = std::cos(degrees / degreesARadian), s = std::sin(degrees / degreesARadian);
    // Rodrigues' formula: (1, 0, 0) turned by 90 degrees about (0, 0, 1) gives (0, 1, 0). Without
    // an axis v keeps its direction.
    return direction(k == Vec3{} ? v : v * c + k.cross(v) * s + k * (k.dot(v) * (1 - c)));
}

Vec3 EF1014_Hand::getRotationVec(Vec3 v, float minDegree, float maxDegree) {
    // The axis is at right angles to v, so the result is off from v by the whole angle chosen.
    return getRotationVec(direction(v), getRandomCrossVec(direction(v)), engine::randomFloat(minDegree, maxDegree));
}

float EF1014_Hand::getVectorAngle(Vec3 a, Vec3 b) {
    // Rounding can push the product just past 1, where acos gives no number. A vector of no length
    // counts as 90 degrees off.
    return std::acos(std::clamp(direction(a).dot(direction(b)), -1.f, 1.f));
}
