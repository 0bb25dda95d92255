// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "engine/draw/color.hpp"

/// A colour from three values up to 255.
constexpr engine::Color rgb(int r, int g, int b) { return {float(r) / 255, float(g) / 255, float(b) / 255, 1}; }

/// The colours of button labels.
struct COLOR_CODE_LIST {
    enum class COLOR { BLUE, PINK, ORANGE, ORANGE_REVERSE, ORANGE_NEW_TAB, GREY };

    static constexpr engine::Color LABEL_CENTER_ON = rgb(255, 255, 255), LABEL_CENTER_OFF = rgb(130, 130, 130),
                                   BLUE_BUTTON_LABEL_OUT_LINE_ON = rgb(30, 70, 145),
                                   BLUE_BUTTON_LABEL_OUT_LINE_OFF = rgb(10, 30, 60),
                                   PINK_BUTTON_LABEL_OUT_LINE_ON = rgb(155, 20, 155),
                                   PINK_BUTTON_LABEL_OUT_LINE_OFF = rgb(60, 10, 60),
                                   ORANGE_BUTTON_LABEL_OUT_LINE_ON = rgb(185, 70, 0),
                                   ORANGE_BUTTON_LABEL_OUT_LINE_OFF = rgb(75, 30, 0),
                                   GREY_BUTTON_LABEL_OUT_LINE_ON = rgb(60, 60, 60),
                                   GREY_BUTTON_LABEL_OUT_LINE_OFF = rgb(60, 60, 60);
};

/// Colours the label beside it after the button on the object above: as that is enabled or not.
class UILabelColorSetter : public Component {
public:
    static void describe(Describe<UILabelColorSetter>);
    /// Takes effect when the button changes next.
    void OutLineColor(COLOR_CODE_LIST::COLOR kind) { _outLineColor = kind; }

    void onStart() override;
    void onUpdate() override;

private:
    bool isButtonEnabled() const;
    void paint() const;
    COLOR_CODE_LIST::COLOR _outLineColor = COLOR_CODE_LIST::COLOR::BLUE;
    bool IsActive = false;
};
