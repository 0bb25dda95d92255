#include "battle/flow/mg_save_manager.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/tq_debug.hpp"
#include "engine/log.hpp"
#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

using nlohmann::ordered_json;

// Battles of older versions are resumed from the same texts.
static constexpr std::string_view BATTLE_ID_KEY = "BATTLE_ID", BATTLE_TYPE_KEY = "BATTLE_TYPE",
                                  POSITION_KEY = "POSITION_DATA", INPUT_KEY = "INPUT_DATA",
                                  RESERVE_INFO_KEY = "RESERVE_INFO", COUNT_KEY = "COUNT", CAUGHT_KEY = "CAUGHT",
                                  AILMENTS_KEY = "AILMENTS";

static std::string key(std::string_view name, std::size_t turn) { return fmt::format("{}{}", name, turn); }

static int number(const IBattleSave& store, std::string_view name) {
    const std::string text = store.GetString(name);
    int value = 0;
    std::from_chars(text.data(), text.data() + text.size(), value);
    return value;
}

static constexpr std::pair<const char*, int InputData::*> NUMBERS[] = {
    {"_playerId", &InputData::_playerId},
    {"_enemyId", &InputData::_enemyId},
    {"_playerPanelID", &InputData::_playerPanelID},
    {"_enemyPanelID", &InputData::_enemyPanelID},
    {"_cfPlayerToEnemyPanelID", &InputData::_cfPlayerToEnemyPanelID},
    {"_cfEnemyToPlayerPanelID", &InputData::_cfEnemyToPlayerPanelID},
    {"_huntPanel", &InputData::_huntPanel},
    {"_huntCharacterID", &InputData::_huntCharacterID},
    {"_huntItemID", &InputData::_huntItemID}};
static constexpr std::pair<const char*, bool InputData::*> FLAGS[] = {{"_noMove", &InputData::_noMove},
                                                                      {"_noEnemyMove", &InputData::_noEnemyMove}};

static std::string text(const InputData& input) {
    ordered_json record;
    for (auto& [name, member] : NUMBERS) record[name] = input.*member;
    for (auto& [name, member] : FLAGS) record[name] = input.*member;
    return record.dump();
}

/// Throws when the text is none of ours.
static InputData readInput(const std::string& text) {
    const auto record = ordered_json::parse(text);
    InputData input;
    for (auto& [name, member] : NUMBERS) record.at(name).get_to(input.*member);
    for (auto& [name, member] : FLAGS) record.at(name).get_to(input.*member);
    return input;
}

MGSaveManager::MGSaveManager(IBattleSave& store, const Competition_Data& data) : _store(store) {
    if (!data.BattleInfo) {
        restore();
        return;
    }
    _battleType = data.BTType;
    if (_battleType != BattleType::Quest) return;
    ordered_json position{{"deckIdList", ordered_json::array()}, {"positionCodeList", ordered_json::array()}};
    for (auto& [deckId, code] : data.ChrDic) {
        position["deckIdList"].push_back(deckId);
        position["positionCodeList"].push_back(code);
    }
    _store.SetString(BATTLE_ID_KEY, fmt::to_string(data.BTID));
    _store.SetString(BATTLE_TYPE_KEY, fmt::to_string(int(_battleType)));
    _store.SetString(POSITION_KEY, position.dump());
    _store.SetString(AILMENTS_KEY, "");
    _store.SetString(COUNT_KEY, "0"); // the turns of an earlier battle may still be there
    write();
}

/// A battle that can't be saved is fought on.
void MGSaveManager::write() {
    engine::guarded([this] { _store.Save(); });
}

void MGSaveManager::restore() {
    _store.Load();
    _battleID = number(_store, BATTLE_ID_KEY);
    _battleType = ::BattleType(number(_store, BATTLE_TYPE_KEY));
    try {
        const auto position = ordered_json::parse(_store.GetString(POSITION_KEY));
        const auto deckIds = position.at("deckIdList").get<std::vector<int>>(),
                   codes = position.at("positionCodeList").get<std::vector<int>>();
        for (std::size_t i = 0; i < deckIds.size() && i < codes.size(); ++i) _playerDec.emplace(deckIds[i], codes[i]);

        const int count = number(_store, COUNT_KEY);
        for (int i = 0; i < count; ++i) {
            auto reserve = ordered_json::parse(_store.GetString(key(RESERVE_INFO_KEY, std::size_t(i))));
            _turns.push_back({readInput(_store.GetString(key(INPUT_KEY, std::size_t(i)))),
                              reserve.at("reserveList").get<std::vector<int>>()});
        }
    } catch (const ordered_json::exception&) { // the turns before it still count
        engine::logError(fmt::format("the save is unreadable after {} turns", _turns.size()));
    }
    _maxSaveCount = _turns.size();
}

std::string MGSaveManager::AilmentRules() const { return _store.GetString(AILMENTS_KEY); }
void MGSaveManager::KeepAilmentRules(std::string rules) { _store.SetString(AILMENTS_KEY, std::move(rules)); }

std::vector<int> MGSaveManager::savedCatches() const {
    const auto saved = ordered_json::parse(_store.GetString(CAUGHT_KEY), nullptr, false);
    return saved.is_array() ? saved.get<std::vector<int>>() : std::vector<int>();
}

bool MGSaveManager::IsOutdated(const List<API_battle_getBattleInfo::capturedInfo>& listed) const {
    if (!IsSaveLoading()) return false;
    auto known = savedCatches();
    for (auto& turn : _turns) known.push_back(turn.input._huntCharacterID);
    const auto& last = _turns.back().input;
    const bool mayHaveHeld = last._huntPanel != -1 && last._huntCharacterID <= 0; // he never heard of it
    return !mayHaveHeld &&
           std::ranges::any_of(listed, [&](auto& unit) { return !std::ranges::count(known, unit->DECK_ORDER); });
}

std::vector<int> MGSaveManager::CaughtBefore(const List<API_battle_getBattleInfo::capturedInfo>& listed) {
    if (IsSaveLoading()) return savedCatches();
    std::vector<int> caught;
    for (auto& unit : listed) caught.push_back(unit->DECK_ORDER);
    if (_battleType == BattleType::Quest) _store.SetString(CAUGHT_KEY, ordered_json(caught).dump());
    return caught;
}

bool MGSaveManager::IsSaveData(IBattleSave& store) {
    store.Load();
    return number(store, BATTLE_ID_KEY) > 0;
}

std::optional<double> MGSaveManager::LoadingRate() const {
    if (_maxSaveCount < 2) return {};
    return double(_maxSaveCount - _turns.size()) / double(_maxSaveCount - 1);
}

void MGSaveManager::Save(const BattleContext& battle) {
    if (_battleType != BattleType::Quest || IsSaveLoading()) return;
    TQDebug::Log("MGSaveManager : データをセーブ");
    for (std::size_t i = 0; i < battle.InputDataList.size(); ++i) {
        auto& turn = battle.InputDataList[i];
        _store.SetString(key(INPUT_KEY, i), text(turn.input));
        _store.SetString(key(RESERVE_INFO_KEY, i), ordered_json{{"reserveList", turn.reserve}}.dump());
    }
    _store.SetString(COUNT_KEY, fmt::to_string(battle.InputDataList.size()));
    write();
}

void MGSaveManager::Clear() {
    if (_battleType != BattleType::Quest) return;
    TQDebug::Log("MGSaveManager : セーブデータをクリア");
    _store.Clear();
    write();
}
