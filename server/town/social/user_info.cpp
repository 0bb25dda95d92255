#include "town/social/user_info.hpp"
#include "town/frame/area.hpp"
#include "town/units/units.hpp"

namespace town {

Ref<API_common::userInfo> userInfo(int viewer, int player) {
    const auto found = findPlayer(player);
    if (!found) return nullptr;
    auto info = std::make_shared<API_common::userInfo>();
    info->USER_ID = player;
    info->USER_NAME = found->name;
    info->ICON_FILE_PATH = emblemOf(player);
    info->PERIOD = seasonOf(found->born);
    info->FOLLOW_DIV = isMarked(viewer, "social.follow", player) + 2 * isMarked(player, "social.follow", viewer);
    if (auto* resident = table("folk").find(found->resident)) {
        info->PVP_RATIO = resident->number("rating");
        info->WIN_COUNT = resident->number("won");
        info->LOSE_COUNT = resident->number("lost");
        info->GYM_AGENT_POLICY = resident->number("agent");
    }
    return info;
}

} // namespace town
