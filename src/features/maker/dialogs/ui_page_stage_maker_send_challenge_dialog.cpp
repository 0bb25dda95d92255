#include "features/maker/dialogs/ui_page_stage_maker_send_challenge_dialog.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/sharing.hpp"

COMPONENT(UIPageStageMaker_SendChallengeDialog)

using Dialog = UIPageStageMaker_SendChallengeDialog;

void Dialog::describe(Describe<Dialog> d) {
    d.field("_mainMessage", &Dialog::_mainMessage)
        .field("_stageIdLabel", &Dialog::_stageIdLabel)
        .field("_shareRoot", &Dialog::_shareRoot)
        .field("_shareRootPC", &Dialog::_shareRootPC);
}

bool Dialog::openDialog(TQUIContentManager& pages, int stageId, std::string title, bool isMine) {
    const auto sender = std::make_shared<Sender>();
    sender->StageId = stageId;
    sender->StageName = std::move(title);
    sender->IsMine = isMine;
    return openDialogOrLog(pages, "RES_ID_UIPAGESTAGEMAKER_SENDCHALLENGEDIALOG", sender,
                           "UIPageStageMaker_SendChallengeDialog: ダイアログのオープンに失敗 ");
}

Routine Dialog::UIInit() {
    constexpr bool isPCBuild = false; // there Twitter is reached by its web page
    _shareRoot->setActive(!isPCBuild);
    _shareRootPC->setActive(isPCBuild);
    _sender = NeedSenderObject<Sender>();
    _mainMessage->setText(_sender->IsMine ? WORD_LIST::STAGE_MAKER_SHARE_MAINMESSAGE_MINE
                                          : WORD_LIST::STAGE_MAKER_SHARE_MAINMESSAGE_OTHERS);
    _stageIdLabel->setText(formatText(WORD_LIST::STAGE_MAKER_STAGE_ID_FORMAT, _sender->StageId));
    co_return;
}

void Dialog::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    if (name == "btBack") Close();
    if (name == "btLine") run(sendText(this, InviteBy::LINE, invitation()));
    if (name == "btTwitter") run(sendText(this, InviteBy::Twitter, invitation()));
    if (name == "btTwitterPC") run(sendText(this, InviteBy::TwitterWeb, invitation()));
    if (name == "btWorldBBS") writeOnWorldBoard();
}

std::string Dialog::invitation() const {
    if (!_sender->IsMine)
        return formatText(WORD_LIST::STAGE_MAKER_SHARE_MESSAGE_OTHERS, _sender->StageName, _sender->StageId);
    return formatText(WORD_LIST::STAGE_MAKER_SHARE_MESSAGE_MINE, _sender->StageName, _sender->StageId) +
           TQGameSettings::Instance()->officialSiteURL + "\n" + WORD_LIST::MESSAGE_UI_POST_TAG;
}

void Dialog::writeOnWorldBoard() {
    const auto post = std::make_shared<UIPageMessageDialog_Write_Sender>();
    post->DefaultMessage = formatText(_sender->IsMine ? WORD_LIST::STAGE_MAKER_SHARE_WORLD_BBS_MINE
                                                      : WORD_LIST::STAGE_MAKER_SHARE_WORLD_BBS_OTHERS,
                                      _sender->StageName, _sender->StageId);
    post->MessageTargetInfo = MessageTargetInfo::World();
    post->IsPermissionTargetChange = false;
    openWriteDialog(*ContentRoot, post);
}
