/*
 * Fills a profile decoration with its name and emblem, and shows the emblem only when the flag is
 * set.
 */
#include "views/emblem/ui_common_object_profile_emblem.hpp"
#include "engine/ui/label.hpp"
#include "views/emblem/ui_object_emblem.hpp"

COMPONENT(UICommonObject_ProfileEmblem)

void UICommonObject_ProfileEmblem::describe(Describe<UICommonObject_ProfileEmblem> d) {
    using T = UICommonObject_ProfileEmblem;
    d.field("_emblem", &T::_emblem).field("_nameLabel", &T::_nameLabel);
}

void UICommonObject_ProfileEmblem::SetUp(const std::string& filepath, std::string name, bool getFlg) {
    _nameLabel->setText(std::move(name));
    _emblem->object()->setActive(getFlg);
    // Set even while the emblem is hidden, so a malformed id is logged either way.
    _emblem->SetEmblemID(filepath);
}
