/*
 * Picks the next thing to open when the home page becomes idle. OnStateIdle_OtherPageOpenCheck
 * tries the open functions in order of rank; each takes its item out of mainPageInfo or clears its
 * flag there, and returns true if it has opened something. When nothing is left it looks for
 * changed goods and fetches new data, which can fill the lists and flags again.
 */
#include "app/account_manager.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "features/home/home_senders.hpp"
#include "features/home/hub/ui_page_mypage_main.hpp"
#include "features/other/doors/pop_ups.hpp"
#include "features/versus/doors/ui_page_common_season_result.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/widgets/ui_count_badge.hpp"

// What the home page tells by itself, one thing each time that it becomes idle. Each is ticked off as it opens, so one
// that fails is passed over and holds nothing up.

using Home = UIPageMypage_Main;

/// Takes the first record out of a list. None when it is empty.
template <class R> static Ref<R> takeFirst(const List<R>& list) {
    // The list is const, but its items can be changed through it: the record leaves mainPageInfo
    // itself and can't come up twice. It is held in `first` before the erase removes the list's
    // own reference.
    if (list.empty()) return nullptr;
    Ref<R> first = list[0];
    list.items().erase(list.begin());
    return first;
}

bool Home::OnStateIdle_OtherPageOpenCheck() {
    auto tutorial = AppTutorialManager::Instance();
    if (tutorial->isOnStateIdle_PlayTutorial(*ContentRoot)) return true;
    if (tutorial->IsTutorialMode()) return false; // all else can wait until he is on his own
    // The order is the rank. The first that opens ends the chain, and those after it keep their
    // marks for the next time the page is idle.
    if (openMigration() || openLoginBonus() || openNews() || openSeasonResult() || openTalk() || PopupCheck() ||
        openPendingUnits() || openPendingExp() || openDailyAdvice())
        return true;
    if (!_goods.HasNew(*ContentRoot)) return UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
    // Returns true although no page has opened, so that the base class starts nothing meanwhile.
    // renew calls this check again once the new data are in.
    run(renew());
    return true;
}

/// Once a visit, until he has closed it himself.
bool Home::openMigration() {
    // The second half runs just when a migration is due, and marks it as offered in the same step.
    // If he leaves without finishing, the account's flag stays and the next home page offers it
    // again.
    if (!AccountManager::Instance().IsFirstMigration || std::exchange(_migrationOffered, true)) return false;
    UIPageMypage_OneTimeMigrationDialog_Sender sender;
    sender.OnComplete = [] { AccountManager::Instance().IsFirstMigration = false; };
    return openOverFrame(*ContentRoot, sender);
}

bool Home::openLoginBonus() {
    UIPageMypage_LoginBonusDialog_Sender sender;
    sender.Info = takeFirst(mainPageInfo->loginCampList);
    // No record, no dialog. Three bonuses in the list take three idle moments, one for each.
    return sender.Info && openOverFrame(*ContentRoot, sender);
}

// The flag is 0 after the first look, whatever it was. With 1 the news open; the next time it
// reads 0 and the chain goes on.
bool Home::openNews() { return std::exchange(mainPageInfo->isNewInformation, 0) == 1 && readNews(); }

bool Home::readNews() {
    labelUnreadInfoCnt->SetCount(0); // that page has them all
    return UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::INFORMATION);
}

bool Home::openSeasonResult() {
    UIPageCommon_SeasonResult_Sender sender;
    sender.lastSeasonInfo = mainPageInfo->lastSeasonInfo;
    // This season's record is the mark and is taken out. The last season's stays, as by itself it
    // opens nothing.
    sender.currentSeasonInfo = std::exchange(mainPageInfo->currentSeasonInfo, nullptr);
    return sender.currentSeasonInfo && openOverFrame(*ContentRoot, sender);
}

bool Home::openTalk() { return UIPageTalk_AppTalk::PlayFirst(mainPageInfo->talkList, *ContentRoot); }

bool Home::PopupCheck() {
    using enum API_common::PopUpType;
    // Goes on past records of a type not handled below, which are dropped, until one opens or the
    // list is empty. Those behind the opened one wait for the next time.
    while (const auto popUp = takeFirst(mainPageInfo->popUpInfoList)) {
        if (popUp->type == Review) return ContentRoot->PageOpenOverFrame(RES_ID_REVIEW_POPUP);
        if (popUp->type == WebPage)
            return UIPageCommon_WebViewDialog::openDialog(
                *ContentRoot, TQGameSettings::Instance()->GetCurrentApiBaseURL() + popUp->webViewPath);
        if (popUp->type == Questionnaire) {
            UIPageCommon_QuestionnairePopUp_Sender sender;
            sender.imageFilePath = popUp->filePath;
            sender.code = popUp->code;
            return openOverFrame(*ContentRoot, sender);
        }
    }
    return false;
}

bool Home::openPendingUnits() {
    UIPageMypage_GetCreature_Sender sender;
    // Takes the whole list at once: all these units are shown in one dialog, not one each time.
    sender.TmpStockCharaList = std::exchange(mainPageInfo->tmpStockCharaList, {});
    return !sender.TmpStockCharaList.empty() && openOverFrame(*ContentRoot, sender);
}

bool Home::openPendingExp() {
    // The flag is cleared before the page opens, so the same gain isn't shown again on return.
    return std::exchange(mainPageInfo->tmpAddUnitExpFlg, 0) != 0 &&
           ContentRoot->PageOpenOverFrame("RES_ID_UIPAGECOMMON_GETEXP");
}

bool Home::openDailyAdvice() {
    if (std::exchange(mainPageInfo->notebookOpenFlg, 0) == 0) return false;
    // The same dialog that ButtonMissionView opens.
    OpenStarategistNote();
    return true;
}

void Home::OpenStarategistNote() {
    openOverFrame(*ContentRoot, UIPageMypage_RecommendedDialog_Sender());
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
}
