#pragma once
#include "core/records/record.hpp"

// Rows of the local database "applidata".

// An ailment. From SUFFER_DAMAGE on, 0 is yes: the unit can still be hurt so, or do that.
namespace applidata { RECORD(SKILL_ERROR_STATUS_MST,
  (int, ID), // MGDef::SKILL::STATUSERROR_CODE
  (Text, NAME), // nothing reads it, nor DETAIL
  (Text, DETAIL),
  (int, END_TIMING_DIV), // nothing reads it: that of the effect counts
  (int, SUFFER_DAMAGE),
  (int, SUFFER_GUARDIAN),
  (int, SUFFER_CROSSFIRE),
  (int, ENABLE_ATTACK),
  (int, ENABLE_CROSSFIRE),
  (int, MOVE),
  (int, MOVE_FORCED),
  (int, MOVE_EXCHANGE),
  (int, CURE_DAMAGE), // 0: damage ends it
  (int, CURE_MOVE), // 0: a move ends it
  (int, DEL_FLAG)) } // nothing reads it, in all tables
// As skillInfo of common.hpp.
namespace applidata { RECORD(TEST_SKILL_MASTER,
  (int, ID),
  (Text, SKILL_NAME),
  (Text, SKILL_DETAIL),
  (int, SKILL_DIV),
  (int, CHARGE_COUNT),
  (int, TIMING_DIV),
  (int, TARGET_CODE), // a row of TEST_SKILL_TARGET_MST; 0: none
  (int, START_COUNT),
  (int, SKILL_EFFECT_0), // rows of TEST_SKILL_EFFECT_MASTER; 0: none
  (int, SKILL_EFFECT_1),
  (int, SKILL_EFFECT_2),
  (int, SKILL_EFFECT_3),
  (int, SKILL_EFFECT_4),
  (int, DEL_FLAG)) }
// As skillEffectInfo. The effect of ailment N is row 20000 + N.
namespace applidata { RECORD(TEST_SKILL_EFFECT_MASTER,
  (int, ID),
  (Text, DETAIL), // nothing reads it, nor TEST_CODE
  (int, TEST_CODE),
  (int, END_TIMING_DIV),
  (int, END_COUNT),
  (int, SKILL_TARGET_CODE), // a row of TEST_SKILL_TARGET_MST, as REFERENCE_TARGET_CODE; 0: none
  (int, SKILL_EFFECT_DIV),
  (int, REFERENCE_TARGET_CODE),
  (int, ADD_DAMAGE),
  (int, DAMAGE_RATIO),
  (int, HIT_COUNT),
  (int, PARAM_0), // PARAM_1 of skillEffectInfo, and so on
  (int, PARAM_1),
  (int, PARAM_2),
  (int, PARAM_3),
  (int, PARAM_4),
  (int, DEL_FLAG)) }
// As skillTargetInfo.
namespace applidata { RECORD(TEST_SKILL_TARGET_MST,
  (int, ID),
  (Text, DETAIL), // nothing reads it, nor TEST_CODE
  (int, TEST_CODE),
  (int, TARGET_DIV),
  (int, TARGET_COUNT),
  (int, TARGET_AREA_DIV),
  (int, SORT_DIV),
  (int, UNIT_TYPE_GROUP_CODE), // nothing reads it
  (int, EXTENTION_VALUE),
  (int, DEL_FLAG)) }
