// From the home page to a stage, through it, and back.
#include "app/app_gnavi_static_param.hpp"
#include "features/quest/doors/ui_page_quest_select.hpp"
#include "quests.hpp"
#include "support/current_pages.hpp"
#include "support/dice.hpp"
#include "support/touches.hpp"

using testing::HasSubstr;
using testing::IsEmpty;

static const std::string valley = "cleared 100101 100102 100103";

TEST_F(Quests, TheFirstStageFromHomeToItsReward) {
    Logged logged;
    ASSERT_TRUE(player.goesHome("own gem 0; ap 2; dice 1"));
    ASSERT_TRUE(he.findsMap(1001));
    looks("maps");
    ASSERT_TRUE(he.opensMap(1001));
    looks("stages");
    ASSERT_TRUE(he.tapsStage(100102));
    player.plays(1);
    EXPECT_TRUE(player.sees(stages)); // it is locked

    ASSERT_TRUE(he.tapsStage(100101) && player.waitsFor(confirmation));
    EXPECT_EQ(player.text("_labelRock"), player.text("_labelTotal")) << "all its foes are stone";
    ASSERT_TRUE(goes("btBack", stages) && he.confirms(100101));
    looks("hero");
    EXPECT_EQ(player.text("_jpNameLabel"), "夜渡りツバメ");
    ASSERT_TRUE(player.tap("btOk") && he.goesOnTo({progress}));
    EXPECT_EQ(ap(), 0) << "they were just enough";
    ASSERT_TRUE(he.beginsWave() && he.fights() && he.goesOnTo({result}));
    player.plays(1.5);
    looks("result");
    EXPECT_TRUE(reads("クリアする")) << "the missions, with what they have brought";
    ASSERT_TRUE(he.goesOnTo({stages})) << player.page();
    EXPECT_EQ(AppGNaviStaticParam::Instance()->GemCount, 20);
    ASSERT_TRUE(he.tapsStage(100102) && player.waitsFor(confirmation));
    looks("confirm");
    EXPECT_THAT(logged.lines, IsEmpty());
}

TEST_F(Quests, WhoKnowsTheWayTapsOnIntoTheBattle) {
    for (double each : {0.4, 0.5, 0.6, 0.7, 0.8}) {
        player.takes(std::to_string(each));
        ASSERT_TRUE(player.goesHome("cleared 100101 100102; ap 900") && he.tapsStage(100101));
        ASSERT_TRUE(player.waitsFor(confirmation));
        EXPECT_TRUE(tapsOn(theWay, each, 7, &MGManager::InitEnd)) << each;
        EXPECT_EQ(ap(), 898);
    }
}

TEST_F(Quests, WhoTapsOnPaysAndChoosesNothingElse) {
    const struct {
        const char* setUps;
        int stage;
        Vec2 at;
        const char* stops;
    } cases[] = {
        {"ap 1", 100101, theWay, "UIPageCommon_ChageApDialog"},
        {"ap 30; own ticket-quest 1", 200101, theWay, "UIPageStageCostCheck"},
        {"ap 30", 100101, {220, -427}, heroChoice}, // the upper edge of 出発する: there the choice has its lots
    };
    for (auto& one : cases) {
        player.takes(one.setUps);
        ASSERT_TRUE(player.goesHome(std::string("cleared 100101 100102; ") + one.setUps) && he.tapsStage(one.stage));
        ASSERT_TRUE(player.waitsFor(confirmation));
        const int before = ap();
        tapsOn(one.at, 0.5, 10);
        EXPECT_TRUE(player.sees(one.stops)) << player.page();
        EXPECT_EQ(ap(), before);
    }
    EXPECT_EQ(player.text("_jpNameLabel"), "夜渡りツバメ");
}

TEST_F(Quests, ACatchIsKeptThroughARetreat) {
    Logged logged;
    ASSERT_TRUE(player.goesHome(valley + "; dice 1") && he.setsOut(100104) && he.beginsWave());
    for (int turn = 0; turn < 20 && he.fighter.waitsForHisTurn(); ++turn) {
        auto foes = MGManager::BattleInfo().Field(true);
        std::erase_if(foes, [](auto* foe) { return foe->IsDead(); });
        const auto weakest = *std::ranges::min_element(foes, {}, &MGChrParam::HpNow);
        const bool throws = weakest->HpNow() <= 7 && MGManager::BattleInfo().GetHaveItem();
        ASSERT_TRUE(throws ? he.throwsAt(*weakest) : he.fighter.playsATurn());
    }
    tapsOn(theWay, 0.5, 20);
    ASSERT_TRUE(player.sees(progress)) << "who loses the next battle loses his catch, too";
    looks("progress");
    EXPECT_FALSE(player.text("_turnNumLabel").starts_with("0")) << "the turns of the wave before count";
    ASSERT_TRUE(player.finds("throw3Text") || player.finds("throw2Text") || player.finds("throw1Text"));

    ASSERT_TRUE(player.tap("EscapeButton") && player.waitsFor("UIPageGiveUpDialog") && player.tap("DecisionButton"));
    ASSERT_TRUE(he.goesOnTo({result}));
    looks("retreat");
    ASSERT_TRUE(he.goesOnTo({"UIPageCommon_ExpResult"}));
    player.plays(2);
    looks("bundle");
    ASSERT_TRUE(he.goesOnTo({stages})) << player.page();
    EXPECT_GT(player.server.amount("mole") + player.server.amount("frog"), 0);
    EXPECT_EQ(player.server.arrange("stock"), "");
    EXPECT_THAT(logged.lines, IsEmpty());
}

TEST_F(Quests, ADefeatIsContinuedForGems) {
    int lines = 0;
    he.onLine = [&] { lines += player.sees("UIPageTalk_Story"); };
    ASSERT_TRUE(player.goesHome("cleared 100101 100102; own gem 12, scroll-stone 0; dice 1") && he.setsOut(100103));
    EXPECT_GT(std::exchange(lines, 0), 0) << "the story before the stage";
    ASSERT_TRUE(he.beginsWave() && he.losesHisHero());
    ASSERT_TRUE(he.goesOnTo({offer}) && player.tap("btOk"));
    ASSERT_TRUE(he.goesOnTo({"UIPageElection"}) && player.tap("CompleatButton"));
    EXPECT_EQ(player.server.amount("gem"), 2);
    ASSERT_TRUE(he.fighter.waitsForHisTurn());
    MGManager::BattleInfo().SetForceResult(MGDef::RESULT_TYPE::ENEMY_LEAVING); // a win with any luck
    ASSERT_TRUE(he.fights() && he.goesOnTo({stages}));
    EXPECT_GT(lines, 0) << "the story behind it";
    EXPECT_EQ(player.server.amount("gem"), 32);
    EXPECT_EQ(player.server.amount("scroll-stone"), 0) << "it is for who wins without a continue";
    EXPECT_EQ(ap(), 27);
}

TEST_F(Quests, AKilledGameGoesOnWhereItWas) {
    auto resumesAt = [&](const char* status, const char* page) {
        EXPECT_EQ(player.server.arrange("run"), status);
        return he.resumes() && he.goesOnTo({page});
    };
    ASSERT_TRUE(player.goesHome("cleared 100101 100102; own gem 0, ticket-quest 1; dice 2") && he.setsOut(200101));
    ASSERT_TRUE(resumesAt("21", progress));
    EXPECT_EQ(player.text("_titleLabel"), "月のおやつ");
    ASSERT_TRUE(player.tap("StartGameButton") && he.goesOnTo({"UIPageElection"}));
    ASSERT_TRUE(resumesAt("22", "UIPageElection"));
    ASSERT_TRUE(player.tap("CompleatButton") && he.fighter.playsATurn() && he.fighter.waitsForHisTurn());
    ASSERT_TRUE(resumesAt("20", "UIPageMainGame") && he.fighter.waitsForHisTurn());
    EXPECT_EQ(MGManager::BattleInfo().TurnCount(), 2);

    // The town hears that the wave is won, but he never hears its answer.
    player.server.at("/appli/quest/endGame.json 1 cut");
    ASSERT_TRUE(he.fights() && player.until([&] { return player.server.arrange("run") == "21"; }));
    const auto heroesPanel = [] { return MGManager::BattleInfo().GetHeroParam(false)->FieldNumber(); };
    const int last = heroesPanel();
    ASSERT_TRUE(resumesAt("21", progress) && he.beginsWave());
    EXPECT_EQ(heroesPanel(), last) << "the next wave begins where he stood";
    ASSERT_TRUE(he.fights());
    ASSERT_TRUE(player.until([&] { return player.tap("btNo"), player.server.arrange("run") == "25"; }));
    ASSERT_TRUE(resumesAt("25", result) && he.goesOnTo({stages}));

    EXPECT_EQ(ap(), 28);
    EXPECT_EQ(player.server.amount("ticket-quest"), 0);
    EXPECT_EQ(player.server.amount("gem"), 20);

    ASSERT_TRUE(picksFromMenu(player, "btMenuBook") && player.waitsFor("UIPageOther_Library"));
    ASSERT_TRUE(goes("_thumbnail", "UIPageCommon_ServantDetail") && goes("btSearch", "UIPageCommon_UnitSearch"));
    EXPECT_EQ(player.text("_lockLabel"), "0/5") << "though he hasn't been home";
}

namespace {

/// In a wave that can't be won without his only bottle.
struct TwoDevices : Quests {
    void SetUp() override {
        ASSERT_TRUE(player.goesHome("cleared 100101; own bottle-gold 1, bottle-steel 0, bottle-wood 0"));
        ASSERT_TRUE(he.setsOut(100102) && he.beginsWave());
        MGManager::BattleInfo().SetForceResult(MGDef::RESULT_TYPE::ENEMY_LEAVING);
        ASSERT_TRUE(stays() && he.goesOnTo({progress}) && he.beginsWave());
    }
    bool stays() {
        return player.until([&] { return player.tap("btNoMove"); }, 3);
    }
    bool catchesTheTanuki() {
        MGChrParam* tanuki = MGManager::BattleInfo().Field(true).front();
        tanuki->SetHpNow(1);
        player.server.arrange(diceFor(99)); // whoever has so little life left is caught by any dice
        return he.throwsAt(*tanuki) && he.fighter.waitsForHisTurn();
    }
    bool beginsWaveAnewOn(const std::string& device) {
        auto& account = AccountManager::Instance();
        const std::string id = account.UserID.get(), password = account.Password.get(),
                          step = account.TutorialStep.get();
        player.takes(device);
        player.until(&TQUtil_DataRecorder::IsInit);
        account.UserID = id, account.Password = password, account.TutorialStep = step, account.IsFirstMigration = false;
        return he.resumes() && he.goesOnTo({"UIPageElection"}) && player.tap("CompleatButton") &&
               he.fighter.waitsForHisTurn();
    }
};

} // namespace

TEST_F(TwoDevices, WhatHisLastBottleHoldsIsHeldOnTheOtherToo) {
    ASSERT_TRUE(catchesTheTanuki() && beginsWaveAnewOn("tablet"));
    looks("caught-elsewhere");
    ASSERT_TRUE(he.fighter.playsToTheEnd());
    EXPECT_TRUE(he.hasWon());
}

TEST_F(TwoDevices, TheFirstOnesSaveIsOldOnceTheOtherHasCaughtSomebody) {
    ASSERT_TRUE(stays() && player.until([] { return MGManager::BattleInfo().TurnCount() == 2; }));
    ASSERT_TRUE(beginsWaveAnewOn("tablet") && catchesTheTanuki() && beginsWaveAnewOn("first"));
    ASSERT_TRUE(he.fighter.playsToTheEnd());
    EXPECT_TRUE(he.hasWon());
}

TEST_F(Quests, WhatStandsInTheWaySaysWhy) {
    ASSERT_TRUE(player.goesHome("cleared 100101 100102; ap 1; own ticket-quest 0"));
    knowsTheTown(player);
    const auto locked = he.findsMap(1002);
    player.screen.tap(locked->worldPosition().xy());
    ASSERT_TRUE(player.until([&] { return player.text("_talkTextLabel").starts_with("この道は、まだ通れない"); }));

    ASSERT_TRUE(he.tapsStage(200101) && player.waitsFor(confirmation));
    EXPECT_NE(player.text("_bonusFreeTextLabel"), "");
    looks("ticket");
    ASSERT_TRUE(player.tap("btStart") && player.waitsFor("UIPageCommon_ChageApDialog"));
    EXPECT_EQ(player.text("_titleLabel"), "APが不足しています");
    ASSERT_TRUE(player.tap("bt_recovery"));
    ASSERT_TRUE(player.until([&] { return player.tap("btOk"), player.sees(confirmation); }));
    EXPECT_EQ(ap(), 31) << "what he had, and a full store";

    ASSERT_TRUE(player.tap("btStart") && player.waitsFor("UIPageCommon_YesNoDialog"));
    EXPECT_EQ(player.text("_messageLabel"), "遠征チケットが足りません。");
    player.server.arrange("give ticket-quest 1, pass 7"); // as if he bought them there
    ASSERT_TRUE(player.tap("btNo") && player.waitsFor("UIPageGem"));
    currentPages().CurrentPage()->Close();
    ASSERT_TRUE(player.until([&] { return player.sees(confirmation) && player.text("_labelHaveCost") == "×1"; }));
    EXPECT_TRUE(player.until([&] { return player.text("_expLabel") == "勝利時獲得Exp 80"; }, 5));
    ASSERT_TRUE(player.until([&] { return player.tap("btStart"); }) && player.waitsFor("UIPageStageCostCheck"));
    looks("cost");

    // Its days end while he chooses his hero.
    ASSERT_TRUE(player.tap("OKButton") && he.goesOnTo({heroChoice}));
    player.server.arrange("wait 12d");
    ASSERT_TRUE(player.tap("btOk") && player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_THAT(player.text("_messageLabel"), HasSubstr("開催期間"));
    ASSERT_TRUE(player.tap("btOk") && player.waitsFor(heroChoice) && player.tap("btBack"));
    EXPECT_TRUE(he.goesOnTo({"UIPageQuestSelect"}));
    EXPECT_FALSE(player.finds("UIObject_QuestBannerCell2")) << "its banner has gone with it";
    EXPECT_EQ(player.server.amount("ticket-quest"), 1);
}

TEST_F(Quests, TicketsThatHeBuysOnAnyWayCountAtOnce) {
    const auto buysOneThere = [&] {
        const Object* ware = player.waitsFor("UIPageGem") && press("Tab2") ? cellWith("遠征チケット") : nullptr;
        if (!ware) return false;
        player.screen.tap(ware->worldPosition().xy());
        return press("btOk") && isTold("手に入れました") && closesFrontPage(player) && settles();
    };
    const auto counts = [&](const char* tickets) {
        return player.until([&] { return player.text("_conditionsLabel").find(tickets) != std::string::npos; }, 5);
    };
    ASSERT_TRUE(player.goesHome("cleared 100101 100102; own ticket-quest 0"));
    knowsTheTown(player);
    ASSERT_TRUE(he.findsMap(1001) && press("ItemExchangeButton") && buysOneThere() && he.opensMap(2001));
    EXPECT_TRUE(counts("1枚")) << "the card was out of sight";
    ASSERT_TRUE(press("btGem_sub") && buysOneThere());
    EXPECT_TRUE(counts("2枚"));
    ASSERT_TRUE(he.tapsStage(200101) && player.waitsFor(confirmation));
    EXPECT_EQ(player.text("_labelHaveCost"), "×2");
    ASSERT_TRUE(goes("btBack", stages) && press("btItemList") && press("ShopButton") && buysOneThere());
    EXPECT_TRUE(counts("3枚"));
    ASSERT_TRUE(he.tapsStage(200101) && goes("btStart", "UIPageStageCostCheck"));
    EXPECT_EQ(player.text("_ownerCostCountLabel"), "×3");
    EXPECT_TRUE(goes("NoButton", confirmation)) << "he keeps them";
}

TEST_F(Quests, WhoIsLedOnToTheNextStageHearsOfTheNewRoadsToo) {
    ASSERT_TRUE(player.goesHome("cleared 100101 100102"));
    knowsTheTown(player);
    ASSERT_TRUE(he.findsMap(1002)) << "he sees that it is locked";
    player.server.arrange("cleared 100103 100104");
    showQuestMaps(MapGroup::Expeditions, 1002); // as a battle's result does
    EXPECT_TRUE(player.until([&] { return player.text("_talkTextLabel").starts_with("便りだよ。鎖がひとつ"); }, 20));
    EXPECT_TRUE(player.finds(stages));
    EXPECT_FALSE(player.finds("_emptyLabel")) << "nor does it say that there are none";
}

TEST_F(Quests, AStageSaysWhoLeads) {
    const struct {
        int stage;
        const char *offered, *leads;
    } cases[] = {
        {300101, "大槌のカグラ", "大槌のカグラ"},
        {300301, "紙兜のオリベ", "紙兜のオリベ"}, // lent
        {200102, "", "夜渡りツバメ|大槌のカグラ"},
    };
    Logged logged;
    ASSERT_TRUE(player.goesHome(valley + " 100203 200101; give kagura, ticket-heroes 3"));
    for (auto& one : cases) {
        ASSERT_TRUE(he.tapsStage(one.stage) && player.waitsFor(confirmation) && player.tap("btBack"));
        ASSERT_TRUE(player.waitsFor(stages));
        looks("stages-" + std::to_string(one.stage));
        ASSERT_TRUE(he.confirms(one.stage)) << one.stage;
        player.tap("character0"); // she may not
        looks("hero-" + std::to_string(one.stage));
        EXPECT_EQ(player.text("_jpNameLabel"), one.offered);
        if (*one.offered) {
            ASSERT_TRUE(goes("btCheckDeck", "UIPageMirvek_OtherUserDeckViewer"));
            EXPECT_EQ(player.text("_nameLabel"), one.offered) << "he may see the deck, a lent one too";
            ASSERT_TRUE(goes("btBack", heroChoice));
        }
        ASSERT_TRUE(player.tap("btOk") && he.goesOnTo({progress}));
        EXPECT_THAT(player.text("_partyNameLabel"), testing::MatchesRegex(one.leads));
        for (bool leaves : {false, true}) {
            const auto answers = [&] {
                return leaves ? player.tap("btOk") || player.tap("DecisionButton")
                              : player.tap("btNo") || player.tap("CancelButton");
            };
            ASSERT_TRUE(player.tap("EscapeButton") && player.until(answers));
            ASSERT_TRUE(he.goesOnTo({leaves ? stages : progress})) << player.page();
        }
    }
    ASSERT_TRUE(he.confirms(300101) && player.tap("btBack") && he.goesOnTo({stages}) && player.tap("btBack"));
    EXPECT_TRUE(player.waitsFor("UIPageHeroesQuestSelect", 10)) << "he is still among the heroes' stories";
    EXPECT_THAT(logged.lines, IsEmpty());
}

TEST_F(Quests, HeChoosesWhoLeadsAndWithWhichOfHisDecks) {
    const auto says = [&](const char* label, const char* name) {
        return player.until([&] { return player.text(label) == name; }, 2);
    };
    ASSERT_TRUE(player.goesHome("deck kagura ram") && he.confirms(100101));
    EXPECT_TRUE(says("_jpNameLabel", "大槌のカグラ")) << "his current hero";
    EXPECT_EQ(player.text("stones") + player.text("scissors"), "20") << "she and her servant";
    EXPECT_TRUE(player.tap("randam") && says("_jpNameLabel", ""));
    ASSERT_TRUE(player.tap("character0") && says("_jpNameLabel", "夜渡りツバメ"));
    for (auto* deck : {"デッキ2", "デッキ3"}) ASSERT_TRUE(player.tap("DeckIcon") && says("_labelDeckName", deck));
    ASSERT_TRUE(goes("btCheckDeck", "UIPageMirvek_OtherUserDeckViewer"));
    EXPECT_EQ(player.text("_labelDeckName"), "デッキ3");
    ASSERT_TRUE(goes("btBack", heroChoice) && player.tap("btOk") && he.goesOnTo({progress}));
    EXPECT_EQ(player.text("_partyNameLabel"), "夜渡りツバメ");
    EXPECT_EQ(player.server.arrange("playing"), "デッキ3: tsubame");
}

TEST_F(Quests, WhoTapsThroughTheStoryHasYetToChooseWhoLeads) {
    ASSERT_TRUE(player.goesHome(valley + " 100104 100201; ap 30") && he.tapsStage(100202));
    ASSERT_TRUE(player.waitsFor(confirmation) && player.tap("btStart") && player.waitsFor("UIPageTalk_Story"));
    constexpr Vec2 start{131, -520}; // where the choice has its button
    const auto taps = [&] { player.screen.tap(start), player.plays(0.3); };
    ASSERT_TRUE(player.until([&] { return taps(), !player.finds("UIPageTalk_Story"); }));
    for (int more = 0; more < 6; ++more) taps();
    EXPECT_EQ(ap(), 30);
    ASSERT_TRUE(player.waitsFor(heroChoice));
    ASSERT_TRUE(player.tap("btOk") && he.goesOnTo({progress}));
    EXPECT_LT(ap(), 30);
}

TEST_F(Quests, WhoMissesAPuzzleIsBackInFrontOfIt) {
    ASSERT_TRUE(player.goesHome("cleared 900310"));
    ASSERT_TRUE(he.tapsStage(900401) && he.goesOnTo({"UIPageMainGame_BattleInfomation"})) << player.page();
    ASSERT_TRUE(player.until([&] { return player.screen.tap({0, -200}), he.fighter.isToChoose(); }));
    he.fighter.drags(1, 2);
    ASSERT_TRUE(he.goesOnTo({result, stages}) && player.sees(stages)) << player.page();
    EXPECT_EQ(player.text("_nameLabel"), "森のおく");
}

TEST_F(Quests, EachPuzzleIsSolvedByItsAnswer) {
    const struct {
        int stage, from, to; ///< from -1: fire
    } puzzles[] = {{900401, 1, 0}, {980101, 4, 5}, {980102, -1, 4}, {980103, 7, 8}};
    ASSERT_TRUE(player.goesHome("cleared 900310; own gem 0, ticket-draw 0"));
    for (auto& one : puzzles) {
        ASSERT_TRUE(he.tapsStage(one.stage) && he.goesOnTo({"UIPageMainGame_BattleInfomation"})) << player.page();
        ASSERT_TRUE(player.until([&] { return player.screen.tap({0, -200}), he.fighter.isToChoose(); }));
        looks("puzzle-" + std::to_string(one.stage));
        one.from < 0 ? void(he.fighter.fires(one.to)) : he.fighter.drags(one.from, one.to);
        ASSERT_TRUE(he.goesOnTo({result, stages}) && player.sees(result)) << one.stage;
        ASSERT_TRUE(he.goesOnTo({stages}));
    }
    EXPECT_EQ(player.server.amount("gem"), 30);
    EXPECT_EQ(player.server.amount("ticket-draw"), 1);
}

TEST_F(Quests, EveryButtonOnTheWayLeadsSomewhere) {
    using Doors = std::initializer_list<std::pair<const char*, const char*>>;
    auto tries = [&](const std::string& from, Doors doors) {
        for (auto [button, page] : doors) {
            ASSERT_TRUE(he.goesOnTo({from}) && player.tap(button) && player.waitsFor(page, 5)) << button;
            looks(from + "-" + button);
            ASSERT_TRUE(player.tap("CloseButton") || closesFrontPage(player));
        }
        ASSERT_TRUE(player.waitsFor(from));
    };
    constexpr const char *missions = "UIPageStageChallenge", *board = "UIPageMessageDialog_MessageView_BBS",
                         *unit = "UIPageCommon_ServantDetail", *items = "UIPageCommon_ItemList";
    Logged logged;
    ASSERT_TRUE(player.goesHome("cleared 100101 100102"));
    knowsTheTown(player);
    ASSERT_TRUE(he.findsMap(2001));
    tries("UIPageQuestSelect", {{"btItemList", items}, {"ItemExchangeButton", "UIPageGem"}});
    const Handle<Object> banner = player.screen.world.root().find("UIObject_QuestBannerCell2");
    ASSERT_TRUE(player.until([&] { return std::abs(banner->worldPosition().x) < 0.01; }));
    tries("UIPageQuestSelect", {{"UIObject_QuestBannerCell2", "UIPageCommon_WebViewDialog"}});
    ASSERT_TRUE(he.opensMap(2001));
    tries(stages, {{"btItemList", items},
                   {"WebViewButton", "UIPageCommon_WebViewDialog"},
                   {"_thumbnail", unit},
                   {"_skinThumbnail", "UIPageOther_LibraryFullImage"}});
    EXPECT_FALSE(player.finds("_cellDetailButton"));
    ASSERT_TRUE(he.goesOnTo({stages}));
    for (auto* button : player.screen.world.root().all<UIButton>())
        if (button->name() == "_cellDetailButton") button->object()->setActive(true);
    player.plays(0.1);
    tries(stages, {{"_cellDetailButton", missions}});
    ASSERT_TRUE(he.tapsStage(200101));
    tries(confirmation,
          {{"btChallenge", missions}, {"btBBS", board}, {"_pickUp", unit}, {"PremiumButton", "UIPageGem_Premium"}});
    ASSERT_TRUE(goesBy(player, "btBack", stages) && he.confirms(200101));
    tries(heroChoice, {{"btCheckDeck", "UIPageMirvek_OtherUserDeckViewer"}});
    ASSERT_TRUE(player.tap("btOk"));
    tries(progress, {{"StageDetailButton", missions}, {"btnBBS", board}});
    tapsOn(player.screen.pointer.position(), 0.5, 1.5);
    EXPECT_TRUE(player.sees(progress)) << "帰還 lies where he has closed the board";
    EXPECT_THAT(logged.lines, IsEmpty());
}
