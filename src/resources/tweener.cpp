#include "resources/tweener.hpp"

COMPONENT(Tweener)

void Tweener::Play(const std::string&) {}
void Tweener::Stop(const std::string&) {}
void Tweener::Skip(const std::string&) {}
bool Tweener::IsPlaying(const std::string&) const { return false; }

Routine Tweener::PlayEndWait(std::string name) {
    co_await until([this, name] { return !IsPlaying(name); });
}
Routine Tweener::PlayAndEndWait(std::string name) {
    Play(name);
    co_await PlayEndWait(name);
}
