#pragma once
#include "battle/flow/competition_data.hpp"

/// The battle of a tutorial or a novice mission. The server sends all of it with its `answer`: it has no id there, and
/// the player places nobody.
template <class Answer> Ref<Competition_Data> preparedBattle(const Answer& answer, BattleType type) {
    auto battle = std::make_shared<Competition_Data>();
    battle->BTType = type;
    battle->BTID = 0;
    auto& info = *(battle->BattleInfo = std::make_shared<API_battle_getBattleInfo::result>());
    info.areaInfo = answer.areaInfo;
    info.fieldInfo = answer.fieldInfo;
    info.deckInfo = answer.battleDeckInfo;
    info.myInfo = answer.myInfo;
    info.enemyPlayerInfo = answer.enemyPlayerInfo;
    info.enemyDeckInfo = answer.enemyDeckInfo;
    info.captureItemInfo = answer.captureItemInfo;
    info.unitTypeList = answer.unitTypeList;
    info.enableCaptureFlg = answer.enableCaptureFlg;
    for (auto& unit : info.deckInfo)
        if (unit && unit->POSITION_CODE >= 0) battle->ChrDic.try_emplace(unit->DECK_ORDER, unit->POSITION_CODE);
    return battle;
}
