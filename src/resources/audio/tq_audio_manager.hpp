#pragma once
#include "core/tq_manager_base.hpp"
#include "resources/audio/tq_audio_player.hpp"
#include <list>
#include <map>

/// Plays every sound by its resource id, at the volume of its kind. All operations are static and do nothing without a
/// manager. Fades take seconds.
///
///     TQAudioManager::Play("RES_ID_BGM_HOME", true);      // the music before fades out, then this one begins
///     TQAudioManager::Play("RES_ID_SE_UI_WINDOW");
class TQAudioManager : public TQManagerBase<TQAudioManager> {
public:
    static constexpr float DefaultFadeTime = 2;
    static constexpr float DuckingVolumeFactor = 0.2f;   ///< how loud a ducked kind still is
    static constexpr double AUDIO_PLAY_WAIT_TIME = 0.02; ///< the same sound again so soon isn't played
    enum class VOLUME { MASTER, GAME, OPTION };

    static void describe(Describe<TQAudioManager>) {}

    /// Music that is on already just goes on.
    static void Play(const std::string& resID, bool useFade = false, float fadeTime = DefaultFadeTime);
    /// The same with a clip that isn't a resource.
    static void Play(const std::string& resID, std::shared_ptr<const engine::AudioClip>, AUDIO_TYPE,
                     float defaultVolume, bool useFade = false, float fadeTime = DefaultFadeTime);
    static void Stop(const std::string& resID, bool useFade = false, float fadeTime = DefaultFadeTime);
    static void StopAllAtType(AUDIO_TYPE type, bool useFade = false, float fadeTime = DefaultFadeTime);
    static void StopAll(bool useFade = false, float fadeTime = DefaultFadeTime);

    /// Empty when none is on.
    static std::string GetCurrentBGMResID();
    static Handle<TQAudioPlayer> GetCurrentBGMPlayer();

    /// The factors that multiply a kind's volume: the application's, the scene's and the player's own. The first two
    /// stay within 0 and 1.
    static void SetMasterVolumeAtType(AUDIO_TYPE type, float volume);
    static void SetVolumeAtType(AUDIO_TYPE type, float volume);
    static void SetVolumeAtTypeOptionSetting(AUDIO_TYPE type, float volume);

    /// A kind gives way to others, or comes back, over some frames.
    static void DuckingOn(AUDIO_TYPE type) { duck(type, true); }
    static void DuckingOff(AUDIO_TYPE type) { duck(type, false); }
    static void MuteOn() { engine::Mixer::main().setVolume(0); }
    static void MuteOff() { engine::Mixer::main().setVolume(1); }

    /// Tells the id of each sound that is asked for, inside the call that asks.
    Subject<std::string> requested;

    // For players

    struct AudioData {
        Handle<TQAudioPlayer> _audioPlayer;
        float _duckingFactor = 1;
    };
    /// None without a manager.
    static AudioData* Registration(const std::string& resID, TQAudioPlayer* player);
    static void ReleaseRegistration(const std::string& resID, const TQAudioPlayer* player);
    /// Removes the players that have stopped.
    static void ReleaseCache();

private:
    void onUpdate() override { UpdateDucking(), ReleaseCache(); }

    static void set(AUDIO_TYPE type, VOLUME which, float volume);
    static void duck(AUDIO_TYPE type, bool on);
    bool accepts(const std::string& resID);
    bool isOn(const std::string& resID) const;
    TQAudioPlayer* stoppedPlayer(const std::string& resID);
    TQAudioPlayer* makePlayer(const std::string& resID, const engine::Template&);
    std::vector<Handle<TQAudioPlayer>> players(const std::string& resID) const;
    void UpdateDucking();
    void begin(TQAudioPlayer* player, int asked, bool useFade, float fadeTime);
    Routine PlayRoutine(Handle<TQAudioPlayer> player, bool useFade, float fadeTime);
    Routine StopRoutine(Handle<TQAudioPlayer> player, bool useFade, float fadeTime);

    Handle<TQAudioPlayer> _currentBGMPlayer;
    std::map<std::string, std::list<AudioData>> _audioPlayerTable;
    std::map<std::string, double> _audioPlayRequestTimeTable;
    int _asked = 0;      ///< how often something was asked for
    int _musicSince = 0; ///< music that was asked for before that isn't wanted any more
    bool _audioDuckingTable[3] = {};
    float _typeVolumeTable[3][3] = {{1, 1, 1}, {1, 1, 1}, {1, 1, 1}};
};
