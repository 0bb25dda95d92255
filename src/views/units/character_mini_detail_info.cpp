/*
 * Joins two records of one unit: its thumbnail gives the health and whether it leads, and the
 * `charaInfo` with the same `CHARA_ID` gives skills, cost, speed and races.
 */
#include "views/units/character_mini_detail_info.hpp"
#include "core/word_list.hpp"
#include "views/units/parsed_data_servant.hpp"
#include <algorithm>

Ref<CharacterMiniDetailInfo> CharacterMiniDetailInfoMapper::CreateCharacterMiniDetailInfo(
    Ref<CharacterThumbnailInfo> thumbnail, const List<API_common::charaInfo>& units) {
    if (!thumbnail) return nullptr;
    // The list may hold nulls, so each entry is tested before its ID is read. The return below
    // also keeps `end()` from being dereferenced.
    auto found = std::ranges::find_if(units, [&](auto& unit) { return unit && unit->CHARA_ID == thumbnail->CharaID; });
    if (found == units.end()) return nullptr;
    const API_common::charaInfo& unit = **found;
    const ParsedData_ServantStatic skills(*found);

    auto info = std::make_shared<CharacterMiniDetailInfo>();
    info->CharacterThumbnailInfo = thumbnail;
    info->ChargeSkillText = skills.SkillDetail(ParsedData_ServantStatic::SKILL_DIV_CHARGE, 0);
    info->Ability1Text = skills.SkillDetail(ParsedData_ServantStatic::SKILL_DIV_ABILITY, 0);
    info->Ability2Text = skills.SkillDetail(ParsedData_ServantStatic::SKILL_DIV_ABILITY, 1);
    // The health is the thumbnail's, because one made from a deck entry carries the life that is
    // left: 0 gives the text for unable to fight, 1 the text for none.
    info->StatusErrorText = thumbnail->HP < 1 ? WORD_LIST::MINI_DETAIL_UNABLE_TO_FIGHT : WORD_LIST::MINI_DETAIL_NONE;
    info->Cost = unit.COST;
    info->Spd = unit.TOTAL_SPEED;
    info->Attribute = unit.ATTRIBUTE_CODE;
    info->IsSkin = unit.SKIN_ITEM_CODE > 0;
    info->CostTypeText = thumbnail->IsLeader ? WORD_LIST::NAME_HERO_COST : WORD_LIST::COST;
    // The arguments go by position and must fit their text: a hero's pairs a number with each of
    // two races, a creature's takes three race names.
    info->CharacterRaceText = thumbnail->IsLeader
                                  ? formatText(WORD_LIST::MINI_DETAIL_COMPATIBILITY_HERO, unit.FINE_AFFINITY_COST_1,
                                               unit.UNIT_TYPE_NAME_1, unit.AFFINITY_COST_1, unit.UNIT_TYPE_NAME_2)
                                  : formatText(WORD_LIST::MINI_DETAIL_COMPATIBILITY_CREATURE, unit.UNIT_TYPE_NAME_1,
                                               unit.UNIT_TYPE_NAME_2, unit.UNIT_TYPE_NAME_3);
    return info;
}
