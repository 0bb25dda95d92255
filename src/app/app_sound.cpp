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

std::optional<AppSound::SEID> AppSound::SoundOfLook(const engine::UIButton& button) {
    // By how the name of its picture begins.
    static constexpr std::pair<std::string_view, SEID> sounds[] = {
        {"CommonUI_btn_05", SEID::BUTTON_OK},
        {"MaingameScreen_btn_09", SEID::BUTTON_OK},
        {"CommonUI_btn_04", SEID::BUTTON_NO},
        {"MaingameScreen_btn_08", SEID::BUTTON_NO},
        {"tile-", SEID::BUTTON_OK},
        {"Banner_", SEID::BUTTON_OK},
        {"tab-", SEID::SELECT},
        {"arrow", SEID::SELECT},
    };
    const std::string looks = button.normalSprite();
    for (auto [picture, sound] : sounds)
        if (looks.starts_with(picture)) return sound;
    return {};
}

void AppSound::PlaySE(const engine::UIButton& button) {
    if (const auto sound = SoundOfLook(button)) PlaySE(*sound);
}
