#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// A button with two faces. Its owner says which one shows, also at first; a face may lack its picture or its text.
class UICommonObject_OnOffButton : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_OnOffButton>);

    bool isOn() const { return _isOn; }
    void SetOn() { SetBool(true); }
    void SetOff() { SetBool(false); }
    void SetBool(bool on);

private:
    Handle<UISprite> _spriteOn, _spriteOff;
    Handle<UILabel> _labelOn, _labelOff;
    bool _isOn = true;
};
