/*
 * Offers to refill action points for gems and carries the purchase out. UIInit fills the labels
 * from the shared AppGNaviStaticParam, and recover asks the server, then writes the new count back
 * to that same state. The navigation's numbers are thus raised at once and corrected by a refresh.
 */
#include "ui/dialogs/ui_page_common_chage_ap_dialog.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/user.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <algorithm>

COMPONENT(UIPageCommon_ChageApDialog)

void UIPageCommon_ChageApDialog::describe(Describe<UIPageCommon_ChageApDialog> d) {
    d.field("_titleLabel", &UIPageCommon_ChageApDialog::_titleLabel)
        .field("_detailLabel", &UIPageCommon_ChageApDialog::_detailLabel)
        .field("_amountLabel", &UIPageCommon_ChageApDialog::_amountLabel)
        .field("_myGemLabel", &UIPageCommon_ChageApDialog::_myGemLabel)
        .field("_btRecovery", &UIPageCommon_ChageApDialog::_btRecovery);
}

Routine UIPageCommon_ChageApDialog::UIInit() {
    auto sender = GetSenderObject<Sender>();
    auto state = AppGNaviStaticParam::Instance();
    // The sender is optional here; without one the ordinary title is used.
    _titleLabel->setText(sender && sender->isApNotEnough ? WORD_LIST::QUEST_RECOVERY_AP_TITLE2
                                                         : WORD_LIST::QUEST_RECOVERY_AP_TITLE1);
    // A refill adds the maximum to what is there, it does not stop at it: with 30 points and a
    // maximum of 50 the text names 30 and 80.
    const std::string detail =
        formatText(WORD_LIST::QUEST_RECOVERY_AP_DETAIL, state->NowApCount, state->MaxApCount + state->NowApCount);
    const auto question = detail.find("\n\n"); // what he gains stands below it, larger
    _detailLabel->setText(detail.substr(0, question));
    _amountLabel->setText(detail.substr(question + 2));
    _myGemLabel->setText(formatText(WORD_LIST::QUEST_RECOVERY_AP_POSSESSION, state->GemCount));
    _btRecovery->setEnabled(state->GemCount >= NEED_GYM);
    co_await nextFrame();
}

void UIPageCommon_ChageApDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() == "bt_back")
        Close();
    else if (button.name() == "bt_recovery")
        run(recover());
}

Routine UIPageCommon_ChageApDialog::recover() {
    auto state = AppGNaviStaticParam::Instance();
    // Taken before the request, since the count may change while the answer is awaited.
    const int promised = state->NowApCount + state->MaxApCount;
    const auto result = co_await loadResult<API_user_recoveryAp::result>({{"recovery_div", "1"}});
    if (!result || co_await sentHome(this, result->ErrorInfo)) co_return;
    // Keeps a second purchase from being started while the notice is up.
    _btRecovery->setEnabled(false);
    // He may go on before the exact number comes; a refresh may have brought it meanwhile.
    state->NowApCount = std::max(state->NowApCount, promised);
    // Runs on the state and not on this page, so closing the dialog does not end the refresh. With
    // 80 promised, a count of 30 becomes 80, while one of 81 that came meanwhile stays.
    state->run(state->ResetGlobalInfo());
    co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::RECOVERY_AP_CONFIRMATION_MESSAGE);
    Close();
}
