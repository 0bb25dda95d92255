#include "features/versus/nearby/challenge_dialogs.hpp"
#include "app/battle_entry.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/versus/entering.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <cmath>

COMPONENT(UIPageFreeBattle_ChallengerDialog)
COMPONENT(UIPageFreeBattle_ChallengeResponseDialog)

using Challenger = UIPageFreeBattle_ChallengerDialog;
using Response = UIPageFreeBattle_ChallengeResponseDialog;

// ---- both sides

void ChallengeDialog::describe(Describe<ChallengeDialog> d) {
    d.field("_remainTimeLabel", &ChallengeDialog::_remainTimeLabel);
}

void ChallengeDialog::startCountdown() { _waiting.run(countDown()); }

Routine ChallengeDialog::countDown() {
    const double end = engine::realTime(frames()) + _sender->Terms->WaitTime;
    co_await until([&] {
        const double left = std::max(end - engine::realTime(frames()), 0.0);
        _remainTimeLabel->setText(std::to_string(wholeOf(std::ceil(left))) + WORD_LIST::SECONDS);
        return left == 0;
    });
    decide(runOut());
}

void ChallengeDialog::decide(Routine outcome) {
    if (std::exchange(_isDecided, true)) return;
    run(std::move(outcome));
    _waiting.end();
}

Routine ChallengeDialog::withdraw() {
    co_await loadResult<API_pvp_setLocationPoolStatus::result>(outOfPool());
    co_await loadResult<API_pvp_endGame::result>(forcedEnd());
    Close();
}

void ChallengeDialog::StartGame(bool isOwner) {
    enterVersusBattle(false);
    const auto entry = BattleEntry::GetData();
    entry->BTID = _sender->BattleID;
    entry->IsOwner = isOwner;
    _sender->IsMatched = true;
    Close();
}

// ---- the challenger's

Routine Challenger::UIInit() {
    _sender = NeedSenderObject<Sender>();
    const auto room = co_await loadResult<API_pvp_startGame::result>(withDeck(
        {{"b_div", API_pvp_startGame::FreeBattle},
         {"a_cd", _sender->Terms->FreeBattleDalvoraCode},
         {"location_match_uid", _sender->Opponent->User->UserID},
         {"d_div", _sender->Terms->IsUseProvisionDeck ? API_pvp_startGame::LentDecks : API_pvp_startGame::OwnDecks}},
        *_sender->Terms));
    if (!room) throw Declined(); // maintenance
    _sender->BattleID = room->bID;
    _waiting.run(waitForAnswer());
    startCountdown();
}

Routine Challenger::waitForAnswer() {
    const auto answer = co_await waitForGuest(_sender->BattleID);
    decide(conclude(!answer->errorCd));
}

Routine Challenger::conclude(bool hasJoined) {
    if (hasJoined) co_return StartGame(true);
    co_await notice(this, WORD_LIST::FREE_BATTLE_CHALLENGE_FAILURE_TITLE,
                    WORD_LIST::FREE_BATTLE_CHALLENGE_FAILURE_MESSAGE);
    co_await withdraw();
}

void Challenger::UIButtonClicked(UIButton& button) {
    if (button.name() == "CancelButton") decide(cancel(true));
}

Routine Challenger::cancel(bool hisWish) {
    const auto answer = co_await loadResult<API_pvp_joinWait::result>({{"b_id", _sender->BattleID}});
    if (!answer || answer->uid < 1 || answer->errorCd) co_return co_await withdraw();
    if (hisWish)
        co_await notice(this, WORD_LIST::FREE_BATTLE_CANCEL_FAILURE_TITLE,
                        WORD_LIST::FREE_BATTLE_CANCEL_FAILURE_MESSAGE);
    StartGame(true);
}

// ---- his opponent's

void Response::describe(Describe<Response> d) {
    d.base<ChallengeDialog>().field("_challengerCell", &Response::_challengerCell);
}

Routine Response::UIInit() {
    _sender = NeedSenderObject<Sender>();
    _challengerCell->SetValue(_sender->Opponent);
    startCountdown();
    co_return;
}

void Response::UIButtonClicked(UIButton& button) {
    if (button.name() == "OKButton") decide(accept());
    if (button.name() == "NoButton") decide(withdraw());
}

Routine Response::accept() {
    const auto answer = co_await loadResult<API_pvp_joinGame::result>(
        withDeck({{"b_id", _sender->BattleID}, {"nearby_battle_div", 1}}, *_sender->Terms));
    if (answer && !answer->errorCd) co_return StartGame(false);
    co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::FREE_BATTLE_CHALLENGE_CANCEL);
    co_await withdraw(); // a challenge that he can't take would else come again at once
}
