#include "features/maker/dialogs/ui_page_stage_maker_image_dialog.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/maker/dialogs/ui_page_stage_maker_send_challenge_dialog.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"

COMPONENT(UIPageStageMaker_ImageDialog)

using Dialog = UIPageStageMaker_ImageDialog;

void Dialog::describe(Describe<Dialog> d) {
    d.field("_titleLabel", &Dialog::_titleLabel)
        .field("_messageLabel", &Dialog::_messageLabel)
        .field("_yesLabel", &Dialog::_yesLabel)
        .field("_noLabel", &Dialog::_noLabel)
        .field("_sprite", &Dialog::_sprite)
        .field("_okButtonRoot", &Dialog::_okButtonRoot)
        .field("_yesNoButtonRoot", &Dialog::_yesNoButtonRoot);
}

bool Dialog::openDialog(TQUIContentManager& pages, Ref<Sender> sender) {
    const std::string form = sender->_isOkDialog ? "UIPageCommon_OkDialog" : "UIPageCommon_YesNoDialog";
    return openDialogOrLog(pages, RES_ID_DIALOG, sender,
                           form + ".openDialog: ダイアログのオープンに失敗 title=" + sender->_title +
                               ", msg=" + sender->_message);
}

static Routine show(Handle<TQUIContentBase> page, Ref<Dialog::Sender> sender) {
    co_await whenFree(page);
    if (Dialog::openDialog(*page->ContentRoot, sender)) co_await until([sender] { return sender->IsEnded(); });
}

Task<bool> Dialog::askToTest(Handle<TQUIContentBase> page) {
    const auto isYes = std::make_shared<bool>();
    const auto sender = std::make_shared<Sender>();
    sender->_title = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_COMPLETION_TITLE;
    sender->_message = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_COMPLETION;
    sender->_spriteName = "StageMakerScreen_bg_ppp02";
    sender->_yesText = WORD_LIST::STAGE_MAKER_CHALLENGE;
    sender->_noText = WORD_LIST::STAGE_MAKER_SAVE;
    sender->_bCallback = [isYes](bool answer) { *isYes = answer; };
    co_await show(page, sender);
    co_return *isYes;
}

Routine Dialog::tellPublished(Handle<TQUIContentBase> page, int stageID, std::string stageName, bool allClose) {
    const auto sender = std::make_shared<Sender>();
    sender->_title = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_RELEASE_TITLE;
    sender->_message = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_RELEASE;
    sender->_spriteName = "StageMakerScreen_bg_ppp01";
    sender->_isOkDialog = true;
    sender->_stageID = stageID;
    sender->_stageName = std::move(stageName);
    sender->_allClose = allClose;
    return show(page, sender);
}

Routine Dialog::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    _titleLabel->setText(sender->_title);
    _messageLabel->setText(sender->_message);
    if (!sender->_spriteName.empty()) _sprite->setSprite(sender->_spriteName);
    _yesLabel->setText(sender->_yesText);
    _noLabel->setText(sender->_noText);
    _okButtonRoot->setActive(sender->_isOkDialog);
    _yesNoButtonRoot->setActive(!sender->_isOkDialog);
    co_return;
}

void Dialog::UIButtonClicked(UIButton& button) {
    const auto sender = NeedSenderObject<Sender>();
    if (button.name() == "btShare")
        UIPageStageMaker_SendChallengeDialog::openDialog(*ContentRoot, sender->_stageID, sender->_stageName, true);
    else if (!sender->_isOkDialog) {
        Close();
        if (sender->_bCallback) sender->_bCallback(button.name() == "btYes");
    } else if (!sender->_resIDName.empty())
        ContentRoot->PageOpen(sender->_resIDName);
    else if (sender->_allClose)
        ContentRoot->BackPageAll();
    else
        Close();
}
