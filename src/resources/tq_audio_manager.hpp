#pragma once
#include "core/tq_manager_base.hpp"

enum class AUDIO_TYPE { BGM, SE, VOICE };

/// Plays every sound by its resource id, at the volume of its kind. All operations are static and do nothing without a
/// manager.
///
/// It knows the volumes and which music is on, but is silent: there are no players yet.
class TQAudioManager : public TQManagerBase<TQAudioManager> {
public:
    static constexpr float DefaultFadeTime = 2;
    enum class VOLUME { MASTER, GAME, OPTION };

    static void describe(Describe<TQAudioManager>) {}

    static void Play(const std::string& resID, bool useFade = false, float fadeTime = DefaultFadeTime);
    static void Stop(const std::string& resID, bool useFade = false, float fadeTime = DefaultFadeTime);
    static void StopAllAtType(AUDIO_TYPE type, bool useFade = false, float fadeTime = DefaultFadeTime);
    static void StopAll(bool useFade = false, float fadeTime = DefaultFadeTime);
    /// Empty when none is on.
    static std::string GetCurrentBGMResID();

    /// The factors that multiply a kind's volume: the application's, the scene's and the player's own. The first two
    /// stay within 0 and 1.
    static void SetMasterVolumeAtType(AUDIO_TYPE type, float volume);
    static void SetVolumeAtType(AUDIO_TYPE type, float volume);
    static void SetVolumeAtTypeOptionSetting(AUDIO_TYPE type, float volume);

private:
    static void set(AUDIO_TYPE type, VOLUME which, float volume);
    std::string _bgm;
    float _typeVolumeTable[3][3] = {{1, 1, 1}, {1, 1, 1}, {1, 1, 1}};
};
