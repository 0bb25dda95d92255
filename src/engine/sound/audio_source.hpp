#pragma once
#include "engine/component.hpp"
#include "engine/describe.hpp"
#include "engine/sound/mixer.hpp"

namespace engine {

/// Plays one clip at a time, and falls silent with its object.
class AudioSource : public Component {
public:
    static void describe(Describe<AudioSource>);
    ~AudioSource() override { stop(); }

    std::shared_ptr<const AudioClip> clip;
    int priority = 128; ///< a lower number counts more when too much sounds
    bool loops = false;

    /// From the start, after so many samples of silence; a paused one goes on.
    void play(std::uint64_t delay = 0);
    void pause();
    void stop();
    /// Neither stopped nor paused, nor at its end.
    bool playing() const { return Mixer::main().playing(_voice); }

    /// Goes there within the frame, so that steps aren't heard.
    void setVolume(float);

private:
    Mixer::Id _voice = 0;
    bool _paused = false;
    float _volume = 1;
};

} // namespace engine
