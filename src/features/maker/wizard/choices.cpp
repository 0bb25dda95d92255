#include "features/maker/wizard/choices.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/sprite.hpp"
#include <algorithm>

COMPONENT(UIObject_StageMakerButton)
COMPONENT(UIObject_StageMakerItem)

void UIObject_StageMakerButton::describe(Describe<UIObject_StageMakerButton> d) {
    d.field("_value", &UIObject_StageMakerButton::_value);
}

void UIObject_StageMakerButton::SetOn(bool isOn) {
    constexpr const char *BUTTON_ON = "StageMakerScreen_btn_03", *BUTTON_OFF = "StageMakerScreen_btn_04";
    get<UIButton>()->setNormalSprite(isOn ? BUTTON_ON : BUTTON_OFF);
}

void UIObject_StageMakerItem::describe(Describe<UIObject_StageMakerItem> d) {
    d.field("_itemCode", &UIObject_StageMakerItem::ItemCode)
        .field("_itemSprite", &UIObject_StageMakerItem::_itemSprite)
        .field("_checkSprite", &UIObject_StageMakerItem::_checkSprite);
}

UISprite& UIObject_StageMakerItem::ItemSprite() const { return *_itemSprite; }
bool UIObject_StageMakerItem::IsCheck() const { return _checkSprite->active(); }
void UIObject_StageMakerItem::setCheck(bool isChecked) { _checkSprite->setActive(isChecked); }

void UIObject_StageMakerItem::setButtonEnable(bool isEnabled) {
    get<UIButton>()->setEnabled(isEnabled);
    _itemSprite->setAlpha(isEnabled ? 1 : 0.4f);
}

std::vector<int> UIObject_StageMakerItem::CheckedCodes(const Object& root) {
    std::vector<int> codes;
    for (auto* item : root.all<UIObject_StageMakerItem>())
        if (item->IsCheck()) codes.push_back(item->ItemCode);
    return codes;
}

void UIObject_StageMakerItem::CheckCodes(const Object& root, const std::vector<int>& codes) {
    for (auto* item : root.all<UIObject_StageMakerItem>()) item->setCheck(std::ranges::count(codes, item->ItemCode));
}
