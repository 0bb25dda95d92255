#include "ui/widgets/ui_common_object_tab4.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"

COMPONENT(UICommonObject_Tab4)

void UICommonObject_Tab4::describe(Describe<UICommonObject_Tab4> d) {
    using T = UICommonObject_Tab4;
    d.field("_titleLabel", &T::_titleLabel)
        .field("_isEnable", &T::_isEnable)
        .field("_enableBorder", &T::_enableBorder)
        .field("_disableBorder", &T::_disableBorder)
        .field("_enableTextColor", &T::_enableTextColor)
        .field("_dsableTextColor", &T::_dsableTextColor)
        .field("_buttonDsableTextColor", &T::_buttonDsableTextColor);
}

void UICommonObject_Tab4::InitButton(std::string title, bool isEnable) {
    _titleLabel->setText(std::move(title));
    ChangeStatus(isEnable);
}

void UICommonObject_Tab4::ChangeStatus(bool isEnable) {
    _isEnable = isEnable;
    _enableBorder->setActive(isEnable);
    _disableBorder->setActive(!isEnable);
    if (auto button = get<UIButton>(); button && !button->enabled()) return;
    _titleLabel->setColor(isEnable ? _enableTextColor : _dsableTextColor);
}

void UICommonObject_Tab4::DisableButton(std::string text) {
    auto button = get<UIButton>();
    if (!button) return;
    button->setEnabled(false);
    _titleLabel->setColor(_buttonDsableTextColor);
    if (!text.empty()) _titleLabel->setText(std::move(text));
}
