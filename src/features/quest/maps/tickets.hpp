#pragma once
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "ui/dialogs/ui_page_common_item_list.hpp"

/// Those that count on this group's maps.
UIPageCommon_ItemList::FilterDiv ticketsFor(MAP_GROUP);

/// Opens a dialog in which he may get tickets. When it has gone, all cards count them anew.
Routine goForTickets(Handle<TQUIContentBase> page, MAP_GROUP, std::string resID, Ref<TQUIContentBase::SenderBase>);
/// The same for the list of those that he has.
Routine showTickets(Handle<TQUIContentBase> page, MAP_GROUP);
