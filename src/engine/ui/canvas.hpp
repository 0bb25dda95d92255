#pragma once
#include "engine/draw/text.hpp"
#include "engine/world.hpp"

namespace engine {

class UIPanel;

/// The page's units on the screen: `height` of them from top to bottom, the origin in the middle, y up.
class Canvas {
public:
    Canvas(World&, Renderer&, Pictures&, Fonts&, float height = 1136);
    ~Canvas();
    /// Once a frame, after the world's step. Builds only panels in which something changed.
    void draw();
    /// The topmost widget with a touch area there.
    Object* pick(float x, float y);

    static Canvas* now;
    World& world;
    Renderer& renderer;
    Pictures& pictures;
    Fonts& fonts;
    float height;
    float unit; ///< pixels a page unit
    int built = 0;
    std::vector<UIPanel*> panels;
    bool resort = false;

private:
    void settle(Object&, UIPanel*);
};

} // namespace engine
