// The exchange: wares for gems, stars and medals, and the premium pass.
#include "core/records/shop.hpp"
#include "core/records/user.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/shop/limits.hpp"
#include "town/shop/wares.hpp"

namespace town {

namespace {

using enum API_shop_getList::SHOP_DIV;
constexpr std::pair<const char*, int> divisions[] = {{"money", BY_CACHE}, {"gems", BY_GEM}, {"medals", OTHER_ITEM}};
constexpr int ageBrackets = 3;
constexpr Time longestPass = 60 * aDay; ///< with more left, no other is sold

const std::string& words(std::string_view key) { return table("shop-words")[key]["text"]; }

Per periodOf(const Ware& ware) { return ware.row["limit"].ends_with("week") ? Per::Week : Per::Life; }
int timesBought(int player, const Ware& ware) { return timesDone(player, "bought " + ware.row.key, periodOf(ware)); }

/// A second would do him no good, or hardly any: a servant's copy is worth some crystals.
bool hasAlready(int player, const Item& what) {
    return (what.isSingle() || what.isUnit()) && amountOf(player, what.word);
}

/// What speaks against his buying it now, as a key of shop-words.tsv. Empty: nothing.
std::string_view obstacle(int player, const Ware& ware) {
    const int limit = ware.row.number("limit");
    if (!ware.isOffered()) return "ended";
    if (ware.isForMoney()) return "no money";
    if (limit && timesBought(player, ware) >= limit) return "sold out";
    if (hasAlready(player, item(ware.gives.front().word))) return "owned";
    if (ware.isPass() && passEnd(player) > now() + longestPass) return "long pass";
    if (amountOf(player, ware.price.word) < ware.price.amount) return "short";
    return {};
}

/// Its goods as one: a package counts as one piece with a picture of its own.
template <class R> void describeWare(R& record, const Ware& ware) {
    describe(record, ware.gives.front());
    record.SHOP_ITEM_CODE = ware.code;
    record.ITEM_NAME = ware.name();
    if (ware.isPass() || ware.gives.size() > 1) record.ITEM_CODE = ware.code;
    if (!ware.row["picture"].empty()) record.FILE_PATH = replaced(ware.row["picture"], "goods-", "");
}

void describePrice(int player, const Ware& ware, API_shop_getList::shopItemInfo& to) {
    if (ware.isForMoney()) {
        to.PRICE = ware.price.amount;
        to.PRICE_UNIT_NAME = "円";
        return;
    }
    const Item& currency = item(ware.price.word);
    to.TICKET_ITEM_CODE = currency.code;
    to.TICKET_ITEM_NAME = currency.name;
    to.TICKET_UNIT_NAME = currency.counted;
    to.TICKET_FILE_PATH = currency.path;
    to.TICKET_AMOUNT = ware.price.amount;
    to.OWNER_TICKET_AMOUNT = amountOf(player, currency.word);
}

void describeOffer(int player, const Ware& ware, API_shop_getList::shopItemInfo& to) {
    const Item& first = item(ware.gives.front().word);
    describeWare(to, ware);
    describePrice(player, ware, to);
    to.ITEM_DETAIL = first.detail;
    to.CATCH_COPY = ware.row["words"];
    to.HAS_AMOUNT = amountOf(player, first.word);
    to.DISPLAY_UNIT_NAME_FLG = ware.row["name"].empty() && !first.isSingle() && !first.isUnit();
    if (first.isUnit()) to.RARE_RANK = world::unit(first.word).RARE_RANK;
    if (!ware.row["name"].empty()) { // a bag of 100 gems is one bag
        to.AMOUNT = 1;
        to.UNIT_NAME = "個";
    }
    if (ware.gives.size() > 1)
        for (auto& good : ware.gives) describe(to.SET_ITEM_LIST.add(), good);
    to.START_DATE = dateText(ware.ends() ? startOfWeek(weekOf()) : founded());
    to.END_DATE = ware.ends() ? dateText(ware.ends()) : never;
    to.REMAIN_SECOND = ware.ends() ? int(ware.ends() + 1 - now()) : -1;
    to.MAX_TOTAL_BUY_COUNT = ware.row.number("limit");
    // What he has from elsewhere is sold out for him.
    to.TOTAL_BUY_COUNT = hasAlready(player, first) ? to.MAX_TOTAL_BUY_COUNT : timesBought(player, ware);
    to.IS_ENABLE = obstacle(player, ware).empty();
    to.IS_PREMIUM_CONTRACT = ware.isPass();
}

void getList(const Call& call, API_shop_getList::result& to) {
    for (auto& row : table("shop-wares"))
        for (auto [tab, division] : divisions)
            if (const Ware ware(row); row["tab"] == tab && ware.isOffered()) {
                auto& offer = to.shopItem.add();
                describeOffer(call.player, ware, offer);
                offer.SHOP_DIV_CODE = division;
            }
    to.PREMIUM_CATCH_COPY = words(hasPass(call.player) ? "notice pass" : "notice");
    if (hasPass(call.player)) to.PREMIUM_DATE = dateText(passEnd(call.player), "yyyy/MM/dd HH:mm");
    to.GEM = amountOf(call.player, "gem");
    to.CompensationGem = amountOf(call.player, "gem-paid");
    to.VM = amountOf(call.player, "star");

    const int stated = note(call.player, "shop.age");
    to.CheckAgeFlg = stated != 0;
    for (int n = 1; n <= ageBrackets; ++n) {
        const auto said = split(words(fmt::format("age {}", n)), '|');
        auto& bracket = to.CheckAgeList.add();
        bracket = {n, said.at(1), said.at(0), wholeNumber(said.at(2)).value()};
        if (n == stated) to.PurchaseLimit = to.PurchaseMaxAmount = bracket.PurchaseMaxAmount;
    }
}

void setAge(const Call& call, API_shop_setAge::result& to) {
    const int bracket = call.number("age_div");
    if (bracket < 1 || bracket > ageBrackets) refuse(to.errorCd);
    setNote(call.player, "shop.age", bracket);
    to.successFlg = 1;
}

void execute(const Call& call, API_shop_execute::result& to) {
    const int player = call.player;
    tellPurse(to, player);

    const auto ware = call.number("shop_item_buy_count") == 1 ? findWare(call.number("shop_item_id")) : std::nullopt;
    const auto why = ware ? obstacle(player, *ware) : "ended";
    if (!why.empty() || !take(player, ware->price, ware->name())) {
        to.resultMessage = why == "short" ? filled(words(why), item(ware->price.word).name) : words(why);
        refuse(to.resultCode);
    }
    const Item& first = item(ware->gives.front().word);
    auto& bought = made(to.buyItemInfo);
    describeWare(bought, *ware);
    bought.BUY_PRICE = ware->price.amount;
    bought.BEFORE_AMOUNT = amountOf(player, first.word);
    give(player, ware->gives, "交換所");
    countDone(player, "bought " + ware->row.key, periodOf(*ware));
    bought.AMOUNT = amountOf(player, first.word);

    if (ware->isPass()) {
        to.premiumDate = dateText(passEnd(player));
        to.resultMessage = filled(words("bought pass"), dateText(passEnd(player), "M月d日 HH:mm"));
    } else {
        const bool meetsHimAtHome = first.isUnit() || first.kind == "mini";
        to.resultMessage = filled(words(meetsHimAtHome ? "bought unit" : "bought"), ware->name());
    }
    tellPurse(to, player);
}

void getPremiumInfo(const Call& call, API_shop_getPremiumInfo::result& to) {
    const auto asked = findWare(call.number("shop_item_code"));
    const Ware pass = asked && asked->isPass() ? *asked : Ware(table("shop-wares")["pass-30"]);
    to.shopItemCode = pass.code;
    to.itemName = pass.name();
    to.CatchCopy = words("pass");
    to.BannerFilePath = "Pass_Poster";
    to.premiumPeriod = fmt::format("{}日間", pass.gives.front().amount);
    to.requireGemCount = pass.price.amount;
    // Who is short of gems may press the button too: it leads him to the exchange. With a long pass he reads why not.
    const auto why = obstacle(call.player, pass);
    to.isEnable = why.empty() || why == "short" || why == "long pass";
}

std::string gemHistory(const Call& call) {
    struct Change {
        Time at;
        int gems;
        bool paid;
        std::string why;
    };
    const auto changes = db().all<Change>(
        "select at, gems, paid, why from ledger where player = ? order by rowid desc limit 50", call.player);
    std::string text = "# ジェムの履歴\n\n";
    for (auto& change : changes)
        text += fmt::format("{}　{}{:+}　{}\n", dateText(change.at, "yyyy/MM/dd HH:mm"), change.paid ? "有償" : "",
                            change.gems, change.why);
    return changes.empty() ? text + "まだ、ありません。\n" : text;
}

const Area area([](Town& town) {
    town.on<API_shop_getList::result>(getList);
    town.on<API_shop_setAge::result>(setAge);
    town.on<API_shop_execute::result>(execute);
    town.on<API_shop_getPremiumInfo::result>(getPremiumInfo);
    town.on<API_user_checkPremium::result>([](const Call& call, auto& to) { to.isPremium = hasPass(call.player); });
    town.page("web/gemHistory", gemHistory);
});

} // namespace

} // namespace town
