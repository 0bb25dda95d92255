#pragma once
#include "battle/model/battle_master.hpp"
#include <map>
#include <string>

/// The local tables, as a battle asks for them. They are read whole before it begins: no blow waits for the disk.
class BattleMasterTables final : public IBattleMaster {
public:
    BattleMasterTables();

    /// All that a battle takes from these tables: what ailments do.
    std::string ailmentRules() const;
    /// Puts those of another time in the place of its own. Throws, with nothing changed, when the text is damaged.
    void takeAilmentRules(const std::string& text);

    Ref<applidata::SKILL_ERROR_STATUS_MST> ailment(int id) override { return rowOf(_ailments, id); }
    Ref<applidata::TEST_SKILL_MASTER> skill(int id) override { return rowOf(_skills, id); }
    Ref<applidata::TEST_SKILL_EFFECT_MASTER> effect(int id) override { return rowOf(_effects, id); }
    Ref<applidata::TEST_SKILL_TARGET_MST> target(int id) override { return rowOf(_targets, id); }

private:
    template <class Row> using Table = std::map<int, Ref<Row>>;
    template <class Row> static Ref<Row> rowOf(const Table<Row>& table, int id) {
        auto found = table.find(id);
        return found == table.end() ? nullptr : found->second;
    }

    Table<applidata::SKILL_ERROR_STATUS_MST> _ailments;
    Table<applidata::TEST_SKILL_MASTER> _skills;
    Table<applidata::TEST_SKILL_EFFECT_MASTER> _effects;
    Table<applidata::TEST_SKILL_TARGET_MST> _targets;
};
