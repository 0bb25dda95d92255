#include "features/quest/give_up/ui_page_give_up_dialog.hpp"
#include "app/battle_entry.hpp"
#include "engine/ui/button.hpp"
#include "features/quest/give_up/ui_object_chaptuerd_character_list_view.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/ui_screen_result.hpp"

COMPONENT(UIPageGiveUpDialog)

void UIPageGiveUpDialog::describe(Describe<UIPageGiveUpDialog> d) {
    d.field("_captureListView", &UIPageGiveUpDialog::_captureListView);
}

bool UIPageGiveUpDialog::openDialog(TQUIContentManager& pages, StageProgressInfo::CaptureInfo captures) {
    auto sender = std::make_shared<Sender>();
    sender->CaptureInfo = std::move(captures);
    return openDialogOrLog(pages, RES_ID_DIALOG, sender, "UIPageGiveUpDialog.openDialog: ダイアログのオープンに失敗");
}

Routine UIPageGiveUpDialog::UIInit() {
    _captureListView->CaptureInfo(NeedSenderObject<Sender>()->CaptureInfo);
    co_return;
}

void UIPageGiveUpDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "CancelButton") Close();
    if (button.name() == "DecisionButton") giveUpStage();
}

void giveUpStage() {
    const auto entry = BattleEntry::GetData();
    auto result = std::make_shared<UIScreenResult::Sender>();
    result->stageID = entry->AreaID;
    result->resignFlg = 1;
    result->_battleType = entry->BTType;
    TQUISystemManager::setScreenChange(UIScreenResult::RES_ID, {.sender = result});
}
