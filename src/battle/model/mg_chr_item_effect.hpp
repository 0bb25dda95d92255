#pragma once
#include "battle/model/mg_def.hpp"
#include "core/records/battle.hpp"

/// A field item that a unit has picked up.
class MGChrItemEffect {
public:
    using Item = Ref<API_battle_getBattleInfo::FIELD_DROP_INFO>;
    explicit MGChrItemEffect(Item data) : _data(std::move(data)) {}

    const API_battle_getBattleInfo::FIELD_DROP_INFO& ItemData() const { return *_data; }
    MGDef::ITEM_TYPE Type() const { return MGDef::ITEM_TYPE(_data->EFFECT_TYPE); }
    /// Nothing uses it yet.
    /// Does its change last for the rest of the battle?
    bool IsContinuation() const { return Type() >= MGDef::ITEM_TYPE::ATK_UP && Type() <= MGDef::ITEM_TYPE::SPD_DOWN; }

private:
    Item _data;
};
