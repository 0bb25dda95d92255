/*
 * Holds the pages of all boxes that can be drawn from, and keeps track of which one is in the
 * middle. SetUp fills _cellList and dotSpriteList side by side, so one index serves both, and
 * _currentCellID is that index. The buttons and selectWithPageDiv move the strip and record the
 * new index themselves, while onUpdate notices when a swipe has centred another page. In each case
 * changeCenterInfo brings the mascot and the dots up to date. Sharing and the detail view then
 * work on whichever page is current.
 */
#include "features/shop/draw/ui_object_gacha_gacha_menu.hpp"
#include "core/word_list.hpp"
#include "engine/io/random.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/wrap_content.hpp"
#include "features/shop/draw/gacha_decorations.hpp"
#include "features/shop/draw/ui_object_gacha_gacha_info.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/shown_copy.hpp"
#include "ui/widgets/page_dot.hpp"
#include "views/units/unit_texts.hpp"
#include <algorithm>

COMPONENT(UIObjectGacha_GachaMenu)

static constexpr const char* slideSound = "RES_ID_SE_UI_Window";

void UIObjectGacha_GachaMenu::describe(Describe<UIObjectGacha_GachaMenu> d) {
    using M = UIObjectGacha_GachaMenu;
    d.field("_parentWrapContent", &M::_parentWrapContent)
        .field("_centerOnChild", &M::_centerOnChild)
        .field("_emptyView", &M::_emptyView)
        .field("_slideLeft", &M::_slideLeft)
        .field("_slideRight", &M::_slideRight)
        .field("_parentPanel", &M::_parentPanel)
        .field("_objMascot", &M::_objMascot)
        .field("_pageMarkGrid", &M::_pageMarkGrid)
        .field("_pageMark", &M::_pageMark);
}

Routine UIObjectGacha_GachaMenu::SetUp(TQResourceLoadHelper& loader, Ref<API_gacha_getList::result> list) {
    loader.Request(UIObjectGacha_GachaInfo::RES_ID);
    for (auto& page : list->gachaPageList) UIObjectGacha_GachaInfo::Request(loader, *page);
    // One wait covers the page's prefab and the pictures of all boxes; the loop below takes the
    // prefab from the loader and needs it to be there.
    co_await loader.LoadWait();

    for (auto& page : list->gachaPageList) {
        // A page without a way to draw gets neither cell nor dot, because the cell's SetUp,
        // ShowTickets and SharePickup read gachaList[0].
        if (page->gachaList.empty()) continue;
        auto* cell = CreateWork(*loader.Get(UIObjectGacha_GachaInfo::RES_ID), *_parentWrapContent->object())
                         ->get<UIObjectGacha_GachaInfo>();
        cell->SetUp(page);
        _cellList.push_back(cell);
        dotSpriteList.push_back(shownCopy(*_pageMark, *_pageMarkGrid->object()).get<UISprite>());
    }
    // Comes after the loop, since it goes through the finished cells and each of them reads the
    // record that its SetUp has kept.
    ShowTickets(list->ticketItemList);
    _parentWrapContent->reposition();
    _pageMarkGrid->reposition();
    _slideLeft->setEnabled(_cellList.size() > 1);
    _slideRight->setEnabled(_cellList.size() > 1);
    _objMascot->object()->setActive(true);
    _emptyView->setActive(_cellList.empty());
    // Everything below needs a first cell.
    if (_cellList.empty()) co_return;
    _centerOnChild->centerOn(_cellList[0]->object(), true);
    // _currentCellID is 0 already, so onUpdate would see no change for the first page; this call
    // is what lights its dot.
    changeCenterInfo(0);
    TQAudioManager::Play("RES_ID_SE_MOVIE_GACHABOX_BOARD_DOWN");
}

void UIObjectGacha_GachaMenu::ShowTickets(const List<API_gacha_getList::ticketInfo>& tickets) {
    for (auto& cell : _cellList) cell->ShowTickets(tickets);
}

void UIObjectGacha_GachaMenu::Entry() {
    for (auto& cell : _cellList) cell->Entry();
}

void UIObjectGacha_GachaMenu::Exit() {
    for (auto& cell : _cellList) cell->Exit();
}

// ---- which is in the middle

UIObjectGacha_GachaInfo* UIObjectGacha_GachaMenu::Current() const {
    // The index stays within the list, as its writers take it from _cellList; only an empty list
    // needs the check.
    return _cellList.empty() ? nullptr : _cellList[_currentCellID].get();
}

void UIObjectGacha_GachaMenu::changeCenterInfo(int index) {
    _currentCellID = index;
    _objMascot->PlayScrollAnime();
    for (int i = 0; auto& dot : dotSpriteList) lightDot(*dot, i++ == index);
}

void UIObjectGacha_GachaMenu::slideBy(int pages) {
    if (_cellList.empty()) return;
    // Adding the count keeps the remainder from going negative. With five pages, one step left of
    // page 0 is (0 - 1 + 5) % 5 = 4, and one step right of page 4 is 10 % 5 = 0.
    const int count = int(_cellList.size()), index = (_currentCellID + pages + count) % count;
    TQAudioManager::Play(slideSound);
    _centerOnChild->centerOn(_cellList[index]->object());
    // Recorded right away, not when the strip arrives, so that onUpdate doesn't take the new page
    // for a swipe and play the sound again.
    changeCenterInfo(index);
}

void UIObjectGacha_GachaMenu::selectWithPageDiv(int pageDiv) {
    // If several pages share a division, the first of them is taken.
    auto found = std::ranges::find_if(_cellList, [&](auto& cell) { return cell->PageInfo()->PAGE_DIV == pageDiv; });
    if (found == _cellList.end()) return;
    TQAudioManager::Play(slideSound);
    _centerOnChild->centerOn((*found)->object(), true); // the page isn't there yet: a slide would stop half-way
    changeCenterInfo(int(found - _cellList.begin()));
}

void UIObjectGacha_GachaMenu::onUpdate() {
    // The middle of the view in the strip's own coordinates, in which the cells' positions are
    // given as well. With the middle at 640 and pages 640 wide, a cell at 1280 is (1280 - 640) /
    // 640 = 1 page away.
    const float middle = _parentPanel->clipOffset().x - _parentWrapContent->object()->position().x;
    for (int i = 0; i < int(_cellList.size()); ++i) {
        Object* cell = _cellList[i]->object();
        _cellList[i]->StandBack(std::abs(cell->position().x - middle) / _parentWrapContent->itemSize());
        if (cell == _centerOnChild->centeredObject() && i != _currentCellID) { // by a swipe
            TQAudioManager::Play(slideSound);
            changeCenterInfo(i);
        }
    }
}

// ---- what opens from it

void UIObjectGacha_GachaMenu::OpenGachaDetailWebView(TQUIContentManager& pages) {
    // Current() is null when there are no boxes, so this and SharePickup may be called only while
    // there is a page.
    UIPageCommon_WebViewDialog::openDialog(pages, URL_LIST::GetURL(URL_DEF::GACHA_DETAIL) +
                                                      "?pdiv=" + std::to_string(Current()->PageInfo()->PAGE_DIV));
}

void UIObjectGacha_GachaMenu::SharePickup(TQUIContentManager& pages) {
    UIPageCommon_ShareDialog::openDialog(pages, Current()->BtnShare(),
                                         getShareWord(Current()->PageInfo()->gachaList[0]->pickupList));
}

std::string UIObjectGacha_GachaMenu::getShareWord(const List<API_common::charaInfo>& pickups) {
    const std::vector<std::string> riddles[] = {
        {WORD_LIST::SHARE_MESSAGE_GACHA_PICKUP_TEMPLE1, WORD_LIST::SHARE_MESSAGE_GACHA_PICKUP_TEMPLE2},
        {WORD_LIST::SHARE_MESSAGE_GACHA_PICKUP_TEMPLE3, WORD_LIST::SHARE_MESSAGE_GACHA_PICKUP_TEMPLE4},
        {WORD_LIST::SHARE_MESSAGE_GACHA_PICKUP_TEMPLE5, WORD_LIST::SHARE_MESSAGE_GACHA_PICKUP_TEMPLE6,
         WORD_LIST::SHARE_MESSAGE_GACHA_PICKUP_TEMPLE7},
    };
    // The rows are for one, two and three names. No names, or more than there are rows, get the
    // message that names nobody; this also keeps the index below within the array.
    if (pickups.empty() || pickups.size() > std::size(riddles)) return WORD_LIST::SHARE_MESSAGE_GACHA_NO_PICKUP;

    std::vector<TextValue> names;
    for (auto& unit : pickups) names.emplace_back(withoutTitle(unit->ITEM_NAME));
    const auto& fitting = riddles[pickups.size() - 1];
    // Two pickups use the second row, so either TEMPLE3 or TEMPLE4 is filled with both names. The
    // index relies on randomInt() leaving out its upper bound.
    return formatText(fitting[engine::randomInt(0, int(fitting.size()))], names);
}
