#pragma once
#include "app/banner_info.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "resources/loading/tq_resource_load_helper.hpp"

class TQUIContentManager;

/// The banners of one place, one at a time. The next comes five seconds after the last one came, by a swipe or by
/// itself.
class BannerCarousel : public TQCustomBehaviour {
public:
    static void describe(Describe<BannerCarousel>);
    /// Makes a cell for each of those that the server sent last. Taps open their pages on `pages`.
    Routine SetUp(Handle<TQUIContentManager> pages);

private:
    void advance();

    int _place = int(BannerInfo::BannerDiv::MyRoom);
    std::string _cellResID = "RES_ID_UIOBJECT_MYPAGEBANNERCELL";
    Handle<UIWrapContent> bannerWrapContent;
    Handle<UICenterOnChild> bannerCenterOnChild;
    TQResourceLoadHelper _loader{this};
    Scope _timer{this};
};
