#pragma once
#include "core/game.hpp"

namespace engine {
class UIButton;
}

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
    /// A button sounds as it looks: like a yes, a no or a choice. None for one without such a picture.
    static std::optional<SEID> SoundOfLook(const engine::UIButton&);
    static void PlaySE(const engine::UIButton&);
};

/// The same for buttons and motions of a template.
class AppSoundPlayListener : public Component {
public:
    static void describe(Describe<AppSoundPlayListener> d);
    void PlaySound(AppSound::SEID id) { AppSound::PlaySE(id); }
};
