#pragma once
#include "core/records/common.hpp"
#include "core/records/shop.hpp"

/// The numbers that the server, stored settings and many pages share.
struct AppDefine {
    /// Flags.
    enum Element { FIRE = 1, WIND = 2, EARTH = 4, WATER = 8 };

    /// What a file path of the server names: see `AppManager::GetFilePathToResourceID`.
    enum RESOURCE_TYPE {
        EMPTY_BOTTLE_GAUGE,
        DALVORA_TICKET_ICON,
        ITEM_ICON,
        UNIT_FULL,
        UNIT_DETAIL,
        UNIT_ICON,
        UNIT_SPDICON,
        UNIT_CUTIN,
        GUARDIAN_CUTIN,
        GUARDIAN_DETAIL,
        MINI_CHARA_FULL,
        MINI_CHARA_TEX,
        MINI_CHARA_UV,
        BG_QUEST_STEP,
        BG_QUEST_BATTLE,
        BG_DALVORA_BATTLE,
        BG_DALVORA_SYMBOL,
        EMBLEM,
    };

    enum QUEST_STATUS {
        NONE_THIS_QUEST = -1,
        TIME_OVER_THIS_QUEST = -2,
        NOT_SELECT_MVP = -3,
        NOT_JOIN_QUEST = -4,
        VICTORY_THIS_QUEST = -7,
        ESCAPE_THIS_QUEST = -8,
        IN_THIS_QUEST = -9,
        FAILED_START_QUEST = -10,
        FAILED_JOIN_QUEST = -12,
        UNKNOWN_ERROR = -99,
        MY_UPPER_LIMIT_FRIEND = -100,
        PARTNER_UPPER_LIMIT_FRIEND = -101,
        ALREADY_FRIEND = -102,
        NOT_FRIEND = -103,
        UPPER_LIMIT_GUILD = -104,
        ALREADY_GUILD_MENBER = -105,
        NOT_GUILD_MENBER = -106,
        NOT_GUILD = -107,
        NOT_ENOUGH_GEM = -108,
        UNKNOWN_GUILD_ERR = -109,
        ITEM_AMOUNT_SHORTAGE = -110,
        AP_SHORTAGE = -111,
    };

    enum FIX_MESSAGE { JOIN_RAID, SHAPE_CHANGE, ESCAPE_BATTLE, WIN_BATTLE, CALL_HELP };

    using ITEM_DIV_CODE = API_common::ITEM_DIV_CODE;
    using enum API_common::ITEM_DIV_CODE;

    /// How well a servant goes with the deck's hero.
    enum FORMATION { NO_AFFINITY = 0, GOOD_AFFINITY = 2, GREAT_AFFINITY = 4 };

    using SHOP_DIV = API_shop_getList::SHOP_DIV;
    using enum API_shop_getList::SHOP_DIV;

    enum SPECIAL_ITEM_CODE { VM = 40400001, FREE_GEM = 40500001, COMPENSATION_GEM = 40500002 };

    enum DOWNLOAD_PREFAS_KEY { DOWNLOAD_COMPLETE };

    enum FPS_LEVEL : int { LOW, NORMAL, HIGH };

    struct AppDefineFunctions {
        /// Frames a second; those of `NORMAL` for a level that there isn't.
        static constexpr int GetFrameLate(FPS_LEVEL level) { return level == LOW ? 20 : level == HIGH ? 60 : 30; }
    };
};
