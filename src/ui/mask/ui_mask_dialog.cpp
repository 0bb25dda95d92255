#include "ui/mask/ui_mask_dialog.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_over_frame_base.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/dialog_message.hpp"
#include "ui/picture.hpp"
#include <algorithm>

COMPONENT(UIMaskDialog_OKDialog)
COMPONENT(UIMaskDialog_YesNoDialog)

void UIMaskDialog_Base::describe(Describe<UIMaskDialog_Base> d) {
    d.field("_titleLabel", &UIMaskDialog_Base::_titleLabel).field("_messageLabel", &UIMaskDialog_Base::_messageLabel);
    d.field("_ground", &UIMaskDialog_Base::_ground);
}
void UIMaskDialog_OKDialog::describe(Describe<UIMaskDialog_OKDialog> d) { d.base<UIMaskDialog_Base>(); }
void UIMaskDialog_YesNoDialog::describe(Describe<UIMaskDialog_YesNoDialog> d) {
    d.base<UIMaskDialog_Base>()
        .field("_yesLabel", &UIMaskDialog_YesNoDialog::_yesLabel)
        .field("_noLabel", &UIMaskDialog_YesNoDialog::_noLabel);
}

/// Before the title, and while screens change, nothing but black lies below. While a page is prepared, the one that it
/// will cover or replace is still seen.
static bool liesOnAPage() {
    using enum TQUIObjectBase::STATE;
    const auto system = TQUISystemManager::Instance();
    const auto screen = system ? system->CacheStackManager().CurrentPage() : nullptr;
    if (!screen) return false;
    return std::ranges::any_of(screen->object()->all<TQUIPageBase>(), [](const TQUIPageBase* page) {
        const auto state = page->State().get();
        return state >= SHOW && state < DESTROY && !dynamic_cast<const TQUIOverFrameBase*>(page);
    });
}

Routine UIMaskDialog_Base::UIInit() {
    if (!liesOnAPage()) showPicture(*_ground, "RES_ID_BACK-BOOT");
    auto sender = NeedSenderObject<UIMaskDialogSender>();
    setDialogTexts(*_titleLabel, *_messageLabel, sender->TitleText, sender->MessageText);
    co_await nextFrame();
}

void UIMaskDialog_Base::UIButtonClicked(engine::UIButton& button) {
    if (button.name() != "btOk" && button.name() != "btNo") return;
    NeedSenderObject<UIMaskDialogSender>()->Result = button.name() == "btOk";
    Close();
}

Routine UIMaskDialog_YesNoDialog::UIInit() {
    auto sender = NeedSenderObject<UIMaskDialogYesNoSender>();
    _yesLabel->setText(sender->YesButtonText);
    _noLabel->setText(sender->NoButtonText);
    return UIMaskDialog_Base::UIInit();
}
