#include "features/social/gym/ui_page_gym_text_dialog.hpp"
#include "core/records/gym.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/check_typed.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

COMPONENT(UIPageGym_TextDialog)

void UIPageGym_TextDialog::describe(Describe<UIPageGym_TextDialog> d) {
    using T = UIPageGym_TextDialog;
    d.field("_input", &T::_input)
        .field("_requestKey", &T::_requestKey)
        .field("_errorTitle", &T::_errorTitle)
        .field("_successText", &T::_successText);
}

Routine UIPageGym_TextDialog::UIInit() {
    _input->setValue(NeedSenderObject<Sender>()->Text);
    co_return;
}

void UIPageGym_TextDialog::UIButtonClicked(UIButton& button) {
    if (button.name() == "btBack") Close();
    if (button.name() == "btConfirm") run(confirm(_input->value()));
}

Routine UIPageGym_TextDialog::confirm(std::string text) {
    if (!co_await checkTyped(this, text, _errorTitle)) co_return;
    const auto sender = NeedSenderObject<Sender>();
    const auto answer = co_await loadResult<API_gym_edit::result>({{_requestKey, text}, {"gym_id", sender->ID}});
    if (!answer || co_await sentHome(this, answer->ErrorInfo)) co_return;
    sender->Text = text;
    co_await notice(this, WORD_LIST::CONFIRMATION_TITLE, _successText);
    Close();
}
