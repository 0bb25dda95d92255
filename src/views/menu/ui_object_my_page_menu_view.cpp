/*
 * Runs the strip of cards and the opening of one of them. While the strip moves, `onUpdate()`
 * sizes the cards by their distance from the middle, and `showCentered()` lights the centred one
 * with its dot. Opening hides the real card and moves a copy of it; closing brings the copy back
 * and destroys it. `openingCellType` changes at the call, while the motions run one after another
 * through `_transition`, and observers are told when a motion has ended.
 */
#include "views/menu/ui_object_my_page_menu_view.hpp"
#include "app/app_sound.hpp"
#include "engine/play/animator.hpp"
#include "engine/play/ease.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/ui/wrap_content.hpp"
#include "ui/widgets/page_dot.hpp"
#include "views/menu/menu_cells.hpp"
#include <stdexcept>

using View = UIObject_MyPageMenuView;
COMPONENT(UIObject_MyPageMenuView)

void View::describe(Describe<View> d) {
    d.field("expeditionCell", &View::expeditionCell)
        .field("heroesCell", &View::heroesCell)
        .field("pvpMenuCell", &View::pvpMenuCell)
        .field("intrasquadGameCell", &View::intrasquadGameCell)
        .field("shopCell", &View::shopCell)
        .field("watchingGameCell", &View::watchingGameCell)
        .field("stageMakerCell", &View::stageMakerCell)
        .field("animationTargetSampleCell", &View::animationTargetSampleCell)
        .field("parentWrapContent", &View::parentWrapContent)
        .field("centerOnChild", &View::centerOnChild)
        .field("parentPanel", &View::parentPanel)
        .field("copyPanel", &View::copyPanel)
        .field("scrollRoot", &View::scrollRoot)
        .field("pageMarkGrid", &View::pageMarkGrid)
        .field("disableTargetList", &View::disableTargetList);
}

void View::SetMenuInfo(const API_user_mainPage::menuInfo& menu) {
    pvpMenuCell->get<UIObject_MyPagePvPMenuCell>()->SetCellInfo(menu.PvPCellInfo);
    expeditionCell->get<UIObject_ExpeditionCell>()->SetCellInfo(menu.ExpeditionCellInfo);
    heroesCell->get<UIObject_HeroesCell>()->SetCellInfo(menu.HerosCellInfo);
    shopCell->get<UIObject_ShopCell>()->SetCellInfo(menu.ShopCellInfo);
    intrasquadGameCell->get<UIObject_IntrasquadGameCell>()->SetCellInfo(menu.IntrasquadCellInfo);
    watchingGameCell->get<UIObject_WatchingGameCell>()->SetCellInfo(menu.WatchingCellInfo);
    stageMakerCell->get<UIObject_StageMakerCell>()->SetCellInfo(menu.MakerCellInfo);
}

std::array<View::Cell, 7> View::CellList() const {
    return {intrasquadGameCell, watchingGameCell, shopCell, pvpMenuCell, expeditionCell, heroesCell, stageMakerCell};
}

View::Cell View::GetCellFromType(MENU_CELL_TYPE type) const {
    // Follows the order of `MENU_CELL_TYPE`, with an empty handle for `NONE`: `SHOP` is 5 and
    // finds `shopCell`. A change to the enum needs the same change here.
    const Cell byType[] = {{},       expeditionCell,   heroesCell,    pvpMenuCell, intrasquadGameCell,
                           shopCell, watchingGameCell, stageMakerCell};
    // The cast turns a negative value into a huge one, so a single comparison catches both ends.
    if (std::size_t(type) >= std::size(byType)) throw std::invalid_argument("タイプの指定が不正です");
    return byType[int(type)];
}

// ---- the strip

void View::onStart() {
    centerOnChild->centered.subscribe(this, [this] { showCentered(); });
    // Not for the first one, which nobody chose.
    centerOnChild->centered.skipUntil(engine::afterFrames(1)).subscribe(this, [] {
        AppSound::PlaySE(AppSound::SEID::DIALOG_OPEN);
    });
}

void View::onUpdate() {
    // The middle in the coordinates of the strip's content: a clip offset of 900 with the content
    // at 100 gives 800, so a card at 1200 stands 400 away.
    const float middle = parentPanel->clipOffset().x - parentWrapContent->object()->position().x;
    for (auto& cell : CellList())
        cell->setDistance(cell->object()->position().x - middle, parentWrapContent->itemSize());
}

void View::showCentered() {
    // Dots and cards are walked in step without a check for the end, so the grid must hold at
    // least as many dots as `CellList()` has cells, in the same order.
    auto dot = pageMarkGrid->children().begin();
    for (auto& cell : CellList()) {
        const bool lit = cell->object() == centerOnChild->centeredObject();
        cell->setLit(lit);
        lit ? cell->PlayMaskEffect() : cell->StopMaskEffect();
        lightDot(*(*dot++)->get<UISprite>(), lit);
    }
}

void View::SetPickUpCell(MENU_CELL_TYPE type) {
    const Cell cell = GetCellFromType(type);
    if (!cell) return;
    centerOnChild->centerOn(cell->object(), true);
    scrollRoot->setEnabled(false);
    // Sizes the cards for the new place at once, without waiting for the next update.
    onUpdate();
}

// ---- a cell opens and closes

void View::OpenCell(MENU_CELL_TYPE type) {
    // Both checks stand before any change, so a throw leaves the view as it was.
    if (IsOpen()) throw std::logic_error("既に開いているセルが存在します");
    const Cell cell = GetCellFromType(type);
    if (!cell) throw std::invalid_argument("タイプの指定が不正です");
    // From here `IsOpen()` is true, though the card may still be waiting for an earlier one to
    // close.
    openingCellType = type;
    _transition = run(open(cell, _transition));
}

void View::CloseOpenningCell() {
    if (!IsOpen()) throw std::logic_error("開いているセルがありません");
    // The type is reset at once, so `OpenCell()` is allowed again while the card is still closing;
    // the new motion then waits for this one.
    _transition = run(close(GetCellFromType(std::exchange(openingCellType, MENU_CELL_TYPE::NONE)), _transition));
}

/// A copy is only looked at.
static bool isSeen(const Component& part) {
    // Leaves out buttons and touch areas, so the copy takes no input through them, and animators,
    // which could play against the poses set each frame.
    return !dynamic_cast<const UIButton*>(&part) && !dynamic_cast<const UITouchArea*>(&part) &&
           !dynamic_cast<const Animator*>(&part);
}

Routine View::open(Cell cell, engine::Running before) {
    // There is a single `animatingCell`, so the motion before must have destroyed its copy first.
    co_await before;
    cell->StopMaskEffect();
    Object* copy = cell->object()->copy(*copyPanel->object(), &isSeen);
    // The copy has another parent, so it is put back over the card that it replaces before the
    // motion starts.
    copy->setWorldPosition(cell->object()->worldPosition());
    // The same amount for every panel lifts the copy and keeps the order within it: depths 10 and
    // 12 become 510 and 512.
    for (auto* panel : copy->all<UIPanel>()) panel->setDepth(panel->depth() + 500);
    animatingCell = copy->get<UIObject_MyPageMenuCellBase>();
    for (auto& each : CellList()) each->setLit(false);
    cell->object()->setActive(false);

    co_await moveCopy(animationTargetSampleCell, 0.5, false);
    // The neighbours go after the motion, so they stay in view behind the growing copy.
    showOthers(cell, false);
    _opened.next();
}

Routine View::close(Cell cell, engine::Running before) {
    co_await before;
    showOthers(cell, true);
    co_await moveCopy(cell, 0.2, true);
    animatingCell->object()->destroy();
    // The real card takes over where the copy ended. `showCentered()` then restores the light and
    // the effect that `open()` had taken away.
    cell->object()->setActive(true);
    showCentered();
    _closed.next();
}

Routine View::moveCopy(Cell to, double time, bool faceComes) {
    // The start is fixed, but the target's pose is read anew each frame, as the target may move
    // meanwhile. The loop takes at least one frame, even with a very short time.
    const auto from = animatingCell->pose();
    const double start = frames().time;
    for (float done = 0; done < 1;) {
        co_await nextFrame();
        // Capped at 1, so a late frame still ends on the target. With 0.125 of 0.5 seconds gone,
        // `done` is 0.25: the pose is 0.4375 of the way, while a leaving face has lost less than
        // 0.02 of its alpha.
        done = float(std::min((frames().time - start) / time, 1.0));
        animatingCell->setPose(from, to->pose(), ease(engine::Ease::OutQuad, done));
        const float faded = ease(engine::Ease::InCubic, done);
        animatingCell->setFaceAlpha(faceComes ? faded : 1 - faded);
    }
}

void View::showOthers(Cell opened, bool shown) {
    // The opened card is left out because `open()` and `close()` switch it themselves; shown here,
    // it would appear beside its copy.
    for (auto& cell : CellList())
        if (cell.get() != opened.get()) cell->object()->setActive(shown);
    for (auto& target : disableTargetList) target->setActive(shown);
}
