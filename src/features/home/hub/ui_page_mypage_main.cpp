/*
 * Builds the home page from one server result and keeps it up to date. UIInit fetches the result,
 * SetResult spreads it over the labels, badges, menu and shared navigation state, and renew does
 * the same again later. mainPageInfo is the state that all share: dialogs change it through
 * SetupMissionButton, ReceivePresent and updateGladeView, and the views follow. The disciple's
 * model loads apart from this, whenever ReloadMiniChara is set and the global info is there.
 * SetResult must have run before anything that reads mainPageInfo.
 */
#include "features/home/hub/ui_page_mypage_main.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/start/app_ui_managers.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/label.hpp"
#include "features/home/disciple/mypage_mini_char.hpp"
#include "features/home/doors/home_grade.hpp"
#include "features/home/hub/ui_object_my_page_recent_state_info.hpp"
#include "features/home/hub/ui_object_mypage_mirvek_battle_notification.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/refreshed.hpp"
#include "services/local_push.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_count_badge.hpp"
#include "views/banners/banner_carousel.hpp"
#include "views/goods/ui_object_mypage_grade_view.hpp"
#include "views/menu/ui_object_my_page_menu_cell_base.hpp"
#include "views/menu/ui_object_my_page_menu_view.hpp"

using Home = UIPageMypage_Main;
using CELL = UIObject_MyPageMenuView::MENU_CELL_TYPE;
COMPONENT(UIPageMypage_Main)

static const bool preloads =
    AppUIContentManager::Preload({SCREEN_LIST::MYPAGE, "RES_ID_UIPAGEMYPAGE_MAIN"}, &Home::CallPreAPI);

void Home::describe(Describe<Home> d) {
    d.field("userId", &Home::userId)
        .field("userName", &Home::userName)
        .field("labelMissionClearCnt", &Home::labelMissionClearCnt)
        .field("labelUnreadInfoCnt", &Home::labelUnreadInfoCnt)
        .field("disciple", &Home::disciple)
        .field("miniChrMng", &Home::miniChrMng)
        .field("menuView", &Home::menuView)
        .field("banners", &Home::banners)
        .field("gradeView", &Home::gradeView)
        .field("recentStateInfo", &Home::recentStateInfo)
        .field("notification", &Home::notification)
        .field("btnNextPresent", &Home::btnNextPresent)
        .field("presentEffect", &Home::presentEffect);
}

// Called through the registration above when this screen is next. fetch then takes the preloaded
// answer, or makes the call itself.
void Home::CallPreAPI() { AppWWWManager::Instance()->CallPreloadAPI<API_user_mainPage::result>(); }

void Home::GNaviSetting() {
    auto state = AppGNaviStaticParam::Instance();
    state->SetDrawMode(AppGNaviStaticParam::DRAW_MODE::MYPAGE);
    state->SetBackButton_Disable();
}

// ---- it starts

Routine Home::UIInit() {
    // Long enough for one more try. After that the page does without banners, and its disciple comes later.
    constexpr double patience = 8;
    auto state = AppGNaviStaticParam::Instance();
    co_await state->waitAWhileFor(state->StartGetGlobalInfoSequence(), patience);
    // The answer is dropped: this marks the changes up to now as seen, since the fetch below
    // brings them anyway. It comes before the fetch, so that a change made meanwhile still leads
    // to a renewal.
    _goods.HasNew(*ContentRoot);
    const auto result = co_await fetch();
    // All that follows reads the result, so the page fails here and not at the first null record.
    if (!result) throw std::runtime_error("the home page has no data");
    SetResult(result);

    // Set even when the global info has not come in time. The flag then stays up, and UIUpdate
    // loads him as soon as the info is there.
    state->ReloadMiniChara = true;
    if (state->GlobalInfo()) co_await loadMiniChara();
    if (AppTutorialManager::Instance()->NowStep() == AppTutorialManager::S0150_STRATEGIST_TRIAL)
        co_await lockOtherCells();
    co_await banners->SetUp(ContentRoot);
    notification->StartPolling(this);
    // From here on the free updateGladeView finds this page. It writes into mainPageInfo, which is
    // filled by now.
    ContentRoot->Stack().set(Handle<Home>(this));
}

Task<Ref<API_user_mainPage::result>> Home::fetch() {
    auto tutorial = AppTutorialManager::Instance();
    // Outside the tutorial the preloaded or a new answer serves. In it the data come from the
    // tutorial manager, which at the trial step first has to call for them again.
    if (!tutorial->IsTutorialMode())
        co_return co_await AppWWWManager::Instance()->PreloadCacheOrWWWCallEnumrator<API_user_mainPage::result>();
    if (tutorial->NowStep() == AppTutorialManager::S0150_STRATEGIST_TRIAL) {
        // Shared with the callback, so the flag still exists if the call ends after this routine
        // is gone.
        auto fetched = std::make_shared<bool>();
        tutorial->ReCallAPI(*ContentRoot, [fetched] { *fetched = true; });
        co_await until([fetched] { return *fetched; });
    }
    co_return tutorial->getAPIMyPageResult();
}

/// How the present is wrapped that he brings next.
static Mypage_MiniChar::PRESENT_TYPE nextPresent(const API_user_mainPage::result& main) {
    return main.presentList.empty() ? Mypage_MiniChar::PRESENT_TYPE::NONE
                                    : Mypage_MiniChar::LookOf(main.presentList[0]->PRESENT_TYPE);
}

void Home::SetResult(Ref<API_user_mainPage::result> result) {
    // Must be worked out before the old result is replaced. The first result always counts as
    // another; later only the wrapping is compared, so NONE after NONE leaves him alone, even if
    // the rest of the data is new.
    const bool bringsAnother = !mainPageInfo || nextPresent(*mainPageInfo) != nextPresent(*result);
    mainPageInfo = std::move(result);
    auto state = AppGNaviStaticParam::Instance();
    if (mainPageInfo->deliveryInfo) state->HearDate(mainPageInfo->deliveryInfo->CURRENT_DATE);
    // An empty date leaves the one that is already known.
    if (!mainPageInfo->PREMIUM_DATE.empty()) state->PremiumDate = mainPageInfo->PREMIUM_DATE;
    if (auto push = LocalPush::Instance()) push->renew();
    state->LockCount = mainPageInfo->lockCount;
    state->LockLimitCount = mainPageInfo->lockLimitCount;

    auto& account = AccountManager::Instance();
    userId->setText("ID:" + account.UserID.get());
    userName->setText("NAME:" + account.UserName.get());
    SetupMissionButton(mainPageInfo->missionClearCnt);
    labelUnreadInfoCnt->SetCount(mainPageInfo->infoCount);
    if (mainPageInfo->MenuInfo) menuView->SetMenuInfo(*mainPageInfo->MenuInfo);
    gradeView->SetGladeView(mainPageInfo->deliveryInfo);
    recentStateInfo->SetRecentStateInfo(mainPageInfo->activityList, this);
    if (bringsAnother) updateMiniChar(); // else he'd break off his joy over the last one
}

Routine Home::renew() {
    const auto result = co_await refreshed<API_user_mainPage::result>();
    // Without an answer the old data stay in use.
    if (!result) co_return;
    SetResult(result);
    // The new data may hold things to tell. They are opened from here, once the page is in front,
    // as the check that started this renewal has opened nothing.
    co_await whenFree(this);
    OnStateIdle_OtherPageOpenCheck();
}

/// The tutorial's trial is an expedition: nothing else can be touched.
Routine Home::lockOtherCells() {
    constexpr const char* cover = "RES_ID_UIOBJECTMYPAGE_CELLDISABLEOBJECT";
    Loader().Request(cover);
    co_await Loader().LoadWait();
    // One loaded cover is made into five, one on each of these cells. The expedition's cell is
    // left out.
    for (CELL cell : {CELL::SHOP, CELL::PVP, CELL::INTRASQUAD, CELL::HEROES, CELL::STAGE_MAKER})
        CreateWork(*Loader().Get(cover), *menuView->GetCellFromType(cell)->object());
    UpdatePanelDepth();
    // First all off, then the one back on. The other way round it would be off as well.
    setButtonActive(false);
    setButtonActive("ExpeditionCell", true);
}

void Home::UIInitEnd() {
    auto tutorial = AppTutorialManager::Instance();
    if (tutorial->NowStep() == AppTutorialManager::S0070_QUEST) {
        menuView->SetPickUpCell(CELL::EXPEDITION);
        // The focus stays until UIButtonClicked gets the tap on this cell and removes it.
        tutorial->Focus().Set(nullptr, "ExpeditionCell", *object(), false, true);
    } else if (tutorial->NowStep() == AppTutorialManager::S0150_STRATEGIST_TRIAL) {
        menuView->SetPickUpCell(CELL::EXPEDITION);
    } else if (tutorial->NowStep() == AppTutorialManager::S0190_MYPAGE) {
        menuView->SetPickUpCell(CELL::SHOP);
    }
}

/// A page that opened a cell and then failed has left it open.
void Home::OnStateIdle() {
    if (!menuView->IsOpen()) return;
    // Looks again after the wait, because the cell may have been closed in the meantime.
    run([this]() -> Routine {
        co_await whenFree(this);
        if (menuView->IsOpen()) menuView->CloseOpenningCell();
    });
}

// ---- the disciple

void Home::UIUpdate() {
    auto state = AppGNaviStaticParam::Instance();
    // Waits for the end of UIInit, which loads him itself, and for a load that is under way.
    // loadMiniChara takes the flag down, so one request gives one load and not one each frame.
    if (IsInitComplete() && state->ReloadMiniChara && state->GlobalInfo() && !miniChrMng->IsLoading())
        run(loadMiniChara());
    // Who speaks above the page stands in front of him, and may be himself.
    const bool isSpokenOver = ContentRoot->IsCurrent({"UIPageTalk_TipsTalk"});
    // The old value is swapped for the new one, so the fade starts when the state changes and not
    // in each frame.
    if (std::exchange(_isSpokenOver, isSpokenOver) != isSpokenOver)
        Tween::begin(disciple.get(), "alpha", 0.2f, isSpokenOver ? 0.f : 1.f);
}

Routine Home::loadMiniChara() {
    auto state = AppGNaviStaticParam::Instance();
    // Taken down before the load: a request that comes while it runs stays up and leads to another
    // load afterwards.
    state->ReloadMiniChara = false;
    if (state->Mascot_Motion_File_Path().empty() || state->Mascot_File_Path().empty()) co_return;
    miniChrMng->loadMiniChara(state->Mascot_Motion_File_Path(), state->Mascot_File_Path());
    co_await until([this] { return !miniChrMng->IsLoading(); });
    // SetResult may have set the present before the model was there, so it is set again now.
    updateMiniChar();
}

void Home::updateMiniChar() {
    using LOOK = Mypage_MiniChar::PRESENT_TYPE;
    // Look, glow and button all follow the first present. When the last one is taken the look is
    // NONE: the glow goes out and the button for tomorrow's presents appears.
    const LOOK look = nextPresent(*mainPageInfo);
    miniChrMng->setPresentType(look);
    if (look != LOOK::APOLOGY) presentEffect->setActive(look != LOOK::NONE); // an apology lights nothing up
    btnNextPresent->setActive(look == LOOK::NONE);
}

// ---- what its dialogs tell it

void Home::SetupMissionButton(int count) {
    // Kept in the data too, so that record and badge agree.
    mainPageInfo->missionClearCnt = count;
    labelMissionClearCnt->SetCount(count);
}

void Home::ReceivePresent() {
    // With an empty list there is nothing to remove, and he is just drawn anew.
    if (auto& presents = mainPageInfo->presentList.items(); !presents.empty()) presents.erase(presents.begin());
    updateMiniChar();
}

void Home::updateGladeView(const Ref<API_common::deliveryInfo>& info) {
    if (!info) return;
    // Kept as well, since the dialogs for the grade and for tomorrow's present are given this
    // record.
    mainPageInfo->deliveryInfo = info;
    gradeView->SetGladeView(info);
}

void updateGladeView(TQUIContentManager& pages, const Ref<API_common::deliveryInfo>& info) {
    // Does nothing when no home page has put itself on this stack, or when it is gone.
    if (auto home = pages.Stack().get<Handle<Home>>(); home && *home) (*home)->updateGladeView(info);
}
