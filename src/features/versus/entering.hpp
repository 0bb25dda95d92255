#pragma once
#include "core/records/pvp.hpp"
#include "features/quest/doors/ui_page_character_select.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"

// What the pages share through which a versus battle is entered.

/// Saves a new battle's entry. Whoever finds the opponent adds the room.
void enterVersusBattle(bool isDalvoraBattle);

/// Saves that entry, clears what is left of the last match, and opens the choice of the hero above this page.
Routine chooseHeroForMatch(Handle<TQUIContentBase> page, Ref<UIPageCharacterSelect_Sender>);

/// With these, pvp/endGame gives up whatever room the server keeps for the player.
inline const APIParameters forcedEnd{{"v_div", 1}, {"s_div", 1}, {"force", 1}};
/// With these, pvp/setLocationPoolStatus takes him out of the pool of those nearby.
inline const APIParameters outOfPool{{"status", 5}};

template <class R> Observable<Ref<R>> callOf(APIParameters fields = {}) {
    return AppWWWManager::Instance()->callWebAPIAsObservable<R>(fields);
}

/// For a page that shows by itself that it waits: no indicator comes. The player is asked when the call fails.
template <class R> Task<Ref<R>> answerOf(Observable<Ref<R>> call) {
    const auto answer = co_await IObservableExtensions::DoOnErrorRetryDialog<CallAPIException>(
        call, "通信エラーが発生しました。リトライしますか？");
    if (!answer) throw Declined(); // maintenance
    co_return *answer;
}

/// For a page that is going: nobody is asked when the call fails. What it would have ended runs out by itself.
template <class R> Observable<Ref<R>> inParting(Observable<Ref<R>> call) {
    return call.template recover<CallAPIException>([](auto&) { return engine::nothing<Ref<R>>(); });
}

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

/// For a first page, of its own screen or stacked on the home page: the navigation, whose back button leads home.
void setNavigationBackHome();
