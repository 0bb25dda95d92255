/*
 * Plays one sound through an audio source on its own object. Play and FadeIn both go through load,
 * which starts the source at once when there is a clip, and otherwise asks the resource manager
 * for it and starts from the callback. A fade is a routine, held by _fade, that moves one of the
 * three volume factors frame by frame. onUpdate goes by _states to stop a sound whose source has
 * run out.
 */
#include "resources/audio/tq_audio_player.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_resource_manager.hpp"

COMPONENT(TQAudioPlayer)

void TQAudioPlayer::describe(Describe<TQAudioPlayer> d) {
    d.field("_type", &TQAudioPlayer::_type).field("_defaultVolume", &TQAudioPlayer::_defaultVolume);
}

TQAudioPlayer* TQAudioPlayer::Create(const std::string& name, std::shared_ptr<const engine::AudioClip> clip,
                                     AUDIO_TYPE type, float defaultVolume, Object& owner) {
    auto* player = owner.create(name)->add<TQAudioPlayer>();
    player->MainClip(std::move(clip)), player->Type(type), player->DefaultVolume(defaultVolume);
    return player;
}

std::string TQAudioPlayer::ResID() const { return TQResourceManager::GetResIDAtResName(name()); }

engine::AudioSource* TQAudioPlayer::CachedAudioSource() {
    if (!_cachedAudioSource) _cachedAudioSource = object()->getOrAdd<engine::AudioSource>();
    return _cachedAudioSource.get();
}

void TQAudioPlayer::onCreate() { TQAudioManager::Registration(ResID(), this); }
void TQAudioPlayer::OnDestroySafety() {
    for (auto& id : {ResID(), name()}) TQAudioManager::ReleaseRegistration(id, this); // one for a given clip has both
}

void TQAudioPlayer::onUpdate() {
    // While the clip is fetched the state is already PLAY but the source is silent; without the
    // test of _loading the sound would be stopped before it began.
    if (_states == AUDIO_STATAS::PLAY && !_loading && !CachedAudioSource()->playing()) Stop(); // at its end
}

void TQAudioPlayer::UpdateVolume() {
    CachedAudioSource()->setVolume(_defaultVolume * _mixedVolumeFactor * _fadeVolumeFactor);
}

void TQAudioPlayer::fadeTo(float factor) {
    _fadeVolumeFactor = factor;
    UpdateVolume();
}

void TQAudioPlayer::endFade() { _fade.stop(); }

void TQAudioPlayer::Play(std::uint64_t delay) {
    endFade();
    // A fade that was cut short leaves its factor where it stood, so it goes back to 1.
    fadeTo(1);
    load(delay);
}

void TQAudioPlayer::load(std::uint64_t delay) {
    auto* source = CachedAudioSource();
    // A clip that the source already has is kept; a later MainClip doesn't replace it.
    if (!source->clip) source->clip = _mainClip;
    if (source->clip) return start(delay);
    _states = AUDIO_STATAS::PLAY;
    _loading = TQResourceManager::GetObject<engine::AudioClip>(
        this, ResID() + SOUNDDATA_FOOTER, [this, delay](auto&, std::shared_ptr<engine::AudioClip> clip) {
            CachedAudioSource()->clip = std::move(clip);
            start(delay);
        });
}

void TQAudioPlayer::start(std::uint64_t delay) {
    auto* source = CachedAudioSource();
    source->priority = _type == AUDIO_TYPE::BGM ? 10 : _type == AUDIO_TYPE::VOICE ? 100 : 200;
    source->play(delay);
    // A clip that arrives in the middle of a fade in must not end the FADEIN state; rise does
    // that.
    if (_states != AUDIO_STATAS::FADEIN) _states = AUDIO_STATAS::PLAY;
}

void TQAudioPlayer::Pause() {
    endFade();
    _loading.end();
    CachedAudioSource()->pause();
    _states = AUDIO_STATAS::PAUSE;
}

void TQAudioPlayer::Stop() {
    endFade();
    _loading.end();
    CachedAudioSource()->stop();
    _states = AUDIO_STATAS::STOP;
}

void TQAudioPlayer::FadeIn(float fadeTime) {
    endFade();
    _fade = run(rise(fadeTime));
}
void TQAudioPlayer::FadeOut(float fadeTime) {
    endFade();
    _fade = run(fall(fadeTime));
}

Routine TQAudioPlayer::rise(float fadeTime) {
    fadeTo(0); // before the first sample is heard
    load(0);
    // After load, which leaves the state at PLAY.
    _states = AUDIO_STATAS::FADEIN;
    for (float progress = 0; progress < 1; co_await nextFrame()) {
        // With a fadeTime of 2 and frames of 0.5 seconds the factor goes 0.25, 0.5, 0.75, 1; a
        // time of 0 gives 1 at once.
        progress += fadeTime > 0 ? float(frames().delta) / fadeTime : 1;
        fadeTo(std::min(progress, 1.f));
    }
    _states = AUDIO_STATAS::PLAY;
}

Routine TQAudioPlayer::fall(float fadeTime) {
    if (CachedAudioSource()->playing()) {
        _states = AUDIO_STATAS::FADEOUT;
        for (float progress = 0; progress < 1; co_await nextFrame()) {
            progress += fadeTime > 0 ? float(frames().delta) / fadeTime : 1;
            fadeTo(1 - std::min(progress, 1.f));
        }
    }
    // The steps of Stop, but without endFade, which would stop the very routine that runs here.
    _loading.end();
    CachedAudioSource()->stop();
    _states = AUDIO_STATAS::STOP;
}
