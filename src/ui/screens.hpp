#pragma once
#include "core/records/battle.hpp"
#include "pages/tq_ui_screen_base.hpp"

/// The main screens, by the ids that `TQUISystemManager::setScreenChange` takes.
struct SCREEN_LIST {
    static constexpr const char* MYPAGE = "RES_ID_UISCREENMYPAGE";
    static constexpr const char* QUEST = "RES_ID_UISCREENQUESTSELECT";
    static constexpr const char* HEROES = "RES_ID_UISCREENHEROESQUESTSELECT";
    static constexpr const char* STAGE_PROGRESS = "RES_ID_UISCREENSTAGEPROGRESS";
    static constexpr const char* ELECTION = "RES_ID_UISCREENELECTION";
    static constexpr const char* MAIN_GAME = "RES_ID_UISCREENMAINGAME";
    static constexpr const char* DALVORA = "RES_ID_UISCREENDALVORA";
    static constexpr const char* FREE_BATTLE = "RES_ID_UISCREENFREEBATTLE";
    static constexpr const char* WATCHING = "RES_ID_UISCREENWATCHING";
    static constexpr const char* STAGE_MAKER = "RES_ID_UISCREENSTAGEMAKER";
    static constexpr const char* SHOP = "RES_ID_UISCREENSHOP";
    static constexpr const char* FORMATION = "RES_ID_UISCREENFORMATION";
    static constexpr const char* EMBLEM = "RES_ID_UISCREENEMBLEMEDITOR";
    static constexpr const char* MIRVEK = "RES_ID_UISCREENMIRVEK";
    static constexpr const char* GYM = "RES_ID_UISCREENGYM";
    static constexpr const char* OTHER = "RES_ID_UISCREENOTHER";
};
