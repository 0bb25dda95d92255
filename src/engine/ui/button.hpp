#pragma once
#include "engine/ui/double_click.hpp"
#include "engine/ui/event.hpp"
#include "engine/ui/sprite.hpp"
#include "engine/ui/touchable.hpp"

namespace engine {

class UILabel;

/// Something to tap. It sinks while it is pressed, with all that stands on it; disabled, it lies flat and grey.
///
/// Its picture may have others beside it in the atlas: "ok" or "ok-normal" has "ok-pressed" and "ok-disabled". One that
/// hasn't is tinted.
class UIButton : public Component, public UITouchable {
public:
    static void describe(Describe<UIButton>);

    UIEvent<UIButton> clicked;
    /// The one whose click is being told now.
    static UIButton* current() { return UIEvent<UIButton>::teller(); }

    /// A disabled one takes touches and does nothing. It looks so, until `setState` says otherwise.
    void setEnabled(bool);
    enum class State { Normal, Hover, Pressed, Disabled };
    State state() const { return _state; }
    void setState(State);

    /// What it shows: the widget of its object, or else the first below.
    UIWidget* target() const;
    void setTarget(UIWidget*);
    /// The name of its picture when nothing happens.
    std::string normalSprite() const;
    void setNormalSprite(std::string);

    void setNormalColor(Color);

    /// One that switches something on and off again takes a double click as one.
    void setSwitches(bool switches) { _switches = switches; }

    void onCreate() override;
    void onDisable() override;
    void onHover(bool over) override;
    void onPress(bool down) override;
    void onClickLost() override;
    void onClick() override;
    bool takesClick() const override;

private:
    struct Dimmed {
        Handle<UILabel> label;
        Color color;
        float outline;
    };
    bool show();
    void dim(bool);
    void sink();
    void rise();
    void shift(float by);

    mutable Handle<UIWidget> _target;
    mutable std::string _sprite;
    std::string _pressedSprite, _disabledSprite;
    Color _normal, _pressed{1, 0.88f, 0.66f, 1}, _disabled{0.5f, 0.5f, 0.5f, 1};
    State _state = State::Normal;
    bool _known = false; ///< the colour that its target had at first
    std::vector<Dimmed> _dimmed;
    std::vector<Handle<Object>> _sunk;
    float _depth = 0; ///< how far they are sunk
    bool _switches = false;
    DoubleClick _clicks;
    Subscription _rising;
};

} // namespace engine
