/*
 * Slides a target so that one of several pages comes to its parent's origin. Setting the index
 * reaches `turnTo` through the subscription made in `onStart`; it corrects the index or starts
 * `slideTo`.
 */
#include "ui/lists/ui_scroll_page_root.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include <algorithm>

COMPONENT(UIScrollPageRoot)

void UIScrollPageRoot::describe(Describe<UIScrollPageRoot> d) {
    using T = UIScrollPageRoot;
    d.field("scrollTarget", &T::scrollTarget)
        .field("scrollObjectList", &T::scrollObjectList)
        .field("tweenTime", &T::tweenTime)
        .field("easeType", &T::easeType);
}

void UIScrollPageRoot::onStart() {
    displayPageIndexProperty.subscribe(this, [this](int index) { turnTo(index); });
}

// A wrong index is set anew, which leads back here with a valid one: of 3 pages, 5 becomes 2 and
// -1 becomes 0. Without pages nothing slides.
void UIScrollPageRoot::turnTo(int index) {
    const int count = int(scrollObjectList.size());
    if (index < 0)
        DisplayPageIndex(0);
    else if (index < count)
        _sliding.anew()->run(slideTo(scrollObjectList[index]));
    else if (count)
        DisplayPageIndex(count - 1);
}

Routine UIScrollPageRoot::slideTo(Handle<Object> chosen) {
    for (auto& page : scrollObjectList)
        if (page) page->setActive(true);
    const Vec3 at = chosen->position();
    // The target goes to the opposite of the page's own position: a page at x 1280 needs the
    // target at -1280. The slide stops if the target is destroyed.
    co_await ObservableTweener::Vector3Tweener(scrollTarget->position(), {-at.x, -at.y, -at.z}, tweenTime, easeType)
        .takeWhile([this](Vec3) { return bool(scrollTarget); })
        .tap([this](Vec3 place) { scrollTarget->setPosition(place); });
    if (std::ranges::count(scrollObjectList, chosen)) // else the pages are others by now
        for (auto& page : scrollObjectList)
            if (page && page != chosen) page->setActive(false);
}
