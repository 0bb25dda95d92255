/*
 * Offers motions the operation PlaySound, which hands the id it gets to the audio manager and
 * keeps nothing itself.
 */
#include "resources/effects/animation_sound_controller.hpp"
#include "resources/audio/tq_audio_manager.hpp"

COMPONENT(AnimationSoundController)

void AnimationSoundController::describe(Describe<AnimationSoundController> d) {
    d.operation("PlaySound", &AnimationSoundController::PlaySound);
}

void AnimationSoundController::PlaySound(const std::string& soundResID) { TQAudioManager::Play(soundResID); }
