/*
 * Plays the motions of a list's cells in a staggered order, driven by a state. `Open` and `Close`
 * only set the state; subscriptions made in the constructor answer by running `play` with the
 * matching sequence. `play` waits for all motions, calls the finishing callback, then turns idle
 * after opening or lets go of the list after closing.
 */
#include "ui/lists/scroll_cell_animator.hpp"
#include "engine/sources.hpp"
#include <algorithm>
#include <stdexcept>

// Checked while the members are initialised, because `_running` is made from the generator's owner
// right there.
static std::shared_ptr<ScrollCellGenerator> present(std::shared_ptr<ScrollCellGenerator> generator) {
    if (!generator) throw std::invalid_argument("scrollCellGeneratorがnullです");
    return generator;
}

ScrollCellAnimator::ScrollCellAnimator(std::shared_ptr<ScrollCellGenerator> generator,
                                       std::function<void(IScrollableCell&)> init, Order openOrder, Order closeOrder,
                                       Motion openMotion, Motion closeMotion, std::function<void()> onFinishOpen,
                                       std::function<void()> onFinishClose, float delaySec)
    : _scrollCellGenerator(present(std::move(generator))),
      _open{std::move(openOrder), std::move(openMotion), std::move(onFinishOpen)},
      _close{std::move(closeOrder), std::move(closeMotion), std::move(onFinishClose)}, _delaySec(delaySec),
      _running(&_scrollCellGenerator->owner()) {
    struct {
        bool there;
        const char* fault;
    } parts[] = {{bool(_open.order), "openAnimationOrderSelectorがnullです"},
                 {bool(_close.order), "closeAnimationOrderSelectorがnullです"},
                 {bool(_open.motion), "openAnimationAppliedObservableSelectorがnullです"},
                 {bool(_close.motion), "closeAnimationAppliedObservableSelectorがnullです"}};
    for (auto& part : parts)
        if (!part.there) throw std::invalid_argument(part.fault);
    if (init)
        for (auto cell : _scrollCellGenerator->CellList()) init(*cell);
    // `take(1)` is what lets each sequence play only once, however often its state is set.
    auto playOnce = [this](Sequence& sequence, STATE start) {
        _stateProperty.filter([start](STATE now) { return now == start; })
            .take(1)
            .subscribe(&_running, [=, this, &sequence] { _running.run(play(sequence, start)); });
    };
    playOnce(_open, STATE::OPEN);
    playOnce(_close, STATE::CLOSE);
}

Routine ScrollCellAnimator::play(Sequence& sequence, STATE start) {
    std::vector<std::pair<float, IScrollableCell*>> cells;
    for (auto cell : _scrollCellGenerator->CellList()) cells.emplace_back(sequence.order(*cell), cell);
    // Stable, so cells with equal keys keep the generator's order.
    std::ranges::stable_sort(cells, {}, &std::pair<float, IScrollableCell*>::first);
    std::vector<Observable<engine::Unit>> motions;
    // With a delay of 0.03 s the fourth cell starts after 0.09 s. `defer` asks for the motion only
    // then, and the handle tells whether the cell still exists.
    for (std::size_t i = 0; i < cells.size(); ++i)
        motions.push_back(
            engine::defer([&sequence, cell = cells[i].second, object = Handle(cells[i].second->GetTransform())] {
                return object ? sequence.motion(*cell) : engine::nothing();
            }).startAfter(_delaySec * i));
    co_await engine::merge(motions);
    const Handle running(&_running);
    // Moved into a local first: the callback may destroy this animator, and must not be destroyed
    // with it while it runs. `running` was taken beforehand for the same reason.
    if (auto finished = std::move(sequence.finished)) finished();
    if (!running) co_return; // that has disposed of it, or destroyed it
    // An opening that finishes after `Close` was called finds the state at `CLOSE` and leaves it
    // alone.
    if (start == STATE::CLOSE)
        Dispose();
    else if (State() == STATE::OPEN)
        _stateProperty = STATE::IDLE;
}

// Ends the scope in which `play` itself runs, so `play` does nothing after calling it. If nobody
// else holds the generator, its destructor then destroys the cells.
void ScrollCellAnimator::Dispose() {
    _running.end();
    _scrollCellGenerator.reset();
}
