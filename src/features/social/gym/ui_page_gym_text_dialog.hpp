#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// A master changes his gym's name or its introduction: the two templates say which.
class UIPageGym_TextDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char *RES_ID_NAMECHANGE = "RES_ID_UIPAGEGYM_NAMECHANGE",
                                *RES_ID_INFOSETTING = "RES_ID_UIPAGEGYM_INFOSETTING";

    struct Sender : SenderBase {
        int ID = 0;
        std::string Text; ///< as it is; and the dialog's answer, once the server has taken another
    };

    static void describe(Describe<UIPageGym_TextDialog>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    Routine confirm(std::string text);

    Handle<UIInput> _input;
    std::string _requestKey, _errorTitle, _successText;
};
