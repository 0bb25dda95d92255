/*
 * Fills two kinds of cells from what the caller hands over: one shows a unit's numbers as pairs of
 * before and after, the other an icon with a name. Neither keeps the record it was given, so a
 * later change shows only after another call.
 */
#include "features/shop/draw/obtained_cells.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"

COMPONENT(UIObjectGacha_UnitInfoCell)
COMPONENT(UIObj_GachaGetView)

void UIObjectGacha_UnitInfoCell::describe(Describe<UIObjectGacha_UnitInfoCell> d) {
    using C = UIObjectGacha_UnitInfoCell;
    d.field("_labelName", &C::_labelName)
        .field("_labelLevel", &C::_labelLevel)
        .field("_labelExp", &C::_labelExp)
        .field("_labelHp", &C::_labelHp)
        .field("_labelAttack", &C::_labelAttack)
        .field("_labelSpeed", &C::_labelSpeed)
        .field("_labelGetDiv", &C::_labelGetDiv)
        .field("_labelPt", &C::_labelPt);
}

void UIObjectGacha_UnitInfoCell::SetUp(const Ref<API_common::getUnitResult>& got) {
    // Without a record or its unit it leaves before any label is touched, so the cell keeps the
    // texts it had.
    if (!got || !got->charaInfo) return;
    const auto& unit = *got->charaInfo;
    auto change = [](int from, int to) { return formatText("{0}→{1}", from, to); };
    _labelName->setText(unit.ITEM_NAME);
    _labelLevel->setText(change(got->BEFORE_LEVEL, got->CURRENT_LEVEL));
    _labelExp->setText(change(got->INTERVAL_GET_EXP, got->NEXT_LEVEL_EXP));
    // The totals count as the values before the gain: TOTAL_HP 100 with HP_PLUS 5 reads "100→105".
    _labelHp->setText(change(unit.TOTAL_HP, unit.TOTAL_HP + got->HP_PLUS));
    _labelAttack->setText(change(unit.TOTAL_ATTACK, unit.TOTAL_ATTACK + got->ATTACK_PLUS));
    _labelSpeed->setText(change(unit.TOTAL_SPEED, unit.TOTAL_SPEED + got->SPEED_PLUS));
    _labelPt->setText(change(got->BEFORE_POINT, got->BEFORE_POINT + got->GET_POINT));
    const std::string ways[] = {WORD_LIST::SHOP_UI_NEW_GET, WORD_LIST::SHOP_UI_OVERLAP,
                                WORD_LIST::SHOP_UI_POINT_EXCHANGE};
    // GET_DIV counts from 1 and the array from 0, so 1 picks SHOP_UI_NEW_GET and 3
    // SHOP_UI_POINT_EXCHANGE. Any other value leaves the label as it was.
    if (got->GET_DIV >= 1 && got->GET_DIV <= int(std::size(ways))) _labelGetDiv->setText(ways[got->GET_DIV - 1]);
}

void UIObj_GachaGetView::describe(Describe<UIObj_GachaGetView> d) {
    d.field("_resultSprite", &UIObj_GachaGetView::_resultSprite).field("_nameLabel", &UIObj_GachaGetView::_nameLabel);
}

void UIObj_GachaGetView::setInfo(const std::string& filePath, std::string name) {
    showPicture(*_resultSprite, itemIconResID(filePath));
    _nameLabel->setText(std::move(name));
}
