#include "app/app_sound.hpp"
#include "resources/tq_audio_manager.hpp"

COMPONENT(AppSoundPlayListener)

void AppSoundPlayListener::describe(Describe<AppSoundPlayListener> d) {
    d.operation("PlaySound", &AppSoundPlayListener::PlaySound);
}

void AppSound::PlaySE(SEID id) {
    static constexpr const char* sounds[] = {"RES_ID_SE_UI_BUTTON_START",         "RES_ID_SE_UI_BUTTON_SELECTING",
                                             "RES_ID_SE_UI_BUTTON_MAIN",          "RES_ID_SE_UI_BUTTON_BACK_OR_CLOSE",
                                             "RES_ID_SE_UI_TRANSITION",           "RES_ID_SE_UI_WINDOW",
                                             "RES_ID_SE_UI_BUTTON_BACK_OR_CLOSE", "RES_ID_SE_UI_GET_COIN",
                                             "RES_ID_SE_BATTLE_BUFF_RESTRAINT",   "RES_ID_SE_BATTLE_ATTACK_SWORD"};
    TQAudioManager::Play(sounds[int(id)]);
}
