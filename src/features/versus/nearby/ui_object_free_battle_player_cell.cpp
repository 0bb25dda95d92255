#include "features/versus/nearby/ui_object_free_battle_player_cell.hpp"
#include "core/word_list.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"
#include "views/users/ui_object_mirvek_cell.hpp"

COMPONENT(UIObject_FreeBattlePlayerCell)

using Cell = UIObject_FreeBattlePlayerCell;

Ref<FreeBattleUserInfo> FreeBattleUserInfoMapper::ToFreeBattleUserInfo(const API_common::userInfo& user,
                                                                       int rewardItemCode) {
    return std::make_shared<FreeBattleUserInfo>(MirvekInfoMapper::ToMirvekInfo(user), user.FIRST_NEARBY_BATTLE_FLG > 0,
                                                rewardItemCode);
}

void Cell::describe(Describe<Cell> d) {
    d.field("_card", &Cell::_card)
        .field("_rewardView", &Cell::_rewardView)
        .field("_rewardSprite", &Cell::_rewardSprite);
}

void Cell::Show(FreeBattleUserInfo& player) {
    _card->UserInfo(player.User);
    _rewardView->setActive(player.FirstNearbyBattleFlg);
    showPicture(*_rewardSprite, player.ItemCode > 0 ? itemIconResID(std::to_string(player.ItemCode)) : "");
}
