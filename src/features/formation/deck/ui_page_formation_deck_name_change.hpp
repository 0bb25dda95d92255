#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// The player names a deck.
class UIPageFormation_DeckNameChange : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEFORMATION_DECKNAMECHANGE";

    struct Sender : SenderBase {
        int HeroCode = 0, DeckCode = 0;
        std::string DeckName; ///< as it is; and the dialog's answer, as the server has it then
    };

    static void describe(Describe<UIPageFormation_DeckNameChange>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    Routine confirm(std::string name);

    Handle<UIInput> _inputLabel;
};
