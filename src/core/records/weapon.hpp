/*
 * Holds the answers of two calls about equipment. The list comes as a tree: result has the pieces,
 * each piece its skills, each skill its effects. Each record stands before the one that holds it,
 * since its list names the type.
 */
#pragma once
#include "core/records/record.hpp"

namespace API_weapon_getList {
// The leaf of the tree: numbers only, no text and no further records.
RECORD(SKILL_EFFECT_INFO, (int, SKILL_EFFECT_CODE), (int, SKILL_EFFECT_DIV), (int, TARGET_DIV), (int, TARGET_RANGE),
       (int, DMG_RATIO), (int, DEBUFF_PCT), (int, ADD_TRIGGER), (int, HP_PLUS), (int, ATTACK_PLUS), (int, DEFENSE_PLUS),
       (int, SPEED_PLUS), (int, HIT_PLUS), (int, AVOID_PLUS), (int, HP_PCT), (int, ATTACK_PCT), (int, DEFENSE_PCT),
       (int, SPEED_PCT), (int, EFFECT_TURN), (int, OPT_1))
}
namespace API_weapon_getList {
// The last field has the same name as its record, so the type is written with its namespace:
// within this record the bare name means the field.
RECORD(SKILL_INFO, (int, SKILL_GROUP_CODE), (Text, SKILL_NAME), (Text, FILE_PATH), (Text, SKILL_EFFECT_DETAIL),
       (int, SKILL_DIV), (int, SKILL_TYPE_DIV), (int, SKILL_RANK), (int, SKILL_COST_1), (int, SKILL_COST_2),
       (Text, SPECIAL_MOTION_FILE_PATH), (int, WAKE_EFFECT_CODE), (int, DMG_RATIO), (int, ATTACK_COUNT),
       (int, TARGET_RANGE), (int, LOWEST_HIT_KIND), (List<API_weapon_getList::SKILL_EFFECT_INFO>, SKILL_EFFECT_INFO))
}
namespace API_weapon_getList {
// SKILL_INFO is a list here too, so one piece can bring several skills or none.
RECORD(aryEquipInfo, (int, EQUIPMENT_ID), (int, GUARDIAN_TYPE), (int, ITEM_CODE), (Text, ITEM_NAME),
       (int, ITEM_DIV_CODE), (Text, FILE_PATH), (Text, ITEM_DETAIL), (int, RARE_RANK), (int, USE_FLG), (int, MAX_LEVEL),
       (int, LEVEL), (int, WEAPON_DIV), (int, ATTRIBUTE_CODE), (int, ATTACK_PLUS), (int, DEFENSE_PLUS),
       (int, SPEED_PLUS), (int, ITEM_COST), (int, GROWTH_HP), (int, GROWTH_ATTACK), (int, GROWTH_DEFENSE),
       (int, GROWTH_SPEED), (int, SKILL_GROUP_CODE), (List<API_weapon_getList::SKILL_INFO>, SKILL_INFO))
}
namespace API_weapon_getList {
RECORD(result, (int, total), (List<API_weapon_getList::aryEquipInfo>, aryEquipInfo))
}
namespace API_weapon_setItem {
RECORD(result, (int, isSuccess))
}
