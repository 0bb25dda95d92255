#pragma once
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "ui/dialogs/ui_page_common_item_list.hpp"

class SelectStageInfo;
struct SelectQuestInfo;

/// Those that count on this group's maps.
UIPageCommon_ItemList::FilterDiv ticketsFor(MapGroup);

// After an exchange: what he has now.

/// For these maps of a group, and their cards on this page's screen.
Routine countTickets(Handle<TQUIContentBase> page, MapGroup, List<SelectQuestInfo>);
/// For these stages of a map.
Routine countTickets(int mapCode, List<SelectStageInfo>);
