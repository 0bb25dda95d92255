#include "resources/audio/sav_wav.hpp"
#include "engine/io/files.hpp"
#include <gtest/gtest.h>

using engine::AudioClip;

TEST(SavWav, WritesWhatIsHeardBetweenTheSilences) {
    const std::string path = testing::TempDir() + "saved/sound.wav";
    // Stereo that begins on its right channel and ends on its left one: whole frames stay.
    const AudioClip clip{"", 2, 44100, {0, 0, 0, 1, 0, 0, -7, 0.99999f, 0.5f, 0, 0, 0}, {}};
    ASSERT_TRUE(SavWav::Save(path, clip));
    const char wanted[] = "RIFF\x34\0\0\0WAVEfmt \x10\0\0\0\1\0\2\0\x44\xac\0\0\x10\xb1\2\0\4\0\x10\0data\x10\0\0\0"
                          "\0\0\xff\x7f\0\0\0\0\x01\x80\xfe\x7f\xff\x3f\0\0";
    EXPECT_EQ(engine::files::read(path), std::string(wanted, sizeof wanted - 1));
    engine::files::remove(testing::TempDir() + "saved");
}

TEST(SavWav, TrimsAndNormalizes) {
    auto trim = [](std::vector<float> samples, float min) {
        return SavWav::TrimSilence({"", 1, 44100, std::move(samples), {}}, min).samples;
    };
    EXPECT_EQ(trim({0, 0, 0.5f, 0, -0.25f, 0, 0}, 0), (std::vector<float>{0.5f, 0, -0.25f}));
    EXPECT_EQ(trim({0.1f, 0.5f, 0.1f}, 0.1f), std::vector<float>{0.5f});
    EXPECT_EQ(trim({0, 0}, 0), std::vector<float>());
    EXPECT_EQ(SavWav::NomalizeVolume({"", 1, 44100, {0.25f, -0.5f}, {}}).samples, (std::vector<float>{0.5f, -1}));
    EXPECT_EQ(SavWav::NomalizeVolume({"", 1, 44100, {0, 0}, {}}).samples, (std::vector<float>{0, 0}));
}
