/*
 * Fills the backs of the cards from the unit's record. A servant's back is drawn in two stages:
 * `MakeStepCells` creates one cell for each release step, then `SetUp` redraws texts, gauge, cells
 * and either the level-up or the sale part, and can be repeated after each change. When a level is
 * bought, `PlayGauge` runs on the old record and `AnimeLevelupPlay` on the new level. The hero's
 * back and the flavour card only copy texts from their records.
 */
#include "views/units/detail/ui_common_object_servant_detail_back.hpp"
#include "core/util/tenths.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/texture.hpp"
#include "resources/tweens/tweener.hpp"
#include "views/units/detail/release_steps.hpp"
#include "views/units/unit_texts.hpp"

COMPONENT(UICommonObject_ServantDetailSpCell)
COMPONENT(UICommonObject_ServantDetailBackServant)
COMPONENT(UICommonObject_ServantDetailBackHero)
COMPONENT(UICommonObject_ServantDetailFrontFlavor)

using Step = UICommonObject_ServantDetailSpCell;
using Back = UICommonObject_ServantDetailBackServant;
using HeroBack = UICommonObject_ServantDetailBackHero;
using Flavor = UICommonObject_ServantDetailFrontFlavor;
using Unit = ParsedData_ServantUniq;

// ---- a step

void Step::describe(Describe<Step> d) {
    d.field("_stepSprite", &Step::_stepSprite)
        .field("_iconSprite", &Step::_iconSprite)
        .field("_paramLabel", &Step::_paramLabel)
        .field("_paramWidget", &Step::_paramWidget)
        .field("_learnedMark", &Step::_learnedMark)
        .field("_nextMark", &Step::_nextMark);
}

void Step::SetUp(const Unit& unit, int index) {
    // A cell beyond the unit's last step is hidden and nothing else in it is touched.
    const bool exists = index < int(unit.LEVEL_UP_INFO().size());
    object()->setActive(exists);
    if (!exists) return;

    const API_common::levelUpInfo& step = *unit.LEVEL_UP_INFO()[index];
    // Gains of zero are left out. HP_PLUS 120 and ATTACK_PLUS 30 without speed give "HP+120 ATK+30
    // ".
    std::string gains;
    if (step.HP_PLUS > 0) gains += formatText("HP+{0} ", step.HP_PLUS);
    if (step.ATTACK_PLUS > 0) gains += formatText("ATK+{0} ", step.ATTACK_PLUS);
    if (step.SPEED_PLUS > 0) gains += "SPD+" + tenthsText(step.SPEED_PLUS);
    _paramLabel->setText(gains);
    // There is room for one icon, so HP goes before attack and attack before speed. A step without
    // HP or attack gets the speed icon.
    _iconSprite->setSprite(step.HP_PLUS > 0       ? HP_ICON_SPRITE_NAME
                           : step.ATTACK_PLUS > 0 ? ATK_ICON_SPRITE_NAME
                                                  : SPD_ICON_SPRITE_NAME);

    // For a unit at level 3, steps 1 and 2 are bright and marked as learned, step 3 is dim and
    // marked as next, and step 4 is dim without a mark. Above the last step's number no cell is
    // next.
    const int number = index + 1; // it leads up from the level of that number
    _stepSprite->setSprite(formatText("CharaFormationScreen_deco_release_0{0}", number));
    _paramWidget->setAlpha(number < unit.LEVEL() ? 1 : 0.5f);
    _learnedMark->setActive(number < unit.LEVEL());
    _nextMark->setActive(number == unit.LEVEL());
}

// ---- a servant

void Back::describe(Describe<Back> d) {
    d.field("_labelNumber", &Back::_labelNumber)
        .field("_labelMainText", &Back::_labelMainText)
        .field("_labelHaveCrystal", &Back::_labelHaveCrystal)
        .field("_labelUseCrystal", &Back::_labelUseCrystal)
        .field("_labelSellCrystal", &Back::_labelSellCrystal)
        .field("_labelLimit", &Back::_labelLimit)
        .field("_questionMark", &Back::_questionMark)
        .field("_optionView", &Back::_optionView)
        .field("_hintView", &Back::_hintView)
        .field("_ownedView", &Back::_ownedView)
        .field("_notOwnedView", &Back::_notOwnedView)
        .field("_levelupView", &Back::_levelupView)
        .field("_crystalMax", &Back::_crystalMax)
        .field("btPageJumpBack", &Back::btPageJumpBack)
        .field("_useCrystalWidget", &Back::_useCrystalWidget)
        .field("_sellWidget", &Back::_sellWidget)
        .field("btUseCrystal", &Back::btUseCrystal)
        .field("btExchangeCrystal", &Back::btExchangeCrystal)
        .field("_sellSway", &Back::_sellSway)
        .field("_levelupEffect", &Back::_levelupEffect)
        .field("_stepGrid", &Back::_stepGrid)
        .field("_backGauge", &Back::_backGauge);
}

void Back::MakeStepCells(const Unit& unit, const engine::Template& cell) {
    // Creates just the cells still lacking, so calling it again for the same unit adds none. Cell
    // and step share their index, which `SetUp` relies on when it counts through them.
    while (_steps.size() < unit.LEVEL_UP_INFO().size())
        _steps.push_back(CreateWork(cell, *_stepGrid->object())->get<Step>());
    _stepGrid->reposition();
}

void Back::SetUp(const UIPageCommon_ServantDetail_Sender& sender, int haveDustPoint) {
    const Unit& unit = *sender._servantInfo;
    _labelNumber->setText(formatText(WORD_LIST::CREATURE_DETAIL_UI_LIBRARY_NUMBER,
                                     formatText("{0:0000}", unit.ChrInfo()->LIBRARY_NUMBER)));
    // The story is withheld until the look is owned; the question mark stands in its place.
    _labelMainText->setText(unit.OwnsLook() ? unit.ITEM_DETAIL() : "");
    _questionMark->setActive(!unit.OwnsLook());
    _backGauge->SetUp(readingOf(unit), unit.MAX_LEVEL());
    for (int index = 0; auto& step : _steps) step->SetUp(unit, index++);
    btPageJumpBack->setActive(!sender._textPageJump.empty());
    btPageJumpBack->below<UILabel>()->setText(sender._textPageJump);

    _optionView->setActive(sender._isOptionUIEnabled);
    _hintView->setActive(!sender._isOptionUIEnabled);
    _ownedView->setActive(unit.IsOwned());
    _notOwnedView->setActive(!unit.IsOwned());
    UpdateCrystalText(haveDustPoint);
    // An offer of 0 crystals still counts as sell mode, which keeps the sale in view after a
    // spoil. A negative amount brings back the level-up part.
    const bool isSellMode = sender._sellModeInfo && sender._sellModeInfo->IsEnable();
    _levelupView->setActive(!isSellMode);
    _sellWidget->object()->setActive(isSellMode);
    // Fills just the half that is visible; the hidden one keeps its former texts.
    isSellMode ? showSale(*sender._sellModeInfo) : showLevelup(unit, haveDustPoint);
}

void Back::UpdateCrystalText(int haveDustPoint) {
    _labelHaveCrystal->setText(formatText(WORD_LIST::UNIT_POINT, haveDustPoint));
}

void Back::showLevelup(const Unit& unit, int haveDustPoint) {
    const bool isMax = unit.LEVEL() >= unit.MAX_LEVEL();
    const int cost = GetLevelupDustPoint(unit);
    _crystalMax->setActive(isMax);
    _useCrystalWidget->object()->setActive(!isMax);
    // A balance equal to the cost is enough, as in the page's `levelUp`. With a cost of 200, a
    // balance of 200 enables the button, while 199 dims the widget and disables it.
    _useCrystalWidget->setAlpha(haveDustPoint >= cost ? 1 : 0.7f);
    _labelUseCrystal->setText(formatText(WORD_LIST::UNIT_POINT, cost));
    btUseCrystal->setEnabled(haveDustPoint >= cost);
}

void Back::showSale(const SellModeInfo& sale) {
    btExchangeCrystal->setEnabled(sale.CanSell());
    _sellWidget->setAlpha(sale.CanSell() ? 1 : 0.5f);
    // Stopped as well as started here, because a redraw after a spoil finds the sway still
    // running.
    sale.CanSell() ? _sellSway->play() : _sellSway->stop();
    _labelSellCrystal->setText(std::to_string(sale.ExchangeCrystal));
    // The colour matters only if there is a limit. With LimitNum 3 and RemainNum 0 the count is
    // red; with LimitNum 0 the count is dropped and the date stands alone.
    const char* color = sale.IsWithinLimit() ? "FFFFFF" : "FF0000";
    const std::string left =
        sale.LimitNum > 0 ? formatText(WORD_LIST::CREATURE_DETAIL_UI_LIMIT_COUNT, color, sale.RemainNum) : "";
    _labelLimit->setText(left + sale.LimitDate);
}

engine::Running Back::PlayGauge(const Unit& unit) {
    // The target is the very start of the next level. A unit at level 3 gives level 4, 0 gained,
    // and what `getRequireExp` returns for level 4.
    return _backGauge->Play({unit.LEVEL() + 1, 0, getRequireExp(unit, unit.LEVEL() + 1)});
}

Routine Back::AnimeLevelupPlay(int level) {
    // The first step leads from level 1 to 2, so new level 2 means cell 0 and level 4 means cell
    // 2. Level 1 would give -1, which becomes a huge unsigned number and is caught by the same
    // test as a level past the last cell.
    const std::size_t taken = level - 2;
    if (taken >= _steps.size()) co_return;
    // One effect serves all the cells, so it is moved onto the right one first. World coordinates
    // make this independent of where the two hang in the tree.
    _levelupEffect->object()->setWorldPosition(_steps[taken]->object()->worldPosition());
    co_await _levelupEffect->PlayAndEndWait("StatusUP");
}

// ---- a hero

void HeroBack::describe(Describe<HeroBack> d) {
    d.field("GuardianTexture", &HeroBack::GuardianTexture)
        .field("BGTexture", &HeroBack::BGTexture)
        .field("_labelGuardian", &HeroBack::_labelGuardian)
        .field("_labelSkillName", &HeroBack::_labelSkillName)
        .field("_labelSkillInfo", &HeroBack::_labelSkillInfo);
}

void HeroBack::SetUp(const API_common::guardianInfo& guardian) {
    // The guardian's name goes into two labels, its own and that of the skill. The two textures
    // are public and are not filled here.
    _labelGuardian->setText(guardian.ITEM_NAME);
    _labelSkillName->setText(guardian.ITEM_NAME);
    _labelSkillInfo->setText(guardian.ITEM_DETAIL);
}

void Flavor::describe(Describe<Flavor> d) { d.field("_label", &Flavor::_label); }

void Flavor::SetUp(const Unit& unit) { _label->setText(unit.ITEM_DETAIL()); }
