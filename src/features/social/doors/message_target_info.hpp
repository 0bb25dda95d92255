#pragma once
#include "core/records/bbs.hpp"
#include "core/word_list.hpp"
#include <string>

using API_bbs_getMessageList::MessageTargetCodeDiv;

/// Names a board: `{MessageTargetCodeDiv::Item, unit.ITEM_CODE, unit.ITEM_NAME}`. Without values, the player's own.
struct MessageTargetInfo {
    MessageTargetCodeDiv TargetCodeDiv = MessageTargetCodeDiv::Mine;
    int TargetCode = 0; ///< a user's or a gym's id, a unit's or a stage's code
    std::string TargetName = WORD_LIST::MESSAGE_UI_MINE;

    static MessageTargetInfo World() { return {MessageTargetCodeDiv::World, 0, WORD_LIST::MESSAGE_UI_WORLD_BOARD}; }

    /// What a board of this kind is called; nothing for those whose name says it all.
    std::string TargetDivName() const;
    /// Its title: "センバヅルの評価板". A player may have typed it.
    std::string BBSName() const;
};
