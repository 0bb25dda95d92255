// Nothing uses it yet.
#pragma once
#include "engine/sound/audio_clip.hpp"

/// Sounds as WAV files, with 16 bits a sample.
struct SavWav {
    using AudioClip = engine::AudioClip;

    /// Writes the clip without the silence at its ends, in a folder that is made when it's missing. True; it throws
    /// `engine::FileError` when it can't be written.
    static bool Save(const std::string& filepath, const AudioClip&);

    /// The clip without the frames at both ends in which no channel is louder than `min`.
    static AudioClip TrimSilence(const AudioClip&, float min);

    /// As loud as it can be: its largest sample becomes 1. Silence stays.
    static AudioClip NomalizeVolume(const AudioClip&);
};
