/*
 * Plays a written battle to its end with the computer choosing for both sides. The constructor
 * levels the two player records once; each `Play` then writes its seed, turn limit, ranks and
 * ownership into the same stored data and builds a new battle from it. The battle's routine
 * advances only as the loop steps the frames.
 */
#include "battle/flow/computer_match.hpp"
#include <nlohmann/json.hpp>

namespace {

/// A player who leaves all to the computer.
struct AutoPlayer : IBattleView {
    std::function<void()> choosing;
    bool IsAuto() override {
        if (choosing) choosing();
        return true;
    }
};

} // namespace

ComputerMatch::ComputerMatch(const nlohmann::json& file) : _data(writtenBattle(file)), _tables(file) {
    auto& record = *_data.BattleInfo;
    for (auto* player : {&record.myInfo, &record.enemyPlayerInfo})
        if (!*player) *player = std::make_shared<API_battle_getBattleInfo::playerInfo>();
    if (!record.areaInfo) record.areaInfo = std::make_shared<API_battle_getBattleInfo::areaInfo>();
    // Both play alike; a player's own record tells nothing of it.
    auto& opponent = *record.enemyPlayerInfo;
    opponent.NPC_FLG = 1;
    // The next assignment overwrites the whole record, so the name is kept aside and put back.
    auto name = record.myInfo->USER_NAME;
    *record.myInfo = opponent;
    record.myInfo->USER_NAME = name;
}

const Text& ComputerMatch::Name(bool isEnemy) const {
    return (isEnemy ? _data.BattleInfo->enemyPlayerInfo : _data.BattleInfo->myInfo)->USER_NAME;
}

ComputerMatch::Outcome ComputerMatch::Play(int seed, const Players& players,
                                           const std::function<void(BattleContext&)>& beforeChoice) {
    auto& record = *_data.BattleInfo;
    record.rndSeed = seed;
    record.areaInfo->TURN = players.turnLimit;
    record.myInfo->THINK_RANK = players.thinkRank[0];
    record.enemyPlayerInfo->THINK_RANK = players.thinkRank[1];

    _data.IsOwner = players.isOwner;

    engine::Frames frames;
    AutoPlayer player;
    BattleContext battle(_data, {frames, _tables, nullptr, &player});
    // Set only now because the callback needs the finished battle. It runs whenever the battle
    // asks `IsAuto`, so before the computer's choice.
    if (beforeChoice) player.choosing = [&] { beforeChoice(battle); };
    battle.SetPresentation(false);
    auto running = battle.Play();
    while (running) frames.step(1);
    auto& info = battle.BattleInfo;
    return {info.GetResult(), info.TurnCount(), info.ForceBattleResult() == MGDef::RESULT_TYPE::TURN_EXCESS};
}
