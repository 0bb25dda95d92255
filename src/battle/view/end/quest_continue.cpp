#include "battle/view/end/quest_continue.hpp"
#include "app/battle_entry.hpp"
#include "battle/view/end/ui_page_main_game_continue_gem.hpp"
#include "core/records/quest.hpp"
#include "core/word_list.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/adjust.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include "ui/screens.hpp"

std::string QuestContinue::question(int cost) { return formatText(WORD_LIST::MAINGAME_QUEST_CONTINUE_MESSAGE, cost); }

Task<bool> QuestContinue::ContinueProgress(Handle<TQUIContentBase> page, int cost, bool isBossKill) {
    const char* title =
        isBossKill ? WORD_LIST::MAINGAME_QUEST_CONTINUE_TITLE_BOSSKILL : WORD_LIST::MAINGAME_QUEST_CONTINUE_TITLE;
    const char* note = isBossKill ? WORD_LIST::MAINGAME_QUEST_CONTINUE_MESSAGE_SUB_BOSSKILL
                                  : WORD_LIST::MAINGAME_QUEST_CONTINUE_MESSAGE_SUB;
    if (!co_await UIPageCommon_YesNoDialogAddSub::ask(page, title, question(cost), note,
                                                      WORD_LIST::MAINGAME_QUEST_CONTINUE_YES, WORD_LIST::ANSWER_CANCEL))
        co_return false;
    if (co_await pay()) co_return true;

    const auto shortage = std::make_shared<UIPageMainGame_ContinueGem::Sender>();
    shortage->cost = cost;
    co_await dialog(page, UIPageMainGame_ContinueGem::RES_ID, shortage);
    co_return shortage->isPaid;
}

Task<bool> QuestContinue::pay() {
    const auto answer = co_await loadResult<API_quest_continue::result>({{"continue_div", "1"}});
    co_return answer && answer->successFlg == 1;
}

void QuestContinue::retry() {
    Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_CONTINUE);
    BattleEntry::GetData()->IsQuestRetry = true;
    TQUISystemManager::setScreenChange(SCREEN_LIST::ELECTION);
}
