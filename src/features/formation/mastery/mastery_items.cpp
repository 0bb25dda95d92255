#include "features/formation/mastery/mastery_items.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

using engine::UIPanel, engine::UIScrollView;
using Item = API_common::itemInfo;
using Items = UIObjectFormation_HeroMasteryItems;

COMPONENT(UIObjectFormation_HeroMasteryItem)
COMPONENT(UIObjectFormation_HeroMasteryItems)

std::string rewardText(const Item& item) {
    if (item.AMOUNT < 2 || item.UNIT_NAME.empty()) return item.ITEM_NAME;
    return formatText("{0} {1}{2}", item.ITEM_NAME, item.AMOUNT, item.UNIT_NAME);
}

static std::string costText(const Item& item) {
    return item.UNIT_NAME.empty() ? item.ITEM_NAME
                                  : formatText("{0}{1}{2}", item.ITEM_NAME, item.AMOUNT, item.UNIT_NAME);
}

static std::string costAndStockText(const Item& item) {
    return formatText(WORD_LIST::FORMATION_UI_LEVELUP_COST, item.ITEM_NAME, item.AMOUNT, item.UNIT_NAME,
                      item.OWNER_AMOUNT < item.AMOUNT ? "FF0000FF" : "FFFFFFFF", item.OWNER_AMOUNT);
}

void UIObjectFormation_HeroMasteryItem::describe(Describe<UIObjectFormation_HeroMasteryItem> d) {
    using T = UIObjectFormation_HeroMasteryItem;
    d.field("_thumbnail", &T::_thumbnail).field("_sprItem", &T::_sprItem).field("_labelItemName", &T::_labelItemName);
}

void UIObjectFormation_HeroMasteryItem::Setup(const Item* item, std::string text) {
    const bool isUnit = item && item->charaInfo, isGood = item && !isUnit && !item->FILE_PATH.empty();
    _thumbnail->object()->setActive(isUnit);
    if (isUnit) _thumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*item->charaInfo));
    showPicture(*_sprItem, isGood ? itemIconResID(item->FILE_PATH) : "");
    _labelItemName->setText(std::move(text));
}

void Items::describe(Describe<Items> d) {
    d.field("_step", &Items::_step).field("_room", &Items::_room).field("_view", &Items::_view);
}

void Items::ShowRewards(const List<Item>& items) { show(items, rewardText); }
void Items::ShowCosts(const List<Item>& items, bool isShowOwnerInfo) {
    show(items, isShowOwnerInfo ? costAndStockText : costText);
}

void Items::show(const List<Item>& items, std::string (*textOf)(const Item&)) {
    constexpr float scrolledSize = 0.85f; // so that the next one looks out
    const bool scrolls = int(items.size()) > _room;
    const float scale = scrolls ? scrolledSize : 1;
    Object& model = *object()->below<UIObjectFormation_HeroMasteryItem>()->object();
    for (float place = 0; auto& item : items) {
        Object& copy = *model.copy(*object());
        copy.setPosition(model.position() + Vec3{_step.x, _step.y, 0} * (scale * place));
        copy.setScale({scale, scale, 1});
        copy.get<UIObjectFormation_HeroMasteryItem>()->Setup(item.get(), textOf(*item));
        ++place;
    }
    model.setActive(false);
    if (scrolls) makeScrollable();
}

void Items::makeScrollable() {
    const bool across = _step.x != 0;
    const auto* below = object()->above<UIPanel>();
    auto* panel = object()->add<UIPanel>();
    panel->setDepth(below ? below->depth() : 0);
    panel->setClip(_view);
    panel->setSoftness(across ? Vec2{12, 0} : Vec2{0, 4});
    object()->add<UIScrollView>()->setAxes(across ? UIScrollView::Axes::Horizontal : UIScrollView::Axes::Vertical);
}
