#pragma once
#include "ui/lists/scroll_cell_generator.hpp"
#include <functional>

/// Lets the cells of a list come in one after another, and go again. When the last cell has gone it lets go of the
/// list, which is disposed unless somebody else holds it.
class ScrollCellAnimator {
public:
    enum class STATE { INIT, OPEN, IDLE, CLOSE };
    using Order = std::function<float(IScrollableCell&)>;
    /// Plays a cell's motion, and ends with it.
    using Motion = std::function<Observable<engine::Unit>(IScrollableCell&)>;

    /// `init` prepares each cell. The cells come in the order of their keys, each `delaySec` after the one before.
    /// Throws `std::invalid_argument` for what is missing.
    ScrollCellAnimator(std::shared_ptr<ScrollCellGenerator>, std::function<void(IScrollableCell&)> init,
                       Order openOrder, Order closeOrder, Motion openMotion, Motion closeMotion,
                       std::function<void()> onFinishOpen = {}, std::function<void()> onFinishClose = {},
                       float delaySec = 0.03f);
    ~ScrollCellAnimator() { Dispose(); }
    ScrollCellAnimator(const ScrollCellAnimator&) = delete;

    STATE State() const { return _stateProperty.get(); }
    const Observable<STATE>& OnChangeStateAsObservable() const { return _stateProperty; }

    /// Each plays once. What has been closed doesn't open.
    void Open() {
        if (State() == STATE::INIT) _stateProperty = STATE::OPEN;
    }
    void Close() { _stateProperty = STATE::CLOSE; }
    /// Ends where it is, without a word.
    void Dispose();

    /// The list, until it has gone.
    ScrollCellGenerator* Generator() const { return _scrollCellGenerator.get(); }

private:
    struct Sequence {
        Order order;
        Motion motion;
        std::function<void()> finished;
    };
    Routine play(Sequence& sequence, STATE start);

    std::shared_ptr<ScrollCellGenerator> _scrollCellGenerator;
    Sequence _open, _close;
    float _delaySec;
    ReactiveProperty<STATE> _stateProperty{STATE::INIT};
    Scope _running;
};
