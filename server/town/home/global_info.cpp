// What the navigation shows. Other areas add their own: action points, badges, a battle to go on with.
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/units/units.hpp"

namespace town {

static void getGlobalInfo(const Call& call, API_common_getGlobalInfo::result& to) {
    auto& info = made(to.globalInfo);
    info.USER_NAME = nameOf(call.player);
    info.ICON_FILE_PATH = emblemOf(call.player);
    info.GEM = amountOf(call.player, "gem");
    info.VM = amountOf(call.player, "star");
    info.PERIOD = seasonOf(findPlayer(call.player)->born);
    info.mainDeckInfo = mainDeck(call.player);
    info.MAX_COST = info.mainDeckInfo[0]->COST;
    for (auto& unit : info.mainDeckInfo)
        if (!world::isHero(*unit)) info.TOTAL_COST += unit->COST;

    auto& banner = to.bannerList.add();
    banner.BANNER_CODE = banner.BANNER_ORDER = 1;
    banner.BANNER_DIV = 20; // in the menu
    banner.FILE_PATH = "Banner_Moon";
    banner.CHANGE_SCREEN = "RES_ID_UISCREENQUESTSELECT";
}

static const Area area([](Town& town) { town.on<API_common_getGlobalInfo::result>(getGlobalInfo); });

} // namespace town
