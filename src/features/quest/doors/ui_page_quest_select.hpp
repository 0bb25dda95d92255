#pragma once
#include "core/records/quest.hpp"
#include "pages/tq_ui_content_base.hpp"

class UIObject_MyPageMenuView;

/// The two lists of maps: the expeditions and the heroes' stories. Each knows which of them it is, and needs no sender.
struct UIPageQuestSelect_Sender : TQUIContentBase::SenderBase {
    static constexpr const char *RES_ID = "RES_ID_UIPAGEQUESTSELECT", *RES_ID_HEROES = "RES_ID_UIPAGEHEROESQUESTSELECT";

    int ShowTargetQuestID = 0; ///< the map whose stages open at once
    /// The home page's menu, when the list is stacked on that: its cell opens and closes with the list.
    Handle<UIObject_MyPageMenuView> MenuView;
};

using API_quest_getMapList::MapGroup;

/// Changes to the screen of this group's maps, and there to the stages of this map.
void showQuestMaps(int mapGroup, int mapCode);
