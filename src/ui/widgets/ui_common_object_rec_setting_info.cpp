#include "ui/widgets/ui_common_object_rec_setting_info.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"

COMPONENT(UICommonObject_RecSettingInfo)

constexpr engine::Color COL_ICON_ENABLE{1, 1, 1, 1}, COL_ICON_DISABLE{0.2f, 0.2f, 0.2f, 1};
constexpr engine::Color COL_TEXT_ENABLE{1, 0.43f, 0, 1}, COL_TEXT_DISABLE{0.5f, 0.5f, 0.5f, 1};

void UICommonObject_RecSettingInfo::describe(Describe<UICommonObject_RecSettingInfo> d) {
    using T = UICommonObject_RecSettingInfo;
    d.base<AppCustomBehaviour>()
        .field("_sprIconRec", &T::_sprIconRec)
        .field("_sprIconMic", &T::_sprIconMic)
        .field("_sprIconWipe", &T::_sprIconWipe)
        .field("_labelRecState", &T::_labelRecState);
}

void UICommonObject_RecSettingInfo::setRecInfo(bool isEnableRec, bool isEnableMic, bool isEnableWipe) {
    auto light = [isEnableRec](UISprite& icon, bool on) {
        icon.setColor(isEnableRec && on ? COL_ICON_ENABLE : COL_ICON_DISABLE);
    };
    light(*_sprIconRec, true);
    light(*_sprIconMic, isEnableMic);
    if (_sprIconWipe->object()->active()) light(*_sprIconWipe, isEnableWipe);
    _labelRecState->setText(std::string(WORD_LIST::RECORDING) +
                            (isEnableRec ? WORD_LIST::ANSWER_YES : WORD_LIST::ANSWER_NO));
    _labelRecState->setColor(isEnableRec ? COL_TEXT_ENABLE : COL_TEXT_DISABLE);
}
