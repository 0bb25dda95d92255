#include "core/records/shop.hpp"
#include "core/records/api_error_code.hpp"
#include "core/records/chara.hpp"
#include "core/records/gacha.hpp"
#include "core/records/present.hpp"
#include "core/records/user.hpp"
#include "support/town_client.hpp"
#include "support/town_tables.hpp"
#include <algorithm>
#include <cmath>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <regex>
#include <set>
#include <sstream>

namespace {

using Boxes = API_gacha_getList::result;
using Draw = API_gacha_execute::result;
using Buy = API_shop_execute::result;

APIParameters fieldsOf(const API_gacha_getList::gachaInfo& draw) {
    return {{"gacha_code", draw.GACHA_CODE},
            {"use_item_code", draw.TICKET_ITEM_CODE},
            {"use_item_count", draw.TICKET_NUM},
            {"gacha_hash", draw.GACHA_HASH}};
}

Ref<API_shop_getList::shopItemInfo> wareNamed(TownClient& client, const std::string& name) {
    for (auto list = client.call<API_shop_getList::result>(); auto& ware : list->shopItem)
        if (ware->ITEM_NAME == name) return ware;
    throw std::runtime_error("no ware " + name);
}

Ref<Buy> buy(TownClient& client, int code) {
    return client.call<Buy>({{"shop_item_id", code}, {"shop_item_buy_count", 1}});
}

} // namespace

TEST(Goods, WhatCannotBeHeldIsNotLost) {
    TestTown town;
    TownClient yui(town, "own soul 99990, gem 30, gem-paid 100, emblem-moon-2");
    yui.arrange("unwrapped; own bottle-wood 99999; give bottle-wood 5; send gym soul 100; give soul 30; give soul 30");
    EXPECT_EQ(yui.amount("soul"), 99'999);
    const auto waiting = [&] {
        std::vector<int> amounts, ids;
        const auto home = yui.call<API_user_mainPage::result>();
        for (auto& present : home->presentList)
            for (auto& item : present->PRESENT_ITEM_LIST) amounts.push_back(item->COUNT), ids.push_back(item->REG_ID);
        return std::pair(amounts, ids);
    };
    using Amounts = std::vector<int>;
    EXPECT_EQ(waiting().first, Amounts{100}) << "the rest would only come back";
    yui.arrange("own soul 99949");
    const auto [amounts, ids] = waiting();
    ASSERT_EQ(amounts, (Amounts{100, 51})) << "the bottles wait in a parcel of their own";
    yui.call<API_present_receivePresent::result>({{"reg_id1", ids[0]}, {"reg_id2", ids[1]}, {"request_count", 2}});
    EXPECT_EQ(yui.amount("soul"), 99'999);
    yui.arrange("own soul 0");
    EXPECT_EQ(waiting().first, Amounts{101});

    yui.arrange("give emblem-moon, emblem-moon-3, mini-fumi");
    EXPECT_EQ(yui.amount("emblem-moon-4"), 1);
    EXPECT_EQ(yui.amount("soul"), 40) << "for the two that brought nothing new";
    yui.arrange("unwrapped; send gym mini-gen; give mini-gen");
    yui.call<API_present_receivePresent::result>({{"reg_id1", waiting().second.at(0)}, {"request_count", 1}});
    EXPECT_NE(yui.page("web/presentHistory").find("魂結晶 ×20"), std::string::npos) << "what it had become";

    EXPECT_EQ(yui.arrange("ap-left"), "30");
    yui.call<API_user_recoveryAp::result>();
    EXPECT_EQ(yui.arrange("ap-left"), "60") << "whatever he has left stays";
    EXPECT_EQ(yui.base["CurrentGem"], "30");
    EXPECT_EQ(yui.base["CompensationGem"], "30") << "the free ones went first";
    EXPECT_TRUE(yui.call<API_user_recoveryAp::result>()->ErrorInfo);
    EXPECT_EQ(yui.amount("gem"), 30);
    yui.arrange("own gem 70");
    EXPECT_FALSE(yui.call<API_user_recoveryAp::result>()->ErrorInfo) << "both kinds together are just enough";
    const auto history = yui.page("web/gemHistory");
    EXPECT_NE(history.find("有償-70　APの回復"), std::string::npos);
    EXPECT_LT(history.find("有償-30　APの回復"), history.find("有償-70　APの回復")) << "the latest comes first";
}

TEST(Merchant, HundredThousandDrawsKeepTheOddsThatThePageStates) {
    constexpr int draws = 100'000;
    TestTown town;
    TownClient yui(town, "dice 5");
    for (auto [box, page] : {std::pair{"moon", "1"}, {"gold", "5"}}) {
        std::map<std::string, int> drawn;
        std::istringstream names(yui.arrange(std::string("draws ") + box + " " + std::to_string(draws)));
        for (std::string name; std::getline(names, name);) ++drawn[name];

        const std::string text = yui.page(std::string("web/gacha?pdiv=") + page);
        const std::regex line("\n([0-9.]+)%　(.+?)(?:（目玉）)?(?=\n)");
        int counted = 0;
        for (std::sregex_iterator stated(text.begin(), text.end(), line), end; stated != end; ++stated) {
            const double expected = std::stod((*stated)[1]) / 100 * draws;
            EXPECT_NEAR(drawn[(*stated)[2]], expected, 4 * std::sqrt(expected)) << (*stated)[2];
            counted += drawn[(*stated)[2]];
        }
        EXPECT_EQ(counted, draws) << "something came that the page doesn't name";
    }

    const auto odds = yui.page("web/gacha?pdiv=1");
    EXPECT_NE(odds.find(fmt::format("★5　{}%", townNumbers("shop-boxes", "moon", "odds").back())), std::string::npos);
    const auto week = yui.call<Boxes>()->gachaPageList[0];
    for (auto& pickup : week->gachaList[0]->pickupList)
        EXPECT_NE(odds.find(pickup->ITEM_NAME + "（目玉）"), std::string::npos) << pickup->ITEM_NAME;
}

TEST(Merchant, SixAlwaysHoldWhatThePagePromises) {
    TestTown town;
    TownClient yui(town, fmt::format("own gem {}, gem-paid 0; dice 1", 30 * sixDraws()));
    const auto six = yui.call<Boxes>()->gachaPageList[0]->gachaList[1];
    Ref<API_common::getUnitResult> dressed;
    for (int i = 0; i < 30; ++i) {
        const auto got = yui.call<Draw>(fieldsOf(*six))->gachaResult;
        ASSERT_EQ(got.size(), 6u);
        EXPECT_TRUE(std::ranges::any_of(got, [](auto& unit) { return unit->charaInfo->RARE_RANK == 50; }));
        std::set<int> kinds;
        for (auto& unit : got) {
            EXPECT_TRUE(kinds.insert(unit->charaInfo->ITEM_CODE).second || unit->GET_DIV == API_common::OWNED)
                << "a second copy isn't new";
            EXPECT_EQ(unit->charaInfo->OWNER_GET_DIV, 1) << "what he has drawn is presented as his";
            if (unit->SKIN_INFO) dressed = unit;
        }
    }
    EXPECT_EQ(yui.amount("gem"), 0);

    EXPECT_EQ(yui.arrange("tallied draw"), "180") << "six at once are six";
    ASSERT_TRUE(dressed) << "no pickup has brought its skin";
    yui.call<API_chara_selectOverlapProcessing::result>(
        {{"tmp_id", dressed->ID}, {"result_div", API_chara_selectOverlapProcessing::Keep}});
    EXPECT_EQ(yui.amount(dressed->SKIN_INFO->FILE_PATH), 1);

    yui.arrange("own ticket-gold 5");
    const auto gold = yui.call<Boxes>()->gachaPageList.items().back()->gachaList[0];
    for (int i = 0; i < 5; ++i)
        EXPECT_EQ(yui.call<Draw>(fieldsOf(*gold))->gachaResult[0]->charaInfo->RARE_RANK, 50) << "the golden box";
}

TEST(Merchant, ADrawThatIsRefusedCostsNothing) {
    TestTown town;
    const int gems = sixDraws() - 1;
    TownClient yui(town, fmt::format("own gem {}, gem-paid 0", gems));
    const auto boxes = yui.call<Boxes>()->gachaPageList;
    const auto week = boxes[0], daily = boxes[1];
    auto refusal = [&](int way, const char* field = "", const char* text = "") {
        auto fields = fieldsOf(*week->gachaList[way]);
        fields[field] = text;
        const auto result = yui.call<Draw>(fields);
        EXPECT_EQ(result->CurrentGem, gems);
        return result->errorCode;
    };
    EXPECT_EQ(refusal(1), int(API_ERROR_CODE::R_BAD_STATUS));
    EXPECT_EQ(refusal(1, "use_item_count", "50"), 1001);
    EXPECT_EQ(refusal(0, "gacha_code", std::to_string(daily->gachaList[0]->GACHA_CODE + 5).c_str()), 1001)
        << "the daily box has no six";
    EXPECT_EQ(refusal(0, "gacha_code", "-9"), 1001);
    yui.arrange("wait 28d");
    EXPECT_EQ(refusal(0), int(API_ERROR_CODE::A_OUT_OF_PERIOD)) << "the same box, four weeks later";
    yui.arrange("wait week");
    EXPECT_NE(yui.call<Boxes>()->gachaPageList[0]->GACHA_NAME, week->GACHA_NAME) << "the next week has its own";
    EXPECT_EQ(yui.arrange("stock"), "");
}

TEST(Exchange, LimitsHoldForAWeekOrForGood) {
    TestTown town;
    TownClient yui(town, "own gem 1000, gem-paid 0, soul 0, medal-quest 99, medal-gym 99");
    yui.arrange("own mini-oribe, komainu, skin-carp-gold, emblem-moon");
    const int weekly = wareNamed(yui, "今週の福袋")->SHOP_ITEM_CODE,
              once = wareNamed(yui, "旅だちの包み")->SHOP_ITEM_CODE;
    for (int code : {weekly, once}) {
        EXPECT_EQ(buy(yui, code)->resultCode, 0);
        EXPECT_EQ(buy(yui, code)->resultMessage, "あいにく、売り切れです。");
    }
    EXPECT_EQ(yui.amount("soul"), townNumbers("shop-wares", "lucky", "gives").back()) << "all that is in the package";
    yui.arrange("wait week");
    EXPECT_EQ(buy(yui, weekly)->resultCode, 0);
    EXPECT_EQ(buy(yui, once)->resultCode, 1);

    for (auto [name, isSoldOut] : {std::pair("ちびオリベ", true), // owned
                                   {"コマイシ", true},
                                   {"【登竜】ノボリゴイ（スキン）", true},
                                   {"食べかけの月（エンブレム）", true},
                                   {"ジェムの小袋（見本）", false},  // for money
                                   {"プレミアムパス 7日", false}}) { // not for free gems
        const auto ware = wareNamed(yui, name);
        EXPECT_EQ(ware->IS_ENABLE, 0) << name;
        EXPECT_EQ(ware->MAX_TOTAL_BUY_COUNT && ware->TOTAL_BUY_COUNT == ware->MAX_TOTAL_BUY_COUNT, isSoldOut) << name;
        EXPECT_EQ(buy(yui, ware->SHOP_ITEM_CODE)->resultCode, 1) << name;
    }
    EXPECT_EQ(buy(yui, -1)->CurrentGem, 550);
    EXPECT_EQ(yui.amount("medal-quest") + yui.amount("medal-gym"), 2 * 99);
}

TEST(Exchange, PassesAddUpAndRunOut) {
    TestTown town;
    TownClient yui(town, "stop; own gem-paid 1200");
    const auto offer = [&] { return yui.call<API_shop_getPremiumInfo::result>(); };
    for (bool hasNoneToday : {true, false, false}) {
        const auto bought = buy(yui, offer()->shopItemCode);
        EXPECT_FALSE(bought->premiumDate.empty());
        EXPECT_EQ(bought->resultMessage.find("今日の箱") != std::string::npos, hasNoneToday);
    }
    EXPECT_EQ(buy(yui, offer()->shopItemCode)->CompensationGem, 300) << "90 days are enough";
    yui.arrange("wait 89d");
    EXPECT_EQ(yui.call<API_user_checkPremium::result>()->isPremium, 1);
    yui.arrange("wait 1d");
    EXPECT_EQ(yui.call<API_user_checkPremium::result>()->isPremium, 0);
    yui.arrange("wait 40d");
    buy(yui, offer()->shopItemCode);
    EXPECT_EQ(yui.amount("pass"), 30) << "it counts from today, not from the old one's end";
}
