#include "support/versus_client.hpp"
#include "battle/flow/battle_script.hpp"
#include "core/records/battle.hpp"
#include "core/records/chara.hpp"
#include "core/records/pvp.hpp"
#include <atomic>
#include <chrono>
#include <fstream>
#include <nlohmann/json.hpp>

using engine::Routine;
using engine::Task;
using enum API_battle_getBattleInfo::BattleDiv;

namespace {

BattleTables& tables() {
    static BattleTables all(nlohmann::json::parse(std::ifstream(BUILD_DIR "/content/server/world.json")));
    return all;
}

struct Computer : IBattleView {
    bool IsAuto() override { return true; }
} computer;

} // namespace

// ---- the wire

engine::Observable<VersusClient::Answer> VersusClient::wire(const records::Record& result, APIParameters fields) {
    return engine::stream<Answer>([=, this, &result](engine::Out<Answer> out) -> Routine {
        static std::atomic<int> requests;
        if (!fields.find("request_id")) fields["request_id"] = "versus_" + std::to_string(++requests);
        const Fault fault = nextFault();
        if (fault == Fault::Fatal) dies();
        co_await engine::until([this] { return !_isDead; });

        const auto begin = std::chrono::steady_clock::now();
        if (fault == Fault::Doubled) _account.send(result, fields);
        const Answer answer = fault == Fault::Lost ? nullptr : _account.send(result, fields);
        slowestCall =
            std::max(slowestCall, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());

        if (fault == Fault::Silent) co_await engine::seconds(10);
        if (!answer || fault == Fault::Cut || fault == Fault::Silent) throw std::runtime_error("no answer");
        out(answer);
    });
}

engine::Observable<VersusClient::Answer> VersusClient::request(const records::Record& result, const Form& form) {
    APIParameters fields;
    for (auto& [name, text] : form) fields[name] = text;
    return wire(result, fields);
}

/// He says yes whenever he is asked whether to try again.
template <class R> Task<Ref<R>> VersusClient::ask(APIParameters fields) {
    const auto call = wire(R::fields(), fields);
    while (true) {
        try {
            co_return std::static_pointer_cast<R>(*co_await call);
        } catch (const std::runtime_error&) {
        }
        co_await engine::seconds(1);
    }
}

void VersusClient::dies() { _isDead = true; }

// ---- his way

Task<bool> VersusClient::findsOpponent(Search search, Competition_Data& entry) {
    co_await ask<API_chara_setMainDeck::result>(
        {{"item_group_code", search.hero}, {"deck_code", 1}, {"change_type", API_chara_setMainDeck::CurrentHero}});
    const auto wanted = [&] {
        return APIParameters{{"e_cd", search.event},
                             {"password", search.watchword},
                             {"d_div", search.isLent ? 2 : 1},
                             {"deck_gp", search.hero},
                             {"deck_code", 1}};
    };
    const auto rooms = co_await ask<API_pvp_getOpponentList::result>(wanted());
    entry.IsOwner = rooms->opponentUserInfo.empty();
    if (!entry.IsOwner) {
        entry.BTID = rooms->opponentUserInfo[0]->bID;
        const auto joined =
            co_await ask<API_pvp_joinGame::result>({{"b_id", entry.BTID}, {"deck_gp", search.hero}, {"deck_code", 1}});
        co_return joined->errorCd == 0;
    }
    entry.BTID = (co_await ask<API_pvp_startGame::result>(wanted()))->bID;
    for (const APIParameters room = {{"b_id", entry.BTID}};; co_await engine::seconds(1))
        if (const auto waited = co_await ask<API_pvp_joinWait::result>(room); waited->uid || waited->errorCd)
            co_return waited->errorCd == 0;
}

Task<bool> VersusClient::places(Search search, Competition_Data& entry) {
    entry.BattleInfo =
        co_await ask<API_battle_getBattleInfo::result>({{"battle_div", VersusBattle}, {"battle_id", entry.BTID}});
    APIParameters formation = {{"battle_div", VersusBattle}, {"battle_id", entry.BTID}};
    for (int order = 1; order <= int(entry.BattleInfo->deckInfo.size()); ++order) {
        formation["d_order" + std::to_string(order)] = std::to_string(order);
        formation["position_code" + std::to_string(order)] =
            std::to_string(order <= 3 ? search.panels[std::size_t(order - 1)] : 3 - order);
    }
    co_await ask<API_battle_setFormation::result>(formation);
    for (const APIParameters room = {{"b_id", entry.BTID}};; co_await engine::seconds(1)) {
        entry.EnemyFormationInfo = co_await ask<API_pvp_formationWait::result>(room);
        if (!entry.EnemyFormationInfo->dInfo.empty()) co_return !entry.EnemyFormationInfo->is_Enemy_Escape;
    }
}

engine::Running VersusClient::begins(const Competition_Data& entry) {
    battle.emplace(entry, BattleServices{_frames, tables(), this, chooser ? chooser : &computer});
    battle->SetPresentation(false);
    battleId = entry.BTID;
    if (onBattle) onBattle(*battle);
    return battle->Play();
}

Routine VersusClient::plays(Search search) {
    Competition_Data entry{.BTType = BattleType::PvP};
    if (!co_await findsOpponent(search, entry) || !co_await places(search, entry)) {
        co_await ask<API_pvp_endGame::result>({{"v_div", 1}, {"s_div", 1}, {"force", 1}});
        co_return;
    }
    co_await begins(entry);
    if (!battle->BattleInfo.IsNPCBattle()) co_await SendDataRequest(*battle, API_SEND::CHECK_END_BATTLE);
    co_await SendDataRequest(*battle, API_SEND::END);
}

Routine VersusClient::watches(int id) {
    Competition_Data entry{.BTType = BattleType::Watching, .BTID = id, .IsOwner = true};
    co_await getBattleInfo(entry);
    co_await begins(entry);
    co_await SendDataRequest(*battle, API_SEND::END_WATCH);
}

MGDef::RESULT VersusClient::result() const {
    return PVPEndGameResult() || EndWatchResult() ? battle->BattleInfo.GetResult() : MGDef::RESULT::NONE;
}
