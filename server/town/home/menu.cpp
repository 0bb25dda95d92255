// The seven cells of the home menu. Each area adds what it alone knows: a map's figure, a rating, a count.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/home/missions.hpp"
#include "town/shop/boxes.hpp"
#include "town/shop/goods.hpp"
#include "town/units/units.hpp"

namespace town {

template <class Cell> static Cell& cellAt(Ref<Cell>& field, const std::string& place) {
    Cell& cell = made(field);
    cell.BACKGROUND_FILE_PATH = "home-" + place;
    cell.CELL_EFFECT_FILE_PATH = "EF_HOME_CELL";
    return cell;
}

static void addMenu(const Call& call, API_user_mainPage::result& to) {
    auto& menu = made(to.MenuInfo);

    cellAt(menu.IntrasquadCellInfo, "free").SUB_TEXT = "合言葉で気軽に";

    auto& shop = cellAt(menu.ShopCellInfo, "shop");
    shop.FREE_GACHA_AVAILABLE_FLG = amountOf(call.player, "ticket-daily") > 0;
    if (shop.FREE_GACHA_AVAILABLE_FLG) {
        shop.SUB_TEXT = "今週の目玉、入荷";
        shop.PICKUP_CHARACTER_INFO = undressed(call.player, weeksBox().words("pickups").front());
    } else {
        shop.SUB_TEXT = "いらっしゃい…";
        shop.OTHER_INFO_FILE_PATH = "Box";
    }

    auto& versus = cellAt(menu.PvPCellInfo, "versus");
    versus.CENTER_FILE_PATH = "Duel";
    versus.DAILY_MISSION_NOT_ACHIEVED_FLG = !isCleared(call.player, "day-versus");

    cellAt(menu.ExpeditionCellInfo, "quest").DAY_LIMIT_QUEST_FLG = !isCleared(call.player, "day-quest");
    cellAt(menu.HerosCellInfo, "heroes");
    cellAt(menu.WatchingCellInfo, "watch");
    cellAt(menu.MakerCellInfo, "maker");
}

static const Area area([](Town& town) { town.on<API_user_mainPage::result>(addMenu); });

} // namespace town
