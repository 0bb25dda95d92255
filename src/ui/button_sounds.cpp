#include "ui/button_sounds.hpp"
#include "engine/ui/button.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include <algorithm>

void playButtonSound(const UIButton& button, const ButtonSounds& sounds) {
    auto among = [&](ButtonSounds::Names names) { return std::ranges::count(names, button.name()); };
    if (among(sounds.main)) TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
    if (among(sounds.selecting)) TQAudioManager::Play("RES_ID_SE_UI_Button_Selecting");
    if (among(sounds.back)) TQAudioManager::Play("RES_ID_SE_UI_Button_Back_or_Close");
}
