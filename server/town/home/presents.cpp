// What the disciple has for the player. `send` wraps presents up; here they are listed and handed over.
#include "town/home/presents.hpp"
#include "core/records/chara.hpp"
#include "core/records/present.hpp"
#include "town/frame/area.hpp"
#include "town/home/supplies.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/stock.hpp"
#include <utility>

namespace town {

namespace {

/// A good in a parcel.
struct Wrapped {
    int id, parcel;
    std::string kind, title, word;
    int amount;
};

/// The oldest first. What an update has taken out of goods.tsv waits until it is there again.
std::vector<Wrapped> waitingFor(int player) {
    auto all = db().all<Wrapped>("select id, parcel, kind, title, word, amount from present"
                                 " where player = ? and not taken and (ends = 0 or ends > ?) order by id",
                                 player, now());
    std::erase_if(all, [](auto& good) { return !findItem(good.word); });
    return all;
}

API_user_mainPage::presentItemInfo& addItem(API_user_mainPage::presentInfo& present, const Good& good) {
    auto& to = describe(present.PRESENT_ITEM_LIST.add(), good);
    to.COUNT = good.amount;
    to.PRESENT_DISP_TYPE = good.word == "surprise";
    if (item(good.word).isUnit()) to.RARE_RANK = world::unit(good.word).RARE_RANK;
    return to;
}

void listPresents(int player, List<API_user_mainPage::presentInfo> to) {
    int parcel = 0;
    for (auto& good : waitingFor(player)) {
        if (good.kind == "overflow" && !hasRoom(player, good.word)) continue; // it would only come back
        if (std::exchange(parcel, good.parcel) != good.parcel) {
            const Row* kind = table("home-presents").find(good.kind); // none once its campaign has left the table
            auto& present =
                to.add(kind ? describePresent(*kind, {}) : std::make_shared<API_user_mainPage::presentInfo>());
            present.PRESENT_TITLE = good.title;
            present.PRESENT_GROUP_CODE = parcel;
            if (good.kind == "supplies" || good.kind == "premium") present.PRESENT_GRADE_TEXT = gradeOf(player)["name"];
        }
        addItem(*to.items().back(), asReceived(player, {good.word, good.amount})).REG_ID = good.id;
    }
}

void addPresents(const Call& call, API_user_mainPage::result& to) {
    listPresents(call.player, to.presentList);
    to.tmpStockCharaList = announce(call.player, stockOf(call.player));

    to.nextPresentText = table("shop-words")["tomorrow"]["text"];
    if (const Time end = passEnd(call.player); end > endOfDay()) {
        const Row& premium = table("home-presents")["premium"];
        to.nextPresentList.add(describePresent(premium, premium["gives"])).PRESENT_REMAIN_COUNT =
            dayOf(end - 1) - dayOf();
    }
}

/// What surprises turn out to be.
Goods drawn(int amount) {
    Goods all;
    for (int i = 0; i < amount; ++i) all.push_back(pick(Goods(table("home-presents")["surprise"]["gives"])));
    return all;
}

/// What isn't his, is taken or has ended is passed over. He is told when that was all.
void receivePresent(const Call& call, API_present_receivePresent::result& to) {
    std::set<int> asked;
    for (int n = 1; n <= call.number("request_count") && call.has(filled("reg_id{0}", n)); ++n)
        asked.insert(call.number(filled("reg_id{0}", n)));

    auto taken = waitingFor(call.player);
    std::erase_if(taken, [&](auto& good) { return !asked.contains(good.id); });
    // All are marked before the first is given: what he can't hold joins a parcel that still waits.
    for (auto& good : taken) {
        const auto [word, amount] = asReceived(call.player, {good.word, good.amount}); // so his history tells of it
        db().run("update present set taken = ?, word = ?, amount = ? where id = ?", now(), word, amount, good.id);
    }
    std::vector<int> stocked;
    for (auto& good : taken)
        if (good.word == "surprise") // what it was comes as a present of its own
            send(call.player, "surprise", {.goods = drawn(good.amount)});
        else
            for (int id : give(call.player, Good{good.word, good.amount}, good.title)) stocked.push_back(id);
    to.presentCharaList = announce(call.player, stocked);
    tellPurse(to, call.player);
    to.deliveryInfo = deliveryInfo(call.player);
    if (taken.empty()) refuse(to.ErrorInfo, table("shop-words")["present gone"]["text"], "荷物");
    tally(call.player, "present");
}

void selectOverlapProcessing(const Call& call, API_chara_selectOverlapProcessing::result& to) {
    constexpr int isSettled = -1; // on another device
    const int choice = call.number("result_div");
    if (choice < Choice::Keep || choice > Choice::Crystals) throw Failure{};
    to.LevelUpInfo = settle(call.player, call.number("tmp_id"), Choice(choice));
    to.ResultDiv = to.LevelUpInfo ? choice : isSettled;
}

const Area area([](Town& town) {
    town.on<API_user_mainPage::result>(addPresents);
    town.on<API_present_receivePresent::result>(receivePresent);
    town.on<API_chara_selectOverlapProcessing::result>(selectOverlapProcessing);
    // "unwrapped": no present waits, as if none had ever come.
    town.setUp("unwrapped",
               [](int player, const std::string&) { db().run("delete from present where player = ?", player); });
});

} // namespace

Ref<API_user_mainPage::presentInfo> describePresent(const Row& kind, const Goods& goods) {
    auto present = std::make_shared<API_user_mainPage::presentInfo>();
    present->PRESENT_TITLE = kind["title"];
    present->PRESENT_DETAIL = kind["words"];
    present->PRESENT_TYPE = kind.number("look");
    for (auto& good : goods) addItem(*present, good);
    return present;
}

} // namespace town
