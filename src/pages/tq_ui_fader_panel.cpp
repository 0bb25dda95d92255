/*
 * Plays the alpha tween to fill or clear the view and turns idle when it finishes, or at once
 * without a tween.
 */
#include "pages/tq_ui_fader_panel.hpp"

COMPONENT(TQUIFaderPanel)

void TQUIFaderPanel::onStart() {
    _twAlpha = get<engine::Tween>();
    if (!_twAlpha) return;
    _twAlpha->reset(_faderModeFill);
    _twAlpha->finished.subscribe(this, [this] { _faderIsIdle = true; });
}

void TQUIFaderPanel::setFaderModeFill(bool fill) {
    TQUIFaderObjectBase::setFaderModeFill(fill);
    if (_twAlpha)
        _twAlpha->play(fill);
    else
        _faderIsIdle = true;
}
