#pragma once
#include "engine/play/tween.hpp"
#include "pages/tq_ui_fader_object_base.hpp"

/// A panel that covers the view: the tween of its alpha, on the same object, fills and clears it.
class TQUIFaderPanel : public TQUIFaderObjectBase {
public:
    static void describe(Describe<TQUIFaderPanel>) {}
    void setFaderModeFill(bool fill) override;

protected:
    void onStart() override;

private:
    Handle<engine::Tween> _twAlpha;
};
