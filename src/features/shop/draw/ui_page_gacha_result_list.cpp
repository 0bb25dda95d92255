/*
 * Lists all units of a draw as thumbnails, from the same queue that the movies went through. A tap
 * on a thumbnail opens that unit's detail through its own handler, while the page's two buttons go
 * to the tutorial, which either takes its next step or repeats its call.
 */
#include "features/shop/draw/ui_page_gacha_result_list.hpp"
#include "app/app_sound.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/screens.hpp"
#include "ui/shown_copy.hpp"
#include "views/arrival/get_creature_info.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIPageGacha_ResultList)

void UIPageGacha_ResultList::describe(Describe<UIPageGacha_ResultList> d) {
    d.field("_thumbnail", &UIPageGacha_ResultList::_thumbnail).field("_gridRoot", &UIPageGacha_ResultList::_gridRoot);
}

Routine UIPageGacha_ResultList::UIInit() {
    const auto queue = ContentRoot->Stack().get<GetCreatureInfo>();
    // Without a queue the list stays empty, but the page and its buttons still come up.
    if (!queue) co_return;
    for (auto& got : queue->UnitDataList()) {
        if (!got->charaInfo) continue;
        auto* thumbnail = shownCopy(*_thumbnail, *_gridRoot->object()).get<UICommonObject_CharacterThumbnail>();
        // The mapper is given the page's loader, the one that LoadWait() waits for at the end.
        thumbnail->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*got->charaInfo, &Loader()));
        // The unit is captured by value, because `got` is only a reference within the loop and the
        // tap comes later.
        thumbnail->OnClick([this, unit = got->charaInfo](auto&) {
            if (!IsTouchEnable()) return;
            AppSound::PlaySE(AppSound::SEID::SELECT);
            UIPageCommon_ServantDetail::openServantDetail_charaInfo(*ContentRoot, unit, {});
        });
    }
    _gridRoot->reposition();
    co_await Loader().LoadWait();
}

/// It is there, and takes no touch yet: he has tapped through fifteen pictures, and neither button asks.
Routine UIPageGacha_ResultList::ShowUI() { co_await seconds(1); }

void UIPageGacha_ResultList::UIButtonClicked(UIButton& button) {
    auto tutorial = AppTutorialManager::Instance();
    // Buttons are told apart by their object names, so renaming one in the layout would leave it
    // without effect.
    if (button.name() == "btNext")
        tutorial->CallNextStep(*ContentRoot);
    else if (button.name() == "btRetry")
        tutorial->ReCallAPI(*ContentRoot,
                            [] { TQUISystemManager::setScreenChange(SCREEN_LIST::SHOP, {.isForceSamePage = true}); });
}
