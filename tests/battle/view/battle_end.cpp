// How a battle ends: what is said, shown and heard, what is offered, and what the server is told.
#include "battle/view/hud/plates.hpp"
#include "cards_seen.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/calls.hpp"
#include "support/fighter.hpp"
#include "support/home.hpp"
#include <fmt/format.h>
#include <gmock/gmock.h>

using testing::ElementsAre;
using enum MGDef::RESULT_TYPE;

namespace {

struct BattleEnd : testing::Test {
    Player player;
    Fighter fighter{player};

    /// The town knows nothing of these battles.
    void endsWith(int questStatus) {
        player.server.at(fmt::format("/appli/quest/endGame.json 1 result={{\"quest_status\":{}}}", questStatus));
    }
    bool comesTo(const std::string& screen) {
        return player.until([&] { return TQUISystemManager::Instance()->CurrentSceneName() == screen; }, 20);
    }
    /// What can still be read on the plate when this cut-in comes, while he taps on.
    std::string noticeUntil(const std::string& cutIn) {
        std::string said;
        const bool came = player.until(
            [&] {
                for (auto* button : {"btMenu", "btLog"})
                    if (player.sees("UIPageMainGame")) player.tap(button);
                const auto* plate = MGManager::WidgetEffectRoot().below<MGObject_UIMessagePlate>();
                said = plate ? plate->object()->below<UILabel>()->text() : "";
                return player.sees(cutIn);
            },
            15);
        return came ? said : "no " + cutIn;
    }
};

} // namespace

TEST_F(BattleEnd, EachReasonHasItsNoticeItsCutInAndItsMusic) {
    const struct {
        MGDef::RESULT_TYPE why;
        int wavesLeft;
        std::string notice, cutIn, music, sent;
    } ends[] = {
        {SKILL_WIN, 1, "スキルによる勝利", "OverCome", "WIN", "1"},
        {ENEMY_LEAVING, 0, "対戦相手が降参しました", "ExpSortieFin", "WIN", "1"},
        {TURN_EXCESS, 0, "制限ターンを超えました", "Lose", "LOSS", "2"},
        {BOTH_LOSE, 0, "", "Lose", "LOSS", "2"},
        {FORCE_DROW, 0, "不正なデータを検出しました", "Draw", "LOSS", "3"},
    };
    for (auto& end : ends) {
        const auto battle = Fighter::battle("kagura 7, wolf 4", "hari 8");
        battle->BattleInfo->CONTINUE_DISABLED_FLG = 1;
        battle->BattleInfo->areaInfo->DISP_AREA_STEP = 1;
        battle->BattleInfo->areaInfo->MAX_AREA_STEP = 1 + end.wavesLeft;
        ASSERT_TRUE(fighter.enters(battle));
        ASSERT_TRUE(player.tap("btMenu") && player.waitsFor("UIPageMainGame_Menu")) << "it holds nothing up";
        Calls reports("quest/endGame");
        endsWith(23);
        MGManager::BattleInfo().SetForceResult(end.why);
        EXPECT_EQ(noticeUntil("UIPageCommon_" + end.cutIn), end.notice);
        for (auto* page : {"UIPageMainGame_Menu", "UIPageMainGame_BattleLog"})
            EXPECT_FALSE(player.finds(page)) << page << " under " << end.cutIn;
        player.plays(0.8);
        const auto isSeen = [](bool isEnemy) {
            return cardSeen(*MGManager::BattleInfo().GetHeroParam(isEnemy)) != "gone";
        };
        EXPECT_EQ(isSeen(false), end.sent != "2") << "who has lost leaves the field";
        EXPECT_EQ(isSeen(true), end.sent != "1");
        EXPECT_EQ(TQAudioManager::GetCurrentBGMResID(), "RES_ID_BGM_RESULT_" + end.music) << end.cutIn;
        ASSERT_TRUE(comesTo("RES_ID_UISCREENMYPAGE")) << "no offer, and a status that leads nowhere else";
        EXPECT_THAT(reports.sent("v_div"), ElementsAre(end.sent));
        ASSERT_TRUE(settlesAtHome(player));
    }
}

TEST_F(BattleEnd, NoMenuComesBetweenTheLastCutInAndTheNextScreen) {
    const auto battle = Fighter::battle("kagura 7, wolf 4", "hari 8");
    battle->BattleInfo->CONTINUE_DISABLED_FLG = 1;
    ASSERT_TRUE(fighter.enters(battle));
    player.server.at("/appli/quest/endGame.json 1 status=500"); // it takes a second
    MGManager::BattleInfo().SetForceResult(BOTH_LOSE);
    noticeUntil("UIPageCommon_Lose");
    ASSERT_TRUE(player.tap("btMenu"));
    EXPECT_FALSE(player.waitsFor("UIPageMainGame_Menu", 5));
}

TEST_F(BattleEnd, WhoHadABottleAndSlewHisTargetMayTryAgain) {
    for (int bottles : {1, 0}) {
        const auto battle = Fighter::battle("kagura 7, wolf 4, dragon 3", "snail 1");
        auto& record = *battle->BattleInfo;
        record.areaInfo->WIN_DIV = int(MGDef::VICTORY_CONDITIONS::ANNIHILATION);
        record.enemyDeckInfo[0]->BOSS_FLG = record.enemyDeckInfo[0]->NOW_HP = 1;
        record.captureItemInfo = {};
        auto& bottle = record.captureItemInfo.add();
        bottle.ITEM_CODE = 20200001, bottle.FILE_PATH = "20200001", bottle.COUNT = bottles;
        ASSERT_TRUE(fighter.enters(battle));
        endsWith(24);
        ASSERT_TRUE(fighter.playsToTheEnd());
        ASSERT_EQ(MGManager::BattleInfo().GetResult(), MGDef::RESULT::WIN);
        if (bottles) {
            ASSERT_TRUE(player.waitsFor("UIPageCommon_YesNoDialogAddSub"));
            EXPECT_EQ(player.text("_titleLabel"), "ターゲットを捕獲できませんでした");
            player.look("continue-target");
            ASSERT_TRUE(player.tap("btNo"));
        }
        ASSERT_TRUE(comesTo("RES_ID_UISCREENQUESTSELECT")) << bottles;
        ASSERT_TRUE(player.until([&] { return !player.page().empty(); }));
    }
}

TEST_F(BattleEnd, WhoFallsBeforeHeIsMendedStaysDown) {
    const auto battle = Fighter::battle("hari 6, wolf 7, ram -1", "tsubame 1");
    battle->BattleInfo->deckInfo[1]->NOW_HP = battle->BattleInfo->enemyDeckInfo[0]->NOW_HP = 1;
    ASSERT_TRUE(fighter.enters(battle));
    constexpr int lamp = 501, thorn = 507;
    MGManager::StageInfo().DropFieldItem(lamp, 7, false);
    MGManager::StageInfo().DropFieldItem(thorn, 6, false);
    MGManager::TurnInputData()._enemyId = 0, MGManager::TurnInputData()._enemyPanelID = -1;
    Calls reports("quest/endGame");
    endsWith(23);
    fighter.drags(6, 7); // he makes way for her
    ASSERT_TRUE(comesTo("RES_ID_UISCREENMYPAGE"));
    EXPECT_THAT(reports.sent("v_div"), ElementsAre("1"));
    EXPECT_THAT(reports.sent("chara_hp2"), ElementsAre("0"));
    EXPECT_THAT(reports.sent("position_code3"), ElementsAre("6")) << "in his place, for the next wave";
}
