/*
 * Gives a disciple a new name. UIInit puts the present one into the field; btnNameChange starts
 * rename, which checks the text, sends it to the server and, once accepted, passes it to the
 * opener and closes.
 */
#include "features/home/disciple/ui_page_mypage_deshi_name_change.hpp"
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/check_typed.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

using Dialog = UIPageMypage_DeshiNameChange;
COMPONENT(UIPageMypage_DeshiNameChange)

void Dialog::describe(Describe<Dialog> d) { d.field("_inputDisciple", &Dialog::_inputDisciple); }

Routine Dialog::UIInit() {
    _inputDisciple->setValue(NeedSenderObject<Sender>()->_miniCharaName);
    co_await nextFrame();
}

void Dialog::UIButtonClicked(UIButton& button) {
    if (button.name() == "btnCancel") Close();
    if (button.name() == "btnNameChange") run(rename(_inputDisciple->value()));
}

Routine Dialog::rename(std::string name) {
    // A text that fails the check goes no further, and the dialog stays open.
    if (!co_await checkTyped(this, name)) co_return;
    const auto sender = NeedSenderObject<Sender>();
    const auto answer = co_await loadResult<API_chara_updateMascot::result>(
        {{"chara_id", sender->_miniCharaID}, {"action_div", API_chara_updateMascot::Rename}, {"action_value", name}});
    if (!answer) co_return;
    // A refusal is told and leaves the dialog open, so that another name can be tried.
    if (answer->errorCd != 0)
        co_return co_await notice(this, WORD_LIST::NAME_ENTRY_ERROR_TITLE_1, WORD_LIST::NAME_ENTRY_ERROR_MESSAGE_2);
    // Called only after the server has accepted, so the card doesn't show a name that was refused.
    sender->_changeCallback(name);
    Close();
}
