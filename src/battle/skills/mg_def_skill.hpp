#pragma once

/// The codes of skills, effects, targets and ailments, as the server's records and the local tables hold them.
namespace MGDef::SKILL {

enum class SKILL_DIV : int {
    NONE,     ///< the normal attack: each unit once a turn
    CHARGE,   ///< once, when its unit awakens
    GUARDIAN, ///< when its side's field is fully painted
    ABILITY   ///< whenever its start timing comes
};

/// Moments at which skills start and at which attached effects count down.
enum class TIMING_CODE : int {
    NONE,
    PASSIVE,
    PASSIVE_OWNER_ALIVE, ///< as an end timing: lasts while its owner lives
    PLACEMENT = 10,      ///< only for units that stood there when the battle began
    SUMMON,              ///< only for units that came from the bench
    PASSIVE2,
    STEP_TURN_START = 30,
    STEP_MOVE = 40,
    STEP_ITEM_PICKUP = 50,
    STEP_ITEM_PICKUPED,
    STEP_SKILL_ITEM_PICKUP,
    STEP_CURE_ITEM_PICKUP,
    STEP_CROSS_FIRE = 60,
    STEP_BEFORE_PLAYER_CROSS_FIRE,
    STEP_AFTER_PLAYER_CROSS_FIRE,
    STEP_CHARGE_SKILL = 70,
    STEP_GUARDIAN = 80,
    STEP_BEFORE_PLAYER_GUARDIAN,
    STEP_AFTER_PLAYER_GUARDIAN,
    STEP_CAPTURE = 90,
    STEP_BEFORE_TURN_END = 99,
    STEP_TURN_END,
    STEP_ATTACK = 110,
    NOW_ATTACK_EXECUTE = 200,
    NOW_DAMAGE_EXECUTE = 210,
    NOW_DEAL_DAMAGE = 220,
    NOW_DEAL_ATTACK_DAMAGE,
    NOW_DEAL_CROSSFIRE_DAMAGE,
    NOW_DEAL_GUARDIAN_DAMAGE,
    NOW_AFTER_PLAYER_CROSS_FIRE_SUCCESS,
    NOW_AFTER_PLAYER_CROSS_FIRE_FAILURE,
    NOW_SUFFER_DAMAGE = 230,
    NOW_SUFFER_ATTACK_DAMAGE,
    NOW_SUFFER_CROSSFIRE_DAMAGE,
    NOW_SUFFER_GUARDIAN_DAMAGE,
    NOW_SUFFER_CROSS_FIRE_DAMAGE,
    NOW_DEAD = 240,
    NOW_MOVED = 251,
    NOW_NON_MOVED,
    NOW_AWAKE = 260
};

/// What an effect does. Each kind but 0 and those from 900 on has a class of its number.
enum class SKILL_EFFECT_DIV : int {
    NONE,
    CODE0010_ATTACK = 10,
    CODE0011_DAMAGE_DEAL,
    CODE0020_BUFF = 20,
    CODE0021_DEBUFF,
    CODE0022_RECOVERY,
    CODE0023_REFARENCE_PARAM,
    CODE0024_PARAM_BASE_CHANGE,
    CODE0025_SET_PARAM,
    CODE0026_BOTTOM_POWER,
    CODE0030_CHANGE_MOVE_TYPE = 30,
    CODE0031_CHANGE_ATTACK_COUNT,
    CODE0032_CHANGE_ATTACK_RANGE,
    CODE0033_CHANGE_ATTACK_TARGET,
    CODE0034_CHANGE_CHARGE_GAUGE,
    CODE0035_DECREMENT_CHARGE_GAUGE,
    CODE0036_CROSSFIRE_GAUGE_UP,
    CODE0040_SET_SHIELD = 40,
    CODE0041_THRUST_SHIELD,
    CODE0042_DAMAGE_REDUCE,
    CODE0043_DAMAGE_REFLECTION,
    CODE0044_DAMAGE_SUCK,
    CODE0045_WEAK_ATTACK_UP,
    CODE0046_WEAK_DAMAGE_UP,
    CODE0050_DEATH = 50,
    CODE0051_REGIST_DEATH,
    CODE0052_GUTS,
    CODE0060_ADD_CONDITIONERROR = 60, ///< attached ailments carry this kind too
    CODE0061_REGIST_CONDITIONERROR,
    CODE0062_CANCEL_CONDITIONERROR,
    CODE0063_CANCEL_BUFF,
    CODE0064_CANCEL_DEBUFF,
    CODE0065_REGIST_BUFF,
    CODE0066_REGIST_DEBUFF,
    CODE0070_PUT_OBJECT = 70,
    CODE0071_REMOVE_OBJECT,
    CODE0072_DIG_ITEM,
    CODE0073_CHANGE_FLOOR,
    CODE0074_FORCE_MOVE,
    CODE0080_SUMMON = 80,
    CODE0081_SACRIFICE,
    CODE0082_SHAPECHANGE,
    CODE0090_WIN = 90,
    CODE0091_LOSE,
    CODE0100_REVIVAL = 100,
    CODE0900_FIRST_SET = 900,
    CODE0901_FORMATION
};

/// CONTINUES: attaches itself to its targets. EXECUTE: acts at once, and again at each end timing while attached.
enum class ENDTIMING_MODE : int { NONE, CONTINUES, EXECUTE, IMPOSSIBLE };

/// Whom a target filter looks at. PLAYER: the side of the unit that asks; ENEMY: the other; CREATURE: servants.
enum class TARGET_DIV : int {
    NONE,
    ALL_HERO,
    ALL_CREATURE,
    PLAYER_ALL = 10,
    PLAYER_HERO,
    PLAYER_CREATURE,
    ENEMY_ALL = 20,
    ENEMY_HERO,
    ENEMY_CREATURE,
    EXECUTE_UNIT = 30, ///< the unit that asks
    TARGET_UNIT,       ///< the units that the skill was started with
    TARGET_UNIT_PLAYER,
    TARGET_UNIT_ENEMY,
    TARGET_UNIT_EXCEPT_MINE, ///< from here on: units of the field, whoever was given
    TARGET_UNIT_PLAYER_EXCEPT_MINE,
    TARGET_UNIT_EXCEPT_MINE_CREATURE,
    TARGET_UNIT_PLAYER_EXCEPT_MINE_CREATURE
};

/// The order of targets before the count is cut. UPPER: highest first. NONE: drawn.
enum class SORT_DIV : int {
    NONE,
    ATK_UPPER,
    ATK_LOWER,
    HPMAX_UPPER,
    HPMAX_LOWER,
    SPD_UPPER,
    SPD_LOWER,
    HPNOW_UPPER,
    HPNOW_LOWER,
    DAMAGE_RATE_UPPER, ///< by HP lost, not by its share
    DAMAGE_RATE_LOWER
};

enum class EXTENTION_VALUE : int { NONE, AWAKE, MOVED, NO_MOVE, SEALED };

/// What must hold of a skill's owner when its action starts.
enum class SKILL_CONDITIONS_DIV : int {
    NONE,
    NONE_AWAKE = 10,
    AWAKE,
    STATUS_ERROR = 20,
    STATUS_POISON,
    STATUS_BURN,
    STATUS_PALSY,
    STATUS_NUMBNESS,
    STATUS_SLEEP,
    STATUS_STONE,
    STATUS_SLOW,
    NONE_SEALED = 30,
    HAVE_SEALED,
    MY_HERO = 100,
    ENEMY_HERO,
    BOTH_HERO
};

/// ALL: any ailment, in questions.
enum class STATUSERROR_CODE : int { NONE, POISON, POISON2, BURN, PALSY, NUMBNESS, SLEEP, STONE, SLOW, ALL };

/// What an ailment can forbid, and what can end it.
enum class STATUSERROR_EFFECT : int {
    ATTACK,
    CROSSFIRE,
    SUFFER_DAMAGE,
    SUFFER_GUARDIAN,
    SUFFER_CROSSFIRE,
    MOVE,
    FORCED_MOVE,
    EXCHANGE_MOVE,
    ERASE_DAMAGE,
    ERASE_MOVE
};

/// How amounts follow from other units: by their number or the sum of their values, added to the amount or in its
/// place.
enum class PARAM_CHANGE_DIV : int {
    NONE,
    ATK_PLUS_TARGET_NUM,
    ATK_PLUS_TARGET_VALUE,
    ATK_CHANGE_TARGET_NUM,
    ATK_CHANGE_TARGET_VALUE,
    SPD_PLUS_TARGET_NUM = 10,
    SPD_PLUS_TARGET_VALUE,
    SPD_CHANGE_TARGET_NUM,
    SPD_CHANGE_TARGET_VALUE,
    HP_PLUS_TARGET_NUM = 20,
    HP_PLUS_TARGET_VALUE,
    HP_CHANGE_TARGET_NUM,
    HP_CHANGE_TARGET_VALUE
};

enum class FORCE_MOVE_TYPE : int { NONE, PUSH, PULL, RIGHT, LEFT, ALL_RANDOM, SIDE_RANDOM, LENGTH_RANDOM };
enum class PLACEMENT_ITEM_DIV : int { NONE, BLOCK, TRAP };
enum class PLACEMENT_TYPE : int { NONE };
enum class PANEL_PAINT_TYPE : int { NONE, DELETE, PAINT };
enum class PRIO_DIV : int { NONE, ONLY_HERO, ONLY_CREATURE, HERO, CREATURE };

} // namespace MGDef::SKILL
