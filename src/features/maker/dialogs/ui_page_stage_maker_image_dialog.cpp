#include "features/maker/dialogs/ui_page_stage_maker_image_dialog.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/maker/dialogs/ui_page_stage_maker_send_challenge_dialog.hpp"
#include "ui/dialogs/dialog.hpp"

COMPONENT(UIPageStageMaker_ImageDialog)

using Dialog = UIPageStageMaker_ImageDialog;

void Dialog::describe(Describe<Dialog> d) {
    d.field("_titleLabel", &Dialog::_titleLabel).field("_messageLabel", &Dialog::_messageLabel);
    d.field("_yesLabel", &Dialog::_yesLabel).field("_noLabel", &Dialog::_noLabel).field("_sprite", &Dialog::_sprite);
    d.field("_okButtonRoot", &Dialog::_okButtonRoot).field("_yesNoButtonRoot", &Dialog::_yesNoButtonRoot);
}

Task<bool> Dialog::askToTest(Handle<TQUIContentBase> page) {
    const auto sender = std::make_shared<Sender>();
    sender->_title = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_COMPLETION_TITLE;
    sender->_message = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_COMPLETION;
    sender->_spriteName = "StageMakerScreen_bg_ppp02";
    sender->_yesText = WORD_LIST::STAGE_MAKER_CHALLENGE;
    sender->_noText = WORD_LIST::STAGE_MAKER_SAVE;
    co_await dialog(page, RES_ID_DIALOG, sender);
    co_return sender->isYes;
}

Routine Dialog::tellPublished(Handle<TQUIContentBase> page, int stageID, std::string stageName) {
    const auto sender = std::make_shared<Sender>();
    sender->_title = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_RELEASE_TITLE;
    sender->_message = WORD_LIST::STAGE_MAKER_IMAGE_DIALOG_RELEASE;
    sender->_spriteName = "StageMakerScreen_bg_ppp01";
    sender->_isOkDialog = true;
    sender->_stageID = stageID;
    sender->_stageName = std::move(stageName);
    co_await dialog(page, RES_ID_DIALOG, sender);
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
    if (button.name() == "btShare") {
        UIPageStageMaker_SendChallengeDialog::openDialog(*ContentRoot, sender->_stageID, sender->_stageName, true);
        return;
    }
    sender->isYes = button.name() == "btYes";
    Close();
}
