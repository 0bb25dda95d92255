#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"

/// A tab of `UICommonObject_TabList4`. "Enabled" is one that leads elsewhere: the current tab is the one that isn't.
/// Both can be pressed.
class UICommonObject_Tab4 : public TQCustomBehaviour {
public:
    static void describe(Describe<UICommonObject_Tab4>);

    void InitButton(std::string title, bool isEnable);
    void ChangeStatus(bool isEnable);
    bool IsEnable() const { return _isEnable; }
    /// It can't be pressed any more. A text that isn't empty takes the title's place.
    void DisableButton(std::string text = {});

    /// The title's colours, from the next change on.
    engine::Color _enableTextColor, _dsableTextColor{195 / 255.f, 180 / 255.f, 160 / 255.f, 1};
    engine::Color _buttonDsableTextColor{0.75f, 0.75f, 0.75f, 1};

private:
    Handle<UILabel> _titleLabel;
    Handle<Object> _enableBorder, _disableBorder;
    bool _isEnable = true;
};
