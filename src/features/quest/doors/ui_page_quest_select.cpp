#include "features/quest/doors/ui_page_quest_select.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/screens.hpp"

void showQuestMaps(int mapGroup, int mapCode) {
    auto sender = std::make_shared<UIPageQuestSelect_Sender>();
    sender->ShowTargetQuestID = mapCode;
    TQUISystemManager::setScreenChange(mapGroup == MapGroup::HeroesStories ? SCREEN_LIST::HEROES : SCREEN_LIST::QUEST,
                                       {.sender = sender});
}
