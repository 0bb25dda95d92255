// One battle in several places at once: both players' clients and a spectator's. Each computes it for itself.
#include "support/random_match.hpp"
#include <gtest/gtest.h>

namespace {

using Row = API_common::battleLog;

/// Brings both players' choices together, and keeps the log for a spectator.
class Server : public IBattleExchange {
public:
    explicit Server(unsigned seed) : _random(seed) {}
    List<Row> log[2]; ///< the owner's, the guest's

    /// How a player's side stands.
    static Row& write(List<Row>& log, const BattleContext& battle) {
        static constexpr int Row::* PANELS[] = {&Row::POSITION_CODE_0, &Row::POSITION_CODE_1, &Row::POSITION_CODE_2,
                                                &Row::POSITION_CODE_3, &Row::POSITION_CODE_4, &Row::POSITION_CODE_5,
                                                &Row::POSITION_CODE_6, &Row::POSITION_CODE_7, &Row::POSITION_CODE_8};
        static constexpr int Row::* BENCH[] = {&Row::RESERVE_CODE_1, &Row::RESERVE_CODE_2, &Row::RESERVE_CODE_3,
                                               &Row::RESERVE_CODE_4, &Row::RESERVE_CODE_5, &Row::RESERVE_CODE_6};
        Row& row = log.add();
        row.TURN = battle.BattleInfo.TurnCount();
        for (MGChrParam* unit : battle.BattleInfo.Field(false))
            if (!unit->IsDead()) row.*PANELS[unit->FieldNumber()] = unit->DeckID();
        auto place = BENCH;
        for (int deckId : battle.BattleInfo.ReserveOrder(false)) row.** place++ = deckId;
        return row;
    }

private:
    void turnWait(BattleContext& battle) override {
        if (BattleContext* other = meet(battle))
            battle.BattleInfo.IsEnemyStandby = other->BattleInfo.IsEnemyStandby = true;
    }

    void choiceWait(BattleContext& battle) override {
        const bool isGuest = !battle.BattleData.IsOwner;
        auto& [input, bench] = _choices[isGuest];
        input = battle.TurnInputData;
        bench = battle.BattleInfo.ReserveOrder(false);
        if (input._playerId && _random() % 16 == 0) // a broken client: what can't be is no move, to everybody
            (_random() % 2 ? input._playerId : input._playerPanelID) = 77;
        Row& row = write(log[isGuest], battle);
        row.DECK_ORDER = input._playerPanelID == 77 ? 77 : input._playerId;
        row.SKIP_FLG = input._noMove;
        row.FORECAST_FLG = input._cfPlayerToEnemyPanelID >= 0;
        row.F_POSITION_CODE = input._cfPlayerToEnemyPanelID;

        BattleContext* other = meet(battle);
        if (!other) return;
        for (BattleContext* client : {&battle, other})
            for (bool isEnemy : {false, true}) {
                auto& [chosen, order] = _choices[client->BattleData.IsOwner == isEnemy];
                auto& turn = client->TurnInputData;
                turn.Id(isEnemy) = chosen._playerId;
                turn.PanelID(isEnemy) = chosen._playerPanelID;
                turn.CrossFirePanel(isEnemy) = chosen._cfPlayerToEnemyPanelID;
                turn.NoMove(isEnemy) = chosen._noMove;
                client->BattleInfo.SetReserveOrder(order, isEnemy);
            }
        if (_spectator) getBattleLog(*std::exchange(_spectator, nullptr));
    }

    void getBattleLog(BattleContext& spectator) override {
        for (bool isGuest : {false, true})
            spectator.WatchManager->ParseBattleLogData(log[isGuest], isGuest == spectator.BattleData.IsOwner);
        if (!spectator.WatchManager->IsCount(spectator.BattleInfo.TurnCount())) _spectator = &spectator;
    }

    /// The client that has waited for this one; none: this one waits.
    BattleContext* meet(BattleContext& battle) { return std::exchange(_waiting, _waiting ? nullptr : &battle); }

    std::minstd_rand _random;
    std::pair<InputData, std::vector<int>> _choices[2];
    BattleContext *_waiting = nullptr, *_spectator = nullptr;
};

struct Client : RandomPlayer {
    // What is shown takes its time, and changes nothing.
    bool IsStandby(const MGChrParam&) override { return draw(16) != 0; }
    bool isTriggered(const MGChrParam&, ANIMATION_TRIGGER) override { return std::exchange(isMoving, !isMoving); }

    Client(engine::Frames& frames, Server& server, const Competition_Data& data, unsigned seed)
        : RandomPlayer(seed), context(data, {frames, RandomMatch::tables(), &server, this}) {
        battle = &context;
        context.SetPresentation(false);
        context.PhaseManager.PhaseEnds.subscribe(&context, [this](MGDef::PHASE phase) {
            if (phase == MGDef::PHASE::UNIT_SUPPREMENT_SECOND || phase == MGDef::PHASE::BATTLE_END)
                states.push_back(stateOf(context));
        });
    }
    BattleContext context;
    std::vector<std::string> states; ///< after each turn
    bool isMoving = false;
};

Competition_Data watched(Competition_Data data, const Server& server) {
    data.BTType = BattleType::Watching;
    data.BattleInfo = std::make_shared<API_battle_getBattleInfo::result>(*data.BattleInfo);
    data.BattleInfo->myBattleLog = server.log[0];
    data.BattleInfo->enemyBattleLog = server.log[1];
    return data;
}

} // namespace

/// BATTLES sets how many.
TEST(Lockstep, EveryClientComputesTheSame) {
    const char* count = std::getenv("BATTLES");
    for (int seed = 1; seed <= (count ? std::atoi(count) : 100) && !HasFailure(); ++seed) {
        const RandomMatch match{unsigned(seed)};
        engine::Frames frames;
        Server server{unsigned(seed)};
        Client owner(frames, server, match.data(true), unsigned(seed)),
            guest(frames, server, match.data(false), unsigned(seed) + 1);
        Server::write(server.log[0], owner.context);
        Server::write(server.log[1], guest.context);
        Competition_Data replay = watched(match.data(true), server);
        replay.IsOwner = seed % 2; // the guest himself sits where he sat
        Client spectator(frames, server, replay, 0);
        spectator.context.SetPresentation(true);
        engine::Running running[] = {owner.context.Play(), guest.context.Play(), spectator.context.Play()};
        for (int i = 0; i < 1000000 && (running[0] || running[1] || running[2]); ++i) frames.step(1);

        EXPECT_FALSE(running[0] || running[1] || running[2]) << "battle " << seed << " doesn't end";
        for (auto* other : {&guest, &spectator})
            for (std::size_t turn = 0; turn < owner.states.size() && !HasFailure(); ++turn)
                EXPECT_EQ(owner.states[turn], turn < other->states.size() ? other->states[turn] : "it has ended")
                    << "battle " << seed << (other == &guest ? ", the guest" : ", the spectator");
    }
}
