/*
 * Shows one place's banners in a ring. SetUp filters and sorts them, makes their cells and centres
 * the first. Each centring starts the timer afresh, and when it runs out advance() centres the
 * next, which keeps the round going.
 */
#include "views/banners/banner_carousel.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/wrap_content.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "views/banners/ui_object_banner_cell.hpp"
#include <algorithm>

COMPONENT(BannerCarousel)

void BannerCarousel::describe(Describe<BannerCarousel> d) {
    d.field("bannerWrapContent", &BannerCarousel::bannerWrapContent)
        .field("bannerCenterOnChild", &BannerCarousel::bannerCenterOnChild)
        .field("_place", &BannerCarousel::_place)
        .field("_cellResID", &BannerCarousel::_cellResID);
}

Routine BannerCarousel::SetUp(Handle<TQUIContentManager> pages) {
    auto banners = BannerInfo::StackBannerInfoList();
    std::erase_if(banners, [this](auto& banner) { return int(banner.Div) != _place; });
    // With no banners nothing is subscribed. front() below and the modulo in advance() both need
    // at least one cell.
    if (banners.empty()) co_return;
    std::ranges::stable_sort(banners, {}, &BannerInfo::BannerOrder);

    _loader.Request(_cellResID);
    co_await _loader.LoadWait();
    for (auto& banner : banners) {
        Object* made = CreateWork(*_loader.Get(_cellResID), *bannerWrapContent->object());
        made->name += std::to_string(banner.BannerOrder);
        auto* cell = made->get<UIObject_BannerCell>();
        cell->ContentRoot = pages;
        cell->SetBannerInfo(banner);
    }
    bannerWrapContent->reposition();
    // Subscribed before the first centerOn, so that this one can start the timer too.
    bannerCenterOnChild->centered.subscribe(
        this, [this] { engine::after(5).subscribe(_timer.anew(), [this] { advance(); }); });
    bannerCenterOnChild->centerOn(bannerWrapContent->items().front(), true);
}

void BannerCarousel::advance() {
    if (get<UIScrollView>()->held()) // not from under his finger
        return void(engine::after(1).subscribe(_timer.anew(), [this] { advance(); }));
    const auto cells = bannerWrapContent->items();
    const auto shown = std::ranges::find(cells, bannerCenterOnChild->centeredObject()) - cells.begin();
    // Wraps round: with three cells, index 2 leads to 3 % 3 = 0.
    bannerCenterOnChild->centerOn(cells[(shown + 1) % cells.size()]);
}
