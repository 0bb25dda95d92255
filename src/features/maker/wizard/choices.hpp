#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

/// One of a row of buttons, of which one is chosen. Its object's name begins with that of its row.
class UIObject_StageMakerButton : public Component {
public:
    static void describe(Describe<UIObject_StageMakerButton>);
    int Value() const { return _value; }
    void SetOn(bool isOn);

private:
    int _value = 0;
};

/// An item or a tag, of which several can be ticked.
class UIObject_StageMakerItem : public Component {
public:
    static void describe(Describe<UIObject_StageMakerItem>);

    int ItemCode = 0;
    UISprite& ItemSprite() const;
    bool IsCheck() const;
    void setCheck(bool isChecked);
    void setButtonEnable(bool);

    /// Of all at or below this object: the codes of those that are ticked, in their order; and ticks just these.
    static std::vector<int> CheckedCodes(const Object&);
    static void CheckCodes(const Object&, const std::vector<int>& codes);

private:
    Handle<UISprite> _itemSprite;
    Handle<Object> _checkSprite;
};
