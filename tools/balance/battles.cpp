#include "battles.hpp"
#include "core/records/bind.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "town/frame/tables.hpp"
#include "town/frame/world.hpp"
#include "town/versus/residents.hpp"
#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>
#include <random>
#include <set>

namespace {

namespace battle = API_battle_getBattleInfo;
using Random = std::mt19937;
using Side = List<battle::deckInfo>;

struct Computer : IBattleView {
    bool IsAuto() override { return true; }
} computer;

/// Servants until the cost is used up; the first three stand on random panels.
Side randomSide(Random& random) {
    std::vector<const API_common::charaInfo*> heroes, servants;
    for (auto& unit : town::world::units()) (town::world::isHero(*unit) ? heroes : servants).push_back(unit.get());
    std::ranges::shuffle(servants, random);
    std::vector<int> panels = {0, 1, 2, 3, 4, 5, 6, 7, 8};
    std::ranges::shuffle(panels, random);

    constexpr std::size_t most = 9, standing = 3;
    const auto& hero = *heroes[random() % heroes.size()];
    Side side;
    const auto join = [&](const API_common::charaInfo& unit) {
        auto& entry = side.add();
        entry.charaInfo = std::make_shared<API_common::charaInfo>(unit);
        entry.DECK_ORDER = int(side.size());
        entry.NOW_HP = unit.TOTAL_HP;
        entry.POSITION_CODE = side.size() <= standing ? panels[side.size()] : int(standing - side.size());
        entry.OWNER_GET_FLG = 1;
    };
    join(hero);
    int left = hero.COST;
    for (auto* unit : servants) {
        const int cost = unit->COST - (unit->UNIT_TYPE_1 == hero.FINE_AFFINITY_1 ? hero.FINE_AFFINITY_COST_1 : 0);
        if (side.size() == most || cost > left) continue;
        join(*unit);
        left -= cost;
    }
    return side;
}

Competition_Data versus(const Side& own, const Side& others, int seed, bool isOwner) {
    Competition_Data entry{.BTType = BattleType::PvP, .IsOwner = isOwner};
    entry.BattleInfo = records::clone(town::world::sampleBattle());
    auto& record = *entry.BattleInfo;
    record.rndSeed = seed;
    record.areaInfo->TURN = 30;
    record.areaInfo->WIN_DIV = int(MGDef::VICTORY_CONDITIONS::HERO_KILL);
    record.deckInfo = own;
    record.enemyDeckInfo = others;
    for (auto* player : {&record.myInfo, &record.enemyPlayerInfo}) {
        *player = std::make_shared<battle::playerInfo>();
        usual.teach(**player);
    }
    return entry;
}

} // namespace

void Mind::teach(battle::playerInfo& player) const {
    player.THINK_RANK = depth;
    player.SELECT_JUDGE_RANGE = range;
    player.READ_SELECT_JUDGE_RANGE = read;
    player.GAMBLER_RATE = daring;
    if (!attacks) return;
    player.LOGIC_DATA = {};
    for (int own = 1; own <= 3; ++own)
        for (int others = 1; others <= 3; ++others) {
            auto& weights = player.LOGIC_DATA.add();
            weights.PHASE_DIV = 10 * own + others;
            weights.SET_DAMAGE = 100, weights.GET_DAMAGE = -100, weights.DOWN_ENEMY = 200;
        }
}

BattleTables& battleTables() {
    static BattleTables all(Json::parse(engine::files::read(engine::folders().content + "/server/world.json")));
    return all;
}

Outcome fight(Competition_Data entry) {
    auto& record = *entry.BattleInfo;
    record.enemyPlayerInfo->NPC_FLG = 1;
    auto& places = *(entry.EnemyFormationInfo = std::make_shared<API_pvp_formationWait::result>());
    for (auto& unit : record.deckInfo)
        places.own_dInfo.add() = {.dOrder = unit->DECK_ORDER, .setNum = unit->POSITION_CODE};
    for (auto& unit : record.enemyDeckInfo)
        places.dInfo.add() = {.dOrder = unit->DECK_ORDER, .setNum = unit->POSITION_CODE};

    engine::Frames frames;
    BattleContext battle(entry, {frames, battleTables(), nullptr, &computer});
    battle.StandaloneRandom = MGRandom(record.rndSeed);
    battle.SetPresentation(false);
    for (auto running = battle.Play(); running;) frames.step(1);
    return {battle.BattleInfo.GetResult() == MGDef::RESULT::WIN, battle.BattleInfo.TurnCount()};
}

void compareUnits(int seed, int battles) {
    Random random{unsigned(seed)};
    std::map<std::string, std::pair<int, int>> scores;
    for (int n = 0; n < battles; ++n) {
        const Side own = randomSide(random), others = randomSide(random);
        const bool won = fight(versus(own, others, 1 + int(random() % 1'000'000'000), n % 2)).won;
        for (auto* side : {&own, &others})
            for (auto& unit : *side) {
                auto& score = scores[unit->charaInfo->FILE_PATH];
                score.first += won == (side == &own);
                ++score.second;
            }
    }
    for (auto& [art, score] : scores) fmt::print("{} {} {}\n", score.first, score.second, art);
}

void compareDecks(int seed, int battles) {
    std::set<std::string> names;
    for (auto& resident : town::table("folk")) names.insert(resident["deck"]);
    for (auto& hero : town::table("heroes")) names.insert(hero["deck"]);
    for (auto& name : names) {
        Random random{unsigned(seed)};
        int won = 0;
        for (int n = 0; n < battles; ++n)
            won += fight(versus(town::world::deck(name), randomSide(random), 1 + int(random() % 1'000'000'000), n % 2))
                       .won;
        fmt::print("{} {} {}\n", won, battles, name);
    }
}

void compareStrengths(int seed, int battles) {
    for (auto& [name, mind] : {std::pair{"usual", usual}, {"careless", careless}})
        for (auto& strength : town::table("versus-strengths")) {
            Random random{unsigned(seed)};
            int won = 0;
            for (int n = 0; n < battles; ++n) {
                auto entry = versus(randomSide(random), randomSide(random), 1 + int(random() % 1'000'000'000), n % 2);
                mind.teach(*entry.BattleInfo->myInfo);
                town::versus::teach(*entry.BattleInfo->enemyPlayerInfo, strength.place);
                won += fight(entry).won;
            }
            fmt::print("{} {} {} by the {} player\n", won, battles, strength.key, name);
        }
}
