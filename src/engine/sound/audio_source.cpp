#include "engine/sound/audio_source.hpp"
#include "engine/frames.hpp"

namespace engine {

COMPONENT(AudioSource)

void AudioSource::describe(Describe<AudioSource> d) {
    d.field("priority", &AudioSource::priority)
        .field("loops", &AudioSource::loops)
        .field("volume", &AudioSource::_volume);
}

void AudioSource::play(std::uint64_t delay) {
    if (std::exchange(_paused, false)) return Mixer::main().pause(_voice, false);
    stop();
    if (clip) _voice = Mixer::main().play(clip, {_volume, priority, loops, delay});
}

void AudioSource::pause() {
    _paused = playing();
    Mixer::main().pause(_voice, true);
}

void AudioSource::stop() {
    Mixer::main().stop(std::exchange(_voice, 0));
    _paused = false;
}

void AudioSource::setVolume(float volume) {
    if (std::exchange(_volume, volume) != volume) Mixer::main().setVolume(_voice, volume, frames().delta);
}

} // namespace engine
