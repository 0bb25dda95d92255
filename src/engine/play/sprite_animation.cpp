#include "engine/play/sprite_animation.hpp"

namespace engine {

COMPONENT(SpriteAnimation)

void SpriteAnimation::describe(Describe<SpriteAnimation> d) { d.base<MoviePlayer>(); }

void SpriteAnimation::onCreate() {
    life("_root").entered.subscribe(this, [this](MovieClip* root) { enter(*root); });
}

std::vector<SpriteAnimation::Information> SpriteAnimation::motions() const {
    std::vector<Information> all;
    if (movie())
        for (auto& clip : movie()->clips) all.push_back({clip.name, clip.frames, movie()->rate});
    return all;
}

int SpriteAnimation::indexOf(std::string_view motion) const {
    auto found = movie() ? movie()->clip(motion) : nullptr;
    return found ? int(found - movie()->clips.data()) : -1;
}

void SpriteAnimation::play(int motion, int times, int from) {
    if (!shown()) show(movie());
    _left = times;
    begin(motion >= 0 && motion < int(movie()->clips.size()) ? &movie()->clips[motion] : nullptr);
    clip("_root").playFrom(from + 1);
}

void SpriteAnimation::enter(const MovieClip& root) {
    if (_left == 0 || root.currentFrame() + 1 < root.frames() || --_left > 0) return;
    clip("_root").stop();
    auto ended = std::exchange(_ended, {}); // it may set another one
    if (!ended) return;
    if (!ended(*this)) object()->destroy();
    if (!_ended) _ended = std::move(ended);
}

void SpriteAnimation::draw(Painter& painter) {
    if (!_hidden) MoviePlayer::draw(painter);
}

} // namespace engine
