#include "features/quest/doors/start_chara_select.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "features/quest/doors/ui_page_character_select.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/adjust.hpp"

void StartCharaSelect(int mapCode, Ref<SelectStageInfo> stage, TQUIContentManager& pages) {
    auto battle = std::make_shared<Competition_Data>();
    battle->BTType = BattleType::Quest;
    battle->StageInfo = std::move(stage);
    battle->MapCode = mapCode;
    BattleEntry::Save(battle);
    if (AppTutorialManager::Instance()->IsTutorialEnd()) Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_QUEST);

    pages.run([&pages]() -> Routine {
        co_await whenIdle(&pages);
        TQUISystemManager::setScreenChange(UIPageCharacterSelect_Sender::SCREEN);
    });
}
