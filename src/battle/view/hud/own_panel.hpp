#pragma once
#include "core/game.hpp"
#include "engine/ui/panel.hpp"

/// A panel for something that is made in the midst of a page and moves: it lies right above the panel that it is made
/// in. Its texts are printed once, however it grows and shrinks.
class MGObject_OwnPanel : public engine::UIPanel {
public:
    static void describe(Describe<MGObject_OwnPanel> d) { d.base<engine::UIPanel>(); }
    void onCreate() override {
        if (auto* outer = object()->parent()->above<engine::UIPanel>()) setDepth(outer->depth());
    }
};
