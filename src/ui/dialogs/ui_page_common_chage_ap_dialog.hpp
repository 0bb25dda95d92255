#pragma once
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Fills the action points up, for gems.
class UIPageCommon_ChageApDialog : public UIAnimatorPageAppBase {
public:
    static constexpr int NEED_GYM = 100; ///< gems
    struct Sender : SenderBase {
        bool isApNotEnough = false; ///< it came up because something costs more than there is
    };

    static void describe(Describe<UIPageCommon_ChageApDialog>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Routine recover();
    Handle<UILabel> _titleLabel, _detailLabel, _amountLabel, _myGemLabel;
    Handle<UIButton> _btRecovery;
};
