#include "core/records/common.hpp"
#include "core/records/unit.hpp"
#include "features/formation/deck/deck_texts.hpp"
#include "features/formation/deck/omakase.hpp"
#include "features/formation/formation_info.hpp"
#include "support/town_client.hpp"
#include "views/units/sort/sort_info.hpp"
#include <gtest/gtest.h>

namespace {

using Servant = ParsedData_ServantUniq;
constexpr int wings = 11;

Ref<Servant> servant(API_common::charaInfo record) {
    return std::make_shared<Servant>(std::make_shared<API_common::charaInfo>(record));
}
Ref<Servant> hero(int cost, int saves) {
    return servant({.ITEM_DIV_CODE = API_common::HERO,
                    .ATTRIBUTE_CODE = 1,
                    .COST = cost,
                    .FINE_AFFINITY_1 = wings,
                    .FINE_AFFINITY_COST_1 = saves});
}
std::string names(const auto& servants) {
    std::string all;
    for (auto& one : servants) all += one->Name();
    return all;
}

} // namespace

TEST(Omakase, TriesTheAttributesInTurnWithinTheCost) {
    List<Servant> owned;
    for (auto [name, rank, cost, attribute] :
         {std::tuple("D", 46, 1, 2), {"C", 47, 4, 1}, {"B", 48, 3, 3}, {"A", 50, 6, 2}})
        owned.add(
            servant({.ITEM_NAME = name, .RARE_RANK = rank, .LEVEL = 1, .ATTRIBUTE_CODE = attribute, .COST = cost}));
    EXPECT_EQ(names(SetOmakaseFormation(owned, *hero(10, 0))), "ABD");
    EXPECT_EQ(names(SetOmakaseFormation(owned, *hero(0, 0))), "");
    EXPECT_EQ(RarePoint(*servant({.RARE_RANK = 10, .LEVEL = 1, .COST = 5, .UNIT_TYPE_1 = wings}), *hero(10, 3)), 2801);
    EXPECT_EQ(RarePoint(*servant({.RARE_RANK = 10, .LEVEL = 2, .COST = 5, .UNIT_TYPE_1 = wings}), *hero(10, 4)), 3851);
}

TEST(Omakase, NoHeroIsEverOverHisCost) {
    TestTown town;
    TownClient yui(town, "own kagura, gen, hari, kiriya, oribe, ougi, fumi; servants 40");
    List<API_common::charaInfo> units;
    for (Ref<API_unit_getList::result> page; !page || !page->aryCharaInfo.empty();) {
        page = yui.call<API_unit_getList::result>({{"offset", units.size() + 1}, {"limit", 10}});
        for (auto& unit : page->aryCharaInfo) units.add(unit);
    }
    const auto heroes = yui.call<API_unit_getHeroList::result>();
    for (int count : {40, 17, 3, 0}) {
        units.resize(count);
        FormationInfo formation(heroes, units);
        if (count) {
            const auto renewed = std::make_shared<ParsedData_ServantUniq>(units[1]);
            formation.UpdateServant(renewed);
            EXPECT_EQ(formation.GetServant(renewed->uniqID()), renewed);
        }
        ASSERT_EQ(formation.PartyDataList.size(), 8u);
        for (auto& party : formation.PartyDataList) {
            party->SetCurrentServants(SetOmakaseFormation(formation.ServantDataList, *party->heroParam()));
            EXPECT_LE(party->GetMainPartyCost(), party->heroParam()->COST());
            EXPECT_GE(std::ssize(party->Servants()), std::min(count, 5));
            const int hero = party->heroParam()->Code();
            EXPECT_EQ(std::ranges::count_if(formation.ServantDataList,
                                            [&](auto& one) { return formation.isAtMainParty(hero, one->uniqID()); }),
                      std::ssize(party->Servants()));
        }
    }
}

TEST(UnitSort, EachKeyGoesByItsOwnValue) {
    using Unit = API_common::charaInfo;
    for (auto [key, value] : {std::pair(SortInfo::COST, &Unit::COST),
                              {SortInfo::RARE, &Unit::RARE_RANK},
                              {SortInfo::NEW, &Unit::GET_TIME},
                              {SortInfo::ATK, &Unit::TOTAL_ATTACK},
                              {SortInfo::HP, &Unit::TOTAL_HP},
                              {SortInfo::SPD, &Unit::TOTAL_SPEED}}) {
        List<Servant> owned;
        for (int amount : {2, 1}) {
            Unit unit{.ITEM_NAME = std::to_string(amount), .ATTRIBUTE_CODE = 1};
            unit.*value = amount;
            owned.add(servant(unit));
        }
        EXPECT_EQ(names(GetSortCreatureList({.key = key}, owned, nullptr)), "12") << "key " << key;
    }
}

TEST(UnitSort, FiltersEachUnitByItself) {
    List<Servant> owned;
    owned.add(servant({.ITEM_CODE = 1, .ITEM_NAME = "a", .TOTAL_HP = 3, .ATTRIBUTE_CODE = 1, .COST = 7}));
    owned.add(servant({.ITEM_CODE = 1,
                       .ITEM_NAME = "b",
                       .TOTAL_HP = 9,
                       .ATTRIBUTE_CODE = 2,
                       .COST = 8,
                       .UNIT_TYPE_1 = wings,
                       .UNIT_TYPE_NAME_1 = "翼"}));
    owned.add(servant(
        {.ITEM_CODE = 1, .ITEM_NAME = "c", .TOTAL_HP = 5, .ATTRIBUTE_CODE = 3, .COST = 23, .UNIT_TYPE_NAME_2 = "翼"}));
    owned.add(servant({.ITEM_NAME = "d", .TOTAL_HP = 1, .ATTRIBUTE_CODE = 1, .COST = 24}));
    owned.add(servant({.ITEM_NAME = "none", .ATTRIBUTE_CODE = 0}));
    owned[2]->ChrInfo()->SKILL_INFO.add() = {.SKILL_DETAIL = "毒にする", .SKILL_DIV = Servant::SKILL_DIV_CHARGE};
    const auto leader = hero(28, 1);
    const struct {
        SortInfo info;
        const Servant* hero;
        const char* shown;
    } cases[] = {
        {{}, nullptr, "abcd"},
        {{.key = SortInfo::HP, .isAscend = false}, nullptr, "bcad"},
        {{.filterAttr = {false, true, true}}, nullptr, "bc"},
        {{.filterCost = {false, true, true, true, true, false}}, nullptr, "bc"},
        {{.filterCost = {false, true, true, true, true, false}}, leader.get(), "c"},
        {{.searchText = " ,　"}, nullptr, "abcd"},
        {{.searchText = "翼"}, nullptr, "bc"},
        {{.searchText = "毒　翼"}, nullptr, "c"},
    };
    for (auto& c : cases) EXPECT_EQ(names(GetSortCreatureList(c.info, owned, c.hero)), c.shown) << &c - cases;
}

TEST(DeckTexts, WhatIsSharedNamesServantsWithoutTheirTitles) {
    ParsedData_PartyData party;
    party.setHeroParam(servant({.ITEM_NAME = "ツバメ"})->ChrInfo());
    party.DeckName("速攻");
    party.SetCurrentServants(
        {nullptr, servant({.ITEM_NAME = "【雪】ホムラ"}), nullptr, servant({.ITEM_NAME = "カメ"})});
    EXPECT_EQ(getShareWord(party, std::string("ユイ\0\0", 8)),
              "Name：ユイ\nDeck：速攻\nHero：ツバメ\nMembers：ホムラ、カメ\n\n#ミルベクダルボラ");
}
