#pragma once
#include "engine/affine.hpp"
#include "engine/draw/ray.hpp"
#include "engine/draw/texture.hpp"
#include "engine/ui/sheet.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

class Canvas;
struct ColorFilter;
class Screen;

/// Draws the widgets below its object, as far as the next panels, in one piece: it is moved, scrolled, clipped and
/// faded without painting them again.
class UIPanel : public Component {
public:
    static void describe(Describe<UIPanel>);

    /// Panels with a lower depth lie below, wherever they stand in the tree; of equal ones, the earlier there.
    int depth() const { return _depth; }
    void setDepth(int depth) { set(_depth, depth); }
    /// Is it drawn before the other, and touched after it?
    bool liesBelow(const UIPanel& other) const;

    /// Panels below its object fade with it.
    float alpha() const { return _alpha; }
    void setAlpha(float alpha) { set(_alpha, alpha); }

    /// Shows only what lies in a box round its object's place, as does every panel below it. No size: no clip.
    void setClip(Vec2 size, Vec2 offset = {}) { set(_clipSize, size), set(_clipOffset, offset); }
    Vec2 clipSize() const { return _clipSize; }
    Vec2 clipOffset() const { return _clipOffset; }
    /// Over how many units the sides of that box fade: left and right, top and foot.
    void setSoftness(Vec2 softness) { set(_softness, softness); }
    Vec2 softness() const { return _softness; }
    /// A picture that is laid over the clip's box: what it leaves clear isn't shown.
    void setMask(std::shared_ptr<Texture> mask) { set(_mask, std::move(mask)); }

    /// Does the clip, with those of the panels above, leave this point of the page?
    bool shows(Vec2 page) const;
    /// Where a point of the page lies on a flat thing in this panel, which stands at `place` in the tree.
    virtual Ray::Hit meet(const Affine& place, Vec2 page) const;

    /// What happens to all that lies below this panel on the screen: mostly nothing.
    virtual const ColorFilter* filter() const { return nullptr; }

    void onWritten() override;
    void onDestroy() override;
    UIPanel* panel() override { return this; }

protected:
    friend class Canvas;

    /// How the plane in which widgets are painted comes to the screen.
    virtual Matrix view(const Screen&, float paintedPixels) const;
    /// How many pixels a unit of its own is on the screen. Signs are printed for it: when it changes for good, the
    /// panel is painted anew.
    virtual float pixels(const Screen&) const;
    /// Does it lie flat on the page? Then painted places are whole pixels. Else it is seen from somewhere: what a unit
    /// is there, in pixels, and how far away.
    virtual bool flat() const { return true; }
    virtual float pixelsAt(Vec3, const Screen&) const { return 1; }
    virtual float distance(Vec3) const { return 0; }

    template <class V> void set(V& field, V value) {
        if (!(field == value)) field = std::move(value), onWritten();
    }

private:
    struct Item {
        UIWidget* widget;
        Affine at;
        float alpha, distance;
        int order;
    };
    bool isStale(const Screen&);
    static void sort(std::vector<Item>&);
    void collect(const Object&, const Affine&, float alpha, std::vector<Item>&) const;
    void paint(Painter&, GlyphSheet&, const Screen&);
    void place(const Screen&);
    Clip clip(const Screen&) const;

    int _depth = 0;
    bool _opaque = false; ///< nothing shines through: while it fills the screen unfaded, the panels below aren't drawn
    float _alpha = 1;
    Vec2 _clipSize, _clipOffset, _softness;
    std::shared_ptr<Texture> _mask;

    Sheet _sheet;
    float _paintedPixels = 0, _lastPixels = 0; ///< a unit's size, when it was painted and in the last frame
    bool _stale = true;
    Canvas* _canvas = nullptr;
};

} // namespace engine
