#pragma once
#include "engine/ui/painter.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// What is drawn, clipped and moved as one: its own motion, scroll and fade rebuild nothing.
class UIPanel : public Component {
public:
    static void describe(Describe<UIPanel> d);
    void onCreate() override;
    void onDestroy() override;
    void onWritten() override;
    UIPanel* panel() override { return this; }
    int depth = 0;
    float alpha = 1;
    Vec2 clipSize, clipOffset, softness; ///< no size: no clip
    std::string mask;                    ///< its alpha clips too, laid over the clip rectangle

protected:
    friend class Canvas;
    virtual bool flat() const { return true; }
    virtual Matrix matrix(float& scale);
    virtual float pixelsAt(const Affine&) const { return _made; }
    virtual float distance(const Affine&) const { return 0; }
    void build();
    void collect(Object&, const Affine&, float alpha, bool top);
    void show(Renderer&);
    Affine world() const;
    struct Item {
        UIWidget* widget;
        Affine at;
        float alpha, far;
    };
    bool _dirty = true;
    float _made = 0, _last = 0;
    Mesh _mesh;
    std::vector<Painter::Batch> _batches;
};

} // namespace engine
