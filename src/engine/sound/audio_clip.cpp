#include "engine/sound/audio_clip.hpp"
#include "engine/io/files.hpp"
#include "engine/sound/mixer.hpp"
#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>
#include <vorbis/vorbisfile.h>

namespace engine {

/// Ogg Vorbis in memory, decoded piece by piece.
class VorbisFile {
public:
    explicit VorbisFile(const AudioClip& clip) : _bytes(clip.file) {
        if (ov_open_callbacks(this, &_file, nullptr, 0, {read, seek, nullptr, tell}))
            throw std::runtime_error(clip.name + ": can't be read as an Ogg Vorbis sound");
    }
    VorbisFile(const VorbisFile&) = delete;
    ~VorbisFile() { ov_clear(&_file); }

    int channels() { return ov_info(&_file, -1)->channels; }
    int rate() { return int(ov_info(&_file, -1)->rate); }

    /// The next frame's samples, a pointer for each of `channels()`; false at the end.
    bool next() {
        if (++_at < _count) return true;
        do _count = ov_read_float(&_file, &_decoded, 1024, nullptr);
        while (_count == OV_HOLE); // a damaged piece is left out
        _at = 0;
        return _count > 0;
    }
    /// What a damaged file says in its middle may differ from its start, so the last channel stands for missing ones.
    float sample(int channel) { return _decoded[std::min(channel, channels() - 1)][_at]; }

    bool rewind() { return _at = _count = 0, !ov_pcm_seek(&_file, 0); }

private:
    static std::size_t read(void* to, std::size_t size, std::size_t count, void* self) {
        auto& f = *static_cast<VorbisFile*>(self);
        std::size_t bytes = std::min(size * count, f._bytes.size() - f._place);
        std::memcpy(to, f._bytes.data() + f._place, bytes);
        f._place += bytes;
        return size ? bytes / size : 0;
    }
    static int seek(void* self, ogg_int64_t offset, int whence) {
        auto& f = *static_cast<VorbisFile*>(self);
        ogg_int64_t size = ogg_int64_t(f._bytes.size());
        offset += whence == SEEK_CUR ? ogg_int64_t(f._place) : whence == SEEK_END ? size : 0;
        if (offset < 0 || offset > size) return -1;
        f._place = std::size_t(offset);
        return 0;
    }
    static long tell(void* self) { return long(static_cast<VorbisFile*>(self)->_place); }

    const std::string& _bytes;
    std::size_t _place = 0;
    OggVorbis_File _file{};
    float** _decoded = nullptr;
    long _at = 0, _count = 0;
};

std::shared_ptr<AudioClip> AudioClip::load(const std::string& path) {
    auto clip = std::make_shared<AudioClip>();
    clip->name = path, clip->file = files::read(path);
    VorbisFile file(*clip);
    clip->channels = file.channels(), clip->rate = file.rate();
    return clip;
}

AudioClip AudioClip::decoded() const {
    AudioClip clip{name, channels, rate, samples, {}};
    if (file.empty()) return clip;
    VorbisFile from(*this);
    while (from.next())
        for (int c = 0; c < channels; ++c) clip.samples.push_back(from.sample(c));
    return clip;
}

// To set a decoder up takes as long as a battle's whole frame. So that is left to the first `read`, on the device's
// thread: it begins a frame before the clip's first.
ClipReader::ClipReader(std::shared_ptr<const AudioClip> clip, bool loops)
    : _clip(std::move(clip)), _loops(loops), _share(2), _step(double(_clip->rate) / Mixer::rate) {}
ClipReader::~ClipReader() = default;

bool ClipReader::next(Frame& frame) {
    const std::size_t channels = std::size_t(_clip->channels);
    if (_file ? _file->next() : _at + channels <= _clip->samples.size()) {
        if (_file)
            frame = {_file->sample(0), _file->sample(1)};
        else
            frame = {_clip->samples[_at], _clip->samples[_at + (channels > 1)]}, _at += channels;
        _empty = false;
        return true;
    }
    if (!_loops || _empty) return false;
    _empty = true; // until it gave something again
    _at = 0;
    return (!_file || _file->rewind()) && next(frame);
}

int ClipReader::read(float* stereo, int frames) {
    if (_ended) return 0;
    if (!_file && !_clip->file.empty()) _file = std::make_unique<VorbisFile>(*_clip);
    for (int i = 0; i < frames; ++i) {
        for (; _share > 1; --_share) {
            _before = _after;
            if (!next(_after)) return _ended = true, i;
        }
        *stereo++ = std::lerp(_before.left, _after.left, float(_share));
        *stereo++ = std::lerp(_before.right, _after.right, float(_share));
        _share += _step;
    }
    return frames;
}

} // namespace engine
