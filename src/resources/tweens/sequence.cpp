#include "resources/tweens/sequence.hpp"
#include "core/tq_debug.hpp"
#include <algorithm>

void SequenceNode::describe(Describe<SequenceNode> d) {
    d.field("target", &SequenceNode::target)
        .field("property", &SequenceNode::property)
        .field("from", &SequenceNode::from)
        .field("to", &SequenceNode::to)
        .field("startTime", &SequenceNode::startTime)
        .field("duration", &SequenceNode::duration)
        .field("ease", &SequenceNode::ease);
}
void EventNode::describe(Describe<EventNode> d) {
    d.field("time", &EventNode::time)
        .field("type", &EventNode::type)
        .field("method", &EventNode::method)
        .field("arguments", &EventNode::arguments);
}
void Sequence::describe(Describe<Sequence> d) {
    d.field("name", &Sequence::name)
        .field("wrap", &Sequence::wrap)
        .field("playAutomatically", &Sequence::playAutomatically)
        .field("nodes", &Sequence::nodes)
        .field("events", &Sequence::events);
}

// ---- a value

void SequenceNode::find() {
    if (std::exchange(_found, true) || !target) return;
    Object& object = *target;
    _property = engine::Property(object, property);
    if (!_property.count()) TQDebug::LogError("no value to move is named " + property, object.name);
    _from = _to = _property.get();
    engine::readNumbers(from, _from), engine::readNumbers(to, _to);
}

void SequenceNode::Play() {
    find();
    if (from.empty()) _from = _property.get();
    _share = 0;
    if (startTime <= 0) UpdateValue(0); // now, or the end of the last time would be seen for a frame
}

void SequenceNode::UpdateTween(float passedTime) {
    const float passed = passedTime - startTime;
    const float share = duration > 0 ? std::clamp(passed / duration, 0.f, 1.f) : passed > 0;
    if (share != _share) UpdateValue(share);
}

void SequenceNode::UpdateValue(float percentage) {
    _share = percentage;
    _property.set(engine::between(_from, _to, engine::ease(ease, percentage)));
}

// ---- a call

void EventNode::Invoke(Object& owner) {
    if (std::exchange(finished, true)) return;
    const std::vector<std::string_view> texts(arguments.begin(), arguments.end());
    bool called = false;
    auto& all = owner.components();
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (!type.empty() && all[i]->type().name != type) continue;
        bool fails = true;
        engine::guarded([&] {
            called |= all[i]->type().call(*all[i], method, texts.data(), texts.size());
            fails = false;
        });
        called |= fails;
    }
    if (!called) TQDebug::LogError("a sequence calls " + method + ", which nobody there offers", owner.name);
}

// ---- the sequence

void Sequence::Play(Object& owner) {
    stop = false, _playForward = true, _passedTime = 0;
    for (auto& node : nodes) {
        node.Play();
        _sequenceEnd = std::max(_sequenceEnd, node.startTime + node.duration);
    }
    ResetEvents();
    _time = owner.frames().time + _sequenceEnd;
}

void Sequence::ResetEvents() {
    for (auto& event : events) event.finished = false;
}

void Sequence::Stop(bool forward) {
    stop = true;
    if (!forward) _passedTime = 0;
    for (auto& node : nodes) node.find(), node.UpdateValue(forward);
}

void Sequence::callEvents(Object& owner) {
    for (auto& event : events)
        if (event.time <= _passedTime) event.Invoke(owner);
}

void Sequence::Update(Object& owner) {
    if (stop) return;
    const auto& frames = owner.frames();
    _passedTime += float(_playForward ? frames.delta : -frames.delta);
    if (frames.time <= _time) {
        for (auto& node : nodes) node.UpdateTween(_passedTime);
        return callEvents(owner);
    }
    // The sum of the frames may be a hair short of the end, where an event may wait.
    if (_playForward) _passedTime = std::max(_passedTime, _sequenceEnd);
    switch (wrap) {
    case SequenceWrap::Once:
        callEvents(owner); // those of the last moment, before its time begins anew
        return Stop(false);
    case SequenceWrap::Loop:
        callEvents(owner);
        if (!stop) Restart(owner); // one of them may have ended it
        break;
    case SequenceWrap::PingPong:
        _passedTime = _playForward ? _sequenceEnd : 0;
        for (auto& node : nodes) node.UpdateTween(_passedTime);
        _time = frames.time + _sequenceEnd, _playForward = !_playForward;
        ResetEvents();
        break;
    case SequenceWrap::ClampForever: Stop(true); break;
    }
    callEvents(owner);
}
