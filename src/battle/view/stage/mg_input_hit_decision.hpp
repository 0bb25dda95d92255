// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "engine/ui/touchable.hpp"

/// Remembers whether its widget is pressed, and what is dragged over it.
class MGInput_HitDecision : public Component, public engine::UITouchable {
public:
    bool IsDown = false;
    Handle<Object> DragObject;

private:
    void onPress(bool isDown) override { IsDown = isDown; }
    void onDragOver(Object& dragged) override { DragObject = &dragged; }
    void onDragOut(Object&) override { DragObject = {}; }
};
