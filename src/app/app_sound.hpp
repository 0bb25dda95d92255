#pragma once
#include "core/game.hpp"

/// The sounds that all pages share.
struct AppSound {
    enum class SEID {
        GAME_START,
        SELECT,
        BUTTON_OK,
        BUTTON_NO,
        WINDOW_OPEN,
        DIALOG_OPEN,
        DIALOG_CLOSE,
        GET_COIN,
        LOCK_CHAIN,
        LOCK_SET
    };
    static void PlaySE(SEID);
};

/// The same for buttons and motions of a template.
class AppSoundPlayListener : public Component {
public:
    static void describe(Describe<AppSoundPlayListener> d);
    void PlaySound(AppSound::SEID id) { AppSound::PlaySE(id); }
};
