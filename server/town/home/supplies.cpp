#include "town/home/supplies.hpp"
#include "core/records/shop.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"

namespace town {

const Row& gradeOf(int player) { return table("versus-grades").reached("from", starsEarned(player)); }

Ref<API_common::deliveryInfo> deliveryInfo(int player) {
    auto info = std::make_shared<API_common::deliveryInfo>();
    const Row& own = gradeOf(player);
    for (auto& grade : table("versus-grades")) {
        auto& rank = info->deliveryRankList.add();
        rank.RANK = grade.place;
        rank.RANK_NAME = grade["name"];
        rank.REQUIRE_POINT = grade.number("from");
        rank.CURRENT_FLG = &grade == &own;
        for (auto& good : Goods(grade["supplies"])) describe(rank.deliveryItemList.add(), good);
    }
    info->deliveryPoint = starsEarned(player);
    info->deliveryBannerFilePath = "Banner_pass_MyRoom";
    info->informationText = table("shop-words")["grades"]["text"];
    info->CURRENT_DATE = dateText(now());
    info->NEXT_DELIVERY_DATE = dateText(endOfDay());
    return info;
}

/// Once on each day on which he has the pass, were it only as the day begins. Has one gone off now?
static bool sendPremiumBox(int player) {
    if (passEnd(player) <= startOfDay(dayOf()) || note(player, "home.premium-day") == dayOf()) return false;
    setNote(player, "home.premium-day", dayOf());
    send(player, "premium");
    return true;
}

static void deliver(int player, int) {
    constexpr int dayOfTheLateParcel = 3;
    setAmount(player, {"ticket-daily", 1});
    send(player, "supplies", {gradeOf(player)["supplies"]});
    sendPremiumBox(player);
    if (findPlayer(player)->days == dayOfTheLateParcel) send(player, "late");
}

static const Area area([](Town& town) {
    town.onRegistration([](int player) { send(player, "welcome"); });
    town.onNewDay(deliver, Turn::Early);
    town.addTo<API_shop_execute::result>([](const Call& call, auto& to) {
        if (sendPremiumBox(call.player)) // he has just bought the pass, and had none today
            to.resultMessage += "\n" + table("shop-words")["premium box"]["text"];
        to.deliveryInfo = deliveryInfo(call.player);
    });
    town.on<API_user_mainPage::result>([](const Call& call, auto& to) {
        to.deliveryInfo = deliveryInfo(call.player);
        if (hasPass(call.player)) to.PREMIUM_DATE = dateText(passEnd(call.player));
    });
});

} // namespace town
