#include "ui/widgets/ui_count_badge.hpp"
#include "engine/ui/label.hpp"

COMPONENT(UICountBadge)

void UICountBadge::SetCount(int count) {
    object()->setActive(count > 0);
    object()->below<engine::UILabel>()->setText(std::to_string(count));
}
