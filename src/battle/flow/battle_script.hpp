#pragma once
#include "battle/flow/battle_context.hpp"
#include <nlohmann/json_fwd.hpp>

/// Rows of the local tables, as a written battle brings them along.
class BattleTables : public IBattleMaster {
public:
    explicit BattleTables(const nlohmann::json& file);
    Ref<applidata::SKILL_ERROR_STATUS_MST> ailment(int id) override;
    Ref<applidata::TEST_SKILL_MASTER> skill(int) override { return nullptr; }
    Ref<applidata::TEST_SKILL_EFFECT_MASTER> effect(int id) override;
    Ref<applidata::TEST_SKILL_TARGET_MST> target(int) override { return nullptr; }

private:
    std::map<int, Ref<applidata::SKILL_ERROR_STATUS_MST>> _ailments;
    std::map<int, Ref<applidata::TEST_SKILL_EFFECT_MASTER>> _effects;
};

/// What the server sent for a written battle. Units stand where their `POSITION_CODE` says.
Competition_Data writtenBattle(const nlohmann::json& file);

/// A battle written down: what the server sent for it, the rows of the local tables, and both sides' choices of each
/// turn. For tests and tools, and to look into a battle that went wrong.
class BattleScript final : IBattleExchange {
public:
    explicit BattleScript(const nlohmann::json& file);
    ~BattleScript() override;

    /// Plays it without a picture, as far as its choices go. Called after each turn, and at the battle's end.
    void Play(const std::function<void(const BattleContext&)>& afterTurn);
    /// A battle's state in a form that can be compared.
    static nlohmann::json State(const BattleContext& battle);

private:
    struct Choice {
        int unit = 0, panel = -1, crossFire = -1;
        std::vector<int> reserve;
    };
    void turnWait(BattleContext&) override;
    void choiceWait(BattleContext&) override;

    Competition_Data _data;
    BattleTables _tables;
    std::map<int, std::array<Choice, 2>> _choices; ///< by turn and side
};
