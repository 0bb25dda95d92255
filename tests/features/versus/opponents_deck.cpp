#include "features/versus/matching/mg_data_acquisition_manager.hpp"
#include "support/calls.hpp"
#include "support/player.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

TEST(MGDataAcquisitionManager, AsksEveryFiveSecondsUntilTheOpponentHasChosenAndThenNoMore) {
    Player player;
    ASSERT_TRUE(player.goesHome());
    MGDataAcquisitionManager store;
    store.BattleId = 7, store.DeckCharaOrder1 = 2;
    const auto fetches = [&](const Observable<MGDataAcquisitionManager::DeckInfo>& deck) {
        Scope asking(AppWWWManager::Instance().get());
        const double begin = asking.frames().time;
        std::string told;
        deck.subscribe(&asking, [&](const MGDataAcquisitionManager::DeckInfo& is) {
            auto& last = is.DeckCharaInfoList.back();
            told = fmt::format("deck {}, {} on {}, after {:.0f} s", is.DeckID, last.Name, last.PositionCode,
                               asking.frames().time - begin);
        });
        player.until([&] { return !told.empty(); }, 20);
        return told;
    };
    const std::string chosen = R"(result={"dInfo":[{"dID":3},{"dID":4,"cName":"ram","setNum":5}]})";

    player.server.next("result={}\nstatus=500\n" + chosen);
    EXPECT_EQ(fetches(store.GetEnemyDeckAsObservable()), "deck 3, ram on 5, after 10 s");
    EXPECT_EQ(fetches(store.GetEnemyDeckAsObservable()), "deck 3, ram on 5, after 0 s");

    Calls formations("pvp/formationWait");
    player.server.next(chosen);
    EXPECT_EQ(fetches(store.GetFormationedEnemyDeckAsObservable()), "deck 3, ram on 5, after 0 s");
    EXPECT_THAT(formations.sent("d_order_1"), testing::ElementsAre("2"));
    EXPECT_THAT(formations.sent("set_num_3"), testing::ElementsAre("-1"));
}
