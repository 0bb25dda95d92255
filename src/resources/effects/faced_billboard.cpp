/*
 * Looks up the stage's camera once, at the start, and lets it face the object every frame.
 */
#include "resources/effects/faced_billboard.hpp"
#include "engine/ui/stage.hpp"

COMPONENT(facedBillboard)

void facedBillboard::onStart() {
    if (auto stage = object()->above<engine::UIStage>()) targetCamera = stage->camera();
}

void facedBillboard::onUpdate() {
    if (targetCamera) targetCamera->face(*object());
}
