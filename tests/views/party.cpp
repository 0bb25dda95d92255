#include "views/units/parsed_data_party_data.hpp"
#include <gtest/gtest.h>

using Unit = ParsedData_ServantUniq;
using enum API_common::ITEM_DIV_CODE;

static Ref<API_common::charaInfo> record(int id, int kind, int cost, int type = 0) {
    auto unit = std::make_shared<API_common::charaInfo>();
    unit->CHARA_ID = id, unit->ITEM_CODE = 1000 + id, unit->ITEM_DIV_CODE = kind, unit->COST = cost;
    unit->UNIT_TYPE_1 = type;
    return unit;
}

TEST(Servant, CostsLessUnderAHeroOfHisKind) {
    const struct {
        int servant, hero; ///< what they are
        int fine, first, second;
        int cost;
        AppDefine::FORMATION goes;
    } cases[] = {
        {CREATURE, HERO, 5, 5, 0, 5, AppDefine::GREAT_AFFINITY},
        {CREATURE, HERO, 0, 4, 5, 9, AppDefine::GOOD_AFFINITY},
        {CREATURE, HERO, 4, 0, 0, 10, AppDefine::NO_AFFINITY},
        {HERO, HERO, 5, 5, 5, 10, AppDefine::NO_AFFINITY},
        {CREATURE, CREATURE, 5, 5, 5, 10, AppDefine::NO_AFFINITY},
    };
    for (auto& c : cases) {
        auto hero = record(1, c.hero, 28);
        hero->FINE_AFFINITY_1 = c.fine, hero->FINE_AFFINITY_COST_1 = 3;
        hero->AFFINITY_1 = c.first, hero->AFFINITY_COST_1 = 2;
        hero->AFFINITY_2 = c.second, hero->AFFINITY_COST_2 = 1;
        Unit servant(record(2, c.servant, 10, 5));
        servant.SetHeroID(Unit(hero));
        EXPECT_EQ(servant.AffinityCost(), c.cost);
        EXPECT_EQ(servant.AffinityType(), c.goes);
    }
}

TEST(Servant, RisesUntilHisLastLevel) {
    auto unit = record(1, CREATURE, 3);
    unit->LEVEL = 1, unit->MAX_LEVEL = 3, unit->TOTAL_HP = 10, unit->INTERVAL_GET_EXP = 7;
    for (int need : {100, 200}) unit->LEVEL_UP_INFO.add().REQUIRE_EXP = need;
    for (auto& row : unit->LEVEL_UP_INFO) row->HP_PLUS = 2;
    Unit servant(unit);
    servant.Levelup();
    EXPECT_EQ(unit->NEXT_LEVEL_EXP, 200);
    EXPECT_EQ(unit->INTERVAL_GET_EXP, 0);
    servant.Levelup();
    servant.Levelup();
    EXPECT_EQ(servant.LEVEL(), 3);
    EXPECT_EQ(servant.HP(), 14) << "everyone who holds the record sees it";
}

TEST(Party, TakesItsDecksFromTheHeroListAndKeepsWhatIsChanged) {
    auto hero = record(1, HERO, 28);
    hero->MAIN_DECK_CODE = 2;
    std::vector<Ref<Unit>> owned;
    for (int id : {7, 8, 9}) owned.push_back(std::make_shared<Unit>(record(id, CREATURE, id)));
    List<API_unit_getHeroList::deckInfo> decks;
    for (int group : {hero->ITEM_CODE, 5, hero->ITEM_CODE}) {
        auto& deck = decks.add();
        deck.DECK_GROUP_CODE = group, deck.DECK_CODE = decks.size() == 1 ? 2 : 9, deck.DECK_NAME = "灯";
        // The hero's own place, two servants, one whom nobody owns, and a place that no deck has.
        for (auto [place, id] : {std::pair{1, 1}, {2, 7}, {9, 8}, {4, 99}, {12, 9}}) {
            auto& at = deck.CHARA_INFO_LIST.add();
            at.POSITION_CODE = place, at.CHARA_ID = id, at.LEADER_FLG = place == 1;
        }
    }
    ParsedData_PartyData party;
    party.setHeroParam(hero);
    party.setDeckInfo(decks, owned);
    EXPECT_EQ(party.deckNameList().size(), 2u);
    EXPECT_EQ(party.SelectPartyIndex(), 1);
    EXPECT_EQ(party.GetMainPartyCost(), 15);
    auto deck = party.GetPartyServantInfo(-1);
    EXPECT_EQ((*deck)[2]->UniqID, 99);
    EXPECT_EQ(party.getAttachedMemberNum(*deck), 2);
    EXPECT_FALSE(party.updateFlag());

    party.SetServantData(owned[2]);
    EXPECT_EQ((*deck)[1]->Servant(), owned[2]) << "the first free slot";
    party.RemoveServantData(owned[0]);
    EXPECT_EQ(party.GetMainPartyCost(), 17);
    EXPECT_TRUE(party.updateFlag());
    party.GetPartyServantInfo(0);
    EXPECT_EQ(party.GetMainPartyCost(), 0) << "another deck";
    for (int place = 0; place < 8; ++place) party.SetServantData(owned[0]);
    party.SetServantData(owned[1]);
    EXPECT_FALSE(party.Holds(*owned[1])) << "a full deck stays as it is";
}
