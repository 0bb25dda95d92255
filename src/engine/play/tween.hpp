#pragma once
#include "engine/play/ease.hpp"
#include "engine/play/property.hpp"
#include "engine/stream.hpp"

namespace engine {

/// Moves one value of its object from where it is, or from a given start, to an end.
///
///     Tween::begin(card, "position", 0.2f, place)->finished.subscribe(this, [this] { … });
///     + Tween property=alpha from=0 to=1 seconds=0.5       a fader, which code plays forwards and back
class Tween : public Component {
public:
    enum class Style { Once, Loop, PingPong };
    static void describe(Describe<Tween>);

    /// Starts from the present value, and goes when it has ended. One of the same property that is under way on this
    /// object turns towards the new end; who waited for it hears that one.
    static Tween* begin(Object* object, std::string_view property, float seconds, Numbers to, Ease = Ease::Linear,
                        Style = Style::Once);

    /// Goes on from where it is: forwards to its end, or back to its start.
    void play(bool forward = true);
    void playBack() { play(false); }
    /// Stays where it is.
    void stop() { _ticks.end(); }
    /// To its start at once, or to its end.
    void reset(bool toEnd = false);
    bool playing() const { return bool(_ticks); }

    /// Told each time it comes to an end, whichever it is. It may play again from there.
    Subject<> finished;

    void onStart() override;

private:
    const Property& property();
    void playOn() { play(); }
    void step(float seconds);
    void write();

    std::string _name;
    Property _property;
    std::string _from, _to;
    Numbers _start, _end;
    float _seconds = 0, _delay = 0, _waits = 0, _at = 0;
    Ease _ease = Ease::Linear;
    Style _style = Style::Once;
    bool _plays = false, _forward = true, _goes = false;
    Subscription _ticks;
};

inline bool readText(std::string_view text, Tween::Style& style) {
    return readName(text, {"once", "loop", "pingPong"}, style);
}

} // namespace engine
