#include "battle/flow/server_exchange.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/flow/battle_reports.hpp"
#include "battle/flow/versus_status.hpp"
#include <algorithm>
#include <fmt/format.h>

using engine::Routine;
using engine::Task;
using MGDef::RESULT_TYPE;

static constexpr int ATTEMPTS = 3;  ///< of a call that fails, before the player is asked
static constexpr int REFUSALS = 10; ///< of a report that the server doesn't take, before he is
/// Seconds between two polls, whatever the server asks for.
static constexpr int LONGEST_PAUSE = 30;

/// A battle's `MGDef::RESULT` for the other side.
static int othersOutcome(int outcome) {
    constexpr int won = int(MGDef::RESULT::WIN), lost = int(MGDef::RESULT::LOSE);
    return outcome == won ? lost : outcome == lost ? won : outcome;
}

static bool isInvalid(const auto& answer) { return answer.errorCd == int(BATTLE_ERROR::INVALID_BATTLE); }

ServerExchange::Form::Form(std::initializer_list<std::pair<std::string, int>> numbers) {
    for (auto& [name, number] : numbers) add(name, number);
}

// ---- three ways to ask

Task<ServerExchange::Answer> ServerExchange::attempts(engine::Observable<Answer> call) {
    for (int attempt = 1;; ++attempt) {
        std::string error;
        try {
            const auto answer = co_await call;
            co_await engine::until([&] { return answer.has_value(); }); // maintenance: the battle is about to go
            co_return *answer;
        } catch (const std::exception& failure) {
            error = failure.what();
        }
        if (attempt % ATTEMPTS)
            co_await engine::seconds(1);
        else
            co_await awaitRetry(error);
    }
}

/// The first answer.
template <class R> Task<Ref<R>> ServerExchange::ask(Form form) {
    co_return std::static_pointer_cast<R>(co_await attempts(request(R::fields(), form)));
}

/// Again and again, until what is waited for has happened. The server ends every such wait.
template <class R, class Test> Task<Ref<R>> ServerExchange::poll(Form form, Test isFinal) {
    const auto call = request(R::fields(), form);
    while (true) {
        const auto answer = std::static_pointer_cast<R>(co_await attempts(call));
        if (isFinal(*answer)) co_return answer;
        int pause = 1;
        if constexpr (requires { answer->polling; }) pause = std::clamp(answer->polling, 1, LONGEST_PAUSE);
        co_await engine::seconds(pause);
    }
}

/// Until the server has taken it.
template <class R> Task<Ref<R>> ServerExchange::insist(Form form, int R::* error) {
    const auto call = request(R::fields(), form);
    for (int refused = 1;; ++refused) {
        const auto answer = std::static_pointer_cast<R>(co_await attempts(call));
        const int code = (*answer).*error;
        if (code == 0) co_return answer;
        if (refused % REFUSALS)
            co_await engine::seconds(1);
        else
            co_await awaitRetry(fmt::format("the server refuses with {}", code));
    }
}

// ---- the requests

engine::Running ServerExchange::SendDataRequest(BattleContext& battle, API_SEND kind) {
    switch (battle.BattleData.BTType) {
    case BattleType::Tutorial:
    case BattleType::Novice:
    case BattleType::StrategistMastery:
    case BattleType::Capture: return {};
    default: break;
    }
    auto& running = _inFlight[std::size_t(kind)];
    if (!running) running = battle.run(send(battle, kind));
    return running;
}

Routine ServerExchange::send(BattleContext& battle, API_SEND kind) {
    switch (kind) {
    case API_SEND::TURN_WAIT: co_return co_await sendTurnWait(battle);
    case API_SEND::CHOICE_WAIT: co_return co_await sendChoice(battle);
    case API_SEND::GET_BATTLE_LOG: co_return co_await sendGetBattleLog(battle);
    case API_SEND::CHECK_END_BATTLE: co_return co_await sendCheckEnd(battle);
    case API_SEND::END: co_return co_await sendEnd(battle);
    case API_SEND::REPORT_BATTLE: {
        auto& opponent = battle.Record().enemyPlayerInfo;
        _reportResult = co_await ask<API_pvp_reportBattle::result>(
            {{"b_id", battle.BattleData.BTID}, {"t_uid", opponent ? opponent->USER_ID : 0}});
        break;
    }
    case API_SEND::END_WATCH:
        _endWatchResult = co_await insist(BattleReports::applause(battle), &API_pvp_endWatch::result::errorCode);
    }
}

Routine ServerExchange::getBattleInfo(Competition_Data& entry) {
    using enum MGDef::BATTLE_DIV;
    const int div = entry.BTType == BattleType::Quest      ? int(QUEST)
                    : entry.BTType == BattleType::PvP      ? int(PVP)
                    : entry.BTType == BattleType::Watching ? int(WATCHING)
                                                           : 0;
    entry.BattleInfo = co_await ask<API_battle_getBattleInfo::result>({{"battle_div", div}, {"battle_id", entry.BTID}});
    entry.MapCode = entry.BattleInfo->openQuestMapCode;
}

// A battle that ends while it waits for the other player has its result: what the server says then changes nothing.

Routine ServerExchange::sendTurnWait(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    const auto answer = co_await poll<API_pvp_turnWait::result>({{"b_id", battle.BattleData.BTID}}, [&](auto& is) {
        return is.bStatus == int(STATUS_PVP::MOVE_CHARACTER) || is.give_up > 0 || isInvalid(is) || info.IsBattleEnd();
    });
    if (info.IsBattleEnd()) co_return;
    if (isInvalid(*answer)) co_return info.SetForceResult(RESULT_TYPE::FORCE_DROW);
    if (answer->give_up > 0) co_return info.SetForceResult(answer->give_up);
    info.TimerBase = answer->remainTime;
    info.IsEnemyStandby = true;
}

Routine ServerExchange::sendChoice(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    const auto answer = co_await poll<API_pvp_choiceWait::result>(BattleReports::choice(battle), [&](auto& is) {
        const bool isComplete = is.errorCd == 0 && is.bStatus == int(STATUS_PVP::INPUT_COMPLETE);
        return isComplete || is.give_up > 0 || isInvalid(is) || info.IsBattleEnd();
    });
    if (info.IsBattleEnd()) co_return;
    if (isInvalid(*answer)) co_return info.SetForceResult(RESULT_TYPE::FORCE_DROW);
    if (answer->give_up > 0) co_return info.SetForceResult(answer->give_up);
    BattleReports::ChoisWaitResult(battle, *answer);
}

Routine ServerExchange::sendGetBattleLog(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& watching = *battle.WatchManager;
    const int turn = info.TurnCount();
    const auto answer = co_await poll<API_pvp_getBattleLog::result>(
        {{"battle_id", battle.BattleData.BTID}, {"get_turn", turn}}, [&](auto& is) {
            return (!is.myBattleLog.empty() && !is.enemyBattleLog.empty()) || is.victoryDiv > 0 || info.IsBattleEnd();
        });
    if (info.IsBattleEnd()) co_return;
    // All this is told as the room's owner had it.
    const bool isGuest = !battle.BattleData.IsOwner;
    if (answer->victoryDiv > 0)
        co_return info.SetForceResult(isGuest ? othersOutcome(answer->victoryDiv) : answer->victoryDiv);
    watching.ParseBattleLogData(answer->myBattleLog, isGuest);
    watching.ParseBattleLogData(answer->enemyBattleLog, !isGuest);
    if (!watching.IsCount(turn)) info.SetForceResult(RESULT_TYPE::FORCE_DROW); // a log with a gap
}

Routine ServerExchange::sendCheckEnd(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    const auto answer = co_await poll<API_pvp_checkEndGame::result>(
        {{"v_div", int(info.GetResult())}, {"turn", info.TurnCount()}, {"b_id", battle.BattleData.BTID}},
        [](auto& is) { return is.successFlg == 1 || isInvalid(is); });
    if (isInvalid(*answer)) info.SetForceResult(RESULT_TYPE::FORCE_DROW);
}

Routine ServerExchange::sendEnd(BattleContext& battle) {
    switch (battle.BattleData.BTType) {
    case BattleType::PvP:
        _pvpEndResult = co_await insist(BattleReports::versusEnd(battle), &API_pvp_endGame::result::errorCd);
        break;
    case BattleType::Quest:
        _questEndResult = co_await insist(BattleReports::questEnd(battle), &API_quest_endGame::result::errorCd);
        break;
    case BattleType::StageMaker:
        _stageMakerEndResult =
            co_await insist(BattleReports::stageMakerEnd(battle), &API_maker_endGame::result::errorCode);
        break;
    default: engine::logError("SendDataRequest:終了エラー");
    }
}

Task<Ref<API_quest_capture::result>> ServerExchange::capture(BattleContext& battle, const MGChrParam* target,
                                                             const CaptureItem& item) {
    Form form{{"q_id", battle.BattleData.BTID}, {"c_item_cd", item.ITEM_CODE}};
    if (target) {
        form.add("boss_cd", target->UnitData().ITEM_CODE);
        form.add("d_order", target->DeckID());
        form.add("boss_hp", target->HpNow());
    }
    form.add("turn_no", battle.BattleInfo.TurnCount());
    co_return co_await insist(form, &API_quest_capture::result::errorCd);
}
