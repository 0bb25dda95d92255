#pragma once
#include "features/versus/doors/ui_page_free_battle_top.hpp"
#include "net/api/api_parameters.hpp"
#include "pages/tq_ui_content_base.hpp"

/// The choice of hero and deck, through which every battle is entered. Save the battle's record first (`BattleEntry`):
/// its type says which of these fields count, and what follows the choice. A quest needs none of them.
struct UIPageCharacterSelect_Sender : TQUIContentBase::SenderBase {
    static constexpr const char *RES_ID = "RES_ID_UIPAGECHARACTERSELECT", *SCREEN = "RES_ID_UISCREENCHARACTERSELECT";

    // A match that is sought
    std::string Password;
    int MapCode = 0; ///< in the stage maker: the stage's code, or the war stage's id
    int EventCode = 0, DalvoraCode = 0;
    std::string DalvoraBGName;
    bool IsFrendBattle = false, IsUseProvisionDeck = false;

    // One with a player nearby
    int FreeBattleDalvoraCode = 0, FreeBattleMapCode = 0, WaitTime = 0, DispWaitTime = 0;
    UIPageFreeBattle_Top_DeckType SettingDeckType{};
    bool IsNearBattle = false;
    int ItemCode = 0;

    bool IsMakersWar = false; ///< the stage is a gym's
    std::string BackPage;     ///< where the back button leads; empty: to the page below
};

/// With these, pvp/endGame gives up whatever room the server keeps for the player.
inline APIParameters forcedEnd() { return {{"v_div", 1}, {"s_div", 1}, {"force", 1}}; }

/// Closes a versus battle that may still be open, and lets the player choose his hero above this page.
Routine chooseHero(Handle<TQUIContentBase> page, Ref<UIPageCharacterSelect_Sender> battle);
