// The four ways into a battle that leaves the rating alone.
#include "engine/io/location.hpp"
#include "features/versus/free/character_class.hpp"
#include "features/versus/nearby/ui_object_free_battle_player_cell.hpp"
#include "rival.hpp"

namespace {

constexpr const char *top = "UIPageFreeBattle_Top", *near = "UIPageFreeBattle_NearUserList",
                     *challenging = "UIPageFreeBattle_ChallengerDialog",
                     *challenged = "UIPageFreeBattle_ChallengeResponseDialog";

struct FreeBattles : Rival {
    void SetUp() override {
        engine::location() = std::make_unique<engine::FixedLocation>(engine::Location::Place{35, 135});
        ASSERT_TRUE(comesHome() && opens("IntrasquadGameCell", top));
    }
    bool looksNearby() {
        return press("NearOrMirvekMatchingButton") && choosesHero() && player.waitsFor(near) && settles();
    }

    /// Those whom a second player finds in the pool, which he joins.
    static std::vector<std::string> poolFor(TownClient& other, int decks = API_pvp_startGame::OwnDecks) {
        other.call<API_pvp_setLocation::result>({{"deck_div", decks}});
        std::vector<std::string> names;
        const auto pool = other.call<API_pvp_getLocationPoolUserList::result>();
        for (auto& user : pool->user_list) names.push_back(user->USER_NAME);
        return names;
    }
    Object* rowOf(const std::string& name) {
        const Object* card = settles() ? cellWith(name) : nullptr;
        return card ? card->parent() : nullptr;
    }
    bool challenges(const std::string& name) {
        const Object* row = rowOf(name);
        if (row) player.screen.tap(row->find("ChallengeButton")->worldPosition().xy());
        return row && player.waitsFor(challenging);
    }
};

} // namespace

TEST_F(FreeBattles, FriendsMeetByAWatchwordThatWillDo) {
    Friend sora(player);
    look("free");
    ASSERT_TRUE(press("ProvisionDeckButton") && press("CustomDeckButton"));
    EXPECT_TRUE(player.finds("_customDeckToggleMark")) << "he fights with his own deck after all";
    ASSERT_TRUE(goes("PasswordMatchingButton", "UIPageFreeBattle_PasswordSetting"));
    ASSERT_TRUE(enters("_passwordInputLabel", "内緒") && press("DecisionButton") && isTold("ひらがな・カタカナ"));
    ASSERT_TRUE(enters("_passwordInputLabel", "cheattool") && press("DecisionButton") && isTold("不適切な文字"));
    ASSERT_TRUE(enters("_passwordInputLabel", "ないしょ") && press("ShareButton_LINE") &&
                isTold("合言葉は「ないしょ」"));
    look("watchword");
    sora.searches();
    ASSERT_TRUE(press("DecisionButton") && choosesHero() && places());
    ASSERT_TRUE(fighter.playsToTheEnd() && seesResult());
    look("result-free", 1);
    EXPECT_TRUE(reads("ソラ"));
    EXPECT_EQ(player.finds("_winView"), sora.client.result() == MGDef::RESULT::LOSE);
    EXPECT_TRUE(goesHome());
}

TEST_F(FreeBattles, AtRandomWithTheLentDeck) {
    ASSERT_TRUE(press("ProvisionDeckButton") && goes("RandomMatchingButton", "UIPageCharacterSelect") && settles());
    player.plays(0.5);
    look("hero-lent");
    EXPECT_TRUE(reads("チャレンジ") && !canPress("DeckIcon") && !canPress("btCheckDeck"));
    ASSERT_TRUE(choosesHero() && places());
    ASSERT_TRUE(fighter.waitsForHisTurn());
    const auto& battle = *BattleEntry::GetData()->BattleInfo;
    for (auto& deck : {battle.deckInfo, battle.enemyDeckInfo}) EXPECT_GT(deck[0]->charaInfo->CHARA_ID, 900000);
}

TEST_F(FreeBattles, TheDisciplesFightByThemselves) {
    ASSERT_TRUE(press("ProvisionDeckButton") && press("DeshiBattleButton") && choosesHero() && isPlacing());
    EXPECT_GT(BattleEntry::GetData()->BattleInfo->deckInfo[0]->charaInfo->CHARA_ID, 900000) << "with the lent deck";
    const std::string opponent = player.text("_enemyUserNameLabel");
    ASSERT_TRUE(player.tap("CompleatButton") && player.until(&MGManager::InitEnd) &&
                player.until(&Fighter::isOver, 900));
    EXPECT_FALSE(player.screen.mayClose()) << "nobody else has seen who has won";
    ASSERT_TRUE(player.until([&] { return player.tap("btNo"); }) && seesResult());
    look("result-disciple", 1.2);
    EXPECT_TRUE(reads(opponent)) << opponent;
    EXPECT_FALSE(reads("リプレイID") || canPress("MessageButton") || canPress("FollowButton"));
    const bool hasWon = player.finds("_winView");
    player.server.arrange("unwrapped");
    ASSERT_TRUE(goesHome() && goes("btDeshi", "UIPageMypage_MiniCharacter"));
    EXPECT_EQ(player.text("_labelCurrentRating") != "0.0", hasWon);
    EXPECT_TRUE(reads(hasWon ? "スター5個" : "スター0個"));
}

TEST_F(FreeBattles, NearbyOneRefusesOneIsSilentAndOneAccepts) {
    TownClient other(player.server);
    const auto residents = poolFor(other);
    other.call<API_pvp_setLocationPoolStatus::result>({{"status", API_pvp_setLocationPoolStatus::Gone}});
    ASSERT_TRUE(looksNearby());
    look("near");

    ASSERT_TRUE(challenges(residents[3]));
    look("challenge");
    ASSERT_TRUE(isTold("挑戦が成立しませんでした") && player.waitsFor(near));

    ASSERT_TRUE(challenges(residents[4]));
    ASSERT_TRUE(player.until([&] { return player.text("_remainTimeLabel") == "1秒"; }, 21));
    ASSERT_TRUE(player.waitsFor(near, 3)) << "without a word";

    ASSERT_TRUE(challenges(residents[1]) && goes("CancelButton", near));
    ASSERT_TRUE(challenges(residents[1]));
    player.server.arrange("wait 3"); // he accepts between two polls
    ASSERT_TRUE(player.tap("CancelButton") && isTold("キャンセルできませんでした"));
    ASSERT_TRUE(places() && givesUp() && seesResult());
    EXPECT_EQ(player.text("_getItemCountLabel"), "対戦メダル ×1");
    const int yui = AccountManager::Instance().getUserId();
    EXPECT_EQ(player.server.amount("medal-versus", yui), 1);
    EXPECT_EQ(player.server.arrange("tallied free-battle", yui), "1") << "one of the day's missions";
    ASSERT_TRUE(goesHome() && opens("IntrasquadGameCell", top));
    EXPECT_EQ(player.text("_getItemCountLabel"), "1/5");
    ASSERT_TRUE(looksNearby());
    EXPECT_FALSE(rowOf(residents[1])->find("_rewardView")->activeInTree());
}

TEST_F(FreeBattles, NearbyHeIsChallenged) {
    ASSERT_TRUE(looksNearby() && player.waitsFor(challenged, 25)) << "by a resident";
    look("response");
    ASSERT_TRUE(goes("NoButton", near) && settles());
    EXPECT_FALSE(player.waitsFor(challenged, 45)) << "once a day: the place is free for players";

    TownClient sora(player.server, {}, "ソラ");
    ASSERT_EQ(poolFor(sora).front(), "ユイ");
    EXPECT_TRUE(press("UpdateButton") && rowOf("ソラ"));
    const auto challenge = [&] {
        const int yui = sora.call<API_pvp_getLocationPoolUserList::result>()->user_list[0]->USER_ID;
        return sora
            .call<API_pvp_startGame::result>(
                {{"a_cd", 4001}, {"location_match_uid", yui}, {"deck_gp", 50110001}, {"deck_code", 1}})
            ->bID;
    };
    ASSERT_TRUE(challenge() && player.waitsFor(challenged, 4));
    sora.call<API_pvp_endGame::result>({{"force", 1}});
    ASSERT_TRUE(press("OKButton") && isTold("挑戦が取り消されました") && player.waitsFor(near) && settles());

    // Behind a dialog he doesn't see one that comes and goes.
    ASSERT_TRUE(press("btInfo") && challenge());
    player.plays(5);
    sora.call<API_pvp_endGame::result>({{"force", 1}});
    ASSERT_TRUE(press("btOk"));
    EXPECT_FALSE(player.waitsFor(challenged, 5));

    const int room = challenge();
    ASSERT_TRUE(player.waitsFor(challenged, 4) && reads("ソラ"));
    ASSERT_TRUE(player.until([&] { return player.text("_remainTimeLabel") == "1秒"; }, 21));
    player.plays(0.9);
    ASSERT_TRUE(player.tap("OKButton") && isPlacing()) << "at the last moment: the clock takes nothing back";
    EXPECT_GT(sora.call<API_pvp_joinWait::result>({{"b_id", room}})->uid, 0);
}

TEST_F(FreeBattles, AChallengeAcceptedAtTheLastMomentIsFought) {
    TownClient sora(player.server, {}, "ソラ");
    poolFor(sora, API_pvp_startGame::LentDecks);
    ASSERT_TRUE(press("ProvisionDeckButton") && looksNearby() && challenges("ソラ"));
    ASSERT_TRUE(player.until([&] { return player.text("_remainTimeLabel") == "1秒"; }, 21));
    player.plays(0.9);
    const int room = sora.call<API_pvp_getLocationPoolStatus::result>()->battle_id;
    sora.call<API_pvp_joinGame::result>({{"b_id", room}, {"deck_gp", 50110001}, {"deck_code", 1}});
    EXPECT_TRUE(isPlacing());
}

TEST_F(FreeBattles, EveryWayOutLeavesThePoolAndWithoutAPlaceThereIsNone) {
    TownClient sora(player.server, {}, "ソラ");
    ASSERT_TRUE(looksNearby());
    EXPECT_EQ(poolFor(sora).front(), "ユイ");
    ASSERT_TRUE(press("btMain") && settlesAtHome(player));
    EXPECT_NE(poolFor(sora).front(), "ユイ");

    engine::location() = std::make_unique<engine::FixedLocation>();
    ASSERT_TRUE(opens("IntrasquadGameCell", top) && press("NearOrMirvekMatchingButton") && choosesHero());
    ASSERT_TRUE(isTold("許可されていません") && player.waitsFor("UIPageCharacterSelect"));

    struct Indoors : engine::FixedLocation {
        Indoors() : FixedLocation(Place{}) {}
        State state() const override {
            return FixedLocation::state() == State::Found ? State::Searching : State::Stopped;
        }
    };
    engine::location() = std::make_unique<Indoors>();
    ASSERT_TRUE(choosesHero() && player.waitsFor("UIPageCommon_OkDialog", 125));
    EXPECT_EQ(engine::location()->state(), engine::Location::State::Stopped);
    EXPECT_TRUE(isTold("取得に失敗しました") && player.waitsFor("UIPageCharacterSelect"));
}

TEST(CharacterClass, HoldsWhatItNamesAndNothingWhenItIsBroken) {
    for (auto [text, named, holds] : {std::tuple{"おつきみ7", "ぁ-ん0-9", true},
                                      {"おつきみ\n", "ぁ-ん", false},
                                      {"あ_1-", "\\u3041-\\u3093\\w-", true},
                                      {"a]", "a\\]", true},
                                      {"b", "^a", true},
                                      {"a", "^a", false},
                                      {"a", "z-a", false},
                                      {"a", "a\\", false},
                                      {"a", "a\\u30", false},
                                      {"", "z-a", true}})
        EXPECT_EQ(consistsOf(text, named), holds) << text << " in " << named;
}
