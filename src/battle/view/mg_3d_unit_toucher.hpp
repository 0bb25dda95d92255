#pragma once
#include "battle/view/stage/field_place.hpp"
#include "core/game.hpp"
#include "engine/ui/double_click.hpp"

class UIPageMainGame;

/// A short tap on a unit of either field opens its detail; a later one closes it, and so does one anywhere else.
class MG3DUnitToucher : public Component {
public:
    void onUpdate() override;

private:
    void tap(FieldPlace, UIPageMainGame&);
    void closeDetail(UIPageMainGame&);

    bool isTouchCharaIconDetail = false; ///< the detail was opened here
    std::optional<FieldPlace> _tapped;   ///< last
    std::optional<Vec2> _closedAt;       ///< where he tapped last, if that closed the detail and hit no card
    engine::DoubleClick _taps;
    double _elapsed = 0;
    bool _wasRefused = false; ///< the field took no touches when this one began, or since
    bool _hasEnded = false;   ///< a finger was lifted in the last frame
};
