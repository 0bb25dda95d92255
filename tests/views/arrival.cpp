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
