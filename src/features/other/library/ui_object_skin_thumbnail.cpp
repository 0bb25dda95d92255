#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/other/library/skin_shop_info.hpp"
#include "ui/lists/list_cell.hpp"
#include "ui/picture.hpp"

/// A skin's card: with its mark when the player has it, else with its price and the end of its sale.
class UIObject_SkinThumbnail : public ListCell<SkinShopInfo> {
public:
    static void describe(Describe<UIObject_SkinThumbnail>);

private:
    void Show(SkinShopInfo&) override;

    Handle<UISprite> _thumbnail, _attribute, _mastery, _ticketSprite;
    Handle<Object> _ownerModeView, _eventOnlyMark, _spColorMark, _originalMark;
    Handle<Object> _shopModeView, _labelLimited;
    Handle<UILabel> _ticketLabel, _labelLimitDate;
};
using Cell = UIObject_SkinThumbnail;
COMPONENT(UIObject_SkinThumbnail)

void Cell::describe(Describe<Cell> d) {
    d.field("_thumbnail", &Cell::_thumbnail)
        .field("_attribute", &Cell::_attribute)
        .field("_mastery", &Cell::_mastery)
        .field("_ticketSprite", &Cell::_ticketSprite)
        .field("_ownerModeView", &Cell::_ownerModeView)
        .field("_eventOnlyMark", &Cell::_eventOnlyMark)
        .field("_spColorMark", &Cell::_spColorMark)
        .field("_originalMark", &Cell::_originalMark)
        .field("_shopModeView", &Cell::_shopModeView)
        .field("_labelLimited", &Cell::_labelLimited)
        .field("_ticketLabel", &Cell::_ticketLabel)
        .field("_labelLimitDate", &Cell::_labelLimitDate);
}

void Cell::Show(SkinShopInfo& look) {
    using enum SkinShopInfo::SkinIconDiv;
    const auto& skin = *look.Skin;
    showPicture(*_thumbnail, itemIconResID(skin.FILE_PATH));
    _attribute->setSprite(formatText("CommonUI_ico_attribute_{0}", look.Unit->ATTRIBUTE_CODE));
    showPicture(*_mastery, CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*look.Unit)->HeroMasteryLvResID());
    _ownerModeView->setActive(look.HasItem());
    _shopModeView->setActive(!look.HasItem());

    _eventOnlyMark->setActive(look.IconDiv() == EVENT_ONLY);
    _spColorMark->setActive(look.IconDiv() == SP_COLOR);
    _originalMark->setActive(look.IconDiv() == ORIGINAL);
    if (look.HasItem()) return;

    const auto end = look.EndDate();
    showPicture(*_ticketSprite, itemIconResID(skin.TICKET_FILE_PATH));
    _ticketLabel->setText(formatText("{0} {1}{2}", skin.TICKET_ITEM_NAME, skin.TICKET_AMOUNT, skin.TICKET_UNIT_NAME));
    _labelLimited->setActive(bool(end));
    _labelLimitDate->setText(end ? end->text("yyyy年MM月dd日\nHH:mm:ss まで") : WORD_LIST::SKIN_UI_NOTING_DUEDATE);
}
