#pragma once
#include "core/game.hpp"
#include "engine/play/ease.hpp"
#include "engine/play/property.hpp"

/// What a sequence does at its end.
enum class SequenceWrap {
    Once,         ///< all values go back to their start
    PingPong,     ///< it turns round, each time
    Loop,         ///< it begins anew
    ClampForever, ///< all values stay at their end
};
inline bool readText(std::string_view text, SequenceWrap& wrap) {
    return engine::readName(text, {"once", "pingPong", "loop", "clampForever"}, wrap);
}

/// One value that a sequence moves: `property` as `engine::Property` names it. Times are in seconds from the sequence's
/// start.
struct SequenceNode {
    static void describe(Describe<SequenceNode>);

    Handle<Object> target; ///< the sequence's own object when the template names none
    std::string property;
    std::string from, to; ///< numbers or colours. Without `from` it starts where the value is when the sequence plays
    float startTime = 0, duration = 5;
    engine::Ease ease = engine::Ease::Linear;

    void Play();
    /// Writes its value of that time, unless it is written already.
    void UpdateTween(float passedTime);
    /// Writes the value at some share of its way.
    void UpdateValue(float percentage);

private:
    void find();
    friend struct Sequence;

    engine::Property _property;
    engine::Numbers _from, _to;
    bool _found = false;
    float _share = 0; ///< of its way that was written last
};

/// Calls an operation that a component of the sequence's object offers: once in each pass.
struct EventNode {
    static void describe(Describe<EventNode>);

    float time = 3;
    std::string type; ///< the component's class, when it matters which
    std::string method;
    std::vector<std::string> arguments;
    bool finished = false;

    void Invoke(Object& owner);
};

/// Values and calls over time, under a name.
struct Sequence {
    static void describe(Describe<Sequence>);

    std::string name = "New Sequence";
    SequenceWrap wrap = SequenceWrap::ClampForever;
    bool playAutomatically = false;
    std::vector<SequenceNode> nodes;
    std::vector<EventNode> events;

    bool stop = true;

    void Play(Object& owner);
    /// Stays where it is.
    void Stop() { stop = true; }
    /// Stops with all values at their end, or back at their start.
    void Stop(bool forward);
    void Restart(Object& owner) { Stop(false), Play(owner); }
    /// All events may be called once more.
    void ResetEvents();
    void Update(Object& owner);

private:
    void callEvents(Object& owner);

    float _passedTime = 0, _sequenceEnd = 0;
    bool _playForward = true;
    double _time = 0; ///< of the game, at which this pass ends
};
