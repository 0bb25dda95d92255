#pragma once
#include "core/game.hpp"
#include "engine/draw/rect.hpp"
#include "engine/ui/panel.hpp"

/// Sees the place in which a battle is fought. What it has painted is shown once a stage's camera takes it.
class MGCamera_Background : public Component {
public:
    static void describe(Describe<MGCamera_Background> d) { d.field("targetTex", &MGCamera_Background::targetTex); }
    void onCreate() override { targetTex->object()->setActive(false); }

    Handle<engine::UIPanel> targetTex;
};

/// The stage as a picture on the screen: where it lies there, and what is behind it.
class MGCamera_3d : public Component {
public:
    static void describe(Describe<MGCamera_3d> d) { d.field("Floor", &MGCamera_3d::_floor); }

    /// The part of the screen that a design of this size fills, whole and in the middle: in shares of its sides.
    engine::Rect calcAspect(float baseWidth, float baseHeight) const;
    /// Shows this behind the floor, in place of the last. None leaves it bare.
    void setBackground(Handle<engine::UIPanel> image);

private:
    Handle<engine::UIPanel> _floor, backgroundImageTex;
};
