#pragma once
#include "battle/view/stage/field_place.hpp"

/// What a finger does on the stage, from frame to frame. A drag starts at the first panel that it reaches, wherever it
/// came down.
class MGTouchRecord {
public:
    /// The finger is at this point of the floor, over this panel or none.
    void hold(engine::Vec3 floor, std::optional<FieldPlace> panel);
    /// No finger is there.
    void lift();

    std::optional<FieldPlace> dragStart() const { return _start; }
    /// The panel under the finger, or where it was lifted.
    std::optional<FieldPlace> dragEnd() const { return _end; }
    bool isDragNow() const { return _start && !_isDragEndNow; }
    /// For the one frame in which it was lifted.
    bool isDragEndNow() const { return _isDragEndNow; }
    /// In that frame: the panel, if it was lifted where it started.
    std::optional<FieldPlace> tapped() const { return _isDragEndNow && _start == _end ? _end : std::nullopt; }

    engine::Vec3 touchWorldPos() const { return _floor; }
    /// Is it over the player's field, or close round it?
    bool touchFieldIsPlayerArea() const;

private:
    std::optional<FieldPlace> _start, _end;
    engine::Vec3 _floor;
    bool _isDragEndNow = false;
};
