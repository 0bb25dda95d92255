#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include <optional>

namespace engine {
class UIInput;
}

/// Asks for a watchword: who give the same one meet. The player can send it to a friend.
class UIPageFreeBattle_PasswordSetting : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPageFreeBattle_PasswordSetting";
    struct Sender : SenderBase {
        std::string PasswordRegex;           ///< the characters that it may have, as `consistsOf` takes them
        std::string PasswordRegexText;       ///< the same for the player
        std::string InviteTextTemplate;      ///< "{0}" is the watchword
        std::optional<std::string> Password; ///< the dialog's answer. It may be empty; none: he has cancelled
    };
    static void describe(Describe<UIPageFreeBattle_PasswordSetting>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;

    Routine decide();

    Handle<engine::UIInput> _passwordInputLabel;
    Ref<Sender> _sender;
};
