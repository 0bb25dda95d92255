// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

/// Lets a texture run through its widget without end: clouds, mist, water.
class Effect_FieldUVScroll : public Component {
public:
    static void describe(Describe<Effect_FieldUVScroll>);
    void onUpdate() override;

private:
    float _scrollSpeed = 0.5f; ///< widths of the texture in a second
    Handle<UITexture> _targetTexture;
};
