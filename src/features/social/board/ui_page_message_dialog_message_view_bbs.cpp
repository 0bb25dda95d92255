#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/board/ui_page_message_dialog_message_view_base.hpp"

/// The board of one player, unit, stage or gym: the newest messages first, or those with most blossoms.
class UIPageMessageDialog_MessageView_BBS : public UIPageMessageDialog_MessageView_Base {
public:
    using Sender = UIPageMessageDialog_MessageView_BBS_Sender;

    static void describe(Describe<UIPageMessageDialog_MessageView_BBS> d) {
        d.base<UIPageMessageDialog_MessageView_Base>().field("_targetNameLabel",
                                                             &UIPageMessageDialog_MessageView_BBS::_targetNameLabel);
    }

private:
    Routine UIInit() override {
        _target = NeedSenderObject<Sender>()->MessageTargetInfo;
        _targetNameLabel->setText(_target.BBSName());
        ShowTab("LatestButton", {_target});
        co_return;
    }

    void UIButtonClicked(UIButton& button) override {
        if (button.name() == "LatestButton")
            ShowTab(button.name(), {_target});
        else if (button.name() == "FovoriteButton")
            ShowTab(button.name(), {.target = _target, .order = OrderDiv::Fovorite});
        else
            UIPageMessageDialog_MessageView_Base::UIButtonClicked(button);
    }

    Handle<UILabel> _targetNameLabel;
    MessageTargetInfo _target;
};

COMPONENT(UIPageMessageDialog_MessageView_BBS)
