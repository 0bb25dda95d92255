#pragma once
#include "engine/draw/color_filter.hpp"
#include "engine/draw/glyph_sheet.hpp"
#include "engine/draw/renderer.hpp"
#include "engine/draw/screen.hpp"
#include "engine/ui/painter.hpp"
#include "engine/world.hpp"

namespace engine {

class UIPanel;

/// Shows the panels of a world on a screen or in a picture.
class Canvas {
public:
    explicit Canvas(World&, Screen = {});
    ~Canvas();
    Canvas(const Canvas&) = delete;

    const Screen& screen() const { return _screen; }
    void setScreen(const Screen&);

    /// Once a frame, after the world's step: paints the panels in which something changed. False when nothing did that
    /// can be seen: the last frame can stay.
    bool update();
    /// Draws the panels to the window, or to a target as large as the screen.
    void draw();
    void draw(const Frame&, const Clip::Sides& area = Clip::Sides::everything);

    /// All panels that were shown so far, the lowest first.
    const std::vector<UIPanel*>& panels() const { return _panels; }

    int painted = 0; ///< panels so far, for tests
    Renderer renderer;
    GlyphSheet glyphs;

private:
    friend class UIPanel;
    struct Layer {
        const UIPanel* panel = nullptr;
        const Object* fader = nullptr;
        float alpha = 1;
        bool filters = false;
        bool operator==(const Layer&) const = default;
    };

    void settle(Object&, UIPanel*);
    void paint();
    /// Can nothing below it be seen?
    bool hides(const UIPanel&) const;
    /// Do the panels that are shown make another picture than when this was last asked?
    bool looksOtherwise();

    World& _world;
    Screen _screen;
    std::vector<UIPanel*> _panels, _shown;
    std::vector<Layer> _layers; ///< as the last frame had them
    Painter _painter;
    std::vector<Clip::Sides> _areas;     ///< that look otherwise than in the window
    std::unique_ptr<RenderTarget> _kept; ///< what the window shows, while only parts of it change
    bool _keeps = false;
    ColorFilterPasses _filters;
    std::unique_ptr<RenderTarget> _scenes[2]; ///< for what is filtered
    unsigned _context = 0;
};

} // namespace engine
