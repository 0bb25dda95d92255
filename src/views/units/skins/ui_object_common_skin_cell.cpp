/*
 * Fills one cell from a skin's record in two steps. SetUp keeps the record and draws what does not
 * change: name, price, kind and picture. Show then draws what depends on owning the skin, on its
 * sale and on the one worn, and can be called again when these change. SetUp must come first,
 * since Show reads the record and the switch flag it stored.
 */
#include "views/units/skins/ui_object_common_skin_cell.hpp"
#include "battle/model/mg_def.hpp"
#include "engine/ui/label.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "views/units/skins/skin_limit.hpp"
#include "views/units/unit_texts.hpp"

COMPONENT(UIObjectCommon_SkinCell)

using Cell = UIObjectCommon_SkinCell;

void Cell::describe(Describe<Cell> d) {
    d.field("_texture", &Cell::_texture)
        .field("_frameSprite", &Cell::_frameSprite)
        .field("_kindSprite", &Cell::_kindSprite)
        .field("_nameLabel", &Cell::_nameLabel)
        .field("_limitLabel", &Cell::_limitLabel)
        .field("_priceLabel", &Cell::_priceLabel)
        .field("_priceNameLabel", &Cell::_priceNameLabel)
        .field("_baseMark", &Cell::_baseMark)
        .field("_limitedMark", &Cell::_limitedMark)
        .field("_equippedMark", &Cell::_equippedMark)
        .field("_priceView", &Cell::_priceView)
        .field("_loadingView", &Cell::_loadingView)
        .field("btEquip", &Cell::btEquip)
        .field("btSkinCard", &Cell::btSkinCard);
}

void Cell::SetUp(Ref<API_common::skinInfo> skin, bool isSwitchingEnabled) {
    _skin = std::move(skin);
    _isSwitchingEnabled = isSwitchingEnabled;
    _nameLabel->setText(withTitleAbove(_skin->ITEM_NAME));
    _priceLabel->setText(std::to_string(_skin->TICKET_AMOUNT));
    _priceNameLabel->setText(_skin->TICKET_ITEM_NAME);

    using enum MGDef::SKIN_DIV;
    const auto kind = MGDef::SKIN_DIV(_skin->ICON_DIV);
    _baseMark->setActive(kind == ORIGINAL);
    _kindSprite->object()->setActive(kind == EVENT || kind == SP_COLOR);
    _kindSprite->setSprite(kind == EVENT ? "CommonUI_ico_27_skinevent" : "CommonUI_ico_26_skinsp");
    // The picture comes later; the loading view stays up until it has been delivered.
    TQResourceManager::SetTextureAsObservable("RES_ID_I" + _skin->FILE_PATH + "_FULL", _texture.get())
        .subscribe(this, [this] { _loadingView->setActive(false); });
}

void Cell::Show(int equipItemCode) {
    const bool owned = _skin->OWNER_GET_DIV == 1, worn = _skin->ITEM_CODE == equipItemCode;
    _frameSprite->setSprite(worn ? "CharaFormationScreen_bg_02" : "CharaFormationScreen_bg_01");
    for (auto& button : {btEquip, btSkinCard}) button->setActive(_isSwitchingEnabled && owned && !worn);
    _equippedMark->setActive(_isSwitchingEnabled && worn);
    // An unowned skin with an amount of 0 shows no price at all, rather than "0".
    _priceView->setActive(!owned && _skin->TICKET_AMOUNT > 0);
    _limitLabel->setText(owned ? "" : skinLimitText(*_skin, "\n"));
    // Follows the text set just above: an owned skin and one without an end both have an empty
    // text, and so no mark.
    _limitedMark->setActive(!_limitLabel->text().empty());
}
