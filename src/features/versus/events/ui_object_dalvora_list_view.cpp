/*
 * Fills the cards of an event strip and keeps a row of dots in step with it. `SetUp` gives the
 * events to the strip and makes the dots, and from then on `onUpdate` lights one of them by the
 * strip's progress. A card writes its texts at once and leaves its pictures to a routine in
 * `_shown`, which is ended and begun anew whenever the card is shown.
 */
#include "features/versus/events/ui_object_dalvora_list_view.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "ui/lists/flying_list.hpp"
#include "ui/picture.hpp"
#include "ui/shown_copy.hpp"
#include "ui/widgets/page_dot.hpp"
#include <cmath>

COMPONENT(UIObject_DalvoraCell)
COMPONENT(UIObject_DalvoraListView)

using Cell = UIObject_DalvoraCell;
using Strip = UIObject_DalvoraListView;

void Cell::describe(Describe<Cell> d) {
    d.field("_frameSprite", &Cell::_frameSprite)
        .field("_backgroundTexture", &Cell::_backgroundTexture)
        .field("_symbolSprite", &Cell::_symbolSprite)
        .field("_titleLabel", &Cell::_titleLabel)
        .field("_periodLabel", &Cell::_periodLabel)
        .field("_userRatingLabel", &Cell::_userRatingLabel)
        .field("_requireLabel", &Cell::_requireLabel)
        .field("_periodRoot", &Cell::_periodRoot)
        .field("_lockObjectRoot", &Cell::_lockObjectRoot)
        .field("_loadingViewObject", &Cell::_loadingViewObject);
}

void Cell::Show(DalvoraInfo& event) {
    _titleLabel->setText(event.DalvoraName);
    _periodLabel->setText(event.PeriodText("\n"));
    _periodRoot->setActive(!event.PeriodText().empty());
    _userRatingLabel->setText(event.RatingText());
    _requireLabel->setText(event.LimitText.empty() ? event.RequireText : event.LimitText);
    _lockObjectRoot->setActive(event.IsLock);
    // Ends the routine of the event shown before. Its wait could otherwise finish late and hide
    // the loading view while the new pictures are still on their way.
    _shown.end();
    _shown.run(showPictures(Item()));
}

Routine Cell::showPictures(Ref<DalvoraInfo> event) {
    showPicture(*_frameSprite, event->FrameResID);
    showPicture(*_backgroundTexture, event->BackgroundResID);
    showPicture(*_symbolSprite, event->SymbolResID);
    _loadingViewObject->setActive(true);
    // Only the background and the symbol are waited for, not the frame. An empty ID makes no
    // request.
    for (auto& resID : {event->BackgroundResID, event->SymbolResID})
        if (!resID.empty()) _loader.Request<Texture>(resID);
    co_await _loader.LoadWait();
    _loadingViewObject->setActive(false);
}

void Strip::describe(Describe<Strip> d) {
    d.field("_strip", &Strip::_strip)
        .field("_pageMarkGrid", &Strip::_pageMarkGrid)
        .field("_dot", &Strip::_dot)
        .field("_emptyView", &Strip::_emptyView);
}

void Strip::SetUp(const engine::Template& cell, const List<DalvoraInfo>& events) {
    _strip->SetUp(cell, events);
    _emptyView->setActive(events.empty());
    // Adds only the dots that are lacking: with 3 there and 5 events, two more are copied.
    while (dotSpriteList.size() < std::size_t(events.size()))
        dotSpriteList.push_back(shownCopy(*_dot, *_pageMarkGrid->object()).get<UISprite>());
    _pageMarkGrid->reposition();
}

Routine Strip::Open() { return _strip->Open(); }
Routine Strip::Close() { return _strip->Close(); }

void Strip::onUpdate() {
    // Rounds to the nearest dot: of 5 dots, a progress of 0.6 gives 0.6 * 4 = 2.4 and lights dot
    // 2.
    const int count = int(dotSpriteList.size()), lit = int(std::lround(_strip->Progress() * float(count - 1)));
    for (int i = 0; i < count; ++i) lightDot(*dotSpriteList[i], i == lit);
}
