/*
 * Shows the detail of the queue's current unit once, then moves the queue on and lets
 * presentDrawnUnit choose between the next movie and the end.
 */
#include "features/shop/draw/ui_page_gacha_result.hpp"
#include "features/shop/doors/present_drawn_unit.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/navigation/bars.hpp"
#include "views/arrival/get_creature_info.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

COMPONENT(UIPageGacha_Result)

Routine UIPageGacha_Result::UIInit() {
    hideBars();
    co_return;
}

Routine UIPageGacha_Result::ShowUI() { return get<Tweener>()->PlayAndEndWait("WhiteIn"); }

bool UIPageGacha_Result::OnStateIdle_OtherPageOpenCheck() {
    const auto queue = ContentRoot->Stack().get<GetCreatureInfo>();
    if (!queue) return presentDrawnUnit(*ContentRoot);
    // The exchange stands first so that the flag is set even if there is no unit. On the next
    // check the detail is skipped and the queue advances; it also advances at once if the detail
    // doesn't open.
    if (const auto got = queue->GetCurrentUnitData(); !std::exchange(_isPageChange, true) && got && got->charaInfo) {
        showFromBefore(*got);
        if (UIPageCommon_ServantDetail::openServantDetail_getResult(*ContentRoot, got, {.isPlayLvUpAnimation = true}))
            return true;
    }
    queue->SetNextUnit();
    return presentDrawnUnit(*ContentRoot);
}
