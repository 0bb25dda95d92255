#include "features/quest/maps/tickets.hpp"
#include "features/quest/maps/ui_object_quest_cell.hpp"
#include "pages/calls/answer_of.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"

using ItemList = UIPageCommon_ItemList;

ItemList::FilterDiv ticketsFor(MAP_GROUP group) {
    return group == MAP_GROUP_HEROES ? ItemList::FilterDiv::Herose : ItemList::FilterDiv::ExpeditionOnly;
}

Routine goForTickets(Handle<TQUIContentBase> page, MAP_GROUP group, std::string resID,
                     Ref<TQUIContentBase::SenderBase> sender) {
    if (!co_await dialog(page, resID, sender)) co_return;
    using Maps = API_quest_getMapList::result;
    const auto now = co_await orNothing(callOf<Maps>(fieldsFor(group)).retry(3, 1)); // else the old count stays
    if (!now) co_return;
    for (auto* card : page->ContentRoot->object()->all<UIObject_QuestCell>())
        for (auto& map : (*now)->mapList)
            if (card->Item() && card->Item()->QuestID == map->QUEST_MAP_CODE)
                card->ShowConditions(SelectQuestInfoMapper::ToSelectQuestInfo(*map)->ConditionsText);
}

Routine showTickets(Handle<TQUIContentBase> page, MAP_GROUP group) {
    const auto list = std::make_shared<ItemList::Sender>();
    list->DefaultDiv = ItemList::TAB_DIV::TICKET;
    list->FilterDiv = ticketsFor(group);
    return goForTickets(page, group, ItemList::RES_ID_DIALOG, list);
}
