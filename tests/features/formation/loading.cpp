#include "features/formation/formation_info.hpp"
#include "in_formation.hpp"

namespace {

const std::string unitList = "/appli/unit/getList.json";

struct UnitPages : InFormation {
    /// These requests for a page fail: their pages come after the others.
    bool setsOutWhileFailing(std::initializer_list<int> requests) {
        std::string orders;
        for (int nth : requests) orders += unitList + " " + std::to_string(nth) + " status=500\n";
        player.server.at(orders);
        return player.tap("btFormation") && player.until([&] { return asked(unitList) > 0; });
    }
    int asked(const std::string& path) {
        const std::string heard = player.server.heard();
        int count = 0;
        for (auto at = heard.find(path); at != heard.npos; at = heard.find(path, at + 1)) ++count;
        return count;
    }
    void expectEachOnceAndTheNewestFirst(std::size_t count) {
        const auto& units = FormationInfo::Of(currentPages())->ServantDataList;
        EXPECT_EQ(units.size(), count);
        EXPECT_EQ(std::ranges::adjacent_find(units, std::less_equal{}, &ParsedData_ServantUniq::uniqID), units.end());
    }
};

} // namespace

TEST_F(UnitPages, AThousandComeSideBySideAndJoinInTheirOrderHoweverTheyArrive) {
    ASSERT_TRUE(player.goesHome("servants 1000"));
    knowsTheTown(player);
    ASSERT_TRUE(setsOutWhileFailing({1, 4, 7, 12}));
    player.plays(0.5);
    EXPECT_EQ(asked(unitList), 10) << "all are asked for before the first has come, and none again without a pause";
    ASSERT_TRUE(player.waitsFor(heroes));
    expectEachOnceAndTheNewestFirst(1000);
    EXPECT_EQ(asked(unitList), 14);
    EXPECT_EQ(asked("unit/getHeroList.json"), 1) << "the page takes what was begun at the change of screens";
}

TEST_F(UnitPages, TheThirdFailureAsksHimAndWhatHasComeIsKept) {
    ASSERT_TRUE(player.goesHome("servants 201")); // the last one is alone on its page
    knowsTheTown(player);
    ASSERT_TRUE(setsOutWhileFailing({2, 4, 5}) && player.until([&] { return player.isAsked(); }, 10));
    EXPECT_EQ(asked(unitList), 5);
    ASSERT_TRUE(player.until([&] { return player.tap("btOk"); }, 3) && player.waitsFor(heroes));
    expectEachOnceAndTheNewestFirst(201);
    EXPECT_EQ(asked(unitList), 6);
}
