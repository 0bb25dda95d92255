/*
 * Shows the day's advice and some counts, and leads from its buttons to other screens and pages.
 * UIInit first writes the counts that the opener put into the sender, then waits for the advice
 * and writes that. The count of missions goes through setupMissionButton both at the start and
 * when the mission page reports a new one, so the badge and the opener's callback get the same
 * number.
 */
#include "features/home/guide/ui_page_common_strategist_note.hpp"
#include "app/account_manager.hpp"
#include "app/app_sound.hpp"
#include "core/records/readings.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/home/guide/todays_advice.hpp"
#include "features/home/home_senders.hpp"
#include "features/versus/doors/ui_page_common_profile.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_count_badge.hpp"

using Note = UIPageCommon_StrategistNote;
COMPONENT(UIPageCommon_StrategistNote)

void Note::describe(Describe<Note> d) {
    d.field("_labelTodayRecommend", &Note::_labelTodayRecommend)
        .field("_pickupUnitInfo1", &Note::_pickupUnitInfo1)
        .field("_pickupUnitInfo2", &Note::_pickupUnitInfo2)
        .field("_labelMissionClearCnt", &Note::_labelMissionClearCnt)
        .field("_labelNewMirvekCnt", &Note::_labelNewMirvekCnt)
        .field("_labelNewGymCnt", &Note::_labelNewGymCnt)
        .field("_profileButtonObj", &Note::_profileButtonObj);
}

Routine Note::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    setupMissionButton(sender->MissionClearCount);
    _labelNewMirvekCnt->SetCount(sender->NewMirvekCount);
    _labelNewGymCnt->SetCount(sender->NewGymCount);
    _profileButtonObj->setActive(sender->IsProfileActive);

    const auto today = co_await fetchTodaysAdvice();
    // Without advice the labels keep what they had; the counts above have already been written.
    if (!today) co_return;
    const auto write = [](UILabel& label, const auto& entries, std::size_t index) {
        // A missing entry leaves its label alone: with one unit in the list, _pickupUnitInfo1 is
        // written and _pickupUnitInfo2 isn't.
        if (index < entries.size()) label.setText(withLineBreaks(entries[index]->TEXT));
    };
    write(*_labelTodayRecommend, today->todayRecommendList, 0);
    write(*_pickupUnitInfo1, today->todayRecommendUnitList, 0);
    write(*_pickupUnitInfo2, today->todayRecommendUnitList, 1);
}

void Note::setupMissionButton(int count) {
    _labelMissionClearCnt->SetCount(count);
    // The opener may leave the callback out; then only the badge changes.
    if (auto& callback = NeedSenderObject<Sender>()->UpdateCallback) callback(count);
}

void Note::PlaySE_ButtonPressed(const UIButton& button) {
    // btProfile gets no sound from here; btClose has the one for no, and the others have the one
    // for OK.
    if (button.name() != "btProfile")
        AppSound::PlaySE(button.name() == "btClose" ? AppSound::SEID::BUTTON_NO : AppSound::SEID::BUTTON_OK);
}

void Note::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    if (name == "btClose") Close();
    if (name == "btInstruction") TQUISystemManager::setScreenChange(SCREEN_LIST::GYM);
    if (name == "btDeckNote") TQUISystemManager::setScreenChange(SCREEN_LIST::MIRVEK);
    if (name == "btCreatureList")
        TQUISystemManager::setScreenChange(SCREEN_LIST::OTHER, {.subPage = "RES_ID_UIPAGEOTHER_LIBRARY"});
    if (name == "btCalendar") UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::CALENDAR);
    if (name == "btUnitGetPlan") ContentRoot->PageOpenOverFrame("RES_ID_UIPAGECOMMON_UNITGETPLAN");
    if (name == "btProfile") openProfile(*ContentRoot, AccountManager::Instance().getUserId());
    if (name == "btMission") {
        UIPageMission_Main_Sender sender;
        // The mission page calls this after the click is over, so the callback carries a handle to
        // the note and no reference to anything local.
        sender.UpdateCallback = [note = Handle<Note>(this)](int count) { note->setupMissionButton(count); };
        openOverFrame(*ContentRoot, sender);
    }
}
