#include "resources/tweens/tweener.hpp"
#include <algorithm>

COMPONENT(Tweener)

void Tweener::describe(Describe<Tweener> d) {
    d.field("sequences", &Tweener::sequences).operation("Play", &Tweener::Play).operation("Skip", &Tweener::Skip);
}

void Tweener::onWritten() {
    if (std::exchange(_aimed, true)) return; // from now on a node without a target has lost it
    for (auto& s : sequences)
        for (auto& node : s.nodes)
            if (!node.target) node.target = object();
}

void Tweener::onStart() {
    for (auto& s : sequences)
        if (s.playAutomatically) s.Play(*object());
}
void Tweener::onUpdate() {
    for (auto& s : sequences) s.Update(*object());
}

void Tweener::Play(const std::string& name) {
    for (auto& s : sequences)
        if (s.name == name) s.Play(*object());
}
void Tweener::Stop(const std::string& name) {
    for (auto& s : sequences)
        if (s.name == name) s.Stop();
}
void Tweener::Stop() {
    for (auto& s : sequences) s.Stop();
}
void Tweener::Skip(const std::string& name) {
    for (auto& s : sequences)
        if (s.name == name) s.Stop(true);
}
bool Tweener::IsPlaying(const std::string& name) const {
    auto found = std::ranges::find(sequences, name, &Sequence::name);
    return found != sequences.end() && !found->stop;
}

Routine Tweener::PlayEndWait(std::string name) {
    co_await until([this, name] { return !IsPlaying(name); });
}
Routine Tweener::PlayAndEndWait(std::string name) {
    Play(name);
    co_await PlayEndWait(name);
}
