#include "maker.hpp"

using Texts = std::vector<std::string>;

namespace {

struct Making : Maker {
    void drags(const std::string& from, const std::string& to) {
        player.screen.drag(placesOf(from).at(0), placesOf(to).at(0));
        player.screen.pointer.release();
        player.plays(0.5);
    }

    testing::AssertionResult goesOnFrom(int step, int last = 5) {
        while (++step <= last)
            if (auto done = goes("NextButton", steps[step]); !done) return done;
        return testing::AssertionSuccess();
    }

    /// The opponent's units by their panels.
    static std::map<int, std::string> foes() {
        std::map<int, std::string> placed;
        for (auto& unit : MGManager::BattleInfo().Field(true)) placed[unit->FieldNumber()] = unit->UnitData().FILE_PATH;
        return placed;
    }
};

} // namespace

TEST_F(Making, AStageIsMadeLostWonPublishedAndMetByAnotherAsItWasPlaced) {
    ASSERT_TRUE(arrives(std::string(strong) + "; own snail, lantern"));
    look("maker-top");
    ASSERT_TRUE(goes("MakeButton", steps[0]));
    ASSERT_TRUE(taps({"FieldEffectButton2", "TurnButton4"}));
    look("maker-step1");
    ASSERT_TRUE(goesOnFrom(0, 1));
    ASSERT_TRUE(taps({"PercentButton1", "UIObject_StageMakerItem0"}));
    ASSERT_TRUE(goes("NextButton", told)) << "items are to fall, and none is ticked";
    ASSERT_TRUE(goes("btOk", steps[1]));
    ASSERT_TRUE(taps({"UIObject_StageMakerItem0", "UIObject_StageMakerItem3"}));
    look("maker-step2");
    ASSERT_TRUE(goesOnFrom(1, 2));
    ASSERT_TRUE(goes("NextButton", told)) << "nobody is picked";
    ASSERT_TRUE(goes("btOk", steps[2]));

    ASSERT_TRUE(goes("SortButton", "UIPageFormation_SetUnitSort"));
    ASSERT_TRUE(taps({"btSortCost", "btSortAscend"}));
    ASSERT_TRUE(goes("btSortConfirm", steps[2]));
    player.plays(0.3);
    for (int unit : {0, 1, 2, 3}) tapsNth("objThumbnail", unit);
    ASSERT_TRUE(taps({"pick3"}));
    EXPECT_TRUE(player.finds("pick2") && !player.finds("pick3"));
    look("maker-step3");
    ASSERT_TRUE(goesOnFrom(2, 3));
    drags("panel4", "bench2"); // they change places
    drags("panel4", "panel0");
    drags("bench1", "panel5");
    look("maker-step4");
    ASSERT_TRUE(goesOnFrom(3, 4));
    ASSERT_TRUE(taps({"ThoughtButton2", "DepthButton0", "GuardianButton3"}));
    look("maker-step5");
    ASSERT_TRUE(goesOnFrom(4));
    ASSERT_TRUE(goes("NextButton", told)) << "it has no title";
    ASSERT_TRUE(goes("btOk", steps[5]));
    types("_input", "三びきの{0}門");
    ASSERT_TRUE(taps({"TagButton0", "TagButton2", "TagButton7"}));
    player.tap("TagButton4");
    look("maker-step6");

    for (int step = 4; step >= 0; --step) ASSERT_TRUE(goes("BackButton", steps[step]));
    ASSERT_TRUE(goes("BackButton", asked));
    ASSERT_TRUE(goes("btNo", steps[0]));
    ASSERT_TRUE(goesOnFrom(0));
    ASSERT_TRUE(goes("NextButton", picture));
    look("maker-done");
    ASSERT_TRUE(player.tap("btYes"));
    ASSERT_TRUE(setsOut());
    look("maker-battle");
    const auto placed = foes();
    EXPECT_TRUE(placed.size() == 2 && placed.contains(8) && placed.contains(3));
    ASSERT_TRUE(givesUp());
    look("maker-test-lost", 1);
    ASSERT_TRUE(player.tap("ToNextButton"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(fightsItOut());
    look("maker-test-won", 1);
    ASSERT_TRUE(goes("ToNextButton", picture));
    look("maker-published");
    ASSERT_TRUE(goes("btShare", share));
    look("maker-share");
    const std::string id = player.text("_stageIdLabel"), code = id.substr(id.size() - 6);
    ASSERT_TRUE(goes("btWorldBBS", "UIPageMessageDialog_Write"));
    ASSERT_TRUE(goes("PostButton", told));
    ASSERT_TRUE(goes("btOk", share));
    ASSERT_TRUE(goes("btBack", picture));
    ASSERT_TRUE(goes("btOk", mine));
    EXPECT_EQ(titles(), Texts{"三びきの{0}門"});
    EXPECT_EQ(placesOf("tag3").size(), 1u);
    EXPECT_EQ(player.text("_challengerLabel"), "0") << "his own tries don't count";
    look("maker-mine");

    player.takes("second");
    ASSERT_TRUE(arrives(strong));
    ASSERT_TRUE(goes("PlayButton", others));
    ASSERT_TRUE(taps({"ToSearchButton"}));
    types("_stageIdInput", code);
    look("maker-search");
    ASSERT_TRUE(taps({"StageIdSearchButton"}));
    ASSERT_TRUE(opensCard(0));
    EXPECT_EQ(player.text("_trunLimitLabel").substr(0, 2), "20");
    ASSERT_TRUE(player.tap("btStart"));
    ASSERT_TRUE(setsOut());
    EXPECT_EQ(foes(), placed);
    ASSERT_TRUE(fightsItOut());
    ASSERT_TRUE(taps({"ToGoodButton"}));
    ASSERT_TRUE(goes("ToNextButton", others));
    ASSERT_EQ(titles().at(0), "三びきの{0}門");
    for (auto* count : {"_challengerLabel", "_winnerLabel", "_goodLabel"}) EXPECT_EQ(texts(count).at(0), "1") << count;
    EXPECT_EQ(logged.lines, Texts());
}

TEST_F(Making, ASaveThatFailsLosesNothingAndTheStageIsClearedAndPublishedFromTheStock) {
    ASSERT_TRUE(arrives(std::string(strong) + "; own snail"));
    ASSERT_TRUE(goes("MakeButton", steps[0]));
    ASSERT_TRUE(taps({"TurnButton4"}));
    ASSERT_TRUE(goesOnFrom(0, 2));
    tapsNth("objThumbnail", 0);
    ASSERT_TRUE(goesOnFrom(2));
    types("_input", "ひとり");
    ASSERT_TRUE(goes("NextButton", picture));
    ASSERT_TRUE(goes("btNo", top));

    ASSERT_TRUE(goes("MyStageButton", mine));
    EXPECT_EQ(titles(), Texts());
    ASSERT_TRUE(taps({"ToStockButton"}));
    EXPECT_EQ(titles(), Texts{"ひとり"});
    ASSERT_TRUE(opensCard(0));
    look("maker-stock");
    player.tap("btRelease");
    ASSERT_TRUE(goes("btEdit", steps[0])) << "what isn't cleared can't be published";
    ASSERT_TRUE(goesOnFrom(0));
    types("_input", "ふたたび");
    player.server.next(R"(result={"errorCode":1})");
    ASSERT_TRUE(goes("NextButton", told));
    ASSERT_TRUE(goes("btOk", steps[5]));
    ASSERT_TRUE(goes("NextButton", picture));
    ASSERT_TRUE(player.tap("btYes"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(givesUp());
    ASSERT_TRUE(goes("ToEditButton", steps[0]));
    ASSERT_TRUE(goesOnFrom(0));
    ASSERT_TRUE(goes("NextButton", picture));
    ASSERT_TRUE(player.tap("btYes"));
    ASSERT_TRUE(setsOut());
    ASSERT_TRUE(fightsItOut());
    ASSERT_TRUE(goes("ToSaveButton", mine));
    ASSERT_TRUE(taps({"ToStockButton"}));
    EXPECT_EQ(titles(), Texts{"ふたたび"});
    ASSERT_TRUE(opensCard(0));
    EXPECT_EQ(player.text("_trunLimitLabel").substr(0, 2), "20");
    ASSERT_TRUE(goes("btRelease", asked));
    ASSERT_TRUE(goes("btOk", picture));
    ASSERT_TRUE(goes("btOk", mine));
    EXPECT_EQ(titles(), Texts());
    ASSERT_TRUE(taps({"ToOpenButton"}));
    EXPECT_EQ(titles(), Texts{"ふたたび"});
}

TEST_F(Making, TenStagesLeaveNoRoomUntilOneIsDeleted) {
    ASSERT_TRUE(arrives("made 10"));
    player.tap("MakeButton");
    look("maker-full");
    ASSERT_TRUE(goes("MyStageButton", mine));
    ASSERT_TRUE(taps({"ToStockButton"}));
    ASSERT_TRUE(opensCard(0));
    ASSERT_TRUE(goes("btDelete", asked));
    ASSERT_TRUE(goes("btOk", mine));
    EXPECT_TRUE(player.until([&] { return player.text("_countLabel").ends_with("9/10"); }, 5));
    ASSERT_TRUE(goes("btBack", top));
    EXPECT_TRUE(goes("MakeButton", steps[0]));
}
