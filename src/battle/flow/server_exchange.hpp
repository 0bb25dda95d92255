#pragma once
#include "battle/model/battle_exchange.hpp"
#include "core/records/maker.hpp"
#include "core/records/pvp.hpp"
#include "engine/stream.hpp"
#include <array>

struct Competition_Data;

/// All that a battle says to the game's server: what each request carries, how long it is repeated, and what its answer
/// does to the battle. It needs no picture: a subclass brings the wire, and asks the player when that fails.
///
/// In a versus battle each client sends its choice, and both play the turn from the server's record of it.
class ServerExchange : public IBattleExchange {
public:
    enum class API_SEND {
        CHOICE_WAIT = 1,
        END = 2,
        TURN_WAIT = 4,
        GET_BATTLE_LOG,
        CHECK_END_BATTLE,
        REPORT_BATTLE,
        END_WATCH
    };

    /// Sends what the battle says at this moment. Await the result, and the answer has been dealt with. A kind that is
    /// on its way isn't sent again, and the battles of lessons send nothing.
    engine::Running SendDataRequest(BattleContext&, API_SEND);

    /// Completes the entry of a battle that was left with the server's record of it.
    engine::Routine getBattleInfo(Competition_Data& entry);

    // The answers to the last reports; none until they have come.

    const Ref<API_pvp_endGame::result>& PVPEndGameResult() const { return _pvpEndResult; }
    const Ref<API_quest_endGame::result>& QuestEndGameResult() const { return _questEndResult; }
    const Ref<API_maker_endGame::result>& StageMakerEndResult() const { return _stageMakerEndResult; }
    const Ref<API_pvp_endWatch::result>& EndWatchResult() const { return _endWatchResult; }
    const Ref<API_pvp_reportBattle::result>& ReportResult() const { return _reportResult; }

    void turnWait(BattleContext& battle) final { SendDataRequest(battle, API_SEND::TURN_WAIT); }
    void choiceWait(BattleContext& battle) final { SendDataRequest(battle, API_SEND::CHOICE_WAIT); }
    void getBattleLog(BattleContext& battle) final { SendDataRequest(battle, API_SEND::GET_BATTLE_LOG); }
    engine::Task<Ref<API_quest_capture::result>> capture(BattleContext&, const MGChrParam*, const CaptureItem&) final;

    /// A request's fields, in the order in which they go out.
    struct Form : std::vector<std::pair<std::string, std::string>> {
        Form(std::initializer_list<std::pair<std::string, int>> numbers = {});
        void add(std::string name, int number) { emplace_back(std::move(name), std::to_string(number)); }
    };

protected:
    using Answer = std::shared_ptr<void>;

    /// The call whose result is this kind of record, made anew at each subscription. It fails, or tells the record; one
    /// that ends without either is never answered.
    virtual engine::Observable<Answer> request(const records::Record& result, const Form&) = 0;
    /// A call has failed again and again. Goes on when it is to be tried once more, and else never.
    virtual engine::Routine awaitRetry(std::string error) = 0;

private:
    engine::Routine send(BattleContext&, API_SEND);
    engine::Routine sendTurnWait(BattleContext&);
    engine::Routine sendChoice(BattleContext&);
    engine::Routine sendGetBattleLog(BattleContext&);
    engine::Routine sendCheckEnd(BattleContext&);
    engine::Routine sendEnd(BattleContext&);

    engine::Task<Answer> attempts(engine::Observable<Answer> call);
    template <class R> engine::Task<Ref<R>> ask(Form);
    template <class R, class Test> engine::Task<Ref<R>> poll(Form, Test isFinal);
    template <class R> engine::Task<Ref<R>> insist(Form, int R::* error);

    std::array<engine::Running, int(API_SEND::END_WATCH) + 1> _inFlight;
    Ref<API_pvp_endGame::result> _pvpEndResult;
    Ref<API_quest_endGame::result> _questEndResult;
    Ref<API_maker_endGame::result> _stageMakerEndResult;
    Ref<API_pvp_endWatch::result> _endWatchResult;
    Ref<API_pvp_reportBattle::result> _reportResult;
};
