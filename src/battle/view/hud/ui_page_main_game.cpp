#include "battle/view/hud/ui_page_main_game.hpp"
#include "app/battle_entry.hpp"
#include "app/tutorial/app_novice_mission_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "battle/view/cut_ins/ui_page_main_game_cut_in.hpp"
#include "battle/view/dialogs/debug_pages.hpp"
#include "battle/view/dialogs/ui_page_main_game_battle_information.hpp"
#include "battle/view/hud/mg_mini_chara_manager.hpp"
#include "battle/view/hud/skill_detail.hpp"
#include "battle/view/hud/ui_page_main_game_view.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_net_work.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "core/records/readings.hpp"
#include "core/word_list.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/window/application.hpp"
#include "pages/tq_talk_page_base.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include <fmt/format.h>
#include <ranges>

COMPONENT(UIPageMainGame)

using MGDef::AUTO_DIV;

/// Those who can still come in, the next one first.
static ChrList benchOf(bool isEnemy) {
    ChrList bench = MGManager::BattleInfo().Reserve(isEnemy);
    std::erase_if(bench, [](auto* unit) { return unit->IsDead(); });
    return bench;
}

void UIPageMainGame::describe(Describe<UIPageMainGame> d) {
    using Self = UIPageMainGame;
    d.base<TQUIPageBase>()
        .field("_view", &Self::_view)
        .field("_miniChara", &Self::_miniChara)
        .field("_loadingTweener", &Self::_loadingTweener)
        .field("_plySideReserve", &Self::_plySideReserve)
        .field("_enmSideReserve", &Self::_enmSideReserve)
        .operation("TweenFinishCallBack", &Self::TweenFinishCallBack);
}

// ---- its life

Routine UIPageMainGame::UIInit() {
    for (auto* icon : object()->all<MGObject_UISpeedIcon>()) _spdObjList.push_back(icon);
    for (auto* icon : object()->all<MGObject_UIReserveIcon>()) _rsvObjList.push_back(icon);
    SetSpeedIconList({}, false);
    _view->AllButtonActive(false);

    Loader().Request(RES_ID_MGMANAGER);
    co_await Loader().LoadWait();
    if (!Loader().IsLoaded(RES_ID_MGMANAGER)) throw std::runtime_error("the battle's scene can't be loaded");
}

/// The battle is made once the cover is seen: a set-up that takes long or fails finds the page free for its dialogs.
Routine UIPageMainGame::begin() {
    _mgManagerObject = CreateWork(*Loader().Get(RES_ID_MGMANAGER), *object()->parent());
    co_await until(&MGManager::InitEnd);

    _view->SetUp(MGManager::Battle());
    for (bool isEnemy : {false, true}) run(SetReserveIconList(isEnemy));
    SwitchReserveInput(false);
    _isReady = true;
    _miniChara->setStatus(false, MASCOT_STATUS::IDLE);
    if (MGManager::BattleInfo().AutoDiv() == AUTO_DIV::FORCE_ATUO && !MGManager::Battle().WatchManager) SwitchAuto();
    Application::of(*this).paused.subscribe(this, [this](bool isPaused) {
        if (isPaused) AutoRelease();
    });

    if (ContentRoot->IsCurrent(*this) && !IsBusy()) OnStateIdle_OtherPageOpenCheck();
}

bool UIPageMainGame::OnStateIdle_OtherPageOpenCheck() {
    if (!_isReady) return false;
    if (auto tutorial = AppTutorialManager::Instance(); tutorial->IsTutorialMode()) {
        tutorial->isOnStateIdle_PlayTutorial(*ContentRoot);
        return true;
    }
    return AppNoviceMissionManager::Instance()->OnStateIdle_OtherPageOpenCheck(*ContentRoot);
}

void UIPageMainGame::UIUpdate() {
    if (!_isReady || !MGManager::InitEnd()) return;
    updateTouchProtection();
    const bool isOver = MGManager::BattleInfo().IsForceNoTouch;
    if (isOver) DeleteSkillDetail(), _opening.end(); // what he asked for during the last cut-in comes no more
    // The bars get out of the camera's way too, unless he looks at his bench or the battle's end needs them.
    const auto stage = MGManager::Stage();
    const bool isFree = !stage || stage->isCameraAtRest();
    _view->SetUIMotion(_hasBars && (isFree || _isFooter || MGManager::BattleInfo().IsBattleEnd()));
    if (_aimDialog && _aimDialog->IsEnded()) stopAiming(_aim); // it couldn't come: only it leads back
    _view->FollowFinger(isPageCurrent() && !isOver);
    auto& notices = MGManager::Battle().MasteryManager.Notices();
    if (notices.empty() || !_hasBegun || _view->IsPlayingMastery()) return; // the first movie would cover them
    _view->SetMasteryUI(notices.front());
    notices.erase(notices.begin());
}

/// The rules call this page as long as they run.
void UIPageMainGame::UIOnDelete() {
    if (_mgManagerObject) _mgManagerObject->destroy();
    TQUIPageBase::UIOnDelete();
}

// ---- who may touch

Object& UIPageMainGame::Overlay() const { return _view->Overlay(); }

bool UIPageMainGame::isScripted() const { return _isReady && MGManager::InitEnd() && MGManager::Battle().Script(); }

/// A script's talk lies above this page, and lets the touches through. What lies above the talk takes them.
bool UIPageMainGame::isPageCurrent() const {
    if (!isScripted()) return ContentRoot->IsStateIdle() && ContentRoot->IsCurrent(*this);
    const auto front = ContentRoot->CurrentPage();
    return !front || ContentRoot->IsCurrent(*this) || dynamic_cast<TQTalkPageBase*>(front.get());
}

bool UIPageMainGame::IsCan3DTouch() const {
    return isPageCurrent() && !_isFooter && !MGManager::BattleInfo().IsForceNoTouch;
}

bool UIPageMainGame::IsTouchEnable() const { return isScripted() ? isPageCurrent() : TQUIPageBase::IsTouchEnable(); }

/// By a page that keeps the touches. A cut-in lets them through, unless he could choose behind it: what he asks for
/// (the menu, say) comes right after it.
bool UIPageMainGame::isCovered() const {
    const auto front = ContentRoot->CurrentPage();
    return front.get() != this && (_isChoosing || !dynamic_cast<UIPageMainGame_CutIn*>(front.get()));
}

bool UIPageMainGame::isTouchProtected() const { return isCovered() && _aim == AIM::NONE && !isScripted(); }

void UIPageMainGame::ButtonClickedBase(engine::UIButton& button) {
    if (isScripted() ? isPageCurrent() : !isCovered() && !TQUISystemManager::isLeaving()) UIButtonClicked(button);
}

IQuitLoss::LOSS UIPageMainGame::QuitLoss() const {
    const auto entry = BattleEntry::GetData();
    const bool isOver = MGManager::InitEnd() && MGManager::Battle().PhaseManager.NowPhase() == MGDef::PHASE::BATTLE_END;
    // Of a versus battle against the computer nobody else has seen the end.
    const bool isUntold =
        isOver && MGManager::BattleInfo().IsNPCBattle() && !MGManager::Part<MGNetWork>()->PVPEndGameResult();
    if (!entry || (isOver && !isUntold)) return LOSS::NONE;
    return entry->BTType == BattleType::PvP          ? LOSS::DEFEAT
           : entry->BTType == BattleType::StageMaker ? LOSS::BATTLE
                                                     : LOSS::NONE;
}

// ---- buttons

void UIPageMainGame::UIButtonClicked(engine::UIButton& button) {
    if (!_isReady || AppTutorialManager::Instance()->IsSameStep({AppTutorialManager::S0240_FORMATION})) return;
    MGManager::PlaySound("RES_ID_SE_UI_BUTTON_MAIN");
    const std::string& name = button.name();
    if (name == "btNoMove") MGManager::TurnInputData()._noMove = true;
    if (name == "btCrossfire") startAiming(AIM::CROSSFIRE);
    if (name == "btHunt") startAiming(AIM::HUNT);
    if (name == "btAuto") onAutoButton();
    if (name == "btChange") onChangeButton();
    if (MGManager::BattleInfo().IsForceNoTouch) return; // it would lie under the result
    if (name == "btMenu") _opening.anew()->run(OpenPage("RES_ID_UIPageMainGame_Menu"));
    if (name == "btLog") _opening.anew()->run(OpenPage("RES_ID_UIPageMainGame_BattleLog"));
    if (name == "btDalvoraRuhru") _opening.anew()->run(showRule());
    if (name == "btDebug") _opening.anew()->run(OpenPage(BattleDebug::RES_ID_MENU));
}

Routine UIPageMainGame::OpenPage(std::string resID, Ref<SenderBase> sender) {
    co_await until([this] { return isPageCurrent() && ContentRoot->IsStateIdle(); });
    ContentRoot->PageOpen(resID, {.stack = true, .sender = std::move(sender)});
}

Routine UIPageMainGame::showRule() {
    return notice(this, WORD_LIST::MAIN_GAME_DALVORA_RUHRU_TITLE,
                  withLineBreaks(MGManager::Battle().Record().fieldInfo->FIELD_DETAIL));
}

void UIPageMainGame::onAutoButton() {
    if (auto& watching = MGManager::Battle().WatchManager) {
        MGManager::PlaySound("RES_ID_SE_BATTLEWATCHING_APPLAUSE");
        _view->Applaud();
        watching->AddApplause();
    } else if (MGManager::BattleInfo().AutoDiv() == AUTO_DIV::CAN_ATUO)
        SwitchAuto();
}

void UIPageMainGame::onChangeButton() {
    auto& watching = MGManager::Battle().WatchManager;
    if (!watching) return SwitchReserve();
    if (!watching->IsCount(MGManager::BattleInfo().TurnCount())) return;
    watching->SwitchIsTimeSkip();
    _view->SetTimeSkip(watching->IsTimeSkip());
}

void UIPageMainGame::SwitchUIButton(bool isChoosing) {
    _hasBegun = true;
    _isChoosing = isChoosing;
    _hasAimed = false;
    updateButtons();
}

void UIPageMainGame::updateButtons() {
    if (_hasBegun) _view->SwitchUIButton(MGManager::Battle(), _isChoosing && _aim == AIM::NONE);
}

void UIPageMainGame::SwitchAuto() {
    _miniChara->isAuto = _isAuto = !_isAuto;
    _miniChara->setStatus(false, MASCOT_STATUS::IDLE);
    _view->SwitchAuto(_isAuto);
}

void UIPageMainGame::AutoRelease() {
    if (_isAuto && MGManager::BattleInfo().AutoDiv() == AUTO_DIV::CAN_ATUO) SwitchAuto();
}

// ---- aiming

void UIPageMainGame::startAiming(AIM aim) {
    if (!_isChoosing || _aim != AIM::NONE) return;
    DeleteSkillDetail();
    setAim(aim);
    _hasAimed = true;
    if (aim == AIM::HUNT) MGManager::Battle().View().CreateCanNotHuntEffect();
    _aimDialog = std::make_shared<SenderBase>();
    _opening.anew()->run(OpenPage(
        aim == AIM::HUNT ? "RES_ID_UIPageMainGame_HuntDialog" : "RES_ID_UIPageMainGame_CrossfireDialog", _aimDialog));
}

/// Its button and the end of the choice may both ask: the second finds nothing to do.
void UIPageMainGame::stopAiming(AIM aim) {
    if (_aim != aim) return;
    _opening.end();
    std::exchange(_aimDialog, {})->ClosePage();
    setAim(AIM::NONE);
    if (aim != AIM::HUNT) return;
    MGManager::Battle().View().DestroyCanNotHuntEffect();
    MGManager::Battle().View().DeleteHuntRaitoText();
}

void UIPageMainGame::setAim(AIM aim) {
    _aim = aim;
    auto& info = MGManager::BattleInfo();
    if (info.CrossFireInputFlag() != (aim == AIM::CROSSFIRE)) info.SwitchCrossfireFlg();
    if (info.HuntInputFlag() != (aim == AIM::HUNT && info.GetHaveItem())) info.SwitchHuntFlg();

    using enum MGDef::FIELD_MOTION;
    MGManager::Battle().View().setMotion(aim == AIM::NONE ? ENEMY_SELECT_OUT : ENEMY_SELECT_IN);
    SetMiniCharaActive(aim == AIM::NONE);
    SetUIMotion(aim == AIM::NONE);
    updateButtons();
}

// ---- the order of speed, and the benches

void UIPageMainGame::SetSpeedIconList(const ChrList& units, bool update) {
    for (std::size_t i = 0; i < _spdObjList.size(); ++i) {
        auto& icon = *_spdObjList[i];
        icon.object()->setActive(i < units.size());
        if (i >= units.size()) continue;
        icon.SetData(*units[i]);
        if (!update)
            icon.Enter();
        else if (i == 0)
            icon.Leave();
        else
            icon.MoveUp(*_spdObjList[i - 1]);
    }
    if (GetDetailActive()) _view->Detail()->Renew(); // somebody has acted
}

Routine UIPageMainGame::SetReserveIconList(bool isEnemy) {
    if (!isEnemy) _filling.anew()->run(fillBench());
    const bool isWatching = bool(MGManager::Battle().WatchManager);
    ChrList bench = benchOf(isEnemy);
    // A spectator sees who waits, but not who comes next.
    std::ranges::sort(bench, {}, [](auto* unit) { return std::abs(unit->DeckID()); });
    auto next = bench.begin();
    for (auto* mark : (isEnemy ? _enmSideReserve : _plySideReserve)->all<MGObject_UISideReserveIcon>()) {
        if (next == bench.end())
            mark->clearIcon(isEnemy);
        else if (auto* unit = *next++; isWatching)
            mark->setIconSprite(*unit);
        else
            mark->setWaiting(isEnemy);
    }
    co_await nextFrame();
}

/// While the player looks at it, its icons come one after the other.
Routine UIPageMainGame::fillBench() {
    showBench();
    for (auto& icon : _rsvObjList) icon->object()->setActive(false);
    for (auto& icon : _rsvObjList | std::views::take(benchOf(false).size())) {
        icon->object()->setActive(true);
        if (_isFooter) co_await seconds(0.05);
    }
}

void UIPageMainGame::showBench() {
    const ChrList bench = benchOf(false);
    for (std::size_t i = 0; i < std::min(_rsvObjList.size(), bench.size()); ++i) _rsvObjList[i]->SetData(*bench[i]);
}

void UIPageMainGame::SwitchReserveInput(bool isActive) {
    showBench(); // the server may have put it into another order
    for (auto& icon : _rsvObjList) icon->DragDropActive(isActive);
}

void UIPageMainGame::SwitchReserve() {
    _isFooter = !_isFooter;
    _view->SwitchReserve(_isFooter);
}

// ---- the rest of what is shown

void UIPageMainGame::SetUIMotion(bool isShow) {
    if (!isShow && _isFooter) SwitchReserve();
    _hasBars = isShow;
}

void UIPageMainGame::UpdateCrossFireGaugeView(int point, bool isEnemy) {
    _view->SetCrossFirePoint(point, isEnemy);
    updateButtons();
}

void UIPageMainGame::TweenFinishCallBack() {
    if (_callbackFunc) _callbackFunc();
}

void UIPageMainGame::SwitchWaitText(bool isShow, std::string_view text) { _view->SwitchWaitText(isShow, text); }

void UIPageMainGame::setMiniCharaStatus(bool isEnemy, MASCOT_STATUS status) { _miniChara->setStatus(isEnemy, status); }
void UIPageMainGame::SetMiniCharaActive(bool isActive) { _miniChara->SetMiniCharaActive(isActive); }

Routine UIPageMainGame::BattleInfomation(std::string_view title, std::string_view message, int turns) {
    using Dialog = UIPageMainGame_BattleInformation;
    const auto sender = std::make_shared<Dialog::Sender>(std::string(title), std::string(message), turns);
    co_await OpenPage(Dialog::RES_ID, sender);
    co_await until([&] { return sender->IsEnded(); });
}

void UIPageMainGame::SetLoadingGauge(double share) {
    _view->SetLoadingGauge(float(share), fmt::format("{}%", int(share * 100)), true);
}

void UIPageMainGame::HideLoadingCover() {
    _loadingTweener->finished.subscribe(this, [this] { _loadingTweener->object()->setActive(false); });
    _loadingTweener->play();
}

void UIPageMainGame::SetThinkingSprite(bool isEnemy, bool isComplete) { _view->SetThinkingSprite(isEnemy, isComplete); }
void UIPageMainGame::ClearThinkingSprite() { _view->ClearThinkingSprite(); }
void UIPageMainGame::SetWatchingRealtime() { _view->SetWatchingRealtime(); }

void UIPageMainGame::SetSkillDetail(const MGChrParam& unit) { _view->SetSkillDetail(unit); }

void UIPageMainGame::DeleteSkillDetail() {
    if (auto* detail = _view->Detail()) detail->setHideClear();
}

bool UIPageMainGame::GetDetailActive() const { return _view->Detail() && _view->Detail()->object()->active(); }

bool UIPageMainGame::GetEqualDetail(const MGChrParam& unit) const {
    return GetDetailActive() && _view->Detail()->getEqual(unit);
}
