#pragma once
#include "core/widgets.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// A system dialog: it lies above everything, the loading indicator too. Its sender tells whoever asked, once it has
/// gone.
class UIMaskDialog_Base : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIMaskDialog_Base>);

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Handle<UILabel> _titleLabel, _messageLabel;
    Handle<UITexture> _ground; ///< a place to lie on where there is no page
};

class UIMaskDialog_OKDialog : public UIMaskDialog_Base {
public:
    using Sender = UIMaskDialogOKSender;
    static void describe(Describe<UIMaskDialog_OKDialog>);

protected:
    bool leadsOn() const override { return true; }
};

class UIMaskDialog_YesNoDialog : public UIMaskDialog_Base {
public:
    using Sender = UIMaskDialogYesNoSender;
    static void describe(Describe<UIMaskDialog_YesNoDialog>);

protected:
    bool comesByItself() const override { return true; }
    Routine UIInit() override;

private:
    Handle<UILabel> _yesLabel, _noLabel;
};
