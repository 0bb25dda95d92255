#pragma once
#include "engine/draw/atlas.hpp"
#include "engine/draw/blend.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// Small pictures that are born, fly, fade and are gone: sparks, smoke, petals. They lie in its object's plane, and
/// begin as soon as it is shown, anew each time. Templates say how they fly; `size` is the box in which they are born,
/// `color` that of the new ones.
class UIParticles : public UIWidget {
public:
    static void describe(Describe<UIParticles>);

    /// From the beginning; those that still fly go on.
    void play();
    /// Bears no more. Those that fly go on to their end.
    void stop() { _plays = false; }
    bool playing() const { return _plays; }
    /// Is one still flying or to be born, here or in the particles below its object?
    bool alive() const;

    /// Since it began, in seconds; a round that repeats begins at 0 again.
    float time() const { return _time; }
    float duration() const { return _duration; }
    bool loops() const { return _loops; }
    /// How many seconds the next ones live.
    float lifetime() const { return _lifetime; }

    void onEnable() override { play(); }
    void onDisable() override { stop(), _all.clear(); }
    void onUpdate() override;
    void onWritten() override;
    void draw(Painter&) override;

private:
    struct Particle {
        Vec2 place, speed;
        float age, lifetime, size, turn, spin;
    };
    void bear();

    std::shared_ptr<Atlas> _atlas;
    std::string _sprite;
    const Picture* _picture = nullptr;
    Blend _blend = Blend::Over;

    float _duration = 1; ///< of a round
    bool _loops = false;
    int _burst = 0;             ///< born at once as a round begins
    float _rate = 0;            ///< born in a second
    float _lifetime = 1;        ///< seconds
    float _speed = 0;           ///< units a second
    float _angle = 90;          ///< the way they go: 0 is right, 90 up
    float _spread = 360;        ///< degrees round it
    Vec2 _gravity;              ///< how their speed changes in a second
    float _from = 16, _to = 16; ///< how wide they are when they are born and at their end
    float _spin = 0;            ///< degrees a second, either way
    float _vary = 0.3f;         ///< how much speed, lifetime and size differ from one to another, in shares
    Color _end{1, 1, 1, 0};     ///< their colour at their end

    std::vector<Particle> _all;
    float _time = 0, _due = 0;
    bool _plays = false;
};

} // namespace engine
