#pragma once
#include "features/versus/doors/ui_page_free_battle_top.hpp"
#include "pages/tq_ui_content_base.hpp"

/// The battle to which players nearby are challenged.
struct UIPageFreeBattle_NearUserList_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPageFreeBattle_NearUserList";

    int FreeBattleDalvoraCode = 0, FreeBattleMapCode = 0;
    int WaitTime = 0, DispWaitTime = 0; ///< seconds for which a challenge holds, and those that its dialog shows
    std::string DalvoraBGName;
    UIPageFreeBattle_Top_DeckType SettingDeckType{};
    bool IsUseProvisionDeck = false;
    int DeckCode = 0, DeckGroupCode = 0;
    int ItemCode = 0; ///< of the reward
};
