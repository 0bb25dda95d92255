#pragma once
#include "core/records/pvp.hpp"
#include "core/widgets.hpp"
#include "features/quest/doors/ui_page_character_select.hpp"
#include "pages/calls/answer_of.hpp"

// What the pages share through which a versus battle is entered.

/// Saves a new battle's entry. Whoever finds the opponent adds the room.
void enterVersusBattle(bool isDalvoraBattle);

/// Saves that entry, clears what is left of the last match, and opens the choice of the hero above this page.
Routine chooseHeroForMatch(Handle<TQUIContentBase> page, Ref<UIPageCharacterSelect_Sender>);

/// With these, pvp/setLocationPoolStatus takes him out of the pool of those nearby.
inline APIParameters outOfPool() { return {{"status", API_pvp_setLocationPoolStatus::Gone}}; }

/// These fields, and behind them the deck that a page's sender names.
APIParameters withDeck(APIParameters fields, const auto& sender) {
    fields["deck_gp"] = std::to_string(sender.DeckGroupCode);
    fields["deck_code"] = std::to_string(sender.DeckCode);
    return fields;
}

/// Asks for the owner until somebody has joined his room, or nobody will: then `errorCd` is set.
Task<Ref<API_pvp_joinWait::result>> waitForGuest(int room);

/// The veil goes black, the view behind it is shown or hidden, and the veil clears.
Routine fadeThroughBlack(Handle<UIWidget> veil, Handle<Object> view, bool isShown);
