#include "views/units/experience/ui_page_common_get_exp.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/util/ratio.hpp"
#include "core/util/whole_of.hpp"
#include "core/word_list.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "ui/button_sounds.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/screens.hpp"
#include "views/result/movie_object_result_back.hpp"
#include "views/units/experience/ui_object_common_get_exp_cell.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIPageCommon_GetExp)

using Page = UIPageCommon_GetExp;
using Bonus = API_battle_addUnitExp::bonusInfo;
using EaseType = TQTweenCalculator::EaseType;
using enum API_battle_addUnitExp::Operator;
using enum API_battle_addUnitExp::ResultDiv;

namespace {

constexpr float SHOW_UI_READY_TIME = 0.5f, FADE_TIME = 0.2f, SHOW_MASTERY_GAUGE_UI_TIME = 0.3f,
                SHOW_BONUS_UI_TIME = 0.2f, SHOW_PREMIUM_BONUS_UI_TIME = 0.3f, SHOW_TOTAL_BONUS_UI_TIME = 0.5f;

int calculateBonus(int total, const Bonus& bonus, int value) {
    if (!bonus.ENABLED_FLG) return total;
    return bonus.OPERATOR == Add ? total + value : bonus.OPERATOR == Multiply ? total * value : total;
}

std::string getBonusText(const Bonus& bonus, int value) {
    const char* sign = bonus.OPERATOR == Multiply ? "×" : bonus.OPERATOR == Add && value >= 0 ? "+" : "";
    return sign + std::to_string(value) + WORD_LIST::UNIT_EXP;
}

} // namespace

void Page::describe(Describe<Page> d) {
    d.field("_sky", &Page::_sky)
        .field("_masteryView", &Page::_masteryView)
        .field("_objectiveView", &Page::_objectiveView)
        .field("_maxLevelView", &Page::_maxLevelView)
        .field("_levelUpPossible", &Page::_levelUpPossible)
        .field("_heroThumbnail", &Page::_heroThumbnail)
        .field("_masteryGauge", &Page::_masteryGauge)
        .field("_affinityGauge", &Page::_affinityGauge)
        .field("_bonusView", &Page::_bonusView)
        .field("_noBonusView", &Page::_noBonusView)
        .field("_affinityView", &Page::_affinityView)
        .field("_unitListView", &Page::_unitListView)
        .field("btSkip", &Page::btSkip)
        .field("btClose", &Page::btClose)
        .field("_winRow", &Page::_winRow)
        .field("_affinityRow", &Page::_affinityRow)
        .field("_premiumRow", &Page::_premiumRow)
        .field("_freeTextLabel", &Page::_freeTextLabel)
        .field("_objectiveLabel", &Page::_objectiveLabel)
        .field("_masteryRateLabel", &Page::_masteryRateLabel)
        .field("_noBonusLabel", &Page::_noBonusLabel)
        .field("_baseLabel", &Page::_baseLabel)
        .field("_winLabel", &Page::_winLabel)
        .field("_affinityLabel", &Page::_affinityLabel)
        .field("_affinityRateLabel", &Page::_affinityRateLabel)
        .field("_premiumLabel", &Page::_premiumLabel)
        .field("_totalLabel", &Page::_totalLabel)
        .field("_scaleMarks", &Page::_scaleMarks)
        .field("_unitList", &Page::_unitList);
}

Routine Page::UIInit() {
    _result = co_await loadResult<API_battle_addUnitExp::result>();
    if (const auto info = co_await loadResult<API_common_getGlobalInfo::result>())
        AppGNaviStaticParam::Instance()->take(*info);
    if (hasNothingToShow()) {
        for (auto& part : object()->children()) part->setActive(false);
        co_return;
    }

    _sky->SetUp(!_result->winBonusInfo || _result->winBonusInfo->ENABLED_FLG, true);
    _freeTextLabel->setText(_result->bonusFreeText);
    if (const auto& hero = _result->heroResultInfo; hero && hero->charaInfo) setupHeroView(*hero);
    for (auto& unit : _result->unitResultList)
        if (unit->charaInfo) _gains.add().result = unit;
    _unitList->Show(_gains);
    co_await _unitList->Shown();

    _noBonusLabel->setText(_result->resultText);
    _noBonusView->setActive(isNoBonus());
    _unitListView->setActive(isNoBonus());
    _masteryView->setActive(isNoBonus() && _heroThumbnail->CharacterInfo());
    showButtons(isNoBonus());
}

bool Page::isNoBonus() const { return _result->resultDiv == NothingToGain || _result->resultDiv == LentDeck; }

void Page::OnShowEnd() {
    if (hasNothingToShow())
        quitPage();
    else if (!isNoBonus())
        run(countUp());
}

void Page::UIButtonClicked(UIButton& button) {
    if (button.name() == "btSkip") _isSkip = true;
    if (button.name() == "btClose") quitPage();
    if (button.name() == "btInfo")
        run(notice(this, WORD_LIST::RESULT_GETEXP_UI_MAIN_TIPS_TITLE, WORD_LIST::RESULT_GETEXP_UI_MAIN_TIPS_MSG));
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    playButtonSound(button, {.main = {"btInfo"}, .back = {"btClose"}});
}

void Page::showButtons(bool mayClose) {
    btSkip->setActive(!mayClose);
    btClose->setActive(mayClose);
}

void Page::quitPage() {
    const auto sender = GetSenderObject<Sender>();
    const DISP_MODE mode = sender ? sender->DispMode : DISP_MODE::OTHER;
    if (mode == DISP_MODE::QUEST)
        showQuestMaps(sender->OpenQuestMapDivGroup, sender->ShowTargetQuestID);
    else if (mode == DISP_MODE::PVP)
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE, {.isForceSamePage = true});
    else
        Close();
}

// ---- what it shows

void Page::setupHeroView(const API_battle_addUnitExp::heroResultInfo& result) {
    const API_common::charaInfo& hero = *result.charaInfo;
    _heroThumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(hero));
    _objectiveView->setActive(hero.LEVEL < hero.MAX_LEVEL);
    _maxLevelView->setActive(hero.LEVEL >= hero.MAX_LEVEL);
    _masteryNeed = hero.INTERVAL_GET_EXP + hero.NEXT_LEVEL_EXP;
    if (const auto& task = result.heroLevelUpInfo)
        _objectiveLabel->setText(
            formatText(WORD_LIST::HERO_MASTERY_OBJECTIVE_A, task->DETAIL_TEXT, _masteryNeed, task->UNIT_NAME));
    setupMasteryGauge(hero.INTERVAL_GET_EXP);
}

void Page::setupMasteryGauge(float current) {
    _masteryGauge->setValue(ratio(current, _masteryNeed));
    _masteryRateLabel->setText(formatText("{0}/{1}", wholeOf(current), _masteryNeed));
    _levelUpPossible->setActive(current >= _masteryNeed);
}

/// Gives what the last mark is worth that this rate reaches.
int Page::setupAffinityGauge(const Bonus& bonus, float rate) {
    _affinityRateLabel->setText(formatText(WORD_LIST::GET_EXP_UI_AFFINITY_BONUS_RATE, bonus.deckAffinityUnitCost,
                                           bonus.deckTotalCost, wholeOf(rate)));
    _affinityGauge->setValue(rate / 100);
    const float width = _affinityGauge->get<UIWidget>()->size().x;
    int worth = 0;
    for (std::size_t i = 0; i < _scaleMarks.size(); ++i) {
        Object& mark = *_scaleMarks[i]->object();
        mark.setActive(i < bonus.gaugeScaleList.size());
        if (!mark.active()) continue;
        const auto& scale = *bonus.gaugeScaleList[i];
        mark.setPosition({width * scale.VALUE / 100, mark.position().y, 0});
        _scaleMarks[i]->setAlpha(rate >= scale.VALUE ? 1 : 0.4f);
        if (rate >= scale.VALUE) worth = scale.GET_EXP;
    }
    return worth;
}

void Page::showBonus(const Bonus& bonus, UILabel& label, int value) {
    label.setText(getBonusText(bonus, value));
    _totalLabel->setText(std::to_string(calculateBonus(_total, bonus, value)));
}

// ---- the count

Routine Page::countUp() {
    const auto result = _result;
    for (auto& [row, bonus] : {std::pair{_winRow, result->winBonusInfo},
                               {_affinityRow, result->affinityBonusInfo},
                               {_premiumRow, result->premiumBonusInfo}})
        row->setAlpha(bonus && bonus->ENABLED_FLG ? 1 : 0.5f);

    co_await count(0, 1, SHOW_UI_READY_TIME, [](float) {});
    if (_heroThumbnail->CharacterInfo()) co_await countMastery(result->heroResultInfo);

    co_await fadeIn(_bonusView);
    co_await count(0, result->baseGetExp, SHOW_BONUS_UI_TIME, [this](float exp) {
        _total = wholeOf(exp);
        _baseLabel->setText(std::to_string(_total) + WORD_LIST::UNIT_EXP);
        _totalLabel->setText(std::to_string(_total));
    });
    co_await countBonus(result->winBonusInfo, _winLabel, 0, SHOW_BONUS_UI_TIME);
    co_await countAffinity(result->affinityBonusInfo);
    co_await countBonus(result->premiumBonusInfo, _premiumLabel, 1, SHOW_PREMIUM_BONUS_UI_TIME);
    Tween::begin(_totalLabel->object(), "scale", SHOW_TOTAL_BONUS_UI_TIME, Vec3{1.2f, 1.2f, 1}, engine::Ease::OutQuad);

    co_await fadeIn(_unitListView);
    for (auto* cell : _unitListView->all<UIObjectCommon_GetExpCell>()) cell->startLevelupEffect();
    for (auto& gain : _gains) gain->isPlayed = true;
    showButtons(true);
}

Routine Page::countMastery(Ref<API_battle_addUnitExp::heroResultInfo> hero) {
    const int now = hero->charaInfo->INTERVAL_GET_EXP, before = now - hero->GET_EXP;
    setupMasteryGauge(before);
    co_await fadeIn(_masteryView);
    co_await count(
        before, now, before < now ? SHOW_MASTERY_GAUGE_UI_TIME : 0,
        [this](float current) { setupMasteryGauge(current); }, EaseType::easeInOutQuart);
}

Routine Page::countBonus(Ref<Bonus> bonus, Handle<UILabel> label, int from, float time) {
    if (!bonus) co_return;
    co_await count(from, bonus->VALUE, bonus->ENABLED_FLG ? time : 0,
                   [&](float value) { showBonus(*bonus, *label, wholeOf(value)); });
    _total = calculateBonus(_total, *bonus, bonus->VALUE);
}

Routine Page::countAffinity(Ref<Bonus> bonus) {
    if (!bonus) co_return;
    _affinityView->setActive(true);
    co_await count(
        0, bonus->deckAffinityUnitRatio, bonus->ENABLED_FLG ? SHOW_BONUS_UI_TIME : 0,
        [&](float rate) { showBonus(*bonus, *_affinityLabel, setupAffinityGauge(*bonus, rate)); },
        EaseType::easeInOutQuart);
    showBonus(*bonus, *_affinityLabel, bonus->VALUE);
    _total = calculateBonus(_total, *bonus, bonus->VALUE);
}

Routine Page::fadeIn(Handle<Object> view) {
    view->setActive(true);
    const engine::Property alpha(*view, "alpha");
    co_await count(0, 1, FADE_TIME, [&](float share) { alpha.set(share); });
}

Routine Page::count(float from, float to, float time, std::function<void(float)> show, EaseType ease) {
    if (time > 0 && !_isSkip)
        co_await ObservableTweener::FloatTweener(from, to, time, ease).takeWhile([this] { return !_isSkip; }).tap(show);
    show(to);
}
