#pragma once
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// A sound. One from a file stays as small as its file: it is decoded while it plays.
struct AudioClip {
    std::string name;
    int channels = 2, rate = 44100;
    std::vector<float> samples; ///< between -1 and 1, a frame's channels side by side. Empty for one from a file
    std::string file;           ///< Ogg Vorbis

    /// Throws `std::runtime_error` for what is no sound.
    static std::shared_ptr<AudioClip> load(const std::string& path);

    /// The same with all its samples.
    AudioClip decoded() const;
};

/// Reads a clip from its start to its end, as stereo at the mixer's rate.
class ClipReader {
public:
    explicit ClipReader(std::shared_ptr<const AudioClip>, bool loops = false);
    ~ClipReader();

    /// How many frames it gave: fewer than asked at the clip's end.
    int read(float* stereo, int frames);

private:
    struct Frame {
        float left = 0, right = 0;
    };
    bool next(Frame&);

    std::shared_ptr<const AudioClip> _clip;
    std::unique_ptr<class VorbisFile> _file;
    std::size_t _at = 0; ///< in the samples in memory
    bool _loops, _empty = true, _ended = false;
    Frame _before, _after; ///< the clip's frames around the place that is heard
    double _share, _step;  ///< the way from one to the other, and how far it goes with each frame of the mixer
};

} // namespace engine
