// One player, by touches, from the first start on a new device to the same account on another. He is given nothing.
#include "app/app_gnavi_static_param.hpp"
#include "features/versus/rival.hpp"
#include "support/logged.hpp"
#include "support/pupil.hpp"
#include "support/touches.hpp"
#include "support/town_tables.hpp"
#include "support/traveller.hpp"
#include <gmock/gmock.h>

namespace {

struct WholeGame : Rival, testing::WithParamInterface<const char*> {
    WholeGame() : Rival(GetParam()) {}
    void TearDown() override {
        if (HasFailure()) player.look("journey-failed");
    }

    /// A page may have a tip for who comes the first time.
    bool reaches(const std::string& page) { return adventurer.goesOnTo({page}) && settles(); }
    bool follows(const std::string& button, const std::string& page) { return press(button) && reaches(page); }
    bool visits(const std::string& cell, const std::string& page) { return opensCell(player, cell) && reaches(page); }
    bool returnsHome() { return press("btMain") && settlesAtHome(player); }

    void learnsTheGame() {
        Traveller newcomer(player);
        ASSERT_TRUE(newcomer.beginsTutorial()) << newcomer.fault;
        player.server.arrange("stop; dice 1");
        Pupil pupil(player);
        ASSERT_TRUE(player.until([&] { return pupil.acts(), Pupil::step() == AppTutorialManager::FINAL_STEP; }, 1800));
        ASSERT_TRUE(settlesAtHome(player));
    }

    void clearsAStage() { ASSERT_TRUE(adventurer.setsOut(100101) && adventurer.winsStage() && returnsHome()); }

    void drawsAUnit() {
        ASSERT_TRUE(visits("ShopCell", "UIPageShop_Main"));
        const int gems = player.server.amount("gem");
        ASSERT_TRUE(press("btGachaPlay1") && press("btOk"));
        ASSERT_TRUE(player.until([&] { return player.screen.tap({0, 300}), player.sees("UIPageCommon_CharaMix"); }));
        ASSERT_TRUE(reaches("UIPageShop_Main") && returnsHome());
        EXPECT_EQ(player.server.amount("gem"), gems - aDraw());
    }

    void buildsADeck() {
        ASSERT_TRUE(follows("btFormation", formation) && press("btDeck2"));
        ASSERT_TRUE(press("btChangeDeckName") && enters("_inputLabel", "二番手") && follows("btConfirm", formation));
        ASSERT_TRUE(follows("btToFormation", editor) && press("btOmakase") && follows("btOk", editor));
        ASSERT_TRUE(returnsHome());
    }

    void winsAVersusBattle() {
        townKeepsTime();
        bool won = false;
        for (int battles = 0; battles < 5 && !won; ++battles) {
            ASSERT_TRUE(visits("PvPCell", "UIPageDalvoraList") && challenges("灯籠ダルボラ") &&
                        fighter.playsToTheEnd());
            won = adventurer.hasWon();
            ASSERT_TRUE(seesResult() && goesHome());
        }
        ASSERT_TRUE(won);
    }

    void greetsTheTown() {
        ASSERT_TRUE(follows("btBBS", board) && press("WriteButton") && enters("_messageInput", "はじめまして。"));
        ASSERT_TRUE(press("PostButton") && isTold("投稿完了") && press("CloseButton") && settlesAtHome(player));
    }

    void foundsAGym() {
        ASSERT_TRUE(follows("btGym", "UIPageGym_Unassigned") && enters("_nameInput", "灯籠組") &&
                    press("btEstablishment"));
        ASSERT_TRUE(isTold("ジムを立ち上げました") && reaches(gym) && returnsHome());
    }

    /// Of one unit, which he must beat himself before others may try.
    void publishesAStage() {
        ASSERT_TRUE(visits("StageMakerCell", maker) && follows("MakeButton", "UIPageStageMaker_CreateField"));
        ASSERT_TRUE(press("NextButton") && follows("NextButton", "UIPageStageMaker_CreateUnitSelect"));
        ASSERT_TRUE(press("objThumbnail") && press("NextButton") && press("NextButton") && press("NextButton"));
        ASSERT_TRUE(enters("_input", "はじめの門") && follows("NextButton", stagePicture) && press("btYes"));
        ASSERT_TRUE(choosesHero() && places() && fighter.playsToTheEnd() && adventurer.hasWon());
        ASSERT_TRUE(reaches("UIPageResult_StageMaker") && follows("ToNextButton", stagePicture));
        ASSERT_TRUE(follows("btOk", ownStages) && returnsHome());
    }

    void movesToAnotherDevice() {
        ASSERT_TRUE(settles() && picksFromMenu(player, "btMenuOption") && reaches("UIPageOther_Top"));
        ASSERT_TRUE(picksSetting(player, "データ引き継ぎと連携"));
        ASSERT_TRUE(reaches("UIPageCommon_RequestNewMigrationCode") &&
                    follows("btOk", "UIPageCommon_ConfirmMigrationCode"));

        Traveller heir(player);
        heir.userID = player.text("_userIDLabel"), heir.code = player.text("_takeOverLabel");
        player.takes("second");
        ASSERT_TRUE(heir.goesHome() && settlesAtHome(player)) << heir.fault;
    }

    void findsItAllAgain() {
        ASSERT_TRUE(adventurer.tapsStage(100102) && reaches("UIPageStageConfirmation")) << "the second stage is open";
        ASSERT_TRUE(follows("btBack", "UIPageStageSelect") && returnsHome());
        ASSERT_TRUE(follows("btFormation", formation) && reads("二番手") && returnsHome());
        ASSERT_TRUE(follows("btBBS", board) && press("FromMeButton") && reads("はじめまして。") &&
                    press("CloseButton"));
        ASSERT_TRUE(follows("btGym", gym) && reads("灯籠組") && returnsHome());
        ASSERT_TRUE(visits("StageMakerCell", maker) && follows("MyStageButton", ownStages) && reads("はじめの門"));
    }

    /// What the home page says of him.
    auto standing() {
        const auto navi = AppGNaviStaticParam::Instance();
        return std::tuple(AccountManager::Instance().UserID.get(), navi->GemCount, navi->LibraryCount,
                          player.text("ratingLabel"));
    }

    static constexpr const char *formation = "UIPageFormation_Main", *editor = "UIPageFormation_PartyConstraction",
                                *board = "UIPageMessageDialog_MessageView_MyPage", *gym = "UIPageGym_Top",
                                *maker = "UIPageStageMaker_Top", *ownStages = "UIPageStageMaker_MyStageTop",
                                *stagePicture = "UIPageStageMaker_ImageDialog";
};

} // namespace

TEST_P(WholeGame, IsPlayedOnOneDeviceAndFoundAgainOnAnother) {
    Logged logged;
    ASSERT_NO_FATAL_FAILURE(learnsTheGame());
    ASSERT_NO_FATAL_FAILURE(clearsAStage());
    ASSERT_NO_FATAL_FAILURE(drawsAUnit());
    ASSERT_NO_FATAL_FAILURE(buildsADeck());
    ASSERT_NO_FATAL_FAILURE(winsAVersusBattle());
    ASSERT_NO_FATAL_FAILURE(greetsTheTown());
    ASSERT_NO_FATAL_FAILURE(foundsAGym());
    ASSERT_NO_FATAL_FAILURE(publishesAStage());

    const auto before = standing();
    ASSERT_NO_FATAL_FAILURE(movesToAnotherDevice());
    EXPECT_EQ(standing(), before);
    ASSERT_NO_FATAL_FAILURE(findsItAllAgain());
    EXPECT_THAT(logged.lines, testing::ElementsAre(testing::HasSubstr("opening_movie"))); // a desktop plays no film
}

INSTANTIATE_TEST_SUITE_P(, WholeGame, testing::Values("/content", "/content/client"),
                         [](auto& client) { return client.index ? "WithPackages" : "Shipped"; });
