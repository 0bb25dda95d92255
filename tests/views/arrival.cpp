#include "views/arrival/get_creature_info.hpp"
#include <gtest/gtest.h>

namespace {

GetCreatureInfo::Unit copyOf(int itemCode, int id, int level = 1) {
    auto copy = std::make_shared<API_common::getUnitResult>();
    copy->charaInfo = std::make_shared<API_common::charaInfo>();
    copy->charaInfo->ITEM_CODE = itemCode;
    copy->charaInfo->LEVEL = level;
    copy->charaInfo->MAX_LEVEL = 5;
    copy->ID = id;
    copy->GET_DIV = GetCreatureInfo::OWNED;
    copy->BEFORE_POINT = 100;
    copy->GET_POINT = 20;
    return copy;
}

} // namespace

TEST(GetCreatureInfo, WhatBecomesOfAUnitChangesThoseBehindIt) {
    List<API_common::getUnitResult> drawn;
    for (auto& unit : {copyOf(1, 11), copyOf(1, 12), copyOf(2, 13), copyOf(1, 14)}) drawn.add(unit);
    drawn.add(); // the server says nothing of it
    GetCreatureInfo queue(drawn);
    auto& units = queue.UnitDataList();
    ASSERT_EQ(units.size(), 4u);

    queue.Converted();
    queue.SetNextUnit();
    EXPECT_EQ(queue.GetCurrentUnitData()->BEFORE_POINT, 120);

    auto grown = copyOf(1, 0, 5);
    grown->BEFORE_POINT = 120;
    grown->OVER_GET_POINT = 3;
    queue.Mixed(*grown);
    EXPECT_EQ(units[0]->charaInfo->LEVEL, 1) << "it was done with";
    EXPECT_EQ(units[1]->GET_DIV, GetCreatureInfo::OWNED);
    EXPECT_EQ(units[2]->BEFORE_POINT, 123) << "another unit's count has the refund too";
    EXPECT_EQ(units[3]->GET_DIV, GetCreatureInfo::OWNED_AT_MAX);
    EXPECT_EQ(units[3]->ID, 14);
}

TEST(GetCreatureInfo, EachOfSeveralCopiesTellsWhatItWouldBringTooMuch) {
    auto owned = copyOf(1, 11, 3); // it has been mixed: 100 of 150 Exp lie in the last but one step
    owned->charaInfo->INTERVAL_GET_EXP = 100;
    for (int need : {50, 100, 150, 200}) owned->charaInfo->LEVEL_UP_INFO.add().REQUIRE_EXP = need;
    for (int level = 1; auto& step : owned->charaInfo->LEVEL_UP_INFO) step->LEVEL = level++;
    for (auto [exp, excess, crystals] : {std::tuple{240, 0, 0}, {262, 12, 2}}) {
        owned->EXP_POINT = exp;
        List<API_common::getUnitResult> met;
        for (int id : {11, 12}) met.add(copyOf(1, id, 3));
        GetCreatureInfo queue(met);
        queue.Mixed(*owned);
        EXPECT_EQ(queue.UnitDataList()[1]->OVER_EXP_POINT, excess);
        EXPECT_EQ(queue.UnitDataList()[1]->OVER_GET_POINT, crystals);
    }
}
