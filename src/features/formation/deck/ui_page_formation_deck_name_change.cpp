#include "features/formation/deck/ui_page_formation_deck_name_change.hpp"
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/check_typed.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

using Dialog = UIPageFormation_DeckNameChange;

COMPONENT(UIPageFormation_DeckNameChange)

void Dialog::describe(Describe<Dialog> d) { d.field("_inputLabel", &Dialog::_inputLabel); }

Routine Dialog::UIInit() {
    _inputLabel->setValue(NeedSenderObject<Sender>()->DeckName);
    co_return;
}

void Dialog::UIButtonClicked(UIButton& button) {
    if (button.name() == "btBack") Close();
    if (button.name() == "btConfirm") run(confirm(_inputLabel->value()));
}

Routine Dialog::confirm(std::string name) {
    if (!co_await checkTyped(this, name)) co_return;
    const auto deck = NeedSenderObject<Sender>();
    const auto answer = co_await loadResult<API_chara_setDeckInfo::result>(
        {{"item_group_code", deck->HeroCode}, {"deck_code", deck->DeckCode}, {"deck_name", name}});
    if (!answer) co_return;
    if (answer->errorCode != 0)
        co_return co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::FORMATION_UI_NAME_DECK_FAILURE);
    deck->DeckName = answer->deck_name.empty() ? name : answer->deck_name;
    Close();
}
