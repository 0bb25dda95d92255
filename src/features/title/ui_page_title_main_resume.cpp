#include "app/app_save_data.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "app/unsent_stage_end.hpp"
#include "battle/flow/mg_save_manager.hpp"
#include "battle/model/mg_def.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/io/files.hpp"
#include "features/title/ui_page_title_main.hpp"
#include "pages/calls/answer_of.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/screens.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/stages/select_stage_info.hpp"

// The title's last step: back into a quest that the player left unfinished.

namespace {

using Battle = API_common_getGlobalInfo::battleInfo;
using SenderBase = TQUIContentBase::SenderBase;

/// Where a battle goes on.
struct Resume {
    const char* screen;
    Ref<SenderBase> sender = std::make_shared<SenderBase>();
};

Ref<SenderBase> resultOf(const Battle& battle) {
    auto result = std::make_shared<UIScreenResult::Sender>();
    result->stageID = battle.STAGE_ID;
    result->resignFlg = battle.resign_flg;
    result->_battleType = BattleType::Quest;
    result->isWin = battle.VICTORY_DIV == int(MGDef::RESULT::WIN);
    result->isDalvoraBattle = false;
    return result;
}

/// None when there is nothing to go back to. Throws when the save file is needed and damaged.
std::optional<Resume> resumeOf(const Battle& battle) {
    using enum API_common_getGlobalInfo::BATTLE_STATUS;
    constexpr const char* placement = SCREEN_LIST::ELECTION;
    switch (battle.BATTLE_STATUS) {
    case STATUS_QUEST_IN_COMBAT:
        if (MGSaveManager::IsSaveData(AppSaveData::BattleSave())) return Resume{SCREEN_LIST::MAIN_GAME};
        return Resume{battle.BATTLE_ID.empty() ? SCREEN_LIST::MYPAGE : placement};
    case STATUS_QUEST_WAIT_NEXT: return Resume{SCREEN_LIST::STAGE_PROGRESS};
    case STATUS_QUEST_PLACEMENT: return Resume{placement};
    case STATUS_QUEST_REWARD: return Resume{UIScreenResult::RES_ID, resultOf(battle)};
    default: return {};
    }
}

/// It has no battle information: by that the battle knows that it is resumed.
Ref<Competition_Data> entryOf(const Battle& battle) {
    auto entry = std::make_shared<Competition_Data>();
    if (battle.stageInfo) entry->StageInfo = SelectStageInfoMapper::ToSelectStageInfo(*battle.stageInfo);
    entry->AreaID = battle.STAGE_ID;
    entry->BTType = BattleType::Quest;
    return entry;
}

/// A screen that can't be shown gives way to the title. The player is to know why he is there again.
Routine tellIfItNeverComes(Ref<SenderBase> screen) {
    co_await until([screen] { return screen->IsEnded(); });
    if (screen->End() != SenderBase::END::NEVER_CAME) co_return;
    co_await whenIdle(&TQUISystemManager::Instance()->CacheStackManager());
    AppWWWManager::OpenDialog(std::make_shared<UIMaskDialogOKSender>(WORD_LIST::NETWORK_ERROR_TITLE,
                                                                     WORD_LIST::TITLE_UI_RETURN_BATTLE_FAILURE));
}

/// A battle on a made stage whose end the server hasn't heard of: it is told now, and the player may see what has come
/// of it. If it can't be told, it is kept for his next visit; what the server refuses isn't.
Task<Ref<UIScreenResult::Sender>> lateResult(Handle<TQUIContentBase> page) {
    using End = API_maker_endGame::result;
    const auto kept = UnsentStageEnd::find();
    if (!kept) co_return nullptr;
    std::optional<Ref<End>> answer;
    {
        AppWWWManager::Loading loading;
        answer = co_await orNothing(callOf<End>(kept->report).retry(3, 1));
    }
    if (!answer) co_return nullptr;
    UnsentStageEnd::forget();
    if ((*answer)->errorCode) {
        if (kept->isWin()) co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::TITLE_UI_LATE_WIN_REFUSED);
        co_return nullptr;
    }
    if (!(*answer)->stage_code) co_return nullptr; // another player's, who had this device before

    auto result = std::make_shared<UIScreenResult::Sender>();
    result->_battleType = BattleType::StageMaker;
    result->isWin = kept->isWin();
    result->resignFlg = !result->isWin;
    result->_stageMakerResultData = *answer;
    result->title = kept->title;
    co_return result;
}

} // namespace

Routine UIPageTitle_Main::CheckRetryGame(Ref<GlobalInfo> info) {
    if (auto tutorial = AppTutorialManager::Instance(); !tutorial->IsTutorialEnd()) {
        tutorial->StartTutorial(*ContentRoot);
        co_return;
    }
    std::optional<Resume> resume;
    bool damaged = false, unreadable = false;
    try {
        if (info->battleInfo) resume = resumeOf(*info->battleInfo);
    } catch (const engine::FileError& e) { // it may be sound
        TQDebug::LogError(e.what());
        unreadable = true;
    } catch (const std::exception&) { // its text may quote the file
        TQDebug::LogError("the save file is damaged");
        damaged = true;
    }
    if (unreadable) co_return co_await leaveForTitle(WORD_LIST::FILE_ERROR_READ);
    if (!resume && !damaged) {
        const auto result = co_await lateResult(this);
        if (result && co_await question(this, WORD_LIST::TITLE_UI_LATE_RESULT_MESSAGE, WORD_LIST::CONFIRMATION_TITLE,
                                        WORD_LIST::ANSWER_YES, WORD_LIST::TITLE_UI_TRANSITION_MYPAGE))
            co_return TQUISystemManager::setScreenChange(UIScreenResult::RES_ID, {.sender = result});
        co_return TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    }

    if (damaged) {
        co_await notice(this, WORD_LIST::TITLE_UI_CORRUPTION_QUEST_DATA, WORD_LIST::TITLE_UI_CORRUPTION_QUEST_MESSAGE);
        co_await ClearQuestState(true);
    } else if (co_await question(this, WORD_LIST::TITLE_UI_RETURN_BATTLE_MESSAGE, WORD_LIST::CONFIRMATION_TITLE,
                                 WORD_LIST::ANSWER_YES, WORD_LIST::TITLE_UI_TRANSITION_MYPAGE)) {
        BattleEntry::Save(entryOf(*info->battleInfo));
        TQUISystemManager::setScreenChange(resume->screen, {.sender = resume->sender});
        TQUISystemManager::Instance()->run(tellIfItNeverComes(resume->sender));
    } else
        co_await ClearQuestState(false);
}

Routine UIPageTitle_Main::ClearQuestState(bool forced) {
    using End = API_quest_endGame::result;
    constexpr int attempts = 5;
    for (int attempt = 0; attempt < attempts; ++attempt) {
        if (attempt) co_await seconds(1);
        APIParameters fields = {{"v_div", int(MGDef::RESULT::LOSE)}};
        if (forced) fields["is_error_force_end"] = "1";
        const auto end = co_await loadResult<End>(fields);
        if (!end) co_return; // maintenance
        if (end->errorCd == 0) co_return TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    }
    co_await leaveForTitle(WORD_LIST::NETWORK_BACK_TO_TITLE_MESSAGE);
}
