#pragma once
#include "core/game.hpp"
#include "engine/ui/readable.hpp"

/// On a button of a page that is to be read: this one may be tapped through all the same.
struct UIObject_LeadsOn : Component, engine::UIReadable {
    double readFrom() const override { return 0; }
};
