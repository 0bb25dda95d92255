#pragma once
#include "pages/tq_ui_page_common_movie_viewer.hpp"

/// For which match an opponent is sought.
struct UIPageDalvoraMatchingWait_Sender : TQUIPageCommon_MovieViewer::Sender {
    static constexpr const char* RES_ID = "RES_ID_UIPageDalvoraMatchingWait";

    std::string Password; ///< the watchword; empty in ranked events and against a disciple
    int MapCode = 0, EventCode = 0, DalvoraCode = 0;
    std::string DalvoraBGName;
    bool IsFrendBattle = false;      ///< a free battle, not a ranked one
    bool IsUseProvisionDeck = false; ///< with the deck that the game lends
    int DeckCode = 0, DeckGroupCode = 0;
};
