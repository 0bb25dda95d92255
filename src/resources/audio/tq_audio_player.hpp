#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/sound/audio_source.hpp"

enum class AUDIO_TYPE { BGM, SE, VOICE };
inline bool readText(std::string_view text, AUDIO_TYPE& type) {
    return engine::readName(text, {"BGM", "SE", "VOICE"}, type);
}

enum class AUDIO_STATAS { INIT, PLAY, STOP, PAUSE, FADEIN, FADEOUT };

/// One sound that plays: its clip, its volume and its fades. It belongs to `TQAudioManager`, which removes it once it
/// has stopped.
class TQAudioPlayer : public TQCustomBehaviour {
public:
    static constexpr const char* SOUNDDATA_FOOTER = "_SOUNDDATA";
    static void describe(Describe<TQAudioPlayer>);

    /// A player for a given clip, under `owner`.
    static TQAudioPlayer* Create(const std::string& name, std::shared_ptr<const engine::AudioClip>, AUDIO_TYPE,
                                 float defaultVolume, Object& owner);

    /// The object's name as an id. Its clip, unless it was given, is the resource of that id with the footer behind.
    std::string ResID() const;
    const std::shared_ptr<const engine::AudioClip>& MainClip() const { return _mainClip; }
    void MainClip(std::shared_ptr<const engine::AudioClip> clip) { _mainClip = std::move(clip); }
    AUDIO_TYPE Type() const { return _type; }
    void Type(AUDIO_TYPE type) { _type = type; }
    float DefaultVolume() const { return _defaultVolume; }
    void DefaultVolume(float volume) { _defaultVolume = volume; }
    AUDIO_STATAS States() const { return _states; }
    void States(AUDIO_STATAS states) { _states = states; }
    float FadeVolumeFactor() const { return _fadeVolumeFactor; }
    void FadeVolumeFactor(float factor) { _fadeVolumeFactor = factor; }
    float MixedVolumeFactor() const { return _mixedVolumeFactor; }
    void MixedVolumeFactor(float factor) { _mixedVolumeFactor = factor; }
    engine::AudioSource* CachedAudioSource();

    /// The sound's own volume, times what the manager gives its kind, times the fade.
    virtual void UpdateVolume();

    // Each of these ends the fade that is under way. Times are in seconds, the delay in samples.

    virtual void Play(std::uint64_t delay = 0);
    virtual void Pause();
    virtual void Stop();
    virtual void FadeIn(float fadeTime);
    virtual void FadeOut(float fadeTime);

private:
    void onCreate() override;
    void onUpdate() override;
    void OnDestroySafety() override;
    void endFade();
    void load(std::uint64_t delay);
    void start(std::uint64_t delay);
    void fadeTo(float factor);
    Routine rise(float fadeTime);
    Routine fall(float fadeTime);

    std::shared_ptr<const engine::AudioClip> _mainClip;
    AUDIO_TYPE _type = AUDIO_TYPE::SE;
    float _defaultVolume = 1;
    AUDIO_STATAS _states = AUDIO_STATAS::INIT;
    float _fadeVolumeFactor = 1, _mixedVolumeFactor = 1;
    engine::Running _fade;
    Subscription _loading; ///< of the clip, as long as somebody wants to hear it
    Handle<engine::AudioSource> _cachedAudioSource;
};
