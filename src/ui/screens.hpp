#pragma once
#include "core/records/battle.hpp"
#include "pages/tq_ui_screen_base.hpp"

/// The main screens, by the ids that `TQUISystemManager::setScreenChange` takes.
struct SCREEN_LIST {
    static constexpr const char *MYPAGE = "RES_ID_UISCREENMYPAGE", *DALVORA = "RES_ID_UISCREENDALVORA",
                                *SHOP = "RES_ID_UISCREENSHOP", *FORMATION = "RES_ID_UISCREENFORMATION",
                                *QUEST = "RES_ID_UISCREENQUESTSELECT", *HEROES = "RES_ID_UISCREENHEROESQUESTSELECT",
                                *EMBLEM = "RES_ID_UISCREENEMBLEMEDITOR", *MIRVEK = "RES_ID_UISCREENMIRVEK",
                                *OTHER = "RES_ID_UISCREENOTHER";
};
