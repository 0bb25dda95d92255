#pragma once
#include "core/widgets.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "views/units/parsed_data_party_data.hpp"

class UIObjectFormation_ButtonOnOff;

/// The numbers of a hero's three decks and the name of the one that he uses, which the player changes here.
class UIObject_DeckBar : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_DeckBar>);

    void Show(Ref<ParsedData_PartyData>);
    /// For `UIButtonClicked`: does what the button asks, if it is one of this bar's.
    void TakeClick(TQUIContentBase& page, const UIButton&);

    /// The hero uses another deck now.
    Subject<> switched;

private:
    Routine switchTo(Handle<TQUIContentBase> page, int deckCode);
    Routine rename(Handle<TQUIContentBase> page);

    std::vector<Handle<UIObjectFormation_ButtonOnOff>> _btDeckList;
    Handle<UILabel> _labelDeckName;
    bool _sendsShownDeck = false; ///< also the number that is on tells the server
    Ref<ParsedData_PartyData> _party;
};
