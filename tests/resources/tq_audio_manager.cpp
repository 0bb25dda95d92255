#include "resources/audio/tq_audio_manager.hpp"
#include "support/logged.hpp"
#include "support/started.hpp"
#include <gtest/gtest.h>

namespace {

constexpr int frameRate = 30, samplesAFrame = engine::Mixer::rate / frameRate;

/// A client that one can hear. Given clips are steady tones, so that what is heard is the volume.
struct Audio : testing::Test {
    Audio() {
        client.system->object()->add<TQAudioManager>();
        for (std::string id : {"BGM_A", "BGM_B"}) {
            client.ship(id + ".tpl", id + "\n  + AudioSource loops=true\n  + TQAudioPlayer _type=BGM\n");
            client.ship(id + "_SOUNDDATA.ogg", engine::files::read(SOURCE_DIR "/content/sounds/ogg/SE_UI_WINDOW.ogg"));
        }
        client.ship("SE_SILENT.tpl", "SE_SILENT\n  + TQAudioPlayer\n");
        client.ship("SE_EMPTY.tpl", "SE_EMPTY\n");
        client.ship("SE_BROKEN.tpl", "SE_BROKEN\n  + TQAudioPlayer\n");
        client.ship("SE_BROKEN_SOUNDDATA.ogg", "this is no sound");
        client.open();
    }

    /// Steps frames, and gives the last sample of each.
    std::vector<float> hear(double seconds) {
        std::vector<float> heard;
        for (int left = int(seconds * frameRate + 0.5); left-- > 0;) {
            client.world.step(1. / frameRate);
            float samples[samplesAFrame * 2];
            engine::Mixer::main().mix(samples, samplesAFrame);
            heard.push_back(samples[samplesAFrame * 2 - 1]);
        }
        return heard;
    }
    static void play(const char* id, AUDIO_TYPE type, float level, bool fade = false, float time = 2) {
        TQAudioManager::Play(id, steady, type, level, fade, time);
    }
    static AUDIO_STATAS state() { return TQAudioManager::GetCurrentBGMPlayer()->States(); }

    static inline const auto steady = std::make_shared<engine::AudioClip>(
        engine::AudioClip{"steady", 1, engine::Mixer::rate, std::vector<float>(engine::Mixer::rate * 20, 1), {}});
    Started client;
};

} // namespace

TEST_F(Audio, AFadeReachesItsVolumeInItsTime) {
    play("VOICE", AUDIO_TYPE::VOICE, 0.5f, true, 1);
    auto in = hear(1.2);
    EXPECT_NEAR(in[14], 0.25f, 0.02f);
    EXPECT_NEAR(in[29], 0.5f, 0.02f);
    EXPECT_NEAR(in[35], 0.5f, 1e-3f);
    for (std::size_t i = 1; i < in.size(); ++i) EXPECT_NEAR(in[i], in[i - 1], 0.02f) << "no step is heard";

    TQAudioManager::Stop("voice", true, 1);
    auto out = hear(1.2);
    EXPECT_NEAR(out[14], 0.25f, 0.02f);
    EXPECT_EQ(out.back(), 0);
    EXPECT_EQ(client.system->object()->find("VOICE"), nullptr) << "what has stopped goes";
}

TEST_F(Audio, TheSameSoundAtOnceIsPlayedOnce) {
    play("HIT", AUDIO_TYPE::SE, 0.1f), play("hit", AUDIO_TYPE::SE, 0.1f);
    EXPECT_NEAR(hear(0.1).back(), 0.1f, 1e-3f);
    play("HIT", AUDIO_TYPE::SE, 0.1f);
    EXPECT_NEAR(hear(0.1).back(), 0.2f, 1e-3f);
    // One that stops and plays again within a frame is heard.
    TQAudioManager::Stop("HIT");
    client.world.frames.time += 0.02;
    play("HIT", AUDIO_TYPE::SE, 0.1f);
    EXPECT_NEAR(hear(0.1).back(), 0.1f, 1e-3f);
}

TEST_F(Audio, MusicWinsWhenVoicesRunOut) {
    play("MUSIC", AUDIO_TYPE::BGM, 0.5f);
    for (int i = 0; i < 40; ++i) play(("HIT" + std::to_string(i)).c_str(), AUDIO_TYPE::SE, 0.001f);
    EXPECT_NEAR(hear(0.1).back(), 0.531f, 1e-3f);
    play("VOICE", AUDIO_TYPE::VOICE, 0.1f);
    EXPECT_NEAR(hear(0.1).back(), 0.63f, 1e-3f);
}

TEST_F(Audio, NewMusicWaitsForTheOldToFade) {
    auto current = &TQAudioManager::GetCurrentBGMResID;
    TQAudioManager::Play("RES_ID_BGM_A"), hear(0.2);
    ASSERT_EQ(current(), "RES_ID_BGM_A");
    ASSERT_EQ(state(), AUDIO_STATAS::PLAY);
    auto first = TQAudioManager::GetCurrentBGMPlayer();
    TQAudioManager::Play("res_id_bgm_a", true), hear(0.2);
    EXPECT_EQ(first->States(), AUDIO_STATAS::PLAY) << "it just goes on";

    TQAudioManager::Play("RES_ID_BGM_B", true, 1), hear(0.7);
    EXPECT_EQ(current(), "RES_ID_BGM_B");
    EXPECT_EQ(state(), AUDIO_STATAS::INIT);
    hear(0.2);
    EXPECT_EQ(state(), AUDIO_STATAS::PLAY);
    EXPECT_EQ(first->States(), AUDIO_STATAS::FADEOUT);
    hear(0.3);
    EXPECT_FALSE(first);

    // What fades out is still on, but may be asked for again.
    TQAudioManager::Stop("RES_ID_BGM_B", true, 1), hear(0.2);
    EXPECT_EQ(current(), "RES_ID_BGM_B");
    TQAudioManager::Play("RES_ID_BGM_B"), hear(1.5);
    EXPECT_EQ(state(), AUDIO_STATAS::PLAY);
    TQAudioManager::StopAllAtType(AUDIO_TYPE::BGM), hear(0.1);
    EXPECT_EQ(current(), "");
}

TEST_F(Audio, VolumesMultiplyAndAKindGivesWay) {
    play("MUSIC", AUDIO_TYPE::BGM, 0.5f);
    TQAudioManager::SetMasterVolumeAtType(AUDIO_TYPE::BGM, 0.8f);
    TQAudioManager::SetVolumeAtType(AUDIO_TYPE::BGM, 7);
    TQAudioManager::SetVolumeAtTypeOptionSetting(AUDIO_TYPE::BGM, 0.5f);
    EXPECT_NEAR(hear(0.1).back(), 0.2f, 1e-3f);
    TQAudioManager::DuckingOn(AUDIO_TYPE::BGM);
    EXPECT_NEAR(hear(2).back(), 0.04f, 1e-3f);
    TQAudioManager::DuckingOff(AUDIO_TYPE::BGM);
    EXPECT_NEAR(hear(2).back(), 0.2f, 1e-3f);
}

TEST_F(Audio, WhatCantBeLoadedIsLeftOut) {
    Logged log;
    const std::pair<const char*, const char*> faults[] = {{"RES_ID_SE_NONE", "RES_ID_SE_NONE"},
                                                          {"RES_ID_SE_SILENT", "RES_ID_SE_SILENT_SOUNDDATA"},
                                                          {"RES_ID_SE_EMPTY", "has no player"},
                                                          {"RES_ID_SE_BROKEN", "SE_BROKEN_SOUNDDATA.ogg"}};
    for (auto [id, fault] : faults) {
        log.lines.clear();
        TQAudioManager::Play(id), hear(0.2);
        EXPECT_GE(log.count(fault), 1) << id;
        EXPECT_TRUE(client.system->object()->children().empty()) << id;
    }
    play("HIT", AUDIO_TYPE::SE, 0.1f);
    EXPECT_NEAR(hear(0.1).back(), 0.1f, 1e-3f);
}
