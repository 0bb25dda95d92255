#include "battle/flow/battle_script.hpp"
#include "battle/skills/status_error.hpp"
#include "core/records/bind.hpp"
#include <nlohmann/json.hpp>

using nlohmann::json;

template <class Row> static void readTable(const json& file, const char* name, std::map<int, Ref<Row>>& table) {
    for (auto& entry : file.value(name, json::array())) {
        auto row = records::read<Row>(Json(entry));
        table[row->ID] = row;
    }
}

BattleTables::BattleTables(const json& file) {
    readTable(file, "ailments", _ailments);
    readTable(file, "effects", _effects);
}

Ref<applidata::SKILL_ERROR_STATUS_MST> BattleTables::ailment(int id) {
    auto row = _ailments.find(id);
    return row == _ailments.end() ? nullptr : row->second;
}

Ref<applidata::TEST_SKILL_EFFECT_MASTER> BattleTables::effect(int id) {
    auto row = _effects.find(id);
    return row == _effects.end() ? nullptr : row->second;
}

Competition_Data writtenBattle(const json& file) {
    Competition_Data data;
    data.BTType = BattleType::PvP;
    data.IsOwner = file.value("owner", false);
    data.BattleInfo = records::read<API_battle_getBattleInfo::result>(Json(file.at("battleInfo")));
    data.EnemyFormationInfo = std::make_shared<API_pvp_formationWait::result>();
    auto place = [](auto& deck, auto& formation) {
        for (auto& entry : deck) {
            auto& unit = formation.add();
            unit.dOrder = entry->DECK_ORDER;
            unit.setNum = entry->POSITION_CODE;
        }
    };
    place(data.BattleInfo->deckInfo, data.EnemyFormationInfo->own_dInfo);
    place(data.BattleInfo->enemyDeckInfo, data.EnemyFormationInfo->dInfo);
    return data;
}

BattleScript::BattleScript(const json& file) : _data(writtenBattle(file)), _tables(file) {
    for (auto& turn : file.value("choices", json::array()))
        for (bool isEnemy : {false, true}) {
            auto& from = turn.at(isEnemy ? "enemy" : "player");
            _choices[turn.at("turn").get<int>()][isEnemy] = {from.value("unit", 0), from.value("panel", -1),
                                                             from.value("crossFire", -1),
                                                             from.value("reserve", std::vector<int>())};
        }
}
BattleScript::~BattleScript() = default;

void BattleScript::turnWait(BattleContext& battle) {
    battle.BattleInfo.IsEnemyStandby = _choices.contains(battle.BattleInfo.TurnCount());
}

void BattleScript::choiceWait(BattleContext& battle) {
    battle.TurnInputData = {};
    for (bool isEnemy : {false, true}) {
        auto& choice = _choices[battle.BattleInfo.TurnCount()][isEnemy];
        auto& input = battle.TurnInputData;
        battle.BattleInfo.SetReserveOrder(choice.reserve, isEnemy);
        input.Id(isEnemy) = choice.unit;
        input.PanelID(isEnemy) = choice.panel;
        input.CrossFirePanel(isEnemy) = choice.crossFire;
        input.NoMove(isEnemy) = !choice.unit && choice.crossFire < 0;
    }
}

void BattleScript::Play(const std::function<void(const BattleContext&)>& afterTurn) {
    engine::Frames frames;
    BattleContext battle(_data, {frames, _tables, this});
    battle.PhaseManager.PhaseEnds.subscribe(&battle, [&](MGDef::PHASE phase) {
        if (phase == MGDef::PHASE::UNIT_SUPPREMENT_SECOND || phase == MGDef::PHASE::BATTLE_END) afterTurn(battle);
    });
    // Nothing takes time here: whatever still waits after a few frames waits for a choice that nobody made.
    auto running = battle.Play();
    for (int i = 0; running && i < 3; ++i) frames.step(1);
}

json BattleScript::State(const BattleContext& battle) {
    auto& info = battle.BattleInfo;
    json units = json::array();
    auto add = [&](const ChrList& list) {
        for (const MGChrParam* unit : list) {
            json ailments = json::array();
            for (auto& entity : unit->SkillEntities())
                if (auto* ailment = dynamic_cast<StatusError::EntityBase*>(entity.get());
                    ailment && !ailment->isEntityRemove())
                    ailments.push_back({int(ailment->StatusErrorDiv()), ailment->EndCount()});
            units.push_back({{"side", int(unit->IsEnemy())},
                             {"deckOrder", unit->DeckID()},
                             {"panel", unit->FieldNumber()},
                             {"hp", unit->HpNow()},
                             {"attack", unit->ATK()},
                             {"speed", unit->SPD()},
                             {"charge", unit->ChangePoint()},
                             {"shields", unit->getShieldNumber()},
                             {"ailments", ailments}});
        }
    };
    add(info.AllFieldParam());
    const bool first = !battle.BattleData.IsOwner;
    for (bool isEnemy : {first, !first}) add(info.Reserve(isEnemy));
    return {{"turn", info.TurnCount()},
            {"result", info.IsBattleEnd() ? int(info.GetResult()) : 0},
            {"gauges", {info.GetCrossPoint(false), info.GetCrossPoint(true)}},
            {"draws", battle.NetworkRandom.Drawn()},
            {"units", units}};
}
