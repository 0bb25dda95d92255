#pragma once
#include "engine/sound/audio_clip.hpp"
#include <array>
#include <cstdint>
#include <mutex>

namespace engine {

/// Adds up all that sounds. The sound device asks it for samples from a thread of its own; a test does the same by
/// hand.
class Mixer {
public:
    static constexpr int rate = 44100;
    static constexpr int voices = 32;

    /// The one that the player hears.
    static Mixer& main();

    struct Start {
        float volume = 1;
        int priority = 128;      ///< a lower number counts more
        bool loops = false;      ///< the whole clip, without a gap
        std::uint64_t delay = 0; ///< frames of silence first
    };
    /// Names what plays until it has ended; then it names nothing. 0 never names anything.
    using Id = std::uint64_t;
    /// When all voices are taken, the one that counts least ends for it: the oldest of those with the highest number.
    /// 0 when that would be this one.
    Id play(std::shared_ptr<const AudioClip>, const Start&);
    /// It dies away within a few milliseconds, since a wave that is cut off clicks.
    void stop(Id);
    void pause(Id, bool);
    /// Goes there evenly within this time. One that nobody has heard yet is there at once.
    void setVolume(Id, float volume, double seconds = 0);
    bool playing(Id) const;

    /// Of everything.
    void setVolume(float);

    /// The next frames, as stereo between -1 and 1.
    void mix(float* stereo, int frames);
    /// Lets time pass where nobody listens, so that sounds end there too.
    void pass(double seconds);

private:
    struct Voice {
        Id id = 0; ///< 0: free
        std::unique_ptr<ClipReader> clip;
        Start start;
        bool paused = false, heard = false, stopping = false;
        float volume = 1, target = 1;
        int glide = 0; ///< frames until the volume is there
    };
    Voice* find(Id);
    static void add(Voice&, float* stereo, int frames);

    mutable std::mutex _mutex;
    std::array<Voice, voices> _voices;
    Id _last = 0;
    float _volume = 1;
};

} // namespace engine
