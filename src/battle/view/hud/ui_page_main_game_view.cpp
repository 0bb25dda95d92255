#include "battle/view/hud/ui_page_main_game_view.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "battle/view/dialogs/debug_pages.hpp"
#include "battle/view/hud/gauges.hpp"
#include "battle/view/hud/skill_detail.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "core/word_list.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/progress_bar.hpp"
#include "engine/ui/sprite.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/as_written.hpp"
#include <fmt/format.h>

COMPONENT(UIPageMainGame_View)

namespace {

constexpr const char* SPRITE_ATUO_BUTTON = "MaingameScreen_btn_02";
constexpr const char* SPRITE_NON_ATUO_BUTTON = "MaingameScreen_btn_13";
constexpr const char* SPRITE_HUNT_BUTTON = "MaingameScreen_btn_04";
constexpr const char* SPRITE_NON_HUNT_BUTTON = "MaingameScreen_btn_05";
constexpr const char* SPRITE_WATCHING_SKIP_BUTTON = "MaingameScreen_btn_15";
constexpr const char* SPRITE_WATCHING_REALTIME_BUTTON = "MaingameScreen_btn_16";
constexpr const char* SPRITE_WATCHING_APPLAUSE_BUTTON = "MaingameScreen_btn_17";

void playEffect(const Object& effect, const Component& at) {
    TQCustomBehaviour::CreateWork(effect, *at.object(), {})->setActive(true);
}

} // namespace

void UIPageMainGame_View::describe(Describe<UIPageMainGame_View> d) {
    using Self = UIPageMainGame_View;
    d.field("_btMenu", &Self::_btMenu)
        .field("_btLog", &Self::_btLog)
        .field("_btDalvoraSkill", &Self::_btDalvoraSkill)
        .field("_btNoMove", &Self::_btNoMove)
        .field("_btCrossfire", &Self::_btCrossfire)
        .field("_btHunt", &Self::_btHunt)
        .field("_btAuto", &Self::_btAuto)
        .field("_btChange", &Self::_btChange)
        .field("_btDebug", &Self::_btDebug)
        .field("_sprPlayerThinking", &Self::_sprPlayerThinking)
        .field("_sprEnemyThinking", &Self::_sprEnemyThinking)
        .field("_nameLabel", &Self::_nameLabel)
        .field("_myNameLabel", &Self::_myNameLabel)
        .field("_waitMessageLabel", &Self::_waitMessageLabel)
        .field("_waitTextObject", &Self::_waitTextObject)
        .field("_loadingGauge", &Self::_loadingGauge)
        .field("_loadingGaugeLabel", &Self::_loadingGaugeLabel)
        .field("_masteryLabel", &Self::_masteryLabel)
        .field("_masteryTweener", &Self::_masteryTweener)
        .field("_playerInputTweener", &Self::_playerInputTweener)
        .field("_footerTweener", &Self::_footerTweener)
        .field("_headerTweener", &Self::_headerTweener)
        .field("_sidesTweener", &Self::_sidesTweener)
        .field("_reserveListObject", &Self::_reserveListObject)
        .field("_footerButtonPanel", &Self::_footerButtonPanel)
        .field("_applauseEffect", &Self::_applauseEffect)
        .field("_efThinking", &Self::_efThinking)
        .field("_sprAuto", &Self::_sprAuto)
        .field("_sprWatichIndicator", &Self::_sprWatichIndicator)
        .field("_playerSideReserve", &Self::_playerSideReserve)
        .field("_enemySideReserve", &Self::_enemySideReserve)
        .field("_playerGauge", &Self::_playerGauge)
        .field("_enemyGauge", &Self::_enemyGauge)
        .field("_overlay", &Self::_overlay);
}

void UIPageMainGame_View::SetUp(const BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& record = battle.Record();
    _nameLabel->setText(record.enemyPlayerInfo ? inOneLine(record.enemyPlayerInfo->USER_NAME) : "");
    _btAuto->setNormalSprite(info.AutoDiv() == MGDef::AUTO_DIV::NO_ATUO ? SPRITE_NON_ATUO_BUTTON : SPRITE_ATUO_BUTTON);
    _btHunt->setNormalSprite(info.IsNoHuntAction() ? SPRITE_NON_HUNT_BUTTON : SPRITE_HUNT_BUTTON);
    _btDalvoraSkill->object()->setActive(record.fieldInfo->SPECIAL_RULE_FLG > 0);
    _btDebug->object()->setActive(BattleDebug::isAllowed());
    if (battle.WatchManager) switchToWatching(battle);

    if (Object* detail = MGManager::TemplateManager().make("RES_ID_MGOBJECT_SKILLDETAIL", *_overlay)) {
        detail->setActive(false);
        _skillDetail = detail->get<MGObject_SkillDetail>();
    }
}

// ---- buttons and bars

void UIPageMainGame_View::AllButtonActive(bool isActive) {
    for (auto& button : {_btCrossfire, _btHunt, _btNoMove, _btAuto, _btChange, _btMenu, _btLog, _btDalvoraSkill})
        button->setEnabled(isActive);
}

void UIPageMainGame_View::SwitchUIButton(const BattleContext& battle, bool isChoosing) {
    const auto type = battle.BattleData.BTType;
    if (type == BattleType::Tutorial || type == BattleType::Capture) { // its talk lets through only what it asks for
        for (auto& button : {_btHunt, _btCrossfire, _btChange}) button->setEnabled(true);
        using enum engine::UIButton::State; // it looks as it will in all later battles
        _btCrossfire->setState(battle.BattleInfo.GetCrossFireAvailable(false) ? Normal : Disabled);
        return;
    }
    _btNoMove->setEnabled(isChoosing);
    _btCrossfire->setEnabled(isChoosing && battle.BattleInfo.GetCrossFireAvailable(false));
    _btHunt->setEnabled(isChoosing && !battle.BattleInfo.IsNoHuntAction());
    for (auto& button : {_btAuto, _btChange, _btMenu, _btLog, _btDalvoraSkill}) button->setEnabled(true);
}

void UIPageMainGame_View::SetUIMotion(bool isShow) {
    if (std::exchange(_isBarsShown, isShow) == isShow) return;
    for (auto& bar : {_footerTweener, _headerTweener, _sidesTweener}) bar->PlayAlone(isShow ? "SetIn" : "SetOut");
}

void UIPageMainGame_View::SwitchAuto(bool isAuto) {
    _footerButtonPanel->setActive(!isAuto);
    _sprAuto->setActive(isAuto);
    _playerInputTweener->PlayAlone(isAuto ? "AutoStart" : "AutoEnd");
}

void UIPageMainGame_View::SwitchReserve(bool isOpen) {
    _reserveListObject->PlayAlone(isOpen ? "OpenReserve" : "CloseReserve");
}

void UIPageMainGame_View::SwitchWaitText(bool isShow, std::string_view text) {
    _waitMessageLabel->setText(std::string(text.empty() ? WORD_LIST::MAIN_GAME_WAIT_OPPONENT : text));
    _waitTextObject->setActive(isShow);
}

void UIPageMainGame_View::SetCrossFirePoint(int point, bool isEnemy) {
    (isEnemy ? _enemyGauge : _playerGauge)->SetPoint(point);
}

void UIPageMainGame_View::SetLoadingGauge(float value, std::string text, bool active) {
    _loadingGauge->object()->setActive(active);
    _loadingGauge->setValue(value);
    _loadingGaugeLabel->setText(std::move(text));
}

void UIPageMainGame_View::SetMasteryUI(std::string text) {
    _masteryLabel->setText(std::move(text));
    _masteryTweener->Play("show");
}

bool UIPageMainGame_View::IsPlayingMastery() const { return _masteryTweener->IsPlaying("show"); }

// ---- for spectators

void UIPageMainGame_View::switchToWatching(const BattleContext& battle) {
    _footerButtonPanel->setActive(false);
    _btAuto->setNormalSprite(SPRITE_WATCHING_APPLAUSE_BUTTON);
    _btAuto->setSwitches(false); // each clap counts
    _btChange->setNormalSprite(SPRITE_WATCHING_SKIP_BUTTON);
    for (auto& side : {_playerSideReserve, _enemySideReserve}) side->setScale({1.5f, 1.5f, 1});
    _myNameLabel->setText(battle.Record().myInfo ? inOneLine(battle.Record().myInfo->USER_NAME) : "");
    _myNameLabel->object()->setActive(true);
}

void UIPageMainGame_View::Applaud() { playEffect(*_applauseEffect, *_btAuto); }

void UIPageMainGame_View::SetTimeSkip(bool isOn) { _sprWatichIndicator->setActive(isOn); }

void UIPageMainGame_View::SetWatchingRealtime() { _btChange->setNormalSprite(SPRITE_WATCHING_REALTIME_BUTTON); }

void UIPageMainGame_View::SetThinkingSprite(bool isEnemy, bool isComplete) {
    UISprite& mark = *(isEnemy ? _sprEnemyThinking : _sprPlayerThinking);
    if (auto* pulse = mark.get<Tween>()) pulse->destroy();
    mark.setSprite(fmt::format("MaingameScreen_deco_{}_0{}", isEnemy ? "enemy" : "player", isComplete ? 2 : 1));
    mark.setAlpha(1);
    mark.object()->setActive(true);
    if (isComplete) {
        playEffect(*_efThinking, mark);
        MGManager::PlaySound("RES_ID_SE_BATTLEWATCHING_READY");
    } else
        Tween::begin(mark.object(), "alpha", 0.75f, 0.3f, engine::Ease::InOutSine, Tween::Style::PingPong);
}

void UIPageMainGame_View::ClearThinkingSprite() {
    for (auto& mark : {_sprPlayerThinking, _sprEnemyThinking}) mark->object()->setActive(false);
}

// ---- a unit's detail

MGObject_SkillDetail* UIPageMainGame_View::Detail() const { return _skillDetail.get(); }

void UIPageMainGame_View::SetSkillDetail(const MGChrParam& unit) {
    using Tutorial = AppTutorialManager;
    const bool isTaught = MGManager::BattleData().BTType == BattleType::Capture ||
                          Tutorial::Instance()->IsSameStep({Tutorial::S0040_BATTLE, Tutorial::S0110_BATTLE});
    if (isTaught || !_skillDetail) return;
    MGManager::PlaySound("RES_ID_SE_UI_WINDOW");
    _skillDetail->SetCharacterParam(unit);
    _skillDetail->object()->setPosition({40, unit.IsEnemy() ? -128.f : 263.f, 0});
    _skillDetail->object()->setActive(true);
    _skillDetail->get<Tweener>()->PlayAlone("show");
}

MGObject_UIUnitIconBase* UIPageMainGame_View::iconAt(Vec2 place) const {
    for (Object* hit : Pointer::of(*this).objectsAt(place))
        if (auto* icon = hit->get<MGObject_UIUnitIconBase>()) return icon;
    return nullptr;
}

void UIPageMainGame_View::FollowFinger(bool isPageCurrent) {
    const auto& finger = Pointer::of(*this);
    if (!finger.held()) {
        if (_currentViewDetailIcon && _skillDetail) _skillDetail->object()->setActive(false);
        _currentViewDetailIcon = {};
        _isTouchFlg = false;
        return;
    }
    // A card that is carried across the icons opens nothing.
    if (!isPageCurrent || !(finger.began() || (_isTouchFlg && finger.moved()))) return;
    auto* icon = iconAt(finger.position());
    if (!icon || icon == _currentViewDetailIcon.get() || !icon->Unit()) return;
    _currentViewDetailIcon = icon;
    _isTouchFlg = true;
    MGManager::PlaySound("RES_ID_SE_UI_BUTTON_SELECTING");
    SetSkillDetail(*icon->Unit());
}
