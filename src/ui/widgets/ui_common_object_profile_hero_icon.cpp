#include "ui/widgets/ui_common_object_profile_hero_icon.hpp"
#include "app/hero_ornaments.hpp"
#include "engine/ui/label.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include "ui/picture.hpp"

COMPONENT(UICommonObject_ProfileHeroIcon)

void UICommonObject_ProfileHeroIcon::describe(Describe<UICommonObject_ProfileHeroIcon> d) {
    using T = UICommonObject_ProfileHeroIcon;
    d.field("_charaSprite", &T::_charaSprite)
        .field("_frameSprite", &T::_frameSprite)
        .field("_countLabel", &T::_countLabel);
}

void UICommonObject_ProfileHeroIcon::SetUp(const std::string& filepath, int level, int count, bool disabled) {
    TQResourceManager::SetSprite(itemIconResID(filepath), _charaSprite.get());
    _frameSprite->setSprite(std::string("CommonUI_thumb_frame_00") + ornamentsOf(level));
    _countLabel->setText(std::to_string(count));
    if (!disabled) return;
    constexpr engine::Color grey{0.5f, 0.5f, 0.5f, 1};
    _charaSprite->setColor(grey);
    _frameSprite->setColor(grey);
}
