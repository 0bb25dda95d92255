// What versus battles cost the town, on loopback: a poll late in a battle, and fifty battles at once.
#include "core/records/pvp.hpp"
#include "support/versus_client.hpp"
#include <chrono>
#include <thread>

namespace {

using Clock = std::chrono::steady_clock;

double secondsOf(const std::function<void()>& work) {
    const auto begin = Clock::now();
    work();
    return std::chrono::duration<double>(Clock::now() - begin).count();
}

double medianOf(const std::function<void()>& call) {
    std::vector<double> times(301);
    for (double& time : times) time = secondsOf(call);
    std::ranges::sort(times);
    return times[times.size() / 2];
}

/// Both stand in one column, where nobody meets anybody, and stay there. In turn 30 the guest takes his time.
bool pollLate() {
    constexpr int lastTurn = 30, most = 20;
    struct Waiting : IBattleView {
        BattleContext* battle = nullptr;
        void Input(InputData& input) override {
            input._noMove = battle->BattleData.IsOwner || battle->BattleInfo.TurnCount() < lastTurn;
        }
    } choosers[2];
    TestTown town;
    TownClient accounts[2] = {TownClient(town), TownClient(town)};
    engine::Frames frames;
    VersusClient owner(accounts[0], frames), guest(accounts[1], frames);
    for (auto* chooser = choosers; auto* client : {&owner, &guest}) {
        client->chooser = chooser;
        client->onBattle = [chooser](BattleContext& battle) { chooser->battle = &battle; };
        client->run(client->plays({.watchword = "ながい", .panels = {6, 0, 3}}));
        ++chooser;
    }
    while (!owner.battle || int(owner.battle->InputDataList.size()) < lastTurn) {
        if (owner.PVPEndGameResult()) return std::puts("the battle has ended too early"), false;
        frames.step(1);
    }

    const APIParameters turn = {{"b_id", owner.battleId}, {"turn", lastTurn}};
    const double cheapest = medianOf([&] { accounts[0].call<API_pvp_partyWait::result>(); });
    const double poll = medianOf([&] { accounts[0].call<API_pvp_choiceWait::result>(turn); });
    guest.slowestCall = 0;
    while (!guest.PVPEndGameResult()) frames.step(1); // his time runs out, and the referee plays all thirty turns
    std::printf(
        "the cheapest call %.2f ms; a poll in turn 30 %.2f ms: %.1f times that, at most %d; its last choice %.2f ms\n",
        cheapest * 1e3, poll * 1e3, poll / cheapest, most, guest.slowestCall * 1e3);
    return poll <= most * cheapest;
}

/// They poll ten times as often as the game does.
bool crowd() {
    constexpr int clients = 100;
    constexpr double timeOut = 10;
    struct Outcome {
        int battle;
        MGDef::RESULT result;
        MGDef::RESULT_TYPE forced;
        double slowest;
    };
    TestTown town;
    std::vector<TownClient> accounts;
    for (int i = 0; i < clients; ++i) accounts.emplace_back(town);
    std::vector<Outcome> outcomes(clients);
    const double time = secondsOf([&] {
        // Routines belong to one thread, so each client is a process.
        std::vector<int> pipes;
        for (int i = 0; i < clients; ++i) {
            int ends[2];
            if (pipe(ends)) throw std::runtime_error("no pipe");
            if (fork() == 0) {
                engine::Frames frames;
                VersusClient client(accounts[i], frames);
                auto playing = client.run(client.plays({.watchword = "table" + std::to_string(i / 2), .isLent = true}));
                for (; playing; frames.step(1)) std::this_thread::sleep_for(std::chrono::milliseconds(100));
                const Outcome his{client.battleId, client.result(),
                                  client.battle ? client.battle->BattleInfo.ForceBattleResult() : MGDef::RESULT_TYPE{},
                                  client.slowestCall};
                _exit(write(ends[1], &his, sizeof his) != sizeof his);
            }
            close(ends[1]);
            pipes.push_back(ends[0]);
        }
        for (int i = 0; i < clients; ++i)
            if (read(pipes[i], &outcomes[i], sizeof(Outcome)) != sizeof(Outcome)) outcomes[i] = {};
    });

    using enum MGDef::RESULT;
    int right = 0;
    for (int i = 0; i < clients; i += 2) {
        const Outcome &a = outcomes[i], &b = outcomes[i + 1];
        const bool isByRules = a.forced == b.forced && a.forced != MGDef::RESULT_TYPE::FORCE_DROW;
        const bool isOpposed = (a.result == WIN) == (b.result == LOSE) || a.forced == MGDef::RESULT_TYPE::TURN_EXCESS;
        right += a.result != NONE && b.result != NONE && a.battle == b.battle && isByRules && isOpposed;
    }
    const double slowest = std::ranges::max(outcomes, {}, &Outcome::slowest).slowest;
    std::printf(
        "%d clients: %d of %d battles ended rightly, in %.1f s; the slowest call took %.0f ms, at most %.0f s\n",
        clients, right, clients / 2, time, slowest * 1e3, timeOut);
    return right == clients / 2 && slowest < timeOut;
}

} // namespace

int main() {
    const bool isQuick = pollLate();
    return crowd() && isQuick ? 0 : 1;
}
