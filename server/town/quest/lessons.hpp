#pragma once
#include "town/quest/battles.hpp"

namespace town::quest {

/// A row of quest-lessons.tsv as a battle: both sides stand, and none of the units is the player's own.
Battle lessonBattle(int player, const Row& lesson, const std::string& name);

/// Hands such a battle to an answer that carries one: a lesson's, or a step's of the tutorial.
template <class R> void carry(R& to, const Battle& battle) {
    to.areaInfo = battle.areaInfo;
    to.fieldInfo = battle.fieldInfo;
    to.unitTypeList = battle.unitTypeList;
    to.myInfo = battle.myInfo;
    to.battleDeckInfo = battle.deckInfo;
    to.lastDeckInfo = battle.lastDeckInfo;
    to.enemyPlayerInfo = battle.enemyPlayerInfo;
    to.enemyDeckInfo = battle.enemyDeckInfo;
    to.captureItemInfo = battle.captureItemInfo;
    to.enableCaptureFlg = battle.enableCaptureFlg;
}

} // namespace town::quest
