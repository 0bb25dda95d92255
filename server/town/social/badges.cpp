// What the navigation shows of the neighbours. The client only zeroes its copy of a count: the lists that show what is
// new mark it as seen.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/social/boards.hpp"
#include "town/social/follows.hpp"
#include "town/social/gyms.hpp"

namespace town {

static void addBadges(int player, auto& to) {
    to.toMeBBSCommentCount = unreadOn({BoardKind::User, player}, player);
    to.gymBBSCommentCount = unreadOn({BoardKind::Gym, gymOf(player)}, player);
    to.newMirvekCount = newMirveksOf(player);
    to.gymInfo = gymInfo(player, gymOf(player));
    to.gymNewRequestCount = to.gymInfo->gymNewRequestCount;
}

static const Area area([](Town& town) {
    town.addTo<API_common_getGlobalInfo::result>(
        [](auto& call, auto& to) { addBadges(call.player, made(to.globalInfo)); });
    town.addTo<API_user_mainPage::result>([](auto& call, auto& to) { addBadges(call.player, to); });
});

} // namespace town
