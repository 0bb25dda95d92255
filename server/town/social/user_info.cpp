#include "town/social/user_info.hpp"
#include "town/frame/area.hpp"
#include "town/social/follows.hpp"
#include "town/social/gyms.hpp"
#include "town/units/units.hpp"
#include "town/versus/standings.hpp"

namespace town {

Ref<API_common::userInfo> userInfo(int viewer, int player) {
    const auto found = findPlayer(player);
    if (!found) return nullptr;
    auto info = std::make_shared<API_common::userInfo>();
    info->USER_ID = player;
    info->USER_NAME = found->name;
    info->ICON_FILE_PATH = emblemOf(player);
    info->PERIOD = seasonOf(found->born);
    info->FOLLOW_DIV = followDiv(viewer, player);
    info->GYM_AGENT_POLICY = agentPolicy(player);
    info->PVP_RATIO = versus::ratingOf(player);
    const versus::Score score = versus::scoreOf(player);
    info->WIN_COUNT = score.won;
    info->LOSE_COUNT = score.lost;
    return info;
}

} // namespace town
