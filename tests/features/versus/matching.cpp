// From the search for an opponent to the end of the battle.
#include "core/records/user.hpp"
#include "engine/io/clock.hpp"
#include "features/versus/matching/matching_movies.hpp"
#include "rival.hpp"

namespace {

constexpr int freeBattle = 4001;

struct Matching : Rival {
    void SetUp() override { ASSERT_TRUE(comesHome()); }

    bool searches() { return choosesHero() && player.waitsFor("UIPageDalvoraMatchingWait"); }
};

} // namespace

TEST_F(Matching, AResidentComesAndTheBattleIsFoughtToItsResult) {
    player.server.arrange("rating 100");
    ASSERT_TRUE(entersLadder() && searches());
    player.plays(3.6);
    player.look("matching");
    ASSERT_TRUE(player.until([&] { return player.text("_talkTextLabel") == "来たよ！　いってらっしゃい！"; }));
    player.plays(2);
    player.look("matching-door");
    ASSERT_TRUE(player.waitsFor("UIPageCommon_Matching_Vs"));
    player.plays(0.2);
    auto& film = *player.screen.world.root().all<MovieObject_Matching_Vs>().at(0);
    const auto waiting = film.run(film.TweenerAnimation("Start"));
    EXPECT_TRUE(waiting) << "the plates are on their way";
    player.plays(3);
    EXPECT_FALSE(waiting);
    EXPECT_EQ(player.text("ownName"), "ユイ");
    EXPECT_EQ(player.text("ownRating"), "10.0");
    player.look("matching-vs");
    const std::string opponent = player.text("enemyName");

    ASSERT_TRUE(isPlacing());
    EXPECT_EQ(player.text("_enemyUserNameLabel"), opponent);
    ASSERT_TRUE(player.until([&] { return player.text("_timerLabel") == "00:01"; }, 31));
    ASSERT_TRUE(player.tap("Enemy0")) << "he still looks at a unit";
    ASSERT_TRUE(fighter.playsToTheEnd()) << "the time for placing runs out, and it begins";
    ASSERT_TRUE(player.until([] { return MGManager::Battle().PhaseManager.IsBattleFinished(); }));
    EXPECT_EQ(MGManager::BattleInfo().ForceBattleResult(), MGDef::RESULT_TYPE::NORMAL)
        << "the referee has seen the same";
    EXPECT_TRUE(comesTo("RES_ID_UISCREENRESULT"));
    EXPECT_GT(player.server.amount("star"), 0);
}

TEST_F(Matching, ClosingTheWindowAsksOnceTheBattleWouldBeLost) {
    const auto mayClose = [&] { return player.screen.mayClose(); };
    ASSERT_TRUE(givesWatchword("ないしょ") && searches());
    player.plays(2);
    EXPECT_TRUE(mayClose());
    TownClient sora(player.server);
    const int room = BattleEntry::GetData()->BTID;
    ASSERT_FALSE(
        sora.call<API_pvp_joinGame::result>({{"b_id", room}, {"deck_gp", 50110001}, {"deck_code", 1}})->errorCd);
    ASSERT_TRUE(isPlacing());
    EXPECT_TRUE(mayClose());

    ASSERT_TRUE(player.tap("CompleatButton"));
    player.screen.pointer.key(engine::Key::Escape);
    ASSERT_TRUE(player.until([&] { return player.finds("_isDefeat"); }, 1)) << "what it costs has changed behind it";
    const Object& question = *player.screen.world.root().find("ApplicationQuit_YesNoDialog");
    player.screen.tap(question.find("btOk")->worldPosition().xy());
    EXPECT_FALSE(player.screen.hasQuit()) << "he had read another question";
    ASSERT_TRUE(player.tap("btNo"));
    EXPECT_FALSE(mayClose()) << "Sora may begin without him";
    player.plays(0.6);
    EXPECT_TRUE(player.finds("_isDefeat"));
    EXPECT_FALSE(mayClose()) << "it was a double click";
    ASSERT_TRUE(player.tap("btNo"));

    sora.call<API_battle_setFormation::result>(
        {{"battle_div", API_battle_getBattleInfo::VersusBattle}, {"battle_id", room}});
    ASSERT_TRUE(comesTo("RES_ID_UISCREENMAINGAME") && player.until(&MGManager::InitEnd));
    EXPECT_FALSE(mayClose()) << "he is asked again";
    player.plays(1.5);
    EXPECT_TRUE(mayClose());
}

TEST_F(Matching, WhosePhoneRingsFindsTheResidentStillThere) {
    player.server.arrange("rating 100");
    const auto talks = [&] {
        player.plays(3);
        engine::missedTime += 70;
        player.server.arrange("wait 70");
    };
    for (const char* page : {"UIPageElection", "UIPageCommon_Matching_Vs"}) {
        ASSERT_TRUE(entersLadder() && choosesHero() && player.waitsFor(page));
        talks();
        ASSERT_TRUE(fighter.waitsForHisTurn()) << "his units go where they stand";
        talks();
        ASSERT_TRUE(player.until([] { return MGManager::BattleInfo().TurnCount() == 2; })) << "only his turn is over";
        ASSERT_TRUE(givesUp() && seesResult() && goesHome());
    }
}

TEST_F(Matching, TheDeckThatHeTurnsToFights) {
    ASSERT_TRUE(entersLadder() && adventurer.goesOnTo({"UIPageCharacterSelect"}) && press("DeckIcon"));
    ASSERT_TRUE(player.tap("btOk") && isPlacing());
    EXPECT_EQ(BattleEntry::GetData()->BattleInfo->deckInfo.size(), 1) << "his hero is alone in it";
}

TEST_F(Matching, WhomTheEventTakesNoLongerIsToldSo) {
    player.server.arrange("own ticket-versus 1");
    ASSERT_TRUE(opens("PvPCell", "UIPageDalvoraList") && picks("火花くらべ") && press("ChallengeButton"));
    ASSERT_TRUE(adventurer.goesOnTo({"UIPageCharacterSelect"}));
    player.server.arrange("wait 11d");
    ASSERT_TRUE(player.tap("btOk") && player.waitsFor("UIPageCommon_OkDialog"));
    look("refused");
    ASSERT_TRUE(isTold("受付が終わった") && player.waitsFor("UIPageCharacterSelect"));
}

TEST_F(Matching, AWatchwordThatNobodySharesRunsOut) {
    ASSERT_TRUE(givesWatchword("だれもしらない") && searches());
    ASSERT_TRUE(answers("UIPageCommon_YesNoDialog", "btNo", 70)) << "he searches once more";
    ASSERT_TRUE(player.waitsFor("UIPageDalvoraMatchingWait"));
    player.plays(2);
    ASSERT_TRUE(player.tap("CancelButton"));
    ASSERT_TRUE(player.waitsFor("UIPageCharacterSelect"));

    TownClient late(player.server);
    EXPECT_TRUE(late.call<API_pvp_getOpponentList::result>({{"e_cd", freeBattle}, {"password", "だれもしらない"}})
                    ->opponentUserInfo.empty());
    player.server.arrange("wait 61");
    ASSERT_TRUE(searches() && answers("UIPageCommon_YesNoDialog", "btOk", 70)) << "this time he gives it up";
    EXPECT_TRUE(player.waitsFor("UIPageCharacterSelect"));
}

TEST_F(Matching, ACancelComesTooLateAndTheFriendLeaves) {
    Friend sora(player);
    ASSERT_TRUE(givesWatchword("ないしょ") && searches());
    player.plays(1.2);
    sora.searches();
    ASSERT_TRUE(player.tap("CancelButton"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_titleLabel"), "退室失敗");
    ASSERT_TRUE(player.tap("btOk"));

    ASSERT_TRUE(isPlacing());
    sora.client.dies();
    sora.account.call<API_user_mainPage::result>();
    ASSERT_TRUE(player.tap("CompleatButton"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_titleLabel"), "対戦相手不在");
    ASSERT_TRUE(player.tap("btOk"));
    EXPECT_TRUE(settlesAtHome(player));
}

TEST_F(Matching, ABattleThatGoesAstrayIsReportedAndLeadsHome) {
    Friend sora(player);
    sora.client.onBattle = [](BattleContext& his) { his.BattleInfo.SetCrossFirePoint(50, false); };
    ASSERT_TRUE(givesWatchword("ないしょ"));
    sora.searches();
    ASSERT_TRUE(searches() && player.waitsFor("UIPageCommon_Matching_Vs"));
    EXPECT_EQ(player.text("ownName") + " " + player.text("enemyName"), "ユイ ソラ");
    ASSERT_TRUE(isPlacing());
    EXPECT_FALSE(BattleEntry::GetData()->IsOwner);
    std::string slowCheck; // for both of them
    for (int n = 1; n <= 10; ++n) slowCheck += "/appli/pvp/checkEndGame.json " + std::to_string(n) + " result={}\n";
    player.server.at(slowCheck);
    ASSERT_TRUE(player.tap("CompleatButton"));
    ASSERT_TRUE(fighter.playsToTheEnd());
    EXPECT_TRUE(player.until([&] { return player.text("_waitMessageLabel") == "勝敗確認中..."; }, 5));
    ASSERT_TRUE(player.until([&] { return player.finds("MGObject_UIMessagePlate"); }));
    player.plays(0.8);
    player.look("versus-invalid");
    ASSERT_TRUE(answers("UIPageCommon_YesNoDialogAddSub", "btOk"));
    ASSERT_TRUE(player.waitsFor("UIPageCommon_OkDialog"));
    EXPECT_EQ(player.text("_titleLabel"), "報告しました");
    ASSERT_TRUE(player.tap("btOk"));
    EXPECT_TRUE(settlesAtHome(player));
}
