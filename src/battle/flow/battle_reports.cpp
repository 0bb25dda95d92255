#include "battle/flow/battle_reports.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/tq_debug.hpp"
#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace BattleReports {

static int hasGivenUp(const BattleContext& battle) {
    return battle.BattleInfo.ForceBattleResult() == MGDef::RESULT_TYPE::PLAYER_LEAVING;
}

static void addUnits(Form& form, const BattleContext& battle, bool isEnemy, std::string_view prefix) {
    int place = 0;
    for (int deckId : battle.BattleInfo.ReserveOrder(isEnemy))
        form.add(fmt::format("{}reserve_code_{}", prefix, ++place), deckId);
    for (int panel : Panels::all())
        form.add(fmt::format("{}position_code_{}", prefix, panel),
                 std::max(0, battle.StageInfo.getCharaID(panel, isEnemy)));
}

Form choice(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    const int aim = battle.TurnInputData._cfPlayerToEnemyPanelID;
    Form form{{"b_id", battle.BattleData.BTID},
              {"turn", info.TurnCount()},
              {"choice_d_order", battle.TurnInputData._playerId}};
    addUnits(form, battle, false, "");
    form.add("for_choice", aim == -1 ? 0 : aim);
    form.add("is_for", aim != -1);
    form.add("assault_gauge", info.GetCrossPoint(false));
    addUnits(form, battle, true, "enm_");
    form.add("enm_assault_gauge", info.GetCrossPoint(true));
    return form;
}

static std::string getNpcjsonText(const BattleContext& battle, bool isEnemy) {
    std::string text;
    for (auto& turn : battle.NpcData[isEnemy]) text += turn.getJsonData();
    return text;
}

Form versusEnd(BattleContext& battle) {
    Form form{{"b_id", battle.BattleData.BTID},
              {"v_div", int(battle.BattleInfo.GetResult())},
              {"s_div", 1},
              {"force", hasGivenUp(battle)},
              {"hero_get_exp", battle.MasteryManager.CurrentPoint()}};
    if (battle.BattleInfo.IsNPCBattle()) {
        form.emplace_back("my_battle_log_json", getNpcjsonText(battle, false));
        form.emplace_back("enemy_battle_log_json", getNpcjsonText(battle, true));
    }
    return form;
}

/// The battle has ended before the bench could step in for those who fell in its last turn.
static void fillGaps(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    Panels free = battle.StageInfo.freePanels(false);
    auto next = info.Reserve(false).begin();
    for (MGChrParam* fallen : info.CurrentTurnDeadList()) {
        if (fallen->IsEnemy()) continue;
        if (next == info.Reserve(false).end() || free.empty()) break;
        const int panel = free.has(fallen->FieldNumber())
                              ? fallen->FieldNumber()
                              : free[battle.StandaloneRandom.GetRangeNumber(0, free.size())];
        free.remove(panel);
        (*next++)->SetFieldNumber(panel);
    }
}

Form questEnd(BattleContext& battle) {
    auto& info = battle.BattleInfo;
    Form form{{"v_div", int(info.GetResult())}, {"s_div", 1}, {"clear_turn", info.TurnCount()}};
    fillGaps(battle);
    // The bench may have been put into another order since the units got their places.
    int place = 0;
    for (MGChrParam* unit : info.Reserve(false))
        if (unit->FieldNumber() < 0) unit->SetFieldNumber(--place);
    for (MGChrParam* unit : info.All(false)) {
        const int order = unit->DeckID();
        if (order < 1) continue;
        form.add(fmt::format("chara_hp{}", order), unit->IsDead() ? 0 : unit->HpNow());
        form.add(fmt::format("char_id{}", order), unit->UnitData().CHARA_ID);
        form.add(fmt::format("d_order{}", order), order);
        form.add(fmt::format("position_code{}", order), unit->IsDead() ? -100 - order : unit->FieldNumber());
    }
    form.add("char_count", int(info.All(false).size()));
    return form;
}

Form stageMakerEnd(BattleContext& battle) {
    return {{"battle_id", battle.BattleData.BTID},
            {"v_div", int(battle.BattleInfo.GetResult())},
            {"force", hasGivenUp(battle)},
            {"clear_turn", battle.BattleInfo.TurnCount()}};
}

Form applause(BattleContext& battle) {
    auto counts = nlohmann::ordered_json::object();
    for (auto [turn, count] : battle.WatchManager->ApplauseCountDic()) counts[std::to_string(turn)] = count;
    Form form{{"battle_id", battle.BattleData.BTID}};
    form.emplace_back("handclap_count", counts.dump());
    return form;
}

// ---- the server's record of a turn

static void takeBench(BattleContext& battle, bool isEnemy, const List<API_pvp_choiceWait::reserveHistory>& recorded) {
    if (recorded.empty()) return;
    if (recorded.size() != battle.BattleInfo.Reserve(isEnemy).size())
        return engine::logError(
            fmt::format("API_SEND.CHOICE_WAIT : {}のリザーブリストの整合性がとれていません", isEnemy ? "敵" : "味方"));
    auto rows = recorded.items();
    std::ranges::stable_sort(rows, {}, [](auto& row) { return row->reserveCode; });
    std::vector<int> deckIds;
    for (auto& row : rows) deckIds.push_back(row->deckCode);
    const auto held = battle.BattleInfo.ReserveOrder(isEnemy);
    if (const auto [was, is] = std::ranges::mismatch(held, deckIds); was != held.end())
        TQDebug::LogWarning(fmt::format("入れ替わりました{}:{}", *was, *is));
    battle.BattleInfo.SetReserveOrder(deckIds, isEnemy);
}

/// `panels`: who stands on each after the move. A unit that stands on none hasn't moved.
static void takeMove(InputData& input, bool isEnemy, int deckId,
                     const List<API_pvp_choiceWait::opponentHistory>& panels) {
    for (int panel : Panels::all())
        if (deckId && std::size_t(panel) < panels.size() && panels[std::size_t(panel)]->positionCd == deckId) {
            input.Id(isEnemy) = deckId;
            input.PanelID(isEnemy) = panel;
        }
    input.NoMove(isEnemy) = !input.Id(isEnemy);
}

void ChoisWaitResult(BattleContext& battle, const API_pvp_choiceWait::result& turn) {
    auto& input = battle.TurnInputData = {};
    takeBench(battle, true, turn.reserveHistory);
    takeBench(battle, false, turn.ownReserveHistory);
    takeMove(input, true, turn.choice_d_order, turn.opponentHistory);
    takeMove(input, false, turn.own_choice_d_order, turn.ownHistory);
    if (auto& fired = turn.forecastHistory) {
        if (fired->is_for) input._cfEnemyToPlayerPanelID = fired->opponentChoice;
        if (fired->own_is_for) input._cfPlayerToEnemyPanelID = fired->ownChoice;
    }
}

} // namespace BattleReports
