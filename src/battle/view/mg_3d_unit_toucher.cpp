#include "battle/view/mg_3d_unit_toucher.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "engine/ui/pointer.hpp"

COMPONENT(MG3DUnitToucher)

// It is older than the stage, and so hears of the finger a frame after it.
void MG3DUnitToucher::onUpdate() {
    constexpr double longestTap = 0.3;
    const auto stage = MGManager::Stage();
    const auto page = stage ? MGManager::Page<UIPageMainGame>() : nullptr;
    if (!page) return;
    const bool hasEnded = std::exchange(_hasEnded, Pointer::of(*this).lifted());
    auto& touch = stage->touch();
    const bool isRefused = !page->IsCan3DTouch() || !stage->isCameraAtRest(); // a bar may have left below the finger
    _wasRefused |= isRefused;
    if (touch.isDragNow()) {
        _elapsed += frames().delta;
        return;
    }
    if (touch.tapped() && _elapsed < longestTap && !_wasRefused) {
        tap(*touch.tapped(), *page);
    } else if (hasEnded && !touch.isDragEndNow() && isTouchCharaIconDetail) {
        _taps.add(frames().unscaledTime), _tapped.reset();
        _closedAt = Pointer::of(*this).start();
        closeDetail(*page);
    }
    _elapsed = 0;
    _wasRefused = isRefused;
}

void MG3DUnitToucher::tap(FieldPlace place, UIPageMainGame& page) {
    const bool isSecond = _taps.isSecond(frames().unscaledTime);
    _taps.add(frames().unscaledTime);
    const auto closedAt = std::exchange(_closedAt, {});
    const bool isUncovered =
        closedAt && (Pointer::of(*this).start() - *closedAt).length() <= engine::DoubleClick::slips;
    if ((std::exchange(_tapped, place) == place || isUncovered) && isSecond) return;
    const int deckId = MGManager::StageInfo().getCharaID(place.index, place.isEnemy);
    const MGChrParam* unit = MGManager::BattleInfo().getFieldChrParam(deckId, place.isEnemy);
    if (!unit || unit->IsDead() || (page.GetDetailActive() && page.GetEqualDetail(*unit))) return closeDetail(page);
    isTouchCharaIconDetail = true;
    if (unit->IsEnemy()) MGManager::PlaySound("RES_ID_SE_UI_BUTTON_SELECTING");
    page.SetSkillDetail(*unit);
}

void MG3DUnitToucher::closeDetail(UIPageMainGame& page) {
    isTouchCharaIconDetail = false;
    if (page.GetDetailActive()) page.DeleteSkillDetail();
}
