#include "views/units/character_mini_detail_info.hpp"
#include "core/word_list.hpp"
#include "views/units/parsed_data_servant.hpp"
#include <algorithm>

Ref<CharacterMiniDetailInfo> CharacterMiniDetailInfoMapper::CreateCharacterMiniDetailInfo(
    Ref<CharacterThumbnailInfo> thumbnail, const List<API_common::charaInfo>& units) {
    if (!thumbnail) return nullptr;
    auto found = std::ranges::find_if(units, [&](auto& unit) { return unit && unit->CHARA_ID == thumbnail->CharaID; });
    if (found == units.end()) return nullptr;
    const API_common::charaInfo& unit = **found;
    const ParsedData_ServantStatic skills(*found);

    auto info = std::make_shared<CharacterMiniDetailInfo>();
    info->CharacterThumbnailInfo = thumbnail;
    info->ChargeSkillText = skills.SkillDetail(ParsedData_ServantStatic::SKILL_DIV_CHARGE, 0);
    info->Ability1Text = skills.SkillDetail(ParsedData_ServantStatic::SKILL_DIV_ABILITY, 0);
    info->Ability2Text = skills.SkillDetail(ParsedData_ServantStatic::SKILL_DIV_ABILITY, 1);
    info->StatusErrorText = thumbnail->HP < 1 ? "戦闘不能" : "無し";
    info->Cost = unit.COST;
    info->Spd = unit.TOTAL_SPEED;
    info->Attribute = unit.ATTRIBUTE_CODE;
    info->IsSkin = unit.SKIN_ITEM_CODE > 0;
    info->CostTypeText = thumbnail->IsLeader ? "コスト枠" : "コスト";
    info->CharacterRaceText =
        thumbnail->IsLeader
            ? formatText("相性 [ffb400]◎-{0}[-]{1} [ff8c8c]○-{2}[-]{3}", unit.FINE_AFFINITY_COST_1,
                         unit.UNIT_TYPE_NAME_1, unit.AFFINITY_COST_1, unit.UNIT_TYPE_NAME_2)
            : formatText("種族 {0} {1} {2}", unit.UNIT_TYPE_NAME_1, unit.UNIT_TYPE_NAME_2, unit.UNIT_TYPE_NAME_3);
    return info;
}
