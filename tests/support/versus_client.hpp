#pragma once
#include "battle/flow/battle_context.hpp"
#include "battle/flow/server_exchange.hpp"
#include "support/town_client.hpp"

/// One versus battle of a player, without a picture: he searches, places, fights and reports over HTTP as the game's
/// pages do, on the game's own rules and exchange. Or he watches one. His calls take no time on his frames.
///
///     VersusClient yui(account, frames);
///     auto playing = yui.run(yui.plays({.event = 1001}));
class VersusClient : public engine::Owner, public ServerExchange {
public:
    VersusClient(TownClient& account, engine::Frames& frames) : _account(account), _frames(frames) {}
    ~VersusClient() override { endLife(); }
    engine::Frames& frames() override { return _frames; }

    struct Search {
        int event = 4001;
        std::string watchword = {};
        int hero = 50110001;
        bool isLent = false;
        std::vector<int> panels = {7, 1, 5}; ///< of his deck's first three
    };
    /// Ends at his result, or at home.
    engine::Routine plays(Search);
    engine::Routine watches(int battleId);
    /// His program ends: nothing more is sent.
    void dies();

    /// Who chooses for him. None: the computer.
    IBattleView* chooser = nullptr;
    /// Told when the battle is set up.
    std::function<void(BattleContext&)> onBattle;

    enum class Fault { None, Lost, Cut, Doubled, Silent, Fatal };
    /// Asked before each call.
    std::function<Fault()> nextFault = [] { return Fault::None; };

    int battleId = 0;
    std::optional<BattleContext> battle;
    /// What his screen has told him; `NONE` when he never came to fight.
    MGDef::RESULT result() const;
    double slowestCall = 0; ///< in real seconds

private:
    engine::Observable<Answer> request(const records::Record& result, const Form&) override;
    engine::Routine awaitRetry(std::string) override { co_await engine::seconds(1); }
    engine::Observable<Answer> wire(const records::Record& result, APIParameters);
    template <class R> engine::Task<Ref<R>> ask(APIParameters);

    engine::Task<bool> findsOpponent(Search, Competition_Data&);
    engine::Task<bool> places(Search, Competition_Data&);
    engine::Running begins(const Competition_Data&);

    TownClient& _account;
    engine::Frames& _frames;
    bool _isDead = false;
};
