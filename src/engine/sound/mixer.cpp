#include "engine/sound/mixer.hpp"
#include <algorithm>
#include <utility>

namespace engine {

constexpr int atOnce = 512;    ///< frames that are mixed in one go
constexpr int dyingAway = 256; ///< frames in which what was stopped falls silent
constexpr int comingUp = 64;   ///< frames in which a loop begins, since what rings on from its end does so at once

Mixer& Mixer::main() {
    [[clang::no_destroy]] static Mixer mixer; // the sound's thread may go on while the process ends
    return mixer;
}

Mixer::Id Mixer::play(std::shared_ptr<const AudioClip> clip, const Start& start) {
    auto reader = std::make_unique<ClipReader>(std::move(clip), start.loops);
    std::lock_guard lock(_mutex);
    // A free voice counts less than any other.
    auto least = std::ranges::min_element(_voices, {}, [](const Voice& v) {
        return v.id && !v.stopping ? std::tuple(true, -v.start.priority, v.id) : std::tuple(false, 0, v.id);
    });
    if (least->id && !least->stopping && least->start.priority < start.priority) return 0;
    std::swap(least->clip, reader);
    least->id = ++_last, least->start = start;
    least->paused = least->heard = least->stopping = false;
    least->volume = least->target = start.volume, least->glide = 0;
    return _last;
}

Mixer::Voice* Mixer::find(Id id) {
    auto voice = std::ranges::find(_voices, id, &Voice::id);
    return id && voice != _voices.end() && !voice->stopping ? &*voice : nullptr;
}

void Mixer::stop(Id id) {
    std::unique_ptr<ClipReader> ended;
    std::lock_guard lock(_mutex);
    auto v = find(id);
    if (!v) return;
    if (v->heard && !v->paused)
        v->stopping = true, v->target = 0, v->glide = dyingAway;
    else
        v->id = 0, ended = std::move(v->clip);
}

void Mixer::pause(Id id, bool paused) {
    std::lock_guard lock(_mutex);
    if (auto v = find(id)) v->paused = paused;
}

void Mixer::setVolume(Id id, float volume, double seconds) {
    std::lock_guard lock(_mutex);
    auto v = find(id);
    if (!v || v->target == volume) return;
    v->target = volume, v->glide = v->heard ? int(seconds * rate) : 0;
    if (!v->glide) v->volume = volume;
}

bool Mixer::playing(Id id) const {
    std::lock_guard lock(_mutex);
    auto v = const_cast<Mixer*>(this)->find(id);
    return v && !v->paused;
}

void Mixer::setVolume(float volume) {
    std::lock_guard lock(_mutex);
    _volume = volume;
}

void Mixer::add(Voice& v, float* stereo, int frames) {
    int silent = int(std::min<std::uint64_t>(v.start.delay, frames));
    v.start.delay -= silent, stereo += silent * 2, frames -= silent;
    if (!frames) return;
    if (!std::exchange(v.heard, true) && v.start.loops) v.volume = 0, v.glide = comingUp;
    float clip[atOnce * 2];
    int read = v.clip->read(clip, frames);
    for (int i = 0; i < read; ++i) {
        if (v.glide) v.volume += (v.target - v.volume) / float(v.glide--);
        *stereo++ += clip[i * 2] * v.volume, *stereo++ += clip[i * 2 + 1] * v.volume;
    }
    if (read < frames || (v.stopping && !v.glide)) v.id = 0, v.clip.reset();
}

void Mixer::mix(float* stereo, int frames) {
    std::lock_guard lock(_mutex);
    for (int now; frames > 0; frames -= now, stereo += now * 2) {
        now = std::min(frames, atOnce);
        std::fill_n(stereo, now * 2, 0.f);
        for (auto& v : _voices)
            if (v.id && !v.paused) add(v, stereo, now);
        for (int i = 0; i < now * 2; ++i) stereo[i] = std::clamp(stereo[i] * _volume, -1.f, 1.f);
    }
}

void Mixer::pass(double seconds) {
    float unheard[atOnce * 2];
    for (int left = int(seconds * rate); left > 0; left -= atOnce) mix(unheard, std::min(left, atOnce));
}

} // namespace engine
