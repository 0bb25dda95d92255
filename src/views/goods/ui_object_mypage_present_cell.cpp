/*
 * Fills one tray cell from a present's record, whose `FILE_PATH` decides both the picture and
 * whether the amount is told. `SetOnDark` touches the name label alone, and `SetCellInfo` sets no
 * colour or outline itself.
 */
#include "views/goods/ui_object_mypage_present_cell.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"
#include "views/goods/unit_frame.hpp"

using Cell = UIObject_MypagePresentCell;
COMPONENT(UIObject_MypagePresentCell)

void Cell::describe(Describe<Cell> d) {
    d.field("_spThumbnail", &Cell::_spThumbnail)
        .field("_spRandom", &Cell::_spRandom)
        .field("_spriteFrame", &Cell::_spriteFrame)
        .field("_labelAmount", &Cell::_labelAmount)
        .field("_labelName", &Cell::_labelName);
}

void Cell::SetCellInfo(const API_user_mainPage::presentItemInfo& item) {
    _spRandom->object()->setActive(item.PRESENT_DISP_TYPE == 1);
    // The question mark takes the number's place before formatting, so a surprise goes through the
    // same unit text as a counted good.
    _labelAmount->setText(
        formatText(WORD_LIST::UNIT_POINT, item.FILE_PATH == RANDOM_ITEM ? "？" : std::to_string(item.COUNT)));
    _labelName->setText(item.ITEM_NAME);
    showPicture(*_spThumbnail, itemIconResID(item.FILE_PATH));
    showUnitFrame(*_spriteFrame, item.ITEM_DIV_CODE, item.RARE_RANK);
}

void Cell::SetOnDark() {
    _labelName->setColor({});
    _labelName->setOutlineWidth(4);
}
