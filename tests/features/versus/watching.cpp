// The list of others' battles, and the way into them.
#include "features/versus/watching/ui_object_watching_cell.hpp"
#include "rival.hpp"

namespace {

constexpr const char* list = "UIPageWatching_Main";

struct Watching : Rival {
    bool searches(const std::string& id) {
        return press("ToSearchButton") && enters("_battleIDInput", id) && press("SearchButton");
    }
    bool watches(int id) {
        return pressAt(std::to_string(id), "WatchButton") && answers("UIPageCommon_YesNoDialog", "btOk") &&
               player.until([&] { return player.finds("btAuto"); });
    }
    static Ref<WatchingInfo> first(TownClient& asker, APIParameters fields) {
        return asker.call<API_pvp_getBattleList::result>(fields)->battleList[0];
    }
};

} // namespace

TEST_F(Watching, HeJoinsARunningBattleInItsMiddleAndApplauds) {
    ASSERT_TRUE(comesHome());
    TownClient other(player.server);
    Ref<WatchingInfo> running;
    while ((running = first(other, {{"list_type", 2}}))->VICTORY_DIV) player.plays(10); // one begins each minute

    ASSERT_TRUE(opens("WatchingGameCell", list) && press("ToNewBattleButton"));
    look("watch");
    ASSERT_TRUE(pressAt(std::to_string(running->BATTLE_ID), "_ownerView1") &&
                player.waitsFor("UIPageCommon_ServantDetail"));
    EXPECT_EQ(player.text("_labelName"), running->ownerInfo->deckInfo[1]->ITEM_NAME);
    ASSERT_TRUE(closesFrontPage(player));
    player.plays(18);
    ASSERT_TRUE(watches(running->BATTLE_ID));
    EXPECT_GT(BattleEntry::GetData()->BattleInfo->myBattleLog.size(), 1);
    ASSERT_TRUE(player.until([] { return canPress("btAuto"); }));
    ASSERT_TRUE(player.tap("btAuto") && player.tap("btAuto"));
    ASSERT_TRUE(goes("btMenu", "UIPageMainGame_Menu") && player.tap("btBack") && player.waitsFor(list));

    const auto after = first(other, {{"battle_id", running->BATTLE_ID}});
    EXPECT_EQ(after->HANDCLAP_COUNT, running->HANDCLAP_COUNT + 2);
    EXPECT_EQ(after->VIEW_COUNT, 1);
}

TEST_F(Watching, HeFindsHisOwnBattleByItsIdUntilItHasExpired) {
    ASSERT_TRUE(comesHome() && opens("IntrasquadGameCell", "UIPageFreeBattle_Top"));
    ASSERT_TRUE(press("RandomMatchingButton") && choosesHero() && places());
    ASSERT_TRUE(fighter.waitsForHisTurn() && fighter.playsATurn() && givesUp() && seesResult());
    const std::string shown = player.text("_replayIDLabel"), id = shown.substr(shown.rfind(']') + 1);
    ASSERT_TRUE(goesHome() && opens("WatchingGameCell", list));

    ASSERT_TRUE(press("ToMirvekButton"));
    EXPECT_FALSE(canPress("WatchButton")) << "he follows nobody";
    ASSERT_TRUE(press("ToMineButton"));
    EXPECT_EQ(player.text("_battleIDLabel"), id);
    ASSERT_TRUE(searches("1' or 1") && isTold("存在しないリプレイIDです"));
    look("watch-search");
    ASSERT_TRUE(searches(id) && watches(std::stoi(id)));
    ASSERT_TRUE(player.until([&] { return player.tap("btOk"), player.sees(list); }, 120)) << "it is played to its end";

    player.server.arrange("wait 3d");
    ASSERT_TRUE(searches(id) && isTold("再生期間が終了している"));
    ASSERT_TRUE(press("ToMineButton"));
    EXPECT_FALSE(canPress("WatchButton"));
}

TEST_F(Watching, InHisOwnBattleHeSitsWhereHeSat) {
    ASSERT_TRUE(comesHome());
    Friend sora(player);
    sora.searches();
    player.plays(2); // so the room is Sora's
    ASSERT_TRUE(givesWatchword("ないしょ") && choosesHero() && places() && fighter.waitsForHisTurn());
    ASSERT_TRUE(fighter.playsATurn() && fighter.waitsForHisTurn());
    player.screen.pointer.key(engine::Key::Escape), player.plays(0.5);
    EXPECT_TRUE(player.finds("_isDefeat"));
    look("quit");
    ASSERT_TRUE(player.tap("btNo") && givesUp() && seesResult() && goesHome());

    ASSERT_TRUE(opens("WatchingGameCell", list) && press("ToMineButton"));
    EXPECT_TRUE(reads("ソラ") && reads("ユイ"));
    ASSERT_TRUE(watches(sora.client.battleId) && player.until([] { return canPress("btAuto"); }));
    EXPECT_EQ(player.text("_myNameLabel") + " " + player.text("_nameLabel"), "ユイ ソラ");
    look("own-replay", 2);
    ASSERT_TRUE(player.until(&Fighter::isOver));
    EXPECT_EQ(MGManager::BattleInfo().GetResult(), MGDef::RESULT::LOSE) << "he gave up";
    EXPECT_TRUE(player.waitsFor("UIPageCommon_Lose"));
}

TEST_F(Watching, ANameOfSeveralLinesStandsInOne) {
    ASSERT_TRUE(comesHome());
    player.server.at(R"(/appli/pvp/getBattleList.json 1 result={"battleList":[)"
                     R"({"ENABLE_VIEW":1,"ownerInfo":{"userInfo":{"USER_NAME":"ユ\nイ"}}}]})");
    ASSERT_TRUE(opens("WatchingGameCell", list) && press("WatchButton"));
    EXPECT_TRUE(reads("ユ イ"));
}

TEST(WatchingCell, CountsApplauseInThousands) {
    for (auto [count, text] : {std::pair{1000, "1000"}, {1099, "1k"}, {1550, "1.5k"}, {5000000, "999.9k"}})
        EXPECT_EQ(UIObject_WatchingCell::ApplauseText(count), text);
}
