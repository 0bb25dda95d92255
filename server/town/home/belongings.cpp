// The lists of what a player holds. A good that he has none of is left out.
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"

namespace town {

static void getTicketList(const Call& call, API_user_getTicketList::result& to) {
    const int filter = call.number("filter_div");
    for (const std::string name : {"ticket", "medal", "other"}) {
        const auto words = table("shop-words")["tab " + name].words("text", '|');
        auto& tab = to.tabList.add();
        tab.tabDiv = int(to.tabList.size());
        tab.tabName = words[0];
        tab.otherText = words[1];
        for (auto& good : table("goods")) {
            if (good["tab"] != name || (name == "ticket" && filter != 0 && good.number("more") != filter)) continue;
            if (const int amount = amountOf(call.player, good.key))
                describe(tab.itemList.add(), {good.key, amount}).OWNER_AMOUNT = amount;
        }
    }

    to.otherText = to.tabList[0]->otherText;
    for (auto& held : to.tabList[0]->itemList) {
        auto& ticket = to.ticketInfoList.add();
        ticket.itemName = held->ITEM_NAME;
        ticket.ownerCount = held->OWNER_AMOUNT;
        ticket.filePath = held->FILE_PATH;
    }
}

static const Area area([](Town& town) { town.on<API_user_getTicketList::result>(getTicketList); });

} // namespace town
