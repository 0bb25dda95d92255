#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// The player leaves it to the server to run his gym, or to find him one. Closing it sends the choice, which then
/// stands in the screen's store.
class UIPageGym_AutoMatchingDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEGYM_AUTOMATCHINGDIALOG";

    enum TYPE { MASTER, DISCIPLE };
    struct Sender : SenderBase {
        Sender(TYPE type, int gymID, int div) : Type(type), GymID(gymID), Div(div) {}
        TYPE Type;
        int GymID;
        int Div; ///< the policy as it is: 0, none, to 3
    };

    static void describe(Describe<UIPageGym_AutoMatchingDialog>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    void select(int div);
    Routine send();

    Handle<UILabel> _titleLabel, _explanationLabel, _rulesLabel;
    Handle<UISprite> _characterSprite;
    std::vector<Handle<UIButton>> _policyButtons;

    Ref<Sender> _sender;
    int _selectDiv = 0;
};
