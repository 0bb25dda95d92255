#include "core/records/chara.hpp"
#include "core/records/mission.hpp"
#include "core/records/notice.hpp"
#include "core/records/present.hpp"
#include "core/records/user.hpp"
#include "support/town_client.hpp"
#include "support/town_tables.hpp"
#include <algorithm>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

struct TownHome : testing::Test {
    Ref<API_user_mainPage::result> home() { return yui.call<API_user_mainPage::result>(); }
    std::vector<std::string> presents() {
        std::vector<std::string> titles;
        const auto data = home();
        for (auto& present : data->presentList) titles.push_back(present->PRESENT_TITLE);
        return titles;
    }
    /// Its `CLEAR_FLG`, or -1 when it isn't listed.
    int mission(const std::string& title, int* code = nullptr) {
        const auto list = yui.call<API_mission_getMissionList::result>();
        for (auto& mission : list->mission_list)
            if (mission->TITLE.ends_with(title)) return code ? *code = mission->MISSION_CODE : mission->CLEAR_FLG;
        return -1;
    }
    bool fetches(int code) {
        return yui.call<API_mission_getMissionReward::result>({{"mission_code", code}})->successFlg;
    }

    TestTown town;
    TownClient yui{town, "stop"};
};

} // namespace

TEST_F(TownHome, ADaysGoodsComeOnceHoweverManyHeMissed) {
    using Titles = std::vector<std::string>;
    yui.arrange("unwrapped; own ticket-daily 0, pass 40; wait 4d");
    EXPECT_EQ(presents(), (Titles{"本日の支給品", "プレミアム支給品", "七夜のともしび", "まいばんの灯り"}));
    EXPECT_EQ(yui.amount("ticket-daily"), 1);
    EXPECT_TRUE(home()->loginCampList.empty()) << "they were told at the first visit";

    yui.arrange("unwrapped; wait 40d");
    EXPECT_EQ(presents(), (Titles{"本日の支給品", "配達のおわび", "まいばんの灯り"}))
        << "the pass and the first week have ended";
    EXPECT_EQ(yui.amount("ticket-daily"), 1);
    const auto newcomers = TownClient(town).call<API_user_mainPage::result>()->presentList;
    EXPECT_TRUE(std::ranges::count(newcomers, "七夜のともしび", [](auto& one) { return one->PRESENT_TITLE; }))
        << "a newcomer's first week begins with him";

    yui.arrange("unwrapped; wait 1d");
    EXPECT_EQ(presents(), (Titles{"本日の支給品", "まいばんの灯り"})) << "the apology comes once";
}

TEST_F(TownHome, StarsThatHeHasSpentStillCountForHisSupplies) {
    const auto best = townRows("versus-grades").back();
    yui.arrange("unwrapped; give star " + best.at("from") + "; own star 0; give star 1; wait 1d");
    const auto supplies = home()->presentList[0];
    EXPECT_EQ(supplies->PRESENT_GRADE_TEXT, best.at("name"));
    EXPECT_EQ(yui.base["CurrentVm"], "1") << "the bar shows what he has left";
    std::vector<int> amounts;
    for (auto& good : supplies->PRESENT_ITEM_LIST) amounts.push_back(good->COUNT);
    EXPECT_EQ(amounts, townNumbers("versus-grades", best.at(""), "supplies"));
}

TEST_F(TownHome, AGiftThatHeHasBoughtComesAsItsPrice) {
    constexpr int evenings = 6; // the sixth brings a skin
    yui.arrange("own skin-daruma-red 1");
    for (int evening = 2; evening < evenings; ++evening) yui.arrange("wait 1d"), home();
    const auto promised = home()->nextPresentList;
    yui.arrange("unwrapped; wait 1d");
    const auto data = home();
    const auto titled = [](auto& presents) {
        return (*std::ranges::find(presents, "七夜のともしび", [](auto& one) { return one->PRESENT_TITLE; }))
            ->PRESENT_ITEM_LIST[0];
    };
    for (auto& gift : {titled(promised), titled(data->presentList)})
        EXPECT_EQ(std::pair(gift->ITEM_NAME, gift->COUNT), std::pair(std::string("ジェム"), 150));
    EXPECT_EQ(data->loginCampList[0]->itemList[evenings - 1]->itemInfo->ITEM_NAME, "ジェム");
    yui.arrange("wait 1d");
    const auto seventh = home();
    EXPECT_EQ(seventh->loginCampList[0]->itemList[evenings - 1]->itemInfo->ITEM_NAME, "ジェム") << "nor did it change";
    EXPECT_EQ(seventh->nextPresentList[0]->PRESENT_ITEM_LIST[0]->ITEM_NAME,
              seventh->loginCampList[1]->itemList[0]->itemInfo->ITEM_NAME)
        << "the endless one begins anew";
}

TEST_F(TownHome, WhatHeHasAlreadyIsListedAsTheCrystalsThatItBrings) {
    yui.arrange("unwrapped; own mini-fumi; send gym mini-fumi");
    const auto gift = home()->presentList[0]->PRESENT_ITEM_LIST[0];
    EXPECT_EQ(std::pair(gift->ITEM_NAME, gift->COUNT), std::pair(std::string("魂結晶"), 20));
}

TEST_F(TownHome, AsManyComeAsArePromised) {
    const auto left = [&](const std::string& title) {
        const auto data = home();
        for (auto& present : data->nextPresentList)
            if (present->PRESENT_TITLE == title) return present->PRESENT_REMAIN_COUNT;
        return 0;
    };
    yui.arrange("wait 28d; wait day; wait 2h; own pass 2");
    EXPECT_EQ(left("七夜のともしび"), 0) << "its thirty days are over";
    const int promised = left("プレミアム支給品");
    yui.arrange("unwrapped");
    int came = 0;
    for (int day = 0; day < 4; ++day) {
        yui.arrange("wait 1d; wait 1h"); // on the last one the pass has ended an hour or more before
        came += int(std::ranges::count(presents(), "プレミアム支給品"));
        yui.arrange("unwrapped");
    }
    EXPECT_EQ(came, promised);
    EXPECT_EQ(promised, 2);
}

TEST_F(TownHome, WhatASurpriseWasComesAsOneMorePresent) {
    yui.arrange("unwrapped; send gym surprise 9");
    yui.call<API_present_receivePresent::result>(
        {{"reg_id1", home()->presentList[0]->PRESENT_ITEM_LIST[0]->REG_ID}, {"request_count", 1}});
    const auto waiting = home()->presentList;
    ASSERT_EQ(waiting.size(), 1u);
    EXPECT_EQ(waiting[0]->PRESENT_TITLE, "おたのしみ袋");
    const auto& goods = waiting[0]->PRESENT_ITEM_LIST;
    EXPECT_EQ(goods.size(), 9u);
    EXPECT_TRUE(std::ranges::any_of(goods, [](auto& good) { return good->COUNT > 1; })) << "of some there are more";
}

TEST_F(TownHome, AnEveningWithTheClockFarAheadCostsNoLaterDay) {
    int daily = 0;
    mission("フリーバトルで遊ぼう", &daily);
    yui.arrange("wait 366d; tally free-battle");
    presents();
    EXPECT_TRUE(fetches(daily));
    for (const char* next : {"wait -365d", "wait 1d", "wait 1d"}) {
        yui.arrange(std::string("unwrapped; own ticket-daily 0; ") + next);
        EXPECT_EQ(presents().front(), "本日の支給品") << next;
        EXPECT_EQ(yui.amount("ticket-daily"), 1) << next;
        yui.arrange("tally free-battle");
        EXPECT_TRUE(fetches(daily)) << next;
    }
    yui.arrange("unwrapped; wait -1h");
    EXPECT_TRUE(presents().empty()) << "an hour back brings no day twice";
}

TEST_F(TownHome, TheMerchantsNewBoxesAreAnnouncedForMonday) {
    yui.arrange("wait week; wait 1d");
    const auto announced = yui.call<API_notice_getPushInfo::result>();
    const auto boxes = std::ranges::find(announced->pushList, 4, [](auto& push) { return push->id; });
    ASSERT_NE(boxes, announced->pushList.end());
    EXPECT_EQ((*boxes)->notice_time, 6 * 24 * 3600);
}

TEST_F(TownHome, APresentIsGivenOnceAndOnlyToItsOwner) {
    yui.arrange("unwrapped; own gem 0; send gym gem 70");
    const int id = home()->presentList[0]->PRESENT_ITEM_LIST[0]->REG_ID;
    const auto claims = [&](TownClient& who) {
        return who
            .call<API_present_receivePresent::result>({{"reg_id1", id}, {"reg_id2", id}, {"request_count", 2000000000}})
            ->CurrentGem;
    };
    TownClient thief(town, "own gem 0");
    EXPECT_EQ(claims(thief), 0);
    EXPECT_EQ(claims(yui), 70);
    EXPECT_EQ(claims(yui), 70);
}

TEST_F(TownHome, ASecretMissionComesAgainAfterTheOthers) {
    std::string counted;
    int secrets = 0;
    for (auto& row : townRows("home-missions"))
        if (row.at("kind") == "secret") counted += ", " + row.at("counts"), ++secrets;
    const auto todays = [&] { return yui.call<API_mission_getMissionList::result>()->secret_mission_info; };
    yui.arrange("tally " + counted.substr(2));
    const auto first = todays();
    EXPECT_TRUE(fetches(first->MISSION_CODE));
    yui.arrange(fmt::format("wait {}d", secrets));
    const auto again = todays();
    EXPECT_EQ(again->MISSION_CODE, first->MISSION_CODE);
    EXPECT_EQ(again->CLEAR_FLG, 0) << "it asks for another deed, and pays for it";
}

TEST_F(TownHome, DailyMissionsRenewAndTheOthersFollowOneAnother) {
    int daily = 0, first = 0;
    mission("フリーバトルで遊ぼう", &daily);
    mission("【入門】遠征で勝とう", &first);
    EXPECT_FALSE(fetches(daily));
    EXPECT_EQ(mission("びんで捕獲しよう"), -1);

    yui.arrange("tally free-battle, quest-win, capture");
    EXPECT_TRUE(fetches(daily) && fetches(first));
    TownClient sora(town, "tally free-battle");
    EXPECT_TRUE(sora.call<API_mission_getMissionReward::result>({{"mission_code", daily}})->successFlg)
        << "each fetches his own";
    EXPECT_FALSE(fetches(daily) || fetches(first));
    EXPECT_EQ(mission("【入門】遠征で勝とう"), 2);
    EXPECT_EQ(mission("びんで捕獲しよう"), 1) << "it counted while it was hidden";
    yui.arrange("tally quest-win");
    EXPECT_EQ(mission("遠征で2回勝とう"), 1) << "one win after the other";

    yui.arrange("wait day; tally quest-win");
    EXPECT_EQ(mission("フリーバトルで遊ぼう"), 0);
    EXPECT_EQ(mission("遠征で2回勝とう"), 0) << "yesterday's wins don't count today";
    EXPECT_EQ(mission("【入門】遠征で勝とう"), -1);
    EXPECT_FALSE(fetches(first));

    yui.arrange("rating 1000; rating 900");
    EXPECT_EQ(mission("レート100.0をめざそう"), 1) << "he had it once";
}

TEST_F(TownHome, WhoHasEverybodyCanFetchAllThatCollectingBrings) {
    for (auto* table : {"growth", "heroes"})
        for (auto& row : townRows(table)) yui.arrange("own " + row.at(""));
    for (auto title : {"図鑑に20種そろえよう", "図鑑に30種そろえよう", "図鑑を、最後の頁まで", "ヒーローを4人集めよう",
                       "八人そろって、ひと勝負"}) {
        int code = 0;
        mission(title, &code);
        EXPECT_TRUE(fetches(code)) << title;
    }
}

TEST_F(TownHome, ADiscipleTakesOnlyAFitNameFromItsOwnMaster) {
    yui.arrange("own mini-gen");
    const int own = home()->miniCharaInfoList[1]->CHARA_ID; // he may name one that isn't in use
    for (auto [id, name, refused] : {std::tuple{own, "こづち", false},
                                     {own - 2, "こづち", true},
                                     {own, "　", true},
                                     {own, "あいうえおかきくけ", true}})
        EXPECT_EQ(yui.call<API_chara_updateMascot::result>(
                         {{"chara_id", id}, {"action_div", API_chara_updateMascot::Rename}, {"action_value", name}})
                      ->errorCd,
                  refused)
            << name;
    EXPECT_EQ(home()->miniCharaInfoList[1]->CHARA_NAME, "こづち");
    EXPECT_EQ(yui.arrange("tallied disciple-name"), "1") << "for his missions";
}

TEST_F(TownHome, TheDiscipleThatHeChoseLastIsTheOneInUse) {
    yui.arrange("own mini-gen");
    const auto all = home()->miniCharaInfoList;
    ASSERT_EQ(all.size(), 2u);
    for (int chosen : {1, 0}) {
        yui.call<API_chara_updateMascot::result>(
            {{"chara_id", all[chosen]->CHARA_ID}, {"action_div", API_chara_updateMascot::Choose}});
        const auto now = home()->miniCharaInfoList;
        EXPECT_TRUE(now[chosen]->USE_FLG && !now[1 - chosen]->USE_FLG);
    }
}

TEST_F(TownHome, TheNavigatorAsksToGrowOnlyWhoStillCan) {
    std::string all = "own kagura; deck kagura ram golem";
    for (auto& row : townRows("growth"))
        all += "; own " + row.at("") + (row.at("") == "fox" ? "" : "; exp " + row.at("") + " 99999");
    yui.arrange(all);
    const auto advised = [&] {
        const auto unit = yui.call<API_user_getTodayRecommend::result>()->todayRecommendUnitList.items().back();
        return std::pair(unit->charaInfo->FILE_PATH, unit->TEXT.find("魂結晶") != std::string::npos);
    };
    EXPECT_EQ(advised(), std::pair(std::string("fox"), true));
    yui.arrange("exp fox 99999");
    EXPECT_EQ(advised(), std::pair(std::string("kagura"), false));
}

TEST_F(TownHome, TheOwlSleepsWhenThePassEnds) {
    yui.arrange("own pass 2");
    EXPECT_FALSE(yui.call<API_user_setNaviCharacter::result>({{"navi_chara_code", 4}})->ErrorInfo);
    EXPECT_EQ(yui.call<API_user_getTodayRecommend::result>()->naviCharaName, "夜ふかしのフミ");
    yui.arrange("wait 2d");
    EXPECT_EQ(yui.call<API_user_getTodayRecommend::result>()->naviCharaName, "いつものフミ");
}
