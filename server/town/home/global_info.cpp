// What the navigation shows. Other areas add their own: action points, badges, a battle to go on with.
#include "town/frame/area.hpp"
#include "town/frame/days.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/wares.hpp"
#include "town/units/units.hpp"

namespace town {

/// A banner that names a ware hands the client that ware's code.
static std::string optionOf(const Row& banner) {
    if (auto* ware = table("shop-wares").find(banner["option"])) return std::to_string(Ware(*ware).code);
    return std::to_string(banner.number("option"));
}

static void addBanners(List<API_common_getGlobalInfo::bannerInfo> to) {
    for (auto& row : table("home-banners")) {
        if (const auto days = Days::of(row); days && !days->contain()) continue;
        for (auto& place : row.words("places")) {
            auto& banner = to.add();
            banner.BANNER_CODE = banner.BANNER_ORDER = row.place;
            banner.BANNER_DIV = std::stoi(place);
            banner.FILE_PATH = "Banner_" + row.key;
            if (!row["screen"].empty()) banner.CHANGE_SCREEN = "RES_ID_UISCREEN" + row["screen"];
            if (!row["page"].empty()) banner.CHANGE_PAGE = "RES_ID_UIPAGE" + row["page"];
            banner.OPTION = optionOf(row);
            if (!row["address"].empty()) banner.TRANSITION_URL = ownAddress + row["address"];
        }
    }
}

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
    info.MASCOT_MOTION_FILE_PATH = "puppet";
    info.MASCOT_FILE_PATH = item(discipleOf(call.player).word).more;
    addBanners(to.bannerList);
}

static const Area area([](Town& town) { town.on<API_common_getGlobalInfo::result>(getGlobalInfo); });

} // namespace town
