#include "resources/audio/sav_wav.hpp"
#include "engine/io/files.hpp"
#include <algorithm>
#include <cmath>

namespace {

/// The lowest bytes of a number, the least first.
void append(std::string& bytes, std::uint32_t number, int count) {
    for (; count--; number >>= 8) bytes += char(number & 0xff);
}

} // namespace

bool SavWav::Save(const std::string& filepath, const AudioClip& clip) {
    const AudioClip trimmed = TrimSilence(clip, 0);
    const auto frameSize = std::uint32_t(clip.channels) * 2, rate = std::uint32_t(clip.rate);
    const auto size = std::uint32_t(trimmed.samples.size() * 2);
    std::string wav = "RIFF";
    append(wav, 36 + size, 4);
    wav += "WAVEfmt ";
    append(wav, 16, 4);
    append(wav, 1, 2); // whole numbers
    append(wav, std::uint32_t(clip.channels), 2);
    append(wav, rate, 4);
    append(wav, rate * frameSize, 4);
    append(wav, frameSize, 2);
    append(wav, 16, 2);
    wav += "data";
    append(wav, size, 4);
    for (float sample : trimmed.samples) append(wav, std::uint32_t(int(std::clamp(sample, -1.f, 1.f) * 32767)), 2);
    engine::files::makeFolder(engine::files::folderOf(filepath));
    engine::files::write(filepath, wav);
    return true;
}

SavWav::AudioClip SavWav::TrimSilence(const AudioClip& clip, float min) {
    AudioClip trimmed = clip.decoded();
    trimmed.name = "TempClip";
    auto& samples = trimmed.samples;
    auto loud = [min](float sample) { return std::abs(sample) > min; };
    const auto channels = std::size_t(clip.channels);
    const auto first = std::size_t(std::ranges::find_if(samples, loud) - samples.begin()) / channels * channels;
    const auto last = std::size_t(std::find_if(samples.rbegin(), samples.rend(), loud).base() - samples.begin());
    samples.resize((last + channels - 1) / channels * channels);
    samples.erase(samples.begin(), samples.begin() + std::ptrdiff_t(std::min(first, samples.size())));
    return trimmed;
}

SavWav::AudioClip SavWav::NomalizeVolume(const AudioClip& clip) {
    AudioClip normal = clip.decoded();
    float most = 0;
    for (float sample : normal.samples) most = std::max(most, std::abs(sample));
    if (most > 0)
        for (float& sample : normal.samples) sample /= most;
    return normal;
}
