#include "features/quest/maps/tickets.hpp"
#include "features/quest/maps/ui_object_quest_cell.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "views/stages/select_stage_info.hpp"

UIPageCommon_ItemList::FilterDiv ticketsFor(MapGroup group) {
    using enum UIPageCommon_ItemList::FilterDiv;
    return group == MapGroup::HeroesStories ? Herose : ExpeditionOnly;
}

Routine countTickets(Handle<TQUIContentBase> page, MapGroup group, List<SelectQuestInfo> maps) {
    const auto now = co_await refreshed<API_quest_getMapList::result>(fieldsFor(group));
    if (!now) co_return;
    for (auto& told : now->mapList)
        for (auto& map : maps)
            if (map->QuestID == told->QUEST_MAP_CODE)
                map->ConditionsText = SelectQuestInfoMapper::ToSelectQuestInfo(*told)->ConditionsText;
    for (auto* card : page->ContentRoot->object()->all<UIObject_QuestCell>())
        if (card->Item()) card->ShowConditions();
}

Routine countTickets(int mapCode, List<SelectStageInfo> stages) {
    const auto now = co_await refreshed<API_quest_getStageList::result>({{"map_code", mapCode}});
    if (!now) co_return;
    for (auto& told : now->stageList)
        for (auto& stage : stages)
            if (stage->StageID == told->QUEST_STAGE_CODE) stage->OwnerCost = told->REQUIRE_ITEM_OWNER_COUNT;
}
