#include "app/battle_entry.hpp"
#include "battle/skills/status_error.hpp"
#include "battle/view/hud/marks.hpp"
#include "battle/view/hud/mg_mini_chara_manager.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "core/records/tutorial.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/util/tenths.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "engine/ui/sprite.hpp"
#include "resources/audio/tq_audio_player.hpp"
#include "support/calls.hpp"
#include "support/fighter.hpp"
#include "support/logged.hpp"
#include <gtest/gtest.h>

using namespace MGDef;

namespace {

struct BattlePage : testing::Test {
    Player player;
    Fighter fighter{player};
    Logged logged;
    Ref<Competition_Data> entry = Fighter::battle("kagura 7, ram 1, cat 3, golem -1, boar -2, saw -3, rabbit -4",
                                                  "tsubame 7, dragon 5, crab 1, fox -1, heron -2");
    API_battle_getBattleInfo::result& record = *entry->BattleInfo;

    BattlePage() { record.enemyPlayerInfo->USER_NAME = "夜渡り[b]ツバメ"; }
    void TearDown() override { EXPECT_EQ(logged.lines, std::vector<std::string>()); }

    static Handle<UIPageMainGame> page() { return MGManager::Page<UIPageMainGame>(); }
    static Object& part(const std::string& name) { return *Handle(page()->object()->find(name)); }
    static Vec2 placeOf(const std::string& name) { return part(name).worldPosition().xy(); }
    static std::string pictureOf(const std::string& name) { return part(name).get<UISprite>()->sprite(); }
    static MGBattleInfo& info() { return MGManager::BattleInfo(); }

    /// Which of the three choices can be tapped.
    static std::string choices() {
        std::string all;
        for (std::string name : {"btNoMove", "btCrossfire", "btHunt"})
            if (part(name).get<UIButton>()->enabled()) all += name + " ";
        return all;
    }

    /// The pictures of the icons of this kind that are shown.
    template <class Icon> static std::string faces() {
        std::string all;
        for (auto* icon : page()->object()->all<Icon>())
            for (auto* sprite : icon->object()->template all<UISprite>())
                if (sprite->object()->activeInTree() && sprite->sprite().ends_with("icon"))
                    all += sprite->sprite().substr(1, sprite->sprite().find('_') - 1) + " ";
        return all;
    }

    bool opens(const std::string& button, const std::string& dialog) {
        return player.until([&] { return player.tap(button); }, 2) && player.waitsFor(dialog, 5);
    }
    bool stays() {
        const int turn = info().TurnCount();
        return player.until([&] { return player.tap("btNoMove"); }, 2) &&
               player.until([&] { return info().TurnCount() > turn; }) && fighter.waitsForHisTurn();
    }
    void addBottle(int code, const std::string& name, int ease, int count) {
        record.enableCaptureFlg = 1;
        auto& bottle = record.captureItemInfo.add();
        bottle.ITEM_CODE = code, bottle.FILE_PATH = std::to_string(code), bottle.ITEM_NAME = name;
        bottle.ITEM_EASE_CAUGHT = ease, bottle.COUNT = count;
        for (auto& unit : record.enemyDeckInfo) {
            unit->CAPTURE_FLG = unit->DECK_ORDER > 1;
            unit->CAPTURE_DIFFICULTY = 40;
            unit->OWNER_GET_FLG = unit->DECK_ORDER != 2;
        }
    }
};

} // namespace

TEST_F(BattlePage, ATurnIsChosenByButtonAndReadInTheLog) {
    record.fieldInfo->SPECIAL_RULE_FLG = 1;
    record.fieldInfo->FIELD_DETAIL = "石が強い。\\n紙は弱い。";
    ASSERT_TRUE(fighter.enters(entry));
    player.plays(0.5);
    EXPECT_EQ(part("_nameLabel").get<UILabel>()->text(), record.enemyPlayerInfo->USER_NAME);
    EXPECT_EQ(choices(), "btNoMove ");
    std::string bySpeed;
    for (auto* unit : info().BattleSpeedList()) bySpeed += unit->UnitData().FILE_PATH + " ";
    EXPECT_EQ(faces<MGObject_UISpeedIcon>(), bySpeed);
    EXPECT_EQ(pictureOf("foe2Mark"), "MaingameScreen_deco_reserve_enemy_01");
    EXPECT_EQ(pictureOf("foe3Mark"), "MaingameScreen_deco_reserve_enemy_02");

    ASSERT_TRUE(opens("btDalvoraRuhru", "UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "石が強い。\n紙は弱い。");
    ASSERT_TRUE(opens("btOk", "UIPageMainGame"));

    // The log is open while the turn is played, and the next turn's cut-in comes and goes above it.
    ASSERT_TRUE(player.tap("btNoMove"));
    ASSERT_TRUE(opens("btLog", "UIPageMainGame_BattleLog"));
    EXPECT_EQ(choices(), "");
    ASSERT_TRUE(player.until([&] { return choices() != "" && player.sees("UIPageMainGame_BattleLog"); }));
    auto rows = [&] {
        std::vector<std::string> texts;
        for (Object* row :
             player.screen.world.root().find("UIPageMainGame_BattleLog")->find("_grid")->get<UIGrid>()->items())
            texts.push_back(row->find("_logtext")->get<UILabel>()->text());
        return texts;
    };
    auto entries = [] {
        std::vector<std::string> texts;
        for (auto& line : MGManager::Battle().LogManager.BattleLogList()) texts.push_back(line._logText);
        return texts;
    };
    EXPECT_GT(rows().size(), 2u);
    EXPECT_EQ(rows(), entries());
    player.look("battle-log");

    ASSERT_TRUE(opens("bt_back", "UIPageMainGame"));
    EXPECT_EQ(pictureOf("turnDigit1"), "battle-slim-2");
    player.plays(1);
    EXPECT_EQ(part("_playerGauge").get<UIProgressBar>()->value(), info().GetCrossPoint(false) / 100.f);
    player.look("battle-choose");

    ASSERT_TRUE(player.tap("btNoMove"));
    ASSERT_TRUE(opens("btLog", "UIPageMainGame_BattleLog"));
    ASSERT_TRUE(player.until([&] { return choices() != "" && player.sees("UIPageMainGame_BattleLog"); }));
    EXPECT_EQ(player.text("_labelTurn"), "TURN 2");
    EXPECT_EQ(rows(), entries());
}

TEST_F(BattlePage, WhatHeAsksForDuringACutInComesAfterIt) {
    ASSERT_TRUE(fighter.enters(entry));
    ASSERT_TRUE(player.tap("btNoMove") && player.waitsFor("UIPageCommon_Turn"));
    ASSERT_TRUE(player.tap("btMenu"));
    EXPECT_TRUE(player.waitsFor("UIPageMainGame_Menu", 2));
}

TEST_F(BattlePage, AFingerOnAnIconShowsItsUnit) {
    ASSERT_TRUE(fighter.enters(entry));
    player.plays(0.3);
    MGChrParam& hero = *info().GetHeroParam(false);
    StatusError::give(hero, SKILL::STATUSERROR_CODE::POISON, 2);
    hero.AtkPlus = 2;
    const auto icons = page()->object()->all<MGObject_UISpeedIcon>();
    const auto own = std::ranges::find(icons, &hero, &MGObject_UISpeedIcon::Unit);

    player.screen.pointer.press((*own)->object()->worldPosition().xy());
    player.plays(0.3);
    EXPECT_TRUE(page()->GetEqualDetail(hero));
    EXPECT_EQ(player.text("_atkLabel"), std::to_string(hero.TOTAL_ATTACK + 2));
    EXPECT_EQ(player.text("_spdLabel"), tenthsText(hero.SPD()));
    EXPECT_EQ(player.text("_hpLabel"), std::to_string(hero.HpMax()));
    EXPECT_NE(part("_atkLabel").get<UILabel>()->color(), part("_hpLabel").get<UILabel>()->color());
    EXPECT_EQ(player.text("_statusErrorLabel"), "毒 ");
    EXPECT_EQ(player.text("_costType"), "コスト枠");
    EXPECT_TRUE(player.text("ability2").starts_with("攻撃でダメージを与えた敵"));
    EXPECT_EQ(player.text("_chargeDetailLabel"), hero.GetSelectSkill(SKILL::SKILL_DIV::CHARGE)->GetDetailText());
    player.look("battle-detail");

    auto* other = icons[own == icons.begin()];
    player.screen.pointer.move(other->object()->worldPosition().xy());
    player.plays(0.3);
    EXPECT_EQ(player.text("_nameLabel"), other->Unit()->UnitData().ITEM_NAME);
    EXPECT_EQ(pictureOf("_iconAttribute").back(), char('0' + int(other->Unit()->Type())));
    player.look("battle-detail-2");
    player.screen.pointer.release();
    player.plays(0.1);
    EXPECT_FALSE(page()->GetDetailActive());
}

TEST_F(BattlePage, TheBenchIsReorderedWhileHeChooses) {
    record.deckInfo[1]->NOW_HP = 1; // the ram falls in the first turn
    ASSERT_TRUE(fighter.enters(entry));
    ASSERT_TRUE(player.tapTwice("btChange"));
    player.plays(0.3);
    EXPECT_FALSE(page()->IsCan3DTouch());
    auto drags = [&](const std::string& from, Vec2 to, const char* picture = nullptr) {
        player.screen.drag(placeOf(from), to);
        if (picture) player.look(picture);
        player.screen.pointer.release();
        player.plays(0.1);
    };
    drags("MGObject_UIReserveIcon3", placeOf("MGObject_UIReserveIcon1") + Vec2{30, -20}, "battle-reserves");
    EXPECT_EQ(faces<MGObject_UIReserveIcon>(), "saw boar golem rabbit ");
    EXPECT_EQ(info().ReserveOrder(false), (std::vector{6, 5, 4, 7}));

    drags("MGObject_UIReserveIcon2", {0, 0});
    ASSERT_TRUE(player.tap("btNoMove"));
    drags("MGObject_UIReserveIcon2", placeOf("MGObject_UIReserveIcon4"));
    EXPECT_EQ(info().ReserveOrder(false), (std::vector{6, 5, 4, 7})) << "beside the icons, and after the choice";
    ASSERT_TRUE(fighter.waitsForHisTurn());
    std::string waiting;
    for (auto* unit : info().Reserve(false)) waiting += unit->UnitData().FILE_PATH + " ";
    EXPECT_EQ(faces<MGObject_UIReserveIcon>(), waiting) << "whoever has stepped in for the ram waits no more";
}

TEST_F(BattlePage, AimingEndsOnceWhoeverEndsIt) {
    record.fieldInfo->CHOICE_LIMIT_SECOND = 8;
    ASSERT_TRUE(fighter.enters(entry));
    info().SetCrossFirePoint(100, false);
    player.plays(3.5);
    player.look("battle-full");
    ASSERT_TRUE(opens("btCrossfire", "UIPageMainGame_CrossfireDialog"));
    EXPECT_TRUE(info().CrossFireInputFlag());
    player.look("battle-aim");
    ASSERT_TRUE(opens("btCancel", "UIPageMainGame"));
    EXPECT_FALSE(info().CrossFireInputFlag());
    EXPECT_EQ(choices(), "btNoMove btCrossfire ");

    // The time runs out before the dialog is even there.
    ASSERT_TRUE(player.until([&] { return info().getTimerRate() < 0.2; }));
    player.look("battle-fuse");
    EXPECT_NEAR(part("GuageRed").scale().x, info().getTimerRate(), 0.05) << "the fuse burns down";
    ASSERT_TRUE(player.until([&] { return info().getTimerCount() < 0.15; }));
    ASSERT_TRUE(player.tap("btCrossfire"));
    ASSERT_TRUE(player.until([&] { return info().TurnCount() == 2; }));
    ASSERT_TRUE(fighter.waitsForHisTurn());
    EXPECT_FALSE(info().CrossFireInputFlag());
    EXPECT_TRUE(stays());
}

TEST_F(BattlePage, ABottleIsChosenAndRemembered) {
    addBottle(20200001, "木のびん", 10, 3);
    addBottle(20200002, "からのびん", 20, 0);
    addBottle(20200003, "鋼のびん", 30, 5);
    addBottle(20200005, "金のびん", 100, 1);
    record.captureItemInfo[1]->FILE_PATH = "20200001";
    record.enemyDeckInfo[1]->NOW_HP = record.enemyDeckInfo[2]->NOW_HP = 6;
    ASSERT_TRUE(fighter.enters(entry));
    const auto chances = [] { // as the bubbles over the two foes say them
        std::string all;
        for (auto* bubble : MGManager::Obj3dRoot().all<MGObject_HuntRaitoText>()) {
            for (auto* sprite : bubble->object()->all<UISprite>())
                if (sprite->name().starts_with("_num") && sprite->object()->activeInTree())
                    all += sprite->sprite().back();
            all += bubble->object()->find("unowned")->activeInTree() ? "% not yet his, " : "% ";
        }
        return all;
    };
    auto chosen = [&] {
        player.plays(0.6);
        return MGManager::TurnInputData()._huntItemID % 10;
    };
    EXPECT_EQ(pictureOf("btHunt"), "MaingameScreen_btn_04") << "there is somebody to catch";
    ASSERT_TRUE(opens("btHunt", "UIPageMainGame_HuntDialog"));
    EXPECT_EQ(chosen(), 1);
    EXPECT_EQ(chances(), "3% not yet his, 3% ");
    const Handle<Object> never = MGManager::Obj3dRoot().find("MGObject_CanNotHunt");
    EXPECT_TRUE(never->above<MGObject_Char3dView>()->unit().IsHero()) << "only their hero can't be caught";
    ASSERT_TRUE(player.tap("btAllowLeft"));
    EXPECT_EQ(chosen(), 5);
    EXPECT_EQ(chances(), "80% not yet his, 80% ");
    player.screen.drag({-60, -330}, {120, -330}, 12);
    player.plays(0.2);
    player.screen.pointer.release();
    EXPECT_EQ(chosen(), 3);
    player.look("battle-hunt");
    ASSERT_TRUE(player.tap("btCancel"));
    for (int more = 0; more < 3; ++more) player.plays(0.3), player.screen.tap(player.screen.pointer.position());
    player.plays(1);
    EXPECT_TRUE(player.sees("UIPageMainGame") && !info().HuntInputFlag()) << "though 捕獲 lies where he taps on";

    ASSERT_TRUE(stays());
    ASSERT_TRUE(opens("btHunt", "UIPageMainGame_HuntDialog"));
    EXPECT_EQ(chosen(), 3);
}

TEST_F(BattlePage, AnAimWhoseDialogCannotComeIsGivenUp) {
    addBottle(20200001, "木のびん", 10, 2);
    ASSERT_TRUE(fighter.enters(entry));
    player.plays(0.5);
    ASSERT_TRUE(player.tap("btHunt"));
    ASSERT_TRUE(player.until([&] {
        Object* dialog = player.screen.world.root().find("UIPageMainGame_HuntDialog");
        return dialog && (dialog->destroy(), true);
    }));
    EXPECT_TRUE(player.until([&] { return player.tap("btNoMove"); }, 15));
    EXPECT_FALSE(info().HuntInputFlag());
}

TEST_F(BattlePage, AReflectedBlowThatKillsLeavesNoBlankInTheLog) {
    auto battle = Fighter::battle("tsubame 5, swallow 1", "hari 7, pins 1");
    battle->BattleInfo->fieldInfo->FIELD_DROP_INFO.clear();
    battle->BattleInfo->deckInfo[0]->charaInfo->TOTAL_SPEED = 0;
    battle->BattleInfo->enemyDeckInfo[1]->NOW_HP = 2;
    ASSERT_TRUE(fighter.enters(battle));
    MGManager::TurnInputData()._enemyId = 0, MGManager::TurnInputData()._enemyPanelID = -1;
    fighter.drags(5, 4);
    player.plays(1);
    ASSERT_TRUE(fighter.waitsForHisTurn());
    auto& log = MGManager::Battle().LogManager.BattleLogList();
    ASSERT_GT(log.size(), 2u);
    for (auto& row : log) EXPECT_NE(row._logText, "");
}

TEST_F(BattlePage, WithoutABottleThereIsOnlyTheWayBack) {
    addBottle(20200001, "木のびん", 10, 0);
    ASSERT_TRUE(fighter.enters(entry));
    ASSERT_TRUE(opens("btHunt", "UIPageMainGame_HuntDialog"));
    EXPECT_TRUE(player.finds("_noneText"));
    EXPECT_FALSE(info().HuntInputFlag());
    player.look("battle-hunt-none");
    ASSERT_TRUE(opens("btCancel", "UIPageMainGame"));
    EXPECT_FALSE(info().HuntInputFlag());
    EXPECT_TRUE(stays());
}

TEST_F(BattlePage, TheMascotPlaysUntilThePlayerLooksAway) {
    record.myInfo->MASCOT_MOTION_FILE_PATH = "puppet";
    record.myInfo->MASCOT_FILE_PATH = "tanuki";
    ASSERT_TRUE(fighter.enters(entry));
    EXPECT_FALSE(player.finds("mascot"));
    ASSERT_TRUE(player.tapTwice("btAuto"));
    EXPECT_EQ(page()->get<MGMiniCharaManager>()->Status(), MASCOT_STATUS::AUTO_IN);
    ASSERT_TRUE(player.until([&] { return page()->get<MGMiniCharaManager>()->Status() == MASCOT_STATUS::DAMAGE; }));
    player.plays(0.2);
    EXPECT_TRUE(player.finds("mascot"));
    player.look("battle-auto");

    player.screen.paused = true;
    player.screen.paused = false;
    ASSERT_TRUE(fighter.waitsForHisTurn());
    EXPECT_EQ(page()->get<MGMiniCharaManager>()->Status(), MASCOT_STATUS::AUTO_OUT);
    EXPECT_TRUE(stays());
}

TEST_F(BattlePage, ADisciplesBattlePlaysItselfWhateverHappens) {
    record.autoDiv = int(AUTO_DIV::FORCE_ATUO);
    ASSERT_TRUE(player.goesHome());
    BattleEntry::Save(entry);
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMAINGAME");
    ASSERT_TRUE(player.until([] { return MGManager::InitEnd() && !MGManager::Battle().InputDataList.empty(); }));
    EXPECT_TRUE(page()->IsAuto());
    ASSERT_TRUE(player.tap("btAuto"));
    EXPECT_TRUE(page()->IsAuto()) << "he can't switch it off";
    player.screen.paused = true;
    player.screen.paused = false;
    EXPECT_TRUE(page()->IsAuto()) << "nor does a call";
}

TEST_F(BattlePage, GivingUpAsksFirst) {
    addBottle(20200001, "木のびん", 10, 1);
    ASSERT_TRUE(fighter.enters(entry));
    EXPECT_FALSE(player.finds("btDebug"));
    ASSERT_TRUE(opens("btMenu", "UIPageMainGame_Menu"));
    EXPECT_TRUE(player.finds("_waits"));
    player.look("battle-menu");
    ASSERT_TRUE(opens("btEnd", "UIPageCommon_YesNoDialogAddSub"));
    EXPECT_EQ(player.text("_subLabel"), "※使用したアイテムは戻りません\n※捕獲中のクリーチャーは破棄されます");
    ASSERT_TRUE(opens("btNo", "UIPageMainGame"));
    EXPECT_FALSE(Fighter::isOver());

    info().TimerBase = 99, info().TimerReset(); // now there is a clock
    ASSERT_TRUE(opens("btMenu", "UIPageMainGame_Menu"));
    EXPECT_TRUE(player.finds("_goesOn"));
    ASSERT_TRUE(opens("btEnd", "UIPageCommon_YesNoDialogAddSub"));
    player.server.always("stall 60");
    player.patience = 0;
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.until(&Fighter::isOver, 3));
    player.plays(0.1);
    EXPECT_EQ(info().ForceBattleResult(), RESULT_TYPE::PLAYER_LEAVING);
    EXPECT_EQ(choices(), "");
}

TEST_F(BattlePage, WhoGivesUpWhileTheLastFoeFallsHasWon) {
    auto battle = Fighter::battle("kagura 7, dragon 1", "tsubame 1");
    battle->BattleInfo->enemyDeckInfo[0]->NOW_HP = 1;
    ASSERT_TRUE(fighter.enters(battle));
    MGManager::TurnInputData()._enemyId = 0, MGManager::TurnInputData()._enemyPanelID = -1;
    player.server.always("stall 60");
    player.patience = 0;
    ASSERT_TRUE(player.tap("btNoMove") && opens("btMenu", "UIPageMainGame_Menu"));
    ASSERT_TRUE(opens("btEnd", "UIPageCommon_YesNoDialogAddSub"));
    ASSERT_TRUE(player.until([] { return info().GetHeroParam(true)->IsDeadReservation(); }));
    ASSERT_TRUE(player.tap("btOk"));
    ASSERT_TRUE(player.until(&Fighter::isOver, 3));
    EXPECT_EQ(info().GetResult(), RESULT::WIN);
}

TEST_F(BattlePage, WhoGivesUpWhileABottleTakesTheLastFoeHasWon) {
    auto battle = Fighter::battle("kagura 7", "snail 1");
    battle->BattleInfo->areaInfo->WIN_DIV = int(VICTORY_CONDITIONS::ANNIHILATION);
    battle->BattleInfo->enableCaptureFlg = battle->BattleInfo->enemyDeckInfo[0]->CAPTURE_FLG = 1;
    auto& bottle = battle->BattleInfo->captureItemInfo.add();
    bottle.ITEM_CODE = 20200001, bottle.FILE_PATH = "20200001", bottle.COUNT = 1;
    ASSERT_TRUE(fighter.enters(battle));
    MGManager::TurnInputData()._enemyId = 0, MGManager::TurnInputData()._enemyPanelID = -1;
    player.server.at("/appli/quest/capture.json 1 result={\"successFlg\":1}");
    ASSERT_TRUE(opens("btHunt", "UIPageMainGame_HuntDialog"));
    player.plays(0.5);
    fighter.taps(1, true);
    ASSERT_TRUE(player.waitsFor("UIPageMainGame", 1) && opens("btMenu", "UIPageMainGame_Menu"));
    ASSERT_TRUE(opens("btEnd", "UIPageCommon_YesNoDialogAddSub") && player.tap("btOk"));
    ASSERT_TRUE(player.until(&Fighter::isOver, 20));
    EXPECT_EQ(info().GetResult(), RESULT::WIN);
}

TEST_F(BattlePage, ANoviceReadsHisTaskFirst) {
    entry->BTType = BattleType::Novice;
    entry->NoviceInfo = std::make_shared<API_tutorial_manageIntroQuest::result>();
    entry->NoviceInfo->hintTitle = "九つのマスを塗ろう";
    entry->NoviceInfo->hintMessage = "まだ光っていないマスを踏んで、\nガーディアンを呼び出そう。";
    record.areaInfo->TURN = 3;
    ASSERT_TRUE(player.goesHome());
    BattleEntry::Save(entry);
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMAINGAME");
    ASSERT_TRUE(player.waitsFor("UIPageMainGame_BattleInfomation"));
    player.plays(3);
    EXPECT_EQ(info().TurnCount(), 0);
    EXPECT_EQ(player.text("_labelTurnCount"), "3ターン");
    player.look("battle-information");
    ASSERT_TRUE(player.tap("btAllBoard"));
    EXPECT_TRUE(fighter.waitsForHisTurn());
}

TEST_F(BattlePage, ASpectatorClapsSkipsAndLeaves) {
    entry->BTType = BattleType::Watching;
    record.myInfo->USER_NAME = "旅がらすクロウ";
    record.fieldInfo->CHOICE_LIMIT_SECOND = 30;
    for (auto* log : {&record.myBattleLog, &record.enemyBattleLog})
        for (int turn = 0; turn < 4; ++turn) {
            const bool isOwn = log == &record.myBattleLog;
            auto& row = log->add();
            row.TURN = turn;
            row.THINK_SECONDS = isOwn ? 2 : 25;
            row.POSITION_CODE_7 = 1, row.POSITION_CODE_1 = 2, row.POSITION_CODE_3 = 3;
            row.RESERVE_CODE_1 = 5, row.RESERVE_CODE_2 = 4;
        }
    ASSERT_TRUE(player.goesHome());
    BattleEntry::Save(entry);
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMAINGAME");
    ASSERT_TRUE(player.until([&] { return player.finds("_sprPlayerThinking"); }));
    player.plays(3);
    EXPECT_EQ(pictureOf("_sprPlayerThinking"), "MaingameScreen_deco_player_02");
    EXPECT_EQ(pictureOf("_sprEnemyThinking"), "MaingameScreen_deco_enemy_01");
    EXPECT_EQ(pictureOf("foe1Face"), "Ifox_icon") << "the heron comes first, but that isn't told";
    EXPECT_FALSE(player.finds("btNoMove"));
    ASSERT_TRUE(player.tap("btAuto") && player.tap("btAuto"));
    player.plays(0.2);
    player.look("battle-watch");
    ASSERT_TRUE(player.tap("btChange"));
    player.plays(0.1);
    EXPECT_TRUE(player.finds("_sprWatichIndicator"));
    EXPECT_EQ(pictureOf("_sprEnemyThinking"), "MaingameScreen_deco_enemy_02");
    page()->SetWatchingRealtime();
    EXPECT_TRUE(player.finds("_sprWatichIndicator")) << "he skips what he comes too late for";

    ASSERT_TRUE(opens("btMenu", "UIPageMainGame_Menu"));
    player.look("battle-menu-watch");
    const Calls applause("pvp/endWatch");
    player.server.at("/appli/pvp/endWatch.json 1 status=500"); // it takes a second: meanwhile the battle ends
    ASSERT_TRUE(player.tap("btBack"));
    EXPECT_EQ(MGManager::Battle().WatchManager->ApplauseCountDic().at(1), 2);
    MGManager::BattleInfo().SetForceResult(RESULT_TYPE::ENEMY_LEAVING);
    EXPECT_TRUE(
        player.until([] { return TQUISystemManager::Instance()->CurrentSceneName() == "RES_ID_UISCREENWATCHING"; }));
    EXPECT_EQ(applause.sent("battle_id").size(), 1u);
}

TEST_F(BattlePage, ATesterChangesTheBattleButNotInProduction) {
    ASSERT_TRUE(player.goesHome());
    auto& settings = *TQGameSettings::Instance();
    const auto before = settings;
    settings.enableBattleDebug = true;
    ASSERT_TRUE(fighter.enters(entry));
    ASSERT_TRUE(opens("btDebug", "UIPageMainGame_Menu_Debug"));
    player.look("battle-debug");
    ASSERT_TRUE(player.tap("btCrossFirePlayer") && player.tap("btGuardianEnemy"));
    EXPECT_TRUE(info().GetCrossFireAvailable(false) && !info().GetCrossFireAvailable(true));
    EXPECT_TRUE(MGManager::StageInfo().GetAllRideFlg(true) && !MGManager::StageInfo().GetAllRideFlg(false));

    ASSERT_TRUE(player.tap("btItem"));
    const auto free = [] {
        int count = 0;
        for (int panel : Panels::all()) count += !MGManager::StageInfo().getItem(panel, true);
        return count;
    };
    const auto freeBefore = free();
    player.plays(0.1);
    ASSERT_TRUE(player.tap("itemCell"));
    EXPECT_EQ(free(), freeBefore - 1);
    player.look("battle-debug-items");

    ASSERT_TRUE(player.tap("btBack") && player.tap("btChange"));
    player.look("battle-debug-units");
    ASSERT_TRUE(opens("btUnit", "UIPageMainGame_UnitDebug"));
    MGChrParam& unit = **std::ranges::find(info().Field(true), player.text("_nameLabel"),
                                           [](auto* one) { return one->UnitData().ITEM_NAME; });
    ASSERT_TRUE(player.tap("_atkInput"));
    player.type("12");
    player.type("x");
    ASSERT_TRUE(player.tap("btError_Sleep"));
    EXPECT_EQ(unit.ATK(), 12);
    EXPECT_TRUE(unit.isStatusError(SKILL::STATUSERROR_CODE::SLEEP));
    player.look("battle-debug-unit");
    ASSERT_TRUE(opens("btKill", "UIPageMainGame_Menu_Debug"));
    EXPECT_TRUE(unit.IsDead());

    ASSERT_TRUE(player.tap("btBack") && opens("btBack", "UIPageMainGame"));
    settings.currentEnvironment = ENVIRONMENT_KIND::PRODUCTION;
    EXPECT_FALSE(opens("btDebug", "UIPageMainGame_Menu_Debug"));
    settings = before;
    logged.lines.clear();
}

TEST_F(BattlePage, TheGaugeClimbsAsFastAtAnyFrameRate) {
    ASSERT_TRUE(fighter.enters(entry));
    for (int rate : {60, 20}) {
        info().SetCrossFirePoint(0, false), player.plays(1);
        info().SetCrossFirePoint(100, false), player.screen.frames(rate, 1. / rate);
        EXPECT_NEAR(part("_playerGauge").get<UIProgressBar>()->value(), 0.6, 0.03) << rate;
    }
}

TEST_F(BattlePage, TheFlamesAreHeardWhileEitherGaugeIsFull) {
    ASSERT_TRUE(fighter.enters(entry));
    const auto flames = [&] {
        return std::ranges::count(player.screen.world.root().all<TQAudioPlayer>(),
                                  "RES_ID_SE_BATTLE_UI_ASSAULTGAUGE_MAX_FLAME_LOOP", &TQAudioPlayer::ResID);
    };
    for (auto [own, foes, heard] : {std::array{100, 0, 1}, {100, 100, 1}, {100, 0, 1}, {0, 0, 0}}) {
        info().SetCrossFirePoint(own, false), info().SetCrossFirePoint(foes, true);
        player.plays(2.5);
        EXPECT_EQ(flames(), heard) << own << " " << foes;
    }
}
