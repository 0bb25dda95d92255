#include "features/formation/deck/ui_object_deck_bar.hpp"
#include "app/app_sound.hpp"
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/formation/deck/ui_page_formation_deck_name_change.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "views/units/sort/ui_object_formation_button_on_off.hpp"

COMPONENT(UIObject_DeckBar)

void UIObject_DeckBar::describe(Describe<UIObject_DeckBar> d) {
    d.field("_btDeckList", &UIObject_DeckBar::_btDeckList)
        .field("_labelDeckName", &UIObject_DeckBar::_labelDeckName)
        .field("_sendsShownDeck", &UIObject_DeckBar::_sendsShownDeck);
}

void UIObject_DeckBar::Show(Ref<ParsedData_PartyData> party) {
    _party = std::move(party);
    for (int i = 0; i < std::ssize(_btDeckList); ++i) _btDeckList[i]->SetBool(i == _party->SelectPartyIndex());
    _labelDeckName->setText(_party->DeckName());
}

void UIObject_DeckBar::TakeClick(TQUIContentBase& page, const UIButton& button) {
    if (button.object()->above<UIObject_DeckBar>() != this) return;
    if (button.name() == "btChangeDeckName") run(rename(&page));
    for (int i = 0; i < std::ssize(_btDeckList); ++i) {
        if (_btDeckList[i]->object() != button.object()) continue;
        AppSound::PlaySE(AppSound::SEID::SELECT);
        if (_sendsShownDeck || !_btDeckList[i]->isOn()) run(switchTo(&page, i + 1));
    }
}

Routine UIObject_DeckBar::switchTo(Handle<TQUIContentBase> page, int deckCode) {
    const auto answer =
        co_await loadResult<API_chara_setMainDeck::result>({{"item_group_code", _party->heroParam()->Code()},
                                                            {"deck_code", deckCode},
                                                            {"change_type", API_chara_setMainDeck::DeckInUse}});
    if (!answer) co_return;
    if (answer->errorCode != 0)
        co_return co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::FORMATION_UI_SWITCH_DECK_FAILURE);
    _party->SelectPartyIndex(deckCode - 1);
    _party->heroParam()->MAIN_DECK_CODE(deckCode);
    Show(_party);
    switched.next();
}

Routine UIObject_DeckBar::rename(Handle<TQUIContentBase> page) {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    auto deck = std::make_shared<UIPageFormation_DeckNameChange::Sender>();
    deck->HeroCode = _party->heroParam()->Code();
    deck->DeckCode = _party->SelectPartyIndex() + 1;
    deck->DeckName = _party->DeckName();
    co_await dialog(page, UIPageFormation_DeckNameChange::RES_ID, deck);
    _party->DeckName(deck->DeckName);
    Show(_party);
}
