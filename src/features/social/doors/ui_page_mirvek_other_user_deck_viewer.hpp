#pragma once
#include "pages/tq_ui_content_base.hpp"

/// Which deck is to be looked at: a player's main deck, his disciple's, or one of one's own before a battle.
struct UIPageMirvek_OtherUserDeckViewer_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEMIRVEK_OTHERUSERDECKVIEWER";

    std::string UserName;
    int TargetUserID = 0;
    bool IsMascot = false;

    bool IsCharacterSelect = false; ///< the deck that the next three name
    int DeckCode = 0, DeckGroupCode = 0, PlaceCode = 0;
};

/// Opens it above the current page. False when that can't be now.
bool openDeckViewer(TQUIContentManager&, Ref<UIPageMirvek_OtherUserDeckViewer_Sender>);
/// The same for a player's main deck, or his disciple's.
bool openDeckViewer(TQUIContentManager&, int userID, std::string userName, bool isMascot = false);
