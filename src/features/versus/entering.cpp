/*
 * Prepares a versus match: it stores a PvP entry before the hero choice opens, polls the server
 * for a guest, and switches a view behind a veil.
 */
#include "features/versus/entering.hpp"
#include "app/battle_entry.hpp"
#include "engine/play/tween.hpp"

void enterVersusBattle(bool isDalvoraBattle) {
    auto entry = std::make_shared<Competition_Data>();
    entry->BTType = BattleType::PvP;
    entry->IsDalvoraBattle = isDalvoraBattle;
    BattleEntry::Save(entry);
}

Routine chooseHeroForMatch(Handle<TQUIContentBase> page, Ref<UIPageCharacterSelect_Sender> choice) {
    // The pages that follow add the ending of the picture that they want.
    constexpr std::string_view ending = "_BATTLE";
    // Changes the sender itself, and searches from the start after each cut: "A_BATTLE_BATTLE"
    // becomes "A_BATTLE", then "A".
    for (std::size_t at; (at = choice->DalvoraBGName.find(ending)) != std::string::npos;)
        choice->DalvoraBGName.erase(at, ending.size());

    enterVersusBattle(!choice->IsFrendBattle);
    return chooseHero(page, choice);
}

Task<Ref<API_pvp_joinWait::result>> waitForGuest(int room) {
    using Joined = API_pvp_joinWait::result;
    return answerOf(IObservableExtensions::ConditionalRetry(
        callOf<Joined>({{"b_id", room}}), [](const Ref<Joined>& is) { return is->uid > 0 || is->errorCd; },
        [](const Ref<Joined>& is) { return is->polling; }));
}

Routine fadeThroughBlack(Handle<UIWidget> veil, Handle<Object> view, bool isShown) {
    constexpr float time = 0.5f;
    engine::Tween::begin(veil->object(), "alpha", time, 1.f);
    co_await seconds(time);
    // Switched only after the first half second, when the veil is opaque, so the change isn't
    // seen. The whole fade takes about one second.
    view->setActive(isShown);
    engine::Tween::begin(veil->object(), "alpha", time, 0.f);
    co_await seconds(time);
}
