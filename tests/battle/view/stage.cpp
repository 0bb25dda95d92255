// A battle on the stage, played by touches.
#include "app/battle_entry.hpp"
#include "app/start/application_quit_yes_no_dialog.hpp"
#include "battle/skills/status_error.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_camera_mover.hpp"
#include "cards_seen.hpp"
#include "core/records/bind.hpp"
#include "engine/draw/assets.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/filter.hpp"
#include "engine/ui/texture.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/bytes_read.hpp"
#include "support/logged.hpp"
#include "support/random_match.hpp"
#include "support/town_tables.hpp"
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>
#include <regex>

using namespace MGDef;
using testing::Contains;
using testing::IsSupersetOf;

namespace {

struct Stage : testing::Test {
    Stage() {
        player.screen.world.layout.subscribe(player.screen.world.frames, [this] { notice(); });
    }
    void TearDown() override { EXPECT_EQ(logged.lines, std::vector<std::string>()); }

    /// No items fall, and nobody falls soon.
    static Ref<Competition_Data> quiet(const std::string& own, const std::string& enemy, int life = 60) {
        auto battle = Fighter::battle(own, enemy);
        battle->BattleInfo->fieldInfo->FIELD_DROP_INFO.clear();
        for (auto* deck : {&battle->BattleInfo->deckInfo, &battle->BattleInfo->enemyDeckInfo})
            for (auto& unit : *deck) unit->NOW_HP = unit->charaInfo->TOTAL_HP = life;
        return battle;
    }
    static MGChrParam& unit(int deckOrder, bool isEnemy = false) {
        return *MGManager::BattleInfo().getAllChrParam(deckOrder, isEnemy);
    }
    static Handle<MGObject_Char3dView> card(int deckOrder, bool isEnemy = false) {
        return MGManager::Stage()->viewOf(unit(deckOrder, isEnemy));
    }
    /// Where the player's cards are seen, in the order of his deck: "7 4 3".
    static std::string places() {
        std::string text;
        for (auto* one : MGManager::BattleInfo().Field(false))
            text += (text.empty() ? "" : " ") + std::to_string(panelSeen(*card(one->DeckID())->object()));
        return text;
    }
    void carries(int from, Vec2 to) {
        player.screen.drag(fighter.placeOf(from), to);
        player.plays(0.25);
    }
    bool reachesNextTurn() {
        const int turn = MGManager::BattleInfo().TurnCount();
        return player.until([&] { return MGManager::BattleInfo().TurnCount() > turn; }) && fighter.waitsForHisTurn();
    }
    bool stays() { return player.tap("btNoMove") && reachesNextTurn(); }
    bool moves(int from, int to) { return fighter.drags(from, to), reachesNextTurn(); }
    static bool showsDetailOf(const MGChrParam& one) {
        auto page = MGManager::Page<UIPageMainGame>();
        return page->GetDetailActive() && page->GetEqualDetail(one);
    }

    /// Every sound, effect, pop-up and cut-in that has been there, by its name.
    std::set<std::string> met;
    Player player;
    Fighter fighter{player};
    Logged logged;

private:
    void notice() {
        if (!MGManager::InitEnd()) return;
        for (auto* sound : TQAudioManager::Instance()->object()->all<TQAudioPlayer>())
            met.insert(sound->ResID().substr(std::size("RES_ID_") - 1));
        for (auto* root : {&MGManager::Obj3dRoot(), &MGManager::WidgetEffectRoot()})
            for (auto& child : root->children()) met.insert(child->name);
        if (auto page = MGManager::ContentManager().CurrentPage()) met.insert(page->name());
    }
};

} // namespace

TEST_F(Stage, ACardIsCarriedOverItsLitPanelsAndOthersGiveWay) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7, ram 4, cat 1", "gen 7, crab 1, snail 0, ram 2")));
    EXPECT_EQ(TQAudioManager::GetCurrentBGMResID(), "RES_ID_BGM_EXPEDITION_BATTLE");
    EXPECT_EQ(panelsWith("objGlow1"), "147");
    player.plays(0.1);
    EXPECT_NE(pictureOf(*card(1)->object(), "objSprInput"), "") << "he may move it";

    carries(7, fighter.placeOf(1));
    EXPECT_EQ(panelsWith("objMovable1"), "14678");
    EXPECT_EQ(places(), "1 7 4");
    player.look("battle-carried");
    player.screen.pointer.move(fighter.placeOf(4)), player.plays(0.25);
    EXPECT_EQ(places(), "4 7 1");
    player.screen.pointer.move(fighter.placeOf(8)), player.plays(0.25);
    EXPECT_EQ(places(), "8 4 1");
    EXPECT_EQ(unit(1).FieldNumber(), 7) << "it is only shown";
    player.screen.pointer.move(fighter.placeOf(7)), player.plays(0.1);
    player.screen.pointer.release(), player.plays(0.3);

    for (Vec2 nowhere : {fighter.placeOf(3), fighter.placeOf(1, true), Vec2{-310, -100}}) {
        carries(7, nowhere);
        player.screen.pointer.release(), player.plays(0.3);
        EXPECT_TRUE(fighter.isToChoose());
        EXPECT_EQ(places(), "7 4 1");
        EXPECT_EQ(panelsWith("objMovable1"), "");
    }

    ASSERT_TRUE(moves(7, 6));
    EXPECT_EQ(places(), "6 4 1");
    EXPECT_EQ(panelsWith("objGlow1"), "1467");
    EXPECT_THAT(met, IsSupersetOf({"SE_BATTLE_PIECE_MOVE", "EF0997", "EF0998", "EF0999_03", "EFATK_Ikagura",
                                   "SE_EFATK_IKAGURA", "UIObjectMainGame_DamageDisp"}));
}

TEST_F(Stage, AilmentsHoldACardBack) {
    using enum SKILL::STATUSERROR_CODE;
    ASSERT_TRUE(fighter.enters(quiet("kagura 7, ram 4", "hari 8")));
    const auto reaches = [&] {
        carries(7, fighter.placeOf(8));
        const std::string lit = panelsWith("objMovable1");
        player.screen.pointer.cancel(), player.plays(0.3);
        return lit;
    };
    EXPECT_EQ(reaches(), "14678");
    StatusError::give(unit(2), STONE, 0);
    EXPECT_EQ(reaches(), "1678") << "who is stone keeps his panel";
    StatusError::give(unit(1), SLOW, 0);
    EXPECT_EQ(reaches(), "678") << "one panel far";
    StatusError::give(unit(1), NUMBNESS, 0);
    EXPECT_EQ(reaches(), "") << "he can't be carried at all";
}

TEST_F(Stage, ACardThatIsHeldWhenTheTimeRunsOutGoesBack) {
    auto battle = quiet("kagura 7, ram 4", "hari 8");
    battle->BattleInfo->fieldInfo->CHOICE_LIMIT_SECOND = 2;
    ASSERT_TRUE(fighter.enters(battle));
    carries(7, fighter.placeOf(4));
    ASSERT_TRUE(reachesNextTurn());
    player.screen.pointer.release(), player.plays(0.4);
    EXPECT_EQ(places(), "7 4");
    EXPECT_TRUE(fighter.isToChoose()) << "the last turn's finger chooses nothing in this one";

    engine::missedTime += 3; // the opponent didn't wait while he looked at something else
    player.plays(0.1);
    EXPECT_FALSE(fighter.isToChoose());
}

TEST_F(Stage, ATouchThatIsTakenAwayChoosesNothing) {
    auto battle = quiet("kagura 7, ram 4, golem -1, boar -2, saw -3", "hari 8, crab 1");
    battle->BattleInfo->enableCaptureFlg = 1;
    auto& bottle = battle->BattleInfo->captureItemInfo.add();
    bottle.ITEM_CODE = 20200001, bottle.FILE_PATH = "20200001", bottle.COUNT = 1, bottle.ITEM_EASE_CAUGHT = 10;
    ASSERT_TRUE(fighter.enters(battle));
    EXPECT_FALSE(met.contains("SE_BATTLE_RARE_ADVENT")) << "nobody has a rare colour";
    MGManager::BattleInfo().SetCrossFirePoint(100, false);
    player.plays(3);
    const auto bench = MGManager::BattleInfo().ReserveOrder(false);
    const auto placeOf = [](const std::string& part) {
        return Handle(MGManager::Page<UIPageMainGame>()->object()->find(part))->worldPosition().xy();
    };
    const struct {
        const char *opens, *closes;
        std::function<void()> touches;
    } cases[] = {
        {"", "", [&] { carries(7, fighter.placeOf(6)); }},
        {"btCrossfire", "btCancel", [&] { player.screen.pointer.press(fighter.placeOf(4, true)), player.plays(0.3); }},
        {"btHunt", "btCancel", [&] { player.screen.pointer.press(fighter.placeOf(4, true)), player.plays(0.3); }},
        {"btChange", "btChange",
         [&] { player.screen.drag(placeOf("MGObject_UIReserveIcon3"), placeOf("MGObject_UIReserveIcon1")); }},
    };
    for (auto& [opens, closes, touches] : cases) {
        if (*opens) ASSERT_TRUE(player.until([&] { return player.tap(opens); }, 3)) << opens;
        player.plays(1);
        touches();
        player.screen.pointer.cancel(); // a call comes, say
        player.plays(0.6);
        EXPECT_TRUE(MGManager::Battle().InputDataList.empty()) << opens;
        EXPECT_FALSE(MGManager::TurnInputData().IsPlayerInputEnd()) << opens;
        EXPECT_EQ(MGManager::BattleInfo().ReserveOrder(false), bench);
        if (*closes) ASSERT_TRUE(player.tap(closes)) << closes;
    }
    player.plays(1);
    EXPECT_TRUE(fighter.isToChoose());
    EXPECT_EQ(places(), "7 4");
}

TEST_F(Stage, AQuickFingerLiftsTheUnitOnWhichItCameDownAndLaysItWhereItLeaves) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7, ram 4, cat 1", "hari 8, crab 1")));
    player.plays(1);
    const Vec2 head = card(2)->ScreenPos() + Vec2{0, 40};
    player.screen.pointer.press(head);
    player.screen.pointer.move(head + Vec2{0, 35}); // within the same slow frame
    player.screen.frames(2, 0.05);
    EXPECT_TRUE(card(2)->isCloneAlive());
    player.screen.pointer.move(fighter.placeOf(5)), player.screen.frames(1, 0.05);
    player.screen.pointer.move(fighter.placeOf(3)), player.screen.pointer.release();
    ASSERT_TRUE(reachesNextTurn());
    EXPECT_EQ(places(), "7 3 1");
}

TEST_F(Stage, AShortTapOnACardShowsItsUnit) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7, ram 4", "hari 8, crab 1")));
    auto taps = [&](Vec2 at, double held = 0) {
        player.screen.pointer.press(at), player.plays(held);
        player.screen.pointer.release(), player.plays(0.4);
    };
    const Vec2 head = card(1)->ScreenPos() + Vec2{0, 52};
    taps(head);
    EXPECT_TRUE(showsDetailOf(unit(1))) << "not the unit on the panel behind his head";
    taps(fighter.placeOf(7));
    EXPECT_FALSE(showsDetailOf(unit(1)));
    taps(fighter.placeOf(4), 0.4);
    EXPECT_FALSE(showsDetailOf(unit(2)));
    // A hand that shakes slips from a card's head, or over the edge of its panel.
    for (auto [at, slip] : {std::pair(head, Vec2{8, 28}), std::pair(fighter.placeOf(7) + Vec2{75, 0}, Vec2{28, 8})}) {
        player.screen.drag(at, at + slip, 2), player.screen.pointer.release(), player.plays(0.4);
        EXPECT_TRUE(fighter.isToChoose() && showsDetailOf(unit(1)));
        taps(fighter.placeOf(7));
    }
    // The detail lies over his own field: it gets the tap, not the card that it hides.
    for (Vec2 elsewhere : {fighter.placeOf(4), fighter.placeOf(0, true), Vec2{-300, 100}}) {
        fighter.taps(1, true), taps(fighter.placeOf(1, true));
        EXPECT_TRUE(showsDetailOf(unit(2, true)));
        taps(elsewhere);
        EXPECT_FALSE(MGManager::Page<UIPageMainGame>()->GetDetailActive());
    }
    taps(fighter.placeOf(1, true));
    for (int half : {1, 2}) player.screen.tap(fighter.placeOf(4) + Vec2{0, 10.f * half}), player.plays(0.1);
    EXPECT_FALSE(MGManager::Page<UIPageMainGame>()->GetDetailActive()) << "nor does a double click reach that card";
    player.plays(0.3), taps(fighter.placeOf(4));
    EXPECT_TRUE(fighter.isToChoose() && showsDetailOf(unit(2)));
}

TEST_F(Stage, ATapWhileTheBarsAreAwayShowsNoUnit) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7", "hari 8")));
    unit(1).AddChagePoint(9); // he awakens
    ASSERT_TRUE(player.tap("btNoMove"));
    ASSERT_TRUE(player.until([] { return !MGManager::Stage()->isCameraAtRest(); }, 10));
    fighter.taps(7), player.plays(0.1);
    EXPECT_FALSE(showsDetailOf(unit(1)));
}

TEST_F(Stage, AnOpenDetailKeepsUpWithTheFight) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7, ram 1", "hari 8, wolf 1")));
    MGManager::TurnInputData()._enemyId = 0, MGManager::TurnInputData()._enemyPanelID = -1;
    ASSERT_TRUE(player.tap("btNoMove") && player.until([&] { return !fighter.isToChoose(); }));
    fighter.taps(1, true);
    EXPECT_TRUE(player.until([&] { return showsDetailOf(unit(2, true)); }, 1));
    EXPECT_EQ(player.text("_statusErrorLabel"), "");
    EXPECT_TRUE(player.until([&] { return player.text("_statusErrorLabel") == "やけど "; }, 10));
    EXPECT_FALSE(fighter.isToChoose());
}

TEST_F(Stage, ACrossFireIsAimedGivenUpAimedAgainAndHitsOrMisses) {
    auto battle = quiet("kagura 7, ram 3, cat 5", "gen 1, snail 0, crab 2", 99);
    for (auto& one : battle->BattleInfo->enemyDeckInfo) one->charaInfo->TOTAL_ATTACK = 1;
    ASSERT_TRUE(fighter.enters(battle));
    auto& info = MGManager::BattleInfo();
    for (int turn = 0; !info.GetCrossFireAvailable(false); ++turn) ASSERT_TRUE(turn < 12 && stays());

    ASSERT_TRUE(player.tap("btCrossfire") && player.waitsFor("UIPageMainGame_CrossfireDialog"));
    player.plays(0.4);
    EXPECT_FALSE(MGManager::Stage()->isCameraAtRest());
    player.look("battle-aiming");
    fighter.taps(1), player.plays(0.2);
    ASSERT_TRUE(player.tap("btCancel") && fighter.waitsForHisTurn()) << "his own field is no target";
    player.plays(0.4);
    EXPECT_TRUE(MGManager::Stage()->isCameraAtRest());

    // The opponent has chosen already: where he will stand is known.
    auto willBeTaken = [&](int panel) {
        auto& chosen = MGManager::TurnInputData();
        info.saveCharaFieldBackup(0);
        info.moveCharacter(chosen._enemyId, true, chosen._enemyPanelID, true);
        const bool isTaken = MGManager::StageInfo().getCharaID(panel, true) > 0;
        info.restoreCharaFieldBackup(0);
        return isTaken;
    };
    for (bool hits : {true, false}) {
        int panel = 0;
        while (willBeTaken(panel) != hits) ++panel;
        met.clear();
        ASSERT_TRUE(fighter.fires(panel) && reachesNextTurn());
        EXPECT_THAT(met, IsSupersetOf({"MGObject_Target", "UIPageCommon_CrossFire"}));
        EXPECT_EQ(panelsWith("objBroken1", true).find(char('0' + panel)) != std::string::npos, hits);
        EXPECT_EQ(info.GetCrossFireAvailable(false), hits) << "only a miss empties the gauge";
        EXPECT_FALSE(player.finds("MGObject_Target"));
    }
}

TEST_F(Stage, ATapOnAQuestionAboveTheBattleIsNoneOnTheField) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7", "hari 8, crab 1")));
    MGManager::BattleInfo().SetCrossFirePoint(100, false);
    for (bool isAiming : {false, true}) {
        if (isAiming) ASSERT_TRUE(player.tap("btCrossfire") && player.waitsFor("UIPageMainGame_CrossfireDialog"));
        ApplicationQuit_YesNoDialog::OpenDialog().subscribe(&player.screen.world.root(), [](bool) {});
        player.plays(0.5);
        fighter.taps(1, true), player.plays(0.2);
        EXPECT_FALSE(showsDetailOf(unit(2, true)));
        EXPECT_EQ(MGManager::TurnInputData().CrossFirePanel(false), -1);
        // A quick tap, on a button that happens to lie above a panel.
        Object& answer = *player.screen.world.find<ApplicationQuit_YesNoDialog>()->object()->find("btNo");
        const Vec2 place = fighter.placeOf(1, true);
        answer.setWorldPosition({place.x, place.y, 0});
        player.plays(0.1);
        player.screen.pointer.press(place), player.screen.pointer.release();
        player.plays(0.5);
        EXPECT_FALSE(player.finds("ApplicationQuit_YesNoDialog") || showsDetailOf(unit(2, true)));
        EXPECT_EQ(MGManager::TurnInputData().CrossFirePanel(false), -1);
    }
    fighter.taps(1, true), player.plays(0.2);
    EXPECT_EQ(MGManager::TurnInputData().CrossFirePanel(false), 1);
}

TEST_F(Stage, NoFileIsReadBetweenTheCoverAndTheResult) {
    auto battle = Fighter::battle("kagura 7, ram 4, dragon 3, fox -1", "hari 7, golem 1");
    auto& record = *battle->BattleInfo;
    record.enemyDeckInfo[1]->BOSS_FLG = record.fieldInfo->SPECIAL_RULE_FLG = record.enableCaptureFlg = 1;
    record.myInfo->MASCOT_MOTION_FILE_PATH = "puppet", record.myInfo->MASCOT_FILE_PATH = "tanuki";
    auto& bottle = record.captureItemInfo.add();
    bottle.FILE_PATH = "20200001", bottle.ITEM_CODE = bottle.COUNT = 1;
    ASSERT_TRUE(player.goesHome());
    BattleEntry::Save(battle);
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMAINGAME");
    long underTheCover = 0;
    ASSERT_TRUE(player.until([&] { return MGManager::InitEnd() || (underTheCover = bytesRead(), false); }));

    ASSERT_TRUE(fighter.waitsForHisTurn());
    for (auto* button :
         {"btLog", "bt_back", "btDalvoraRuhru", "btOk", "btMenu", "btEnd", "btNo", "btHunt", "btCancel"}) {
        ASSERT_TRUE(player.tap(button)) << button;
        player.plays(0.7);
    }
    long beforeTheResult = 0;
    ASSERT_TRUE(player.tap("btAuto"));
    ASSERT_TRUE(player.until([&] { return Fighter::isOver() || (beforeTheResult = bytesRead(), false); }, 400));
    EXPECT_EQ(beforeTheResult - underTheCover, 0);
}

TEST_F(Stage, AUnitAwakensAndNinePaintedPanelsCallTheGuardian) {
    auto battle = quiet("kagura 7, snail 0, crab 1, turtle 2, golem 3, stag 4, wolf 5", "hari 8", 99);
    auto& field = *battle->BattleInfo->fieldInfo;
    field.FIELD_DROP_INFO.add(field.FIELD_ITEM_LIST[0]).DROP_RATE = 10000;
    for (auto& one : battle->BattleInfo->deckInfo) one->charaInfo->TOTAL_ATTACK = 1;
    ASSERT_TRUE(fighter.enters(battle));

    // A lamp falls each turn, on a free panel of his row.
    for (int turn = 0; !unit(1).IsAwake() || !met.contains("EF6003"); ++turn) {
        ASSERT_LT(turn, 6);
        const int at = unit(1).FieldNumber();
        int to = at == 6 ? 8 : 6;
        if (!MGManager::StageInfo().getItem(to, false) && turn > 1) to = 21 - at - to;
        ASSERT_TRUE(moves(at, to));
    }
    EXPECT_THAT(cardSeen(unit(1)), testing::HasSubstr("2 lit, awake"));
    EXPECT_THAT(met, IsSupersetOf({"EF4001", "EF4002", "EFCARD_AWAKES", "EF6999_BEFORE", "EF6999_AFTER", "SE_EF6003",
                                   "SE_GUARDIAN_MAGICSQUARE_COMPLETE", "UIPageCommon_GuardianCutin"}));
    EXPECT_NE(panelsWith("objBroken1", true), "");
    EXPECT_TRUE(MGManager::Stage()->isCameraAtRest());
}

TEST_F(Stage, ABossIsAnnouncedAndThePlayerMayLookOnToTheEnd) {
    auto battle = Fighter::battle("kagura 7, ram 4, dragon 3, fox -1", "hari 7, golem 1");
    auto& record = *battle->BattleInfo;
    record.enemyDeckInfo[1]->BOSS_FLG = record.enableCaptureFlg = 1;
    auto& target = *record.enemyDeckInfo[1]->charaInfo;
    auto& rareColour = target.SKIN_LIST.add();
    rareColour.ICON_DIV = int(SKIN_DIV::SP_COLOR), target.SKIN_ITEM_CODE = rareColour.ITEM_CODE = 1;
    record.areaInfo->QUEST_AREA_FILE_PATH = "ice";
    record.areaInfo->QUEST_AREA_EFFECT_PATH = "../nothing";
    record.fieldInfo->MODEL_INDEX = 123;
    ASSERT_TRUE(fighter.enters(battle));
    EXPECT_THAT(
        met, IsSupersetOf({"MGCUTIN_WDTARGET", "EFCARD_WANTED", "BGM_EXPEDITION_BOSSBATTLE", "SE_BATTLE_RARE_ADVENT"}));
    EXPECT_EQ(player.screen.world.find("MGObject_BackgroundRoot")->below<UITexture>()->texture()->name(),
              "back-battle-scissors");

    ASSERT_TRUE(player.tap("btAuto") && player.until(&Fighter::isOver, 400));
    EXPECT_THAT(met, Contains("EFCARD_HERO_SCRAPS"));
    EXPECT_TRUE(MGManager::Stage()->isCameraAtRest());
}

TEST_F(Stage, EveryMotionEndsAndOneThatIsCutOffHoldsNobodyUp) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7", "hari 8")));
    auto one = card(1);
    auto* filter = player.screen.world.find<engine::UIFilter>();
    auto hasPassedAll = [&] {
        return std::ranges::all_of(std::array{0, 1, 2, 3, 4},
                                   [&](int mark) { return one->isTriggered(ANIMATION_TRIGGER(mark)); });
    };
    for (int motion = 0; motion <= int(CHARA3D_MOTION::PETRIFIED_OUT); ++motion)
        for (bool isCutOff : {false, true}) {
            SCOPED_TRACE(fmt::format("motion {}, cut off: {}", motion, isCutOff));
            one->enter(true);
            one->setMotion(CHARA3D_MOTION(motion));
            player.plays(0.14);
            if (isCutOff) one->setMotion(CHARA3D_MOTION::BAD_DAMAGE);
            bool hasPassed = hasPassedAll(); // by itself, before it ends
            ASSERT_TRUE(player.until([&] { return one->IsStandby() || (hasPassed = hasPassedAll(), false); }, 2.4));
            EXPECT_TRUE(hasPassed);
            EXPECT_TRUE(MGManager::Stage()->isCameraAtRest());
            EXPECT_EQ(one->object()->find("sheet")->position(), Vec3{});
        }

    for (int motion = 0; motion < int(FIELD_MOTION::MOTION_NUM); ++motion) {
        MGManager::Stage()->setMotion(FIELD_MOTION(motion));
        ASSERT_TRUE(player.until([] { return MGManager::Stage()->isEndMotion(); }, 2)) << motion;
        player.plays(0.1);
        EXPECT_FALSE(filter->filter()) << motion;
        const bool leans = FIELD_MOTION(motion) == FIELD_MOTION::ENEMY_SELECT_IN;
        EXPECT_EQ((fighter.placeOf(4) - Vec2{0, 568 - 770}).length() > 1, leans) << motion;
    }
}

TEST_F(Stage, EveryEffectShowsSomethingAndOnlyLastingOnesStay) {
    ASSERT_TRUE(fighter.enters(quiet("kagura 7", "hari 8")));
    const std::regex isEffect("(EF[^_]|ATTACK_|[A-Z]+CRYSTAL).*"), stays("EF5006|.*_L|.*_BEFORE|.*_MAIN_.*|EF0999.*");
    std::map<std::string, Handle<Object>> all;
    for (auto& file : engine::files::list(BUILD_DIR "/content/resources/templates"))
        if (const std::string name = file.substr(0, file.find('.')); std::regex_match(name, isEffect))
            MGManager::EffectManager().PlayEffect({}, "RES_ID_" + name, &MGManager::Obj3dRoot(),
                                                  [&all, name](Object& made) { all[name] = &made; });
    player.plays(0.33);
    ASSERT_GT(all.size(), 90u);
    for (auto& [name, effect] : all) EXPECT_TRUE(!effect || effect->belowActive<UIWidget>()) << name;
    player.plays(4);
    for (auto& [name, effect] : all) EXPECT_EQ(bool(effect), std::regex_match(name, stays)) << name;
}

TEST_F(Stage, WhatABattleCanAskForIsThereAndLoadedBeforehand) {
    const Json world = Json::parse(std::ifstream(BUILD_DIR "/content/server/world.json"));
    std::string all;
    for (int place = 0; auto& one : world["units"])
        all += fmt::format("{} {},", one["FILE_PATH"].get<std::string>(), place--);
    std::vector<std::string> skins; // of heroes, whose blows and voices are their own
    std::string wearers;
    for (auto& hero : townRows("heroes"))
        for (auto& good : townRows("goods"))
            if (good["kind"] == "skin" && good["more"].starts_with(hero[""] + " ")) {
                skins.push_back(good[""]);
                wearers += fmt::format(", ram -{}", skins.size());
            }
    auto battle = Fighter::battle(all, "hari 8" + wearers);
    for (int i = 0; auto& skin : skins) {
        auto& wearer = *battle->BattleInfo->enemyDeckInfo[++i]->charaInfo;
        wearer.FILE_PATH = skin, wearer.ITEM_DIV_CODE = int(CHARA_DIV::HERO);
    }
    for (auto* bottle : {"20200001", "20200003", "20200005"})
        battle->BattleInfo->captureItemInfo.add().FILE_PATH = bottle;
    ASSERT_TRUE(fighter.enters(battle)); // what is missing is in the log

    // The rules and the cards' motions name theirs in their texts.
    const std::regex named(R"re("RES_ID_(?!SE_VOICE)((EF|SE_)\w*[^_"])"|(generateEffect|motionTrigger_Sound) (\w+))re");
    for (auto* folder :
         {"/src/battle/model", "/src/battle/skills", "/src/battle/flow", "/src/battle/view/stage", "/content/motions"})
        for (auto& file : engine::files::list(SOURCE_DIR + std::string(folder))) {
            if (file.starts_with('.')) continue; // an editor's own
            const std::string text = engine::files::read(fmt::format("{}{}/{}", SOURCE_DIR, folder, file));
            for (std::sregex_iterator id(text.begin(), text.end(), named); id != std::sregex_iterator(); ++id)
                EXPECT_TRUE(MGManager::TemplateManager().has("RES_ID_" + id->str(1) + id->str(4))) << id->str();
        }
}

TEST_F(Stage, ABattleThatWasLeftStandsAsItStoodWithoutASound) {
    auto battle = Fighter::battle("kagura 7, snail 0, crab 1, turtle 2, frog 3, stag 4, wolf 5, ram 6, moth 8",
                                  "gen 7, golem 1, kiln 0, ram 2");
    ASSERT_TRUE(fighter.enters(battle) && stays());
    auto seen = [] {
        std::vector<std::string> all;
        for (bool isEnemy : {false, true}) {
            all.push_back(panelsWith("objGlow1", isEnemy) + " / " + panelsWith("objBroken1", isEnemy));
            for (auto* one : MGManager::BattleInfo().Field(isEnemy)) all.push_back(cardSeen(*one));
        }
        return all;
    };
    player.plays(1);
    const auto before = seen();
    ASSERT_NE(panelsWith("objBroken1", true), "");

    const std::string record = records::write(*battle->BattleInfo).dump();
    player.server.always("made result=" + std::regex_replace(record, std::regex(" "), "\\u0020"));
    auto resumed = std::make_shared<Competition_Data>();
    resumed->BTType = BattleType::Quest;
    resumed->IsOwner = battle->IsOwner;
    BattleEntry::Save(resumed);
    const auto left = MGManager::Instance();
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMAINGAME", {.isForceSamePage = true});
    ASSERT_TRUE(player.until([&] { return !left; }));
    TQAudioManager::StopAll(), player.screen.frames(1), met.clear();
    ASSERT_TRUE(player.until([] { return bool(MGManager::Stage()); }));
    ASSERT_TRUE(player.until([] { return !TQAudioManager::GetCurrentBGMResID().empty(); }));
    EXPECT_TRUE(MGManager::BattleInfo().IsStandby()) << "nobody enters anew";
    for (auto& name : met)
        EXPECT_FALSE(name.starts_with("EFCARD") || name.starts_with("SE_VOICE") || name.starts_with("SE_GUARDIAN") ||
                     name == "SE_0013")
            << name;
    ASSERT_TRUE(fighter.waitsForHisTurn());
    player.plays(1);
    EXPECT_EQ(seen(), before);
}

TEST_F(Stage, BattlesInARowLeaveNothingBehind) {
    auto count = [&] {
        int objects = 0;
        TQAudioManager::StopAll(), player.plays(1);
        player.screen.world.root().each([&](Object&) { ++objects; });
        return std::pair(objects, engine::assets::textures().size());
    };
    std::pair<int, std::size_t> afterTheSecond;
    for (int i = 1; i <= 20; ++i) {
        auto battle = quiet("kagura 1, dragon 0, ram 2", "hari 1", 3);
        ASSERT_TRUE(fighter.enters(battle));
        if (i == 3) afterTheSecond = count();
        if (i == 20) EXPECT_EQ(count(), afterTheSecond);
        ASSERT_TRUE(player.tap("btAuto") && player.until(&Fighter::isOver));
    }
}

TEST(Music, IsTheFieldsOwnOrThatOfItsKindOfBattle) {
    const struct {
        BattleType type;
        int mapCode, boss;
        const char *own, *heard;
    } cases[] = {{BattleType::Quest, 4, 0, "", "RES_ID_BGM_EXPEDITION_BATTLE"},
                 {BattleType::StageMaker, 0, 1, "", "RES_ID_BGM_EXPEDITION_BOSSBATTLE"},
                 {BattleType::Novice, 0, 1, "", "RES_ID_BGM_EXPEDITION_BATTLE"},
                 {BattleType::Quest, 0, 1, "bgm_mystery", "RES_ID_BGM_MYSTERY"},
                 {BattleType::PvP, 3, 1, "", "RES_ID_BGM_PVP_THRONEBATTLE"},
                 {BattleType::PvP, 5, 0, "", ""},
                 {BattleType::PvP, -1, 0, "", ""}};
    for (auto& [type, mapCode, boss, own, heard] : cases) {
        auto data = Fighter::battle("kagura 7", "hari 7, ram -1", type);
        data->BattleInfo->battleMapCode = mapCode;
        data->BattleInfo->enemyDeckInfo[1]->BOSS_FLG = boss;
        data->BattleInfo->fieldInfo->BGM_FILE_PATH = own;
        engine::Frames frames;
        EXPECT_EQ(MGManager::SelectPlayBGM(BattleContext(*data, {frames, RandomMatch::tables()})), heard);
    }
}

TEST(CameraMover, StopsAtTheEdgeAndGivesTheTimeBack) {
    engine::World world;
    auto* mover = world.root().create("Mover")->add<MGCameraMover>();
    Object* moved = world.root().create("Moved");
    mover->AddTargetTransform(*moved);
    for (auto [zoom, edge] : {std::pair(1.f, -125.f), {2, -570}}) {
        mover->setTarget({1000, 0, 0}, zoom, 0);
        for (int i = 0; i < 60; ++i) world.step(1 / 30.);
        EXPECT_EQ(moved->position().x, edge);
        EXPECT_NEAR(moved->scale().x, zoom, 0.01);
    }
    mover->setHitStop(1, 0.1f);
    world.step(1 / 30.);
    EXPECT_LT(world.frames.scale, 1);
    mover->object()->destroy();
    EXPECT_EQ(world.frames.scale, 1);
}
