/*
 * Makes a battle out of a seed, plays it by chance and writes its state down for comparison. The
 * recorded battles are read once into a shared pool; a match clones units and skills from there,
 * so the pool stays as it was read. `data` turns the result round for the other side, `choose`
 * draws a player's input, and `stateOf` gives a text that comes out alike on both sides. Random
 * numbers are cut down with a plain remainder, because the standard distributions may differ
 * between libraries.
 */
#include "support/random_match.hpp"
#include "battle/skills/status_error.hpp"
#include "core/records/bind.hpp"
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <nlohmann/json.hpp>

using nlohmann::json;

namespace {

// The lists refer to units and skills inside `battles`, so whoever wants to change one has to
// clone it first.
struct Pool {
    std::vector<Ref<API_battle_getBattleInfo::result>> battles;
    std::vector<Ref<API_battle_getBattleInfo::deckInfo>> heroes, servants;
    std::map<int, std::vector<Ref<API_common::skillInfo>>> skills; ///< by their kind
    std::unique_ptr<BattleTables> tables;

    Pool() {
        std::vector<std::filesystem::path> files;
        for (auto& file : std::filesystem::directory_iterator(SOURCE_DIR "/tests/battle/data"))
            if (file.path().extension() == ".json" && file.path().filename().string().starts_with("full"))
                files.push_back(file.path());
        // A directory is listed in no fixed order. Without sorting, the same seed would pick other
        // units on another machine.
        std::sort(files.begin(), files.end());
        for (auto& path : files) {
            std::ifstream stream(path);
            const json file = json::parse(stream);
            // The tables come from the first file alone and serve every match.
            if (!tables) tables = std::make_unique<BattleTables>(file);
            auto battle = records::read<API_battle_getBattleInfo::result>(Json(file.at("battleInfo")));
            for (auto* deck : {&battle->deckInfo, &battle->enemyDeckInfo})
                for (auto& unit : *deck) {
                    (unit->charaInfo->ITEM_DIV_CODE == API_common::HERO ? heroes : servants).push_back(unit);
                    // Duplicates stay in: a skill that five units have is drawn five times as
                    // often as one that a single unit has.
                    for (auto& skill : unit->charaInfo->SKILL_INFO) skills[skill->SKILL_DIV].push_back(skill);
                }
            battles.push_back(battle);
        }
    }
};

const Pool& pool() {
    static const Pool pool;
    return pool;
}

} // namespace

// Needs at least one "full" file in the folder, or there is no table to refer to.
BattleTables& RandomMatch::tables() { return *pool().tables; }

RandomMatch::RandomMatch(unsigned seed) {
    std::minstd_rand random(seed);
    // The list must not be empty, as the remainder by its size would then be undefined.
    auto one = [&](auto& list) -> auto& { return list[random() % list.size()]; };
    auto battle = records::clone(*one(pool().battles));
    battle->rndSeed = int(seed);
    battle->areaInfo->WIN_DIV = int(MGDef::VICTORY_CONDITIONS::HERO_KILL);
    battle->areaInfo->TURN = 30;
    if (random() % 3 == 0) battle->SKILL_INFO.add(records::clone(*one(pool().skills.at(3)))); // a rule for all units

    auto formation = std::make_shared<API_pvp_formationWait::result>();
    for (bool isEnemy : {false, true}) {
        auto& deck = isEnemy ? battle->enemyDeckInfo : battle->deckInfo;
        auto& places = isEnemy ? formation->dInfo : formation->own_dInfo;
        deck.clear();
        Panels free = Panels::all();
        for (int order = 1; order <= 9; ++order) {
            auto& unit = deck.add(records::clone(*one(order == 1 ? pool().heroes : pool().servants)));
            for (auto& skill : unit.charaInfo->SKILL_INFO) {
                // The new skill is of the same kind as the one it replaces, so a unit keeps its
                // number of skills and their kinds. `at` finds each kind, since the unit itself
                // came from the pool.
                skill = records::clone(*one(pool().skills.at(skill->SKILL_DIV)));
                for (auto& effect : skill->SKILL_EFFECT_INFO)
                    if (effect->SKILL_EFFECT_DIV == 60) effect->PARAM_1 = 1 + int(random() % 8); // all ailments alike
            }
            unit.DECK_ORDER = order;
            // The first four get a panel that is still free, and `remove` keeps two of them from
            // sharing one. Orders 5 to 9 get -1 to -5 instead: order 7 gives 4 - 7 = -3.
            unit.POSITION_CODE = order <= 4 ? free[int(random() % unsigned(free.size()))] : 4 - order;
            free.remove(unit.POSITION_CODE);
            auto& place = places.add();
            place.dOrder = order;
            place.setNum = unit.POSITION_CODE;
        }
    }
    _data.BTType = BattleType::PvP;
    _data.BattleInfo = battle;
    _data.EnemyFormationInfo = formation;
}

Competition_Data RandomMatch::data(bool isOwner) const {
    Competition_Data data = _data;
    data.IsOwner = isOwner;
    if (isOwner) return data;
    // `data` still points to the battle info and formation of `_data`. Both are copied before the
    // exchange, or it would turn the owner's record round as well.
    data.BattleInfo = std::make_shared<API_battle_getBattleInfo::result>(*_data.BattleInfo);
    std::swap(data.BattleInfo->deckInfo, data.BattleInfo->enemyDeckInfo);
    data.EnemyFormationInfo = std::make_shared<API_pvp_formationWait::result>(*_data.EnemyFormationInfo);
    std::swap(data.EnemyFormationInfo->own_dInfo, data.EnemyFormationInfo->dInfo);
    return data;
}

void RandomPlayer::Input(InputData& input) { choose(input, false); }

// `battle` must be set before this. A new bench order doesn't use up the choice; a cross-fire or a
// move does, so each of them returns at once.
void RandomPlayer::choose(InputData& input, bool isEnemy) {
    auto& info = battle->BattleInfo;
    if (auto bench = info.ReserveOrder(isEnemy); !isEnemy && bench.size() > 1 && draw(4) == 0) {
        // The place drawn may be the front itself, and then the order stays.
        std::swap(bench.front(), bench[std::size_t(draw(int(bench.size())))]);
        info.SetReserveOrder(bench, isEnemy);
    }
    if (info.GetCrossFireAvailable(isEnemy) && draw(3) == 0) {
        input.CrossFirePanel(isEnemy) = draw(9);
        return;
    }
    // The first unit that can move and isn't skipped takes the move. With two able units the first
    // goes in 2 of 3 cases, the second in 2 of 9, and in 1 of 9 neither does.
    for (MGChrParam* unit : info.Field(isEnemy)) {
        Panels panels = battle->StageInfo.getMovableFieldIndexList(unit->FieldNumber(), isEnemy);
        panels.remove(unit->FieldNumber());
        // The draw stands last, so that it happens only for a unit that could move, and `panels`
        // is known to have something for the draw below.
        if (unit->IsDead() || !unit->checkStatusErrorEffect(MGDef::SKILL::STATUSERROR_EFFECT::MOVE) || panels.empty() ||
            draw(3) == 0)
            continue;
        input.Id(isEnemy) = unit->DeckID();
        input.PanelID(isEnemy) = panels[draw(panels.size())];
        return;
    }
    input.NoMove(isEnemy) = true;
}

std::string stateOf(const BattleContext& battle) {
    auto& info = battle.BattleInfo;
    auto& stage = battle.StageInfo;
    // The flag under which this client knows the room owner's side: false for the owner himself,
    // true for his guest. Going by it, both write the same side first.
    const bool owner = !battle.BattleData.IsOwner;
    std::string text = fmt::format("turn {}, {} draws, {}\n", info.TurnCount(), battle.NetworkRandom.Drawn(),
                                   info.IsBattleEnd() ? "ended" : "goes on");
    for (bool side : {owner, !owner}) {
        text += fmt::format("gauge {}, bench", info.GetCrossPoint(side));
        for (int deckId : info.ReserveOrder(side)) text += fmt::format(" {}", deckId);
        text += ", panels";
        for (int panel : Panels::all()) {
            auto& item = stage.getItem(panel, side);
            text += fmt::format(" {}{}{}", stage.getCharaID(panel, side), stage.isRidePanel(panel, side) ? "+" : "",
                                item ? fmt::format("/{}", item->ITEM_CODE) : "");
        }
        text += "\n";
        for (MGChrParam* unit : info.Field(side)) {
            text += fmt::format("{} on {}: HP {}/{} ATK {} SPD {} base {} {} {} charge {} states {} {} {} shields {}",
                                unit->DeckID(), unit->FieldNumber(), unit->HpNow(), unit->HpMax(), unit->ATK(),
                                unit->SPD(), unit->TOTAL_HP, unit->TOTAL_ATTACK, unit->TOTAL_SPEED, unit->ChangePoint(),
                                int(unit->DeadState()), int(unit->EntryState()), int(unit->AwakeState()),
                                unit->getShieldNumber());
            for (auto& skill : unit->SkillMaster()) text += skill->isCountOver() ? " -" : " s";
            for (auto& entity : unit->SkillEntities())
                text += fmt::format(" {}:{}", int(entity->SkillEffectDiv()), entity->EndCount());
            text += "\n";
        }
    }
    text += "speed";
    // On the guest's client the owner's units are enemies and `owner` is true; on the owner's both
    // are false. Either way they match, and the unit gets "o".
    for (MGChrParam* unit : info.BattleSpeedList())
        text += fmt::format(" {}{}", unit->IsEnemy() == owner ? "o" : "g", unit->DeckID());
    return text;
}
