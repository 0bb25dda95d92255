#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"

class TQUIContentManager;

/// The home page's banners, one at a time. The next comes five seconds after the last one came, by a swipe or by
/// itself.
class BannerCarousel : public TQCustomBehaviour {
public:
    static void describe(Describe<BannerCarousel>);
    /// Makes a cell for each of those that the server sent last. Taps open their pages on `pages`.
    Routine SetUp(Handle<TQUIContentManager> pages);

private:
    void advance();

    Handle<UIWrapContent> bannerWrapContent;
    Handle<UICenterOnChild> bannerCenterOnChild;
    TQResourceLoadHelper _loader{this};
    Scope _timer{this};
};
