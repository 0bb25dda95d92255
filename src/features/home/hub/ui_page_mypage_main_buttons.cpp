/*
 * Leads each tap on the home page to its goal, by the button's name. Names in screenLinks change
 * the whole screen; the three cells handled by enterCell open a page above this one, and the rest
 * open dialogs or the community. What the dialogs show is taken from mainPageInfo at the moment of
 * the tap. During the tutorial's quest step a single button gets through.
 */
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/ui/button.hpp"
#include "features/home/doors/home_grade.hpp"
#include "features/home/home_senders.hpp"
#include "features/home/hub/ui_object_mypage_mirvek_battle_notification.hpp"
#include "features/home/hub/ui_page_mypage_main.hpp"
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "features/versus/doors/ui_page_dalvora_list.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/community_bridge.hpp"
#include "services/ov_client.hpp"
#include "ui/screens.hpp"
#include "views/menu/ui_object_my_page_menu_view.hpp"

using Home = UIPageMypage_Main;

// Names must match those of the button objects exactly. Two buttons may share a screen, as with
// WATCHING.
static constexpr struct {
    const char *button, *screen;
} screenLinks[] = {
    {"ShopCell", SCREEN_LIST::SHOP},
    {"IntrasquadGameCell", SCREEN_LIST::FREE_BATTLE},
    {"WatchingGameCell", SCREEN_LIST::WATCHING},
    {"ButtonTournamentView", SCREEN_LIST::WATCHING},
    {"StageMakerCell", SCREEN_LIST::STAGE_MAKER},
};

void Home::UIButtonClicked(engine::UIButton& button) {
    const std::string& name = button.name();
    if (auto tutorial = AppTutorialManager::Instance(); tutorial->NowStep() == AppTutorialManager::S0070_QUEST) {
        // Returns before the sound, so a blocked tap stays silent.
        if (name != "ExpeditionCell") return;
        tutorial->Focus().Remove();
    }
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);

    for (auto& link : screenLinks)
        if (name == link.button) return TQUISystemManager::setScreenChange(link.screen);
    if (name == "ExpeditionCell") enterCell<UIPageQuestSelect_Sender>(UIPageQuestSelect_Sender::RES_ID);
    // Same sender as for the expedition; the resource decides which page opens.
    if (name == "HeroesCell") enterCell<UIPageQuestSelect_Sender>(UIPageQuestSelect_Sender::RES_ID_HEROES);
    if (name == "PvPCell") enterCell<UIPageDalvoraList_Sender>(UIPageDalvoraList_Sender::RES_ID);
    if (name == "ButtonInfoView") readNews();
    if (name == "ButtonMissionView") OpenStarategistNote();
    if (name == "ButtonAchievementView") onMissions();
    if (name == "ButtonLobi") CommunityBridge::officialCommunityHandler();
    if (name == "btDeshi") onDisciple();
    if (name == "btNextPresent") onTomorrow();
    if (name == "btn_gradeInfo" || name == "btGradeView")
        openOverFrame(*ContentRoot, UIPageMypageDialog_SuppliedProductInfo_Sender(mainPageInfo->deliveryInfo));
}

/// These pages lie over this one, and open their cell into their head.
template <class Sender> void Home::enterCell(const char* resID) {
    TQAudioManager::Play("RES_ID_SE_UI_TRANSITION_ENTER");
    // Sends the ribbon off now instead of after its five seconds.
    notification->isForceClose = true;
    auto sender = std::make_shared<Sender>();
    // The page gets the menu, because it opens the tapped cell and has to close it again. If it
    // fails to, OnStateIdle does.
    sender->MenuView = menuView;
    ContentRoot->PageOpen(resID, {.stack = true, .sender = sender});
}

void Home::onDisciple() {
    // With no present waiting, a tap on him shows the list of mini characters instead.
    if (mainPageInfo->presentList.empty()) {
        UIPageMypage_MiniCharacter_Sender sender;
        sender.miniCharaList = mainPageInfo->miniCharaInfoList;
        openOverFrame(*ContentRoot, sender);
        return;
    }
    orvanta_analytics::OVClient::GetInstance().LoginBonusEvent();
    UIPageMypage_Present_Sender sender;
    // The dialog reads the presents from this page and reports a taken one through ReceivePresent.
    sender.main = this;
    for (auto& present : mainPageInfo->presentList)
        if (sender.GradeLabelText.empty()) sender.GradeLabelText = present->PRESENT_GRADE_TEXT;
    openOverFrame(*ContentRoot, sender);
}

void Home::onMissions() {
    UIPageMission_Main_Sender sender;
    // Goes through SetupMissionButton, so the badge is right while the dialog is still open.
    sender.UpdateCallback = [home = Handle<Home>(this)](int count) { home->SetupMissionButton(count); };
    openOverFrame(*ContentRoot, sender);
}

void Home::onTomorrow() {
    UIPageMyPage_TomorrowPresent_Sender sender;
    sender.presentList = mainPageInfo->nextPresentList;
    sender.presentText = mainPageInfo->nextPresentText;
    sender.deliveryInfo = mainPageInfo->deliveryInfo;
    openOverFrame(*ContentRoot, sender);
}
