#pragma once
#include "ui/screens.hpp"

/// The screens that need nothing handed in. A story, a quest and a versus battle lead through the others.
inline constexpr const char* openScreens[] = {
    SCREEN_LIST::FORMATION,      SCREEN_LIST::SHOP,         SCREEN_LIST::QUEST,          SCREEN_LIST::HEROES,
    SCREEN_LIST::DALVORA,        SCREEN_LIST::EMBLEM,       SCREEN_LIST::MIRVEK,         SCREEN_LIST::OTHER,
    "RES_ID_UISCREENFREEBATTLE", "RES_ID_UISCREENWATCHING", "RES_ID_UISCREENSTAGEMAKER", "RES_ID_UISCREENGYM",
    "RES_ID_UISCREENBLACKLIST",  "RES_ID_UISCREENMISSION",  "RES_ID_UISCREENGEM",        "RES_ID_UISCREENPARTYSELECT",
    "RES_ID_UISCREENDEBUG",      "RES_ID_UISCREENREGIST",   "RES_ID_UISCREENTUTORIAL",   "RES_ID_UISCREENTITLE",
};
