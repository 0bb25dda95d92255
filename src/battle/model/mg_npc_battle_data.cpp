/*
 * Copies one side's choice, bench and panels out of the running battle and writes them as JSON.
 * The values are taken once, in the constructor, so it has to run while the turn's input and the
 * panel map still hold that turn.
 */
#include "battle/model/mg_npc_battle_data.hpp"
#include "battle/flow/battle_context.hpp"
#include <nlohmann/json.hpp>

MGNpcBattleData::MGNpcBattleData(BattleContext& battle, bool isEnemy) : turn(battle.BattleInfo.TurnCount()) {
    auto& input = battle.TurnInputData;
    choice_d_order = input.Id(isEnemy);
    for_choice = input.CrossFirePanel(isEnemy);
    isFor = for_choice != -1;
    thinkTime = isEnemy ? input.EnmThinkTime : input.PlayerThinkTime;
    reserve_code = battle.BattleInfo.ReserveOrder(isEnemy);
    for (int panel = 0; panel < 9; ++panel) {
        const int id = battle.StageInfo.getCharaID(panel, isEnemy);
        // One entry is added for each panel, empty or not, so that the index remains the panel
        // number.
        position_code.push_back(id != -1 && battle.BattleInfo.getFieldChrParam(id, isEnemy) ? id : 0);
    }
}

std::string MGNpcBattleData::getJsonData() const {
    // The ordered variant keeps the keys in the sequence written here instead of sorting them.
    return nlohmann::ordered_json{{"turn", turn},
                                  {"choice_d_order", choice_d_order},
                                  {"isFor", isFor},
                                  {"for_choice", for_choice},
                                  {"reserve_code", reserve_code},
                                  {"position_code", position_code},
                                  {"thinkTime", thinkTime}}
        .dump(4);
}
