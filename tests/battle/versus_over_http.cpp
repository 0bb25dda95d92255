// Whole versus battles through the town: two players and a spectator, each computing it for himself.
// VERSUS_BATTLES=1000 plays that many; VERSUS_STRIDE=1 tries each fault at each call.
#include "core/records/pvp.hpp"
#include "support/logged.hpp"
#include "support/random_match.hpp"
#include "support/town_tables.hpp"
#include "support/versus_client.hpp"
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

using MGDef::RESULT;
using MGDef::RESULT_TYPE;
using Fault = VersusClient::Fault;

constexpr const char* wellOff = "own kagura, gen, hari, kiriya, oribe, ougi, fumi, ticket-versus 9999";
constexpr int ladder = 1001, moon = 2001, firstHero = 50110001;

// An unset variable gives the usual value, and atoi reads text that is no number as 0. The stride
// has to be positive, because the fault loop advances by it.
int setting(const char* name, int usual) { return std::getenv(name) ? std::atoi(std::getenv(name)) : usual; }

/// A client, and how the battle stood for him after each turn.
struct Somebody {
    // The callbacks capture `this`, so a Somebody must stay where it was built; `play` therefore
    // constructs it in place inside the optional.
    Somebody(TownClient& account, engine::Frames& frames, unsigned seed) : player(seed), client(account, frames) {
        client.chooser = &player;
        client.onBattle = [this](BattleContext& battle) {
            player.battle = &battle;
            battle.PhaseManager.PhaseEnds.subscribe(&battle, [this, &battle](MGDef::PHASE phase) {
                if (phase == MGDef::PHASE::MOVE) {
                    // When the move phase ends, the input recorded last must be the one the turn
                    // has really played: same unit, same panel, same cross-fire target. This runs
                    // for players and the spectator alike.
                    const auto &chosen = battle.InputDataList.back().input, &played = battle.TurnInputData;
                    EXPECT_EQ(std::tuple(chosen._playerId, chosen._playerPanelID, chosen._cfPlayerToEnemyPanelID),
                              std::tuple(played._playerId, played._playerPanelID, played._cfPlayerToEnemyPanelID));
                }
                // A state is noted at the end of these two phases only, so the lists of different
                // clients can be compared entry by entry.
                if (phase == MGDef::PHASE::UNIT_SUPPREMENT_SECOND || phase == MGDef::PHASE::BATTLE_END)
                    states.push_back(stateOf(battle));
            });
        };
    }
    RESULT_TYPE forced() const { return client.battle->BattleInfo.ForceBattleResult(); }

    RandomPlayer player;
    VersusClient client;
    std::vector<std::string> states;
    // Declared last and so destroyed first, before the client, the chooser and the states that its
    // callbacks reach.
    engine::Running running;
};

struct VersusOverHttp : testing::Test {
    TestTown town;
    TownClient accounts[3] = {TownClient(town, wellOff), TownClient(town, wellOff, "ソラ"), TownClient(town, "stop")};
    const int price = townNumber("versus-events", "moon", "tickets");
    engine::Frames frames;
    // Each `play` replaces all three, and they stay filled afterwards so that the expectations can
    // still read results and states.
    std::optional<Somebody> people[3]; ///< the third watches
    Logged logged;

    void TearDown() override { EXPECT_EQ(logged.lines, std::vector<std::string>()); }

    /// `onSecond` may meddle. False when somebody who lives waits for good.
    bool play(unsigned seed, VersusClient::Search search, std::function<Fault(int who)> faultOf = {},
              std::function<void()> onSecond = {}) {
        // The town and the three choosers all draw on the one seed, so a failing battle can be
        // asked for again by its number.
        town.arrange("dice " + std::to_string(seed));
        int dead = -1;
        for (int who = 0; who < 3; ++who) {
            // Three successive seeds per battle, so no two choosers share one: seed 1 gives 4, 5
            // and 6, seed 2 gives 7, 8 and 9. The emplace destroys the client of the battle
            // before.
            auto& client = people[who].emplace(accounts[who], frames, 3 * seed + unsigned(who) + 1).client;
            // Asked for the fault of each call. A fatal one is remembered in `dead`, because the
            // loop below must not wait for somebody who can no longer finish.
            client.nextFault = [&, who] {
                const Fault fault = faultOf ? faultOf(who) : Fault::None;
                if (fault == Fault::Fatal) dead = who;
                return fault;
            };
        }
        for (int who : {0, 1}) {
            // Each player takes his own three bits of the seed, which gives one of eight heroes.
            // Seed 10 gives 10 % 8 = 2 for the first and 10 >> 3 = 1 for the second, so 50110003
            // meets 50110002.
            search.hero = firstHero + int(seed >> 3 * who) % 8;
            people[who]->running = people[who]->client.run(people[who]->client.plays(search));
        }
        bool isWatched = false;
        for (int second = 0; second < 2000; ++second) {
            // The spectator comes in at a different point from seed to seed: with seed 6, 6 % 4 =
            // 2, so he starts once the first player's turn count is 3 or more. A battle that ends
            // sooner goes unwatched.
            if (auto& first = people[0]->client;
                !isWatched && first.battle && first.battle->BattleInfo.TurnCount() > int(seed % 4)) {
                isWatched = true;
                people[2]->running = people[2]->client.run(people[2]->client.watches(first.battleId));
            }
            // Checked before time moves on. A spectator who never started counts as finished, and
            // so does whoever has died.
            if (std::ranges::none_of(std::array{0, 1, 2}, [&](int who) { return who != dead && people[who]->running; }))
                return true;
            // Meddling comes before the town's clock and the clients' frames advance, and those
            // two move by the same step to stay together.
            if (onSecond) onSecond();
            town.arrange("wait 1");
            frames.step(1);
        }
        return false;
    }

    RESULT resultOf(int who) { return people[who]->client.result(); }

    // An ASSERT here leaves only this helper, not the test that called it, which is why the loops
    // of the callers look at HasFailure.
    void expectAllAlike() {
        ASSERT_NE(resultOf(0), RESULT::NONE);
        ASSERT_EQ(people[0]->client.battleId, people[1]->client.battleId);
        // Whole lists are compared, not just the endings, so the first turn where two clients
        // drift apart already shows.
        ASSERT_EQ(people[0]->states, people[1]->states);
        // A spectator who joined late must still have gone through the earlier turns, as his list
        // has to match from the first entry. Without a battle there is nothing to compare.
        if (people[2]->client.battle) ASSERT_EQ(people[0]->states, people[2]->states);
        for (int who : {0, 1}) ASSERT_NE(people[who]->forced(), RESULT_TYPE::FORCE_DROW);
    }

    void expectSoundBooks() {
        // Two wins contradict each other only within one battle. With different ids each has
        // fought somebody else, and both may win.
        const bool haveMet = people[0]->client.battleId == people[1]->client.battleId;
        ASSERT_FALSE(haveMet && resultOf(0) == RESULT::WIN && resultOf(1) == RESULT::WIN);
        for (int who : {0, 1})
            if (const auto page = people[who]->client.PVPEndGameResult()) {
                ASSERT_TRUE(page->awardInfo);
                ASSERT_EQ(page->winningStreakNum > 0, resultOf(who) == RESULT::WIN) << "his page tells another result";
                // Outside free battles, the star balance that the page announces must be what the
                // account really holds.
                if (page->pvpDiv != API_pvp_endGame::FreeBattle)
                    ASSERT_EQ(page->awardInfo->afterVm, accounts[who].amount("star"));
            }
    }
};

} // namespace

TEST_F(VersusOverHttp, AllThreeSeeTheSameAfterEveryTurn) {
    const int battles = setting("VERSUS_BATTLES", 8);
    std::size_t turns = 0, longest = 0, watched = 0;
    for (int seed = 1; seed <= battles && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        // Every fourth seed plays the moon event and the others play 4001 with lent units: of the
        // usual eight battles, 4 and 8 are moon.
        const bool isLent = seed % 4;
        ASSERT_TRUE(play(unsigned(seed), {.event = isLent ? 4001 : moon, .watchword = "ないしょ", .isLent = isLent}));
        expectAllAlike();
        expectSoundBooks();
        turns += people[0]->states.size();
        longest = std::max(longest, people[0]->states.size());
        watched += people[2]->states.size();
    }
    // `expectAllAlike` passes over a spectator without a battle, so this makes sure that enough
    // was watched: eight battles need at least 41 states.
    EXPECT_GT(watched, 5u * unsigned(battles));
    std::printf("%d battles, %zu turns, %zu of them watched; the longest had %zu\n", battles, turns, watched, longest);
}

/// The same two play again and again: whatever a fault has left behind, they can match again at once.
TEST_F(VersusOverHttp, NoFaultAtAnyCallLeavesAnybodyWaiting) {
    const int stride = setting("VERSUS_STRIDE", 37);
    int calls = 0, runs = 0;
    // A run without faults, only to count the calls that all three clients make together.
    ASSERT_TRUE(play(1, {.event = moon}, [&](int) { return ++calls, Fault::None; }));

    // None at the end stands for a restart of the town; the callback below turns it into one.
    constexpr Fault faults[] = {Fault::Fatal, Fault::Lost, Fault::Cut, Fault::Doubled, Fault::Silent, Fault::None};
    for (int step = 0; step < calls; step += stride)
        for (int kind = 0; kind < int(std::size(faults)) && !HasFailure(); ++kind, ++runs) {
            // The kinds are spread over the stride instead of all striking the same call: with 37
            // they fall 0, 6, 12, 18, 24 and 30 calls after `step`. With a stride of 1 the offset
            // is always 0, so each kind strikes each call.
            const int at = step + kind * stride / int(std::size(faults));
            SCOPED_TRACE(fmt::format("fault {} at call {}", kind, at));
            // Read anew for each run, since the runs before have spent tickets from the same
            // account.
            const int tickets = accounts[0].amount("ticket-versus");
            int call = 0;
            ASSERT_TRUE(play(1, {.event = moon}, [&](int) {
                // The counter is shared by all three clients, so the fault may strike either
                // player or the spectator, and it strikes once.
                if (call++ != at) return Fault::None;
                if (faults[kind] != Fault::None) return faults[kind];
                // The call during which the town restarts is lost as well, so the client has to
                // carry on with a town that has just come back.
                town.restart();
                return Fault::Lost;
            }));
            expectSoundBooks();
            // With somebody dead the three lists need not match and the ticket may have gone
            // either way, so only the books are checked.
            if (faults[kind] == Fault::Fatal) continue;
            expectAllAlike(); // a short gap costs nothing
            EXPECT_EQ(accounts[0].amount("ticket-versus"), tickets - price);
        }
    std::printf("%d battles of some %d calls, each with a fault\n", runs, calls);
}

TEST_F(VersusOverHttp, WhoGivesUpOrGoesAstrayEndsItForAll) {
    const struct {
        const char* what;
        // A plain function pointer is enough, because none of the lambdas below captures anything.
        void (*meddle)(MGBattleInfo&);
        RESULT_TYPE forOther;
        bool isPaid;
    } cases[] = {
        {"he gives up", [](MGBattleInfo& his) { his.SetForceResult(RESULT_TYPE::PLAYER_LEAVING); },
         RESULT_TYPE::ENEMY_LEAVING, true},
        {"he claims a win", [](MGBattleInfo& his) { his.SetForceResult(RESULT_TYPE::SKILL_WIN); },
         RESULT_TYPE::FORCE_DROW, false},
        {"his gauge is wrong", [](MGBattleInfo& his) { his.SetCrossFirePoint(-77, false); }, RESULT_TYPE::FORCE_DROW,
         false},
    };
    for (auto& test : cases) {
        const int tickets = accounts[1].amount("ticket-versus");
        // Strikes on every second that the first player spends in turn 2, so possibly more than
        // once. Seed 4 gives 4 % 4 = 0, which lets the spectator in above turn count 0, and that
        // check comes before this one in the same pass.
        ASSERT_TRUE(play(4, {.event = moon}, {}, [&] {
            if (auto& his = people[0]->client.battle;
                his && his->BattleInfo.TurnCount() == 2 && !his->BattleInfo.IsBattleEnd())
                test.meddle(his->BattleInfo);
        })) << test.what;
        EXPECT_EQ(people[1]->forced(), test.forOther) << test.what;
        EXPECT_NE(resultOf(0), RESULT::WIN) << test.what;
        EXPECT_EQ(resultOf(2), resultOf(0)) << test.what << ": the spectator sits on his side";
        // The bool counts as 0 or 1: the full price is gone after a battle that one side gave up,
        // and nothing after a disputed one.
        EXPECT_EQ(accounts[1].amount("ticket-versus"), tickets - test.isPaid * price) << test.what;
    }
}

/// Whoever has changed his client: it fires with an empty gauge, or moves a unit out of its reach.
struct Cheat : IBattleView {
    explicit Cheat(bool fires) : fires(fires) {}
    void Input(InputData& input) override {
        if (fires) return void(input._cfPlayerToEnemyPanelID = 7);
        // Takes the first unit that has a free panel outside its legal ones and sends it there. If
        // there is none, the input stays as it was.
        for (MGChrParam* unit : battle->BattleInfo.Field(false)) {
            const auto legal = battle->StageInfo.getMovableFieldIndexList(unit->FieldNumber(), false);
            for (int panel : battle->StageInfo.freePanels(false) - legal)
                if (panel != unit->FieldNumber())
                    return void((input._playerId = unit->DeckID(), input._playerPanelID = panel));
        }
    }
    const bool fires;
    BattleContext* battle = nullptr;
};

TEST_F(VersusOverHttp, WhatTheRulesForbidIsNoChoice) {
    for (bool fires : {true, false}) {
        VersusClient client(accounts[0], frames), other(accounts[1], frames);
        Cheat cheat(fires);
        std::vector<std::pair<int, int>> seen; // who moves, and which panel is fired at
        client.chooser = &cheat;
        client.onBattle = [&](BattleContext& his) { cheat.battle = &his; };
        // The honest side does the noting, so `seen` shows what reached the opponent and not what
        // the cheat wrote into his own input.
        other.onBattle = [&](BattleContext& battle) {
            battle.PhaseManager.PhaseEnds.subscribe(&battle, [&](MGDef::PHASE phase) {
                if (phase == MGDef::PHASE::MOVE)
                    seen.emplace_back(battle.TurnInputData.Id(true), battle.TurnInputData.CrossFirePanel(true));
            });
        };
        const VersusClient::Search search{.watchword = "ないしょ", .isLent = true};
        const auto one = client.run(client.plays(search)), two = other.run(other.plays(search));
        for (int second = 0; second < 200 && seen.size() < 2; ++second, frames.step(1)) town.arrange("wait 1");
        // Two turns in which nobody moved (0) and no panel was fired at (-1): the forbidden choice
        // counts as none, and the battle runs on normally.
        EXPECT_EQ(seen, (std::vector<std::pair<int, int>>(2, {0, -1}))) << fires;
        ASSERT_TRUE(client.battle);
        EXPECT_EQ(client.battle->BattleInfo.ForceBattleResult(), RESULT_TYPE::NORMAL);
        // The battle is broken off after two turns. Both clients have to stop before the accounts
        // close it by force, so that the second pass can match the same accounts again.
        for (auto* who : {&client, &other}) who->dies();
        for (auto& account : accounts) account.call<API_pvp_endGame::result>({{"force", 1}});
    }
}

TEST_F(VersusOverHttp, BattlesGoOnWhenTheMachinesClockIsPutBack) {
    VersusClient client(accounts[0], frames), spectator(accounts[2], frames);
    // Looks for a running battle other than the client's own; 0 means none yet, and the loop below
    // asks again a second later.
    const auto residentsBattle = [&] {
        const auto listed =
            accounts[2].call<API_pvp_getBattleList::result>({{"list_type", API_pvp_getBattleList::ListType::PickUp}});
        for (auto& one : listed->battleList)
            if (one->BATTLE_STATUS == 1 && one->BATTLE_ID != client.battleId) return one->BATTLE_ID;
        return 0;
    };
    const auto playing = client.run(client.plays({.event = ladder}));
    int second = 0, id = 0;
    for (; second < 300 && !id; ++second, town.arrange("wait 1"), frames.step(1))
        if (client.battle && client.battle->BattleInfo.TurnCount() > 1) id = residentsBattle();
    ASSERT_TRUE(id);
    const auto watching = spectator.run(spectator.watches(id));

    town.arrange("wait -3h");
    // `second` goes on from the search above, so 1500 limits both parts together, and reaching it
    // means that somebody still waits.
    for (; second < 1500 && (playing || watching); ++second) town.arrange("wait 1"), frames.step(1);
    EXPECT_LT(second, 1500);
    EXPECT_NE(client.result(), RESULT::NONE);
    EXPECT_NE(spectator.result(), RESULT::NONE);
}

TEST_F(VersusOverHttp, WhoIsAloneMeetsResidentsAndIsRated) {
    town.arrange("wait 6m");
    accounts[0].arrange("rating 1090");
    int rating = 1090, asGuest = 0, lastOpponent = 0;
    for (int round = 0; round < 3; ++round) {
        VersusClient client(accounts[0], frames);
        for (auto playing = client.run(client.plays({.event = ladder})); playing; frames.step(1))
            town.arrange("wait 1");
        ASSERT_TRUE(client.PVPEndGameResult());
        auto& page = *client.PVPEndGameResult();
        // A tenth of the difference in rating, cut towards zero. Against 1150, 1090 gives a gap of
        // 6: a win brings 126 and a loss takes 74. Against 1075 the gap is -1, so a win brings 119
        // and a loss takes 81.
        const int gap = (page.battleUserInfo->PVP_RATIO - rating) / 10;
        const int change = client.result() == RESULT::WIN ? 120 + gap : client.result() == RESULT::LOSE ? gap - 80 : 0;
        EXPECT_EQ(page.awardInfo->beforeRaing, rating);
        // The sum is kept in `rating`, so the next round has to start from the value this page
        // ended on.
        EXPECT_EQ(page.awardInfo->afterRating, rating += change);
        EXPECT_GE(rating, page.rankInfo->afterRankInfo->minRankRate);
        EXPECT_LT(rating, page.rankInfo->afterRankInfo->maxRankRate);
        // The exchange hands out the previous opponent while storing the new one, so the same
        // resident must not come twice running.
        EXPECT_NE(std::exchange(lastOpponent, page.battleUserInfo->USER_ID), page.battleUserInfo->USER_ID);
        asGuest += !client.battle->BattleData.IsOwner;
    }
    EXPECT_EQ(asGuest, 1);
}

TEST_F(VersusOverHttp, DisciplesFightByThemselvesAndOldBattlesCanBeWatched) {
    VersusClient disciple(accounts[0], frames), spectator(accounts[2], frames);
    const auto playing = disciple.run(disciple.plays({.event = 4002})),
               watching = spectator.run(spectator.watches(10001));
    for (int second = 0; second < 300 && (playing || watching); ++second, frames.step(1)) town.arrange("wait 1");
    ASSERT_TRUE(disciple.PVPEndGameResult());
    EXPECT_EQ(disciple.battle->BattleInfo.AutoDiv(), MGDef::AUTO_DIV::FORCE_ATUO);
    EXPECT_EQ(disciple.PVPEndGameResult()->displayDisabledDiv, 1);
    // The comparison gives 1 or 0, so a win must show a streak of exactly one and anything else
    // none.
    EXPECT_EQ(disciple.PVPEndGameResult()->winningStreakNum, disciple.result() == RESULT::WIN);
    EXPECT_EQ(spectator.result(), RESULT::LOSE);
    EXPECT_EQ(spectator.battle->BattleInfo.ForceBattleResult(), RESULT_TYPE::NORMAL);
}
