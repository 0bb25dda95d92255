#include "engine/io/files.hpp"
#include "engine/sound/mixer.hpp"
#include <cmath>
#include <gmock/gmock.h>

using namespace engine;

namespace {

const std::string sounds = SOURCE_DIR "/content/sounds/ogg/";

/// Always the same sample, so that what is heard is the volume.
std::shared_ptr<const AudioClip> steady(float level, double seconds) {
    return std::make_shared<AudioClip>(
        AudioClip{"steady", 1, Mixer::rate, std::vector<float>(int(seconds * Mixer::rate), level), {}});
}

std::vector<float> render(Mixer& mixer, double seconds) {
    std::vector<float> heard(std::size_t(seconds * Mixer::rate) * 2);
    mixer.mix(heard.data(), int(heard.size() / 2));
    return heard;
}

} // namespace

TEST(Sound, AFileLoopsWithoutAGap) {
    auto clip = AudioClip::load(sounds + "SE_UI_VALUEADD_LOOP.ogg");
    auto samples = clip->decoded().samples;
    ASSERT_NEAR(double(samples.size()) / 2 / clip->rate, 0.48, 0.01);
    Mixer mixer;
    auto id = mixer.play(clip, {.loops = true});
    auto heard = render(mixer, 1.5);
    for (std::size_t i = 128; i < heard.size(); ++i) ASSERT_NEAR(heard[i], samples[i % samples.size()], 1e-4) << i;
    EXPECT_TRUE(mixer.playing(id));
}

TEST(Sound, EndsOnTimeAtAnyRateAfterItsDelay) {
    for (int rate : {22050, 44100, 48000}) {
        Mixer mixer;
        auto id =
            mixer.play(std::make_shared<AudioClip>(AudioClip{"", 1, rate, std::vector<float>(rate / 2, 0.5f), {}}),
                       {.delay = 4410});
        auto heard = render(mixer, 0.59);
        EXPECT_EQ(heard[2 * 4400], 0);
        EXPECT_FLOAT_EQ(heard[2 * 4420], 0.5f);
        EXPECT_TRUE(mixer.playing(id)) << rate;
        render(mixer, 0.02);
        EXPECT_FALSE(mixer.playing(id)) << rate;
    }
}

TEST(Sound, VolumesGlideAndAPauseHoldsThem) {
    Mixer mixer;
    auto id = mixer.play(steady(0.5f, 10), {.volume = 0});
    mixer.setVolume(id, 0.2f, 1); // not heard yet: there at once
    EXPECT_FLOAT_EQ(render(mixer, 0.1)[0], 0.1f);
    mixer.setVolume(id, 1, 1);
    EXPECT_NEAR(render(mixer, 0.5).back(), 0.3f, 1e-3);
    mixer.pause(id, true);
    EXPECT_EQ(render(mixer, 1).back(), 0);
    mixer.pause(id, false);
    auto rest = render(mixer, 0.6);
    EXPECT_NEAR(rest[0], 0.3f, 1e-3);
    EXPECT_NEAR(rest.back(), 0.5f, 1e-3);
    mixer.play(steady(1, 1), {});
    EXPECT_EQ(render(mixer, 0.1).back(), 1) << "what is too loud together stays within the device's range";
    mixer.setVolume(0);
    EXPECT_EQ(render(mixer, 0.1).back(), 0);
}

TEST(Sound, ALoopBeginsAndWhatIsStoppedEndsWithoutAClick) {
    Mixer mixer;
    auto id = mixer.play(steady(0.5f, 10), {.loops = true});
    float last = 0;
    for (float sample : render(mixer, 0.1)) ASSERT_NEAR(sample, std::exchange(last, sample), 0.01);
    EXPECT_EQ(last, 0.5f);
    mixer.stop(id);
    EXPECT_FALSE(mixer.playing(id));
    for (float sample : render(mixer, 0.01)) ASSERT_NEAR(sample, std::exchange(last, sample), 0.005);
    EXPECT_EQ(last, 0);
}

TEST(Sound, WhatCountsMoreWinsTheLastVoice) {
    Mixer mixer;
    auto clip = steady(0.01f, 1);
    auto music = mixer.play(clip, {.priority = 10});
    auto oldest = mixer.play(clip, {.priority = 200});
    for (int i = 2; i < Mixer::voices; ++i) mixer.play(clip, {.priority = 200});
    EXPECT_NEAR(render(mixer, 0.1).back(), 0.32f, 1e-3);
    EXPECT_FALSE(mixer.play(clip, {.priority = 201}));
    auto voice = mixer.play(clip, {.priority = 100});
    EXPECT_TRUE(mixer.playing(voice));
    EXPECT_TRUE(mixer.playing(music));
    EXPECT_FALSE(mixer.playing(oldest));
}

TEST(Sound, ABrokenFileIsToldOrEndsEarly) {
    const std::string whole = files::read(sounds + "SE_UI_WINDOW.ogg"), path = testing::TempDir() + "broken.ogg";
    for (std::size_t size : {std::size_t(0), std::size_t(40), std::size_t(2000)}) {
        files::write(path, whole.substr(0, size));
        EXPECT_THAT([&] { AudioClip::load(path); },
                    testing::ThrowsMessage<std::runtime_error>(testing::StartsWith(path + ": ")))
            << size;
    }
    std::string damaged = whole;
    for (std::size_t i = whole.size() * 3 / 4; i < whole.size(); i += 7) damaged[i] = char(i);
    files::write(path, damaged);
    Mixer mixer;
    auto id = mixer.play(AudioClip::load(path), {});
    render(mixer, 2);
    EXPECT_FALSE(mixer.playing(id));
    files::remove(path);
}
