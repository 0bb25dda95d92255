#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "resources/audio/tq_audio_manager.hpp"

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

void AppSound::PlaySE(const engine::UIButton& button) {
    const std::string looks = button.normalSprite();
    if (looks == "CommonUI_btn_05" || looks == "MaingameScreen_btn_09")
        PlaySE(SEID::BUTTON_OK);
    else if (looks == "CommonUI_btn_04" || looks == "MaingameScreen_btn_08")
        PlaySE(SEID::BUTTON_NO);
}
