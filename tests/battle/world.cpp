// What the world's units do, as a player sees it. Each case is one skill of `content/world/skills.txt` at work.
#include "battle/flow/battle_script.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/status_error.hpp"
#include <cstdio>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

using nlohmann::json;
using namespace MGDef::SKILL;

namespace {

/// A skill, both fields, what is chosen in each turn, and some of what there is to see.
/// Units stand on panels, may have lost HP or gained charge, and a field may be painted or have a lamp lying on it.
/// Panels 0 to 2 face the opponent: 1 faces 1, 0 faces 2. A side without a hero gets one on panel 8: hari, or tsubame.
struct Case {
    const char *skill, *own, *enemy, *turns, *seen;
};

const Case CASES[] = {
    {"大槌ひとふり", "kagura 1", "snail 1, crab 4", "", "snail takes 4, crab takes 5"},
    {"ふきとばし", "kagura 1", "snail 1", "", "snail shows 吹き飛ばし, snail on 7"},
    {"割った岩の数", "kagura 7 charge 2", "", "", "kagura attack 6"},
    {"兄の大灯籠", "kagura 7, painted", "", "", "tsubame takes 8"},
    {"石には石を", "gen 7, ram 1", "", "", "ram shield 1, ram HP 8"},
    {"急ぐ石は割れる", "gen 7 charge 2, wolf 1", "", "", "wolf shield 1"},
    {"島をかつぐ者", "gen 7, wolf 1, painted", "", "", "tsubame takes 7, wolf shield 1"},
    {"夜渡り", "tsubame 4", "snail 1", "tsubame to 1", "snail takes 2, snail HP 4"},
    {"追い風", "tsubame 7 charge 2, wolf 1", "hari 8", "", "wolf attack 3"},
    {"夜明けの大つばめ", "tsubame 7, wolf 1, painted", "hari 8", "", "hari takes 7, wolf speed 5"},
    {"寸法どおり", "kiriya 7", "rabbit 1, dragon 2", "", "dragon attack 2, dragon speed 3, rabbit attack 3"},
    {"寸法どおり", "kiriya 7", "oribe 8, dragon 1", "", "dragon attack 3, dragon speed 5"},
    {"仕立て直し", "kiriya 7 charge 2", "rabbit 1", "", "tsubame attack 1, rabbit attack 2"},
    {"仕立て直し", "kiriya 7 charge 2", "oribe 8, dragon 1, wolf 2", "", "wolf attack 2"},
    {"仕立て直し", "kiriya 7 charge 1, lamp 8", "tsubame 7 charge 2", "stay / kiriya to 8", "tsubame attack 1"},
    {"糸巻きの主", "kiriya 7, painted", "", "", "tsubame takes 6, tsubame 行動不能"},
    {"縫いなおし", "hari 8, wolf 1 HP 2, lamp 5", "", "hari to 5", "wolf shows 復活, wolf HP 7"},
    {"そで縫い", "hari 8 charge 2, snail 1", "wolf 1", "", "wolf 攻撃不能, snail HP 8"},
    {"針山の大将", "hari 7, wolf 1 HP 2, painted", "", "", "tsubame takes 7, wolf HP 5"},
    {"描き助っ人", "fumi 8", "", "fumi to 7", "fumi shows 召喚, own paint 3"},
    {"墨が乾くまで", "fumi 7 charge 2, wolf 1", "", "", "wolf attack 3, fumi attack 3"},
    {"墨が乾くまで", "fumi 7 charge 2, wolf 1", "", "stay / stay", "wolf shows ATK+1, wolf attack 2"},
    {"描きかけの龍", "fumi 7, painted", "snail 2, wolf 5", "", "snail takes 7, wolf takes 5, tsubame takes 5"},
    {"離陸", "oribe 8, wolf 1", "snail 1", "", "oribe shows 移動タイプ変更, wolf attack 3, wolf speed 6, wolf well"},
    {"向かい風の予報", "oribe 7 charge 2", "wolf 1", "", "wolf attack 1, wolf speed 3"},
    {"千羽の風", "oribe 8, saw 1, painted", "komainu 1", "stay / stay",
     "komainu takes 6, komainu takes 1, komainu HP 10"},
    {"ひとあおぎ", "ougi 8", "wolf 1", "ougi to 7", "wolf shows 左寄せ, wolf on 2, own gauge 35"},
    {"拍手の嵐", "ougi 8 charge 1", "wolf 1", "", "own gauge 75, wolf 鈍足"},
    {"滝のぼりの主", "ougi 7, cat 1, painted", "", "", "tsubame takes 7, cat charge 1"},
    {"燃えるたてがみ", "ram 1", "wolf 1", "", "wolf やけど, wolf takes 3, wolf takes 2, wolf HP 2"},
    {"燃えるたてがみ", "ram 1", "wolf 1", "stay / wolf to 2", "wolf shows やけど, wolf well, wolf HP 2"},
    {"岩なげ", "golem 7", "", "", "golem shows 物体設置, tsubame takes 2, enemy まきびし"},
    {"甲羅の宿", "turtle 7", "dragon 1", "", "turtle takes 3"},
    {"まっすぐ", "boar 7", "snail 1, wolf 4, painted", "boar to 4", "boar shows 物体除去, enemy paint 8, wolf takes 2"},
    {"掘りだしもの", "mole 1", "", "", "own チャージの灯り"},
    {"ねばる足あと", "snail 1", "wolf 1", "", "wolf 鈍足"},
    {"三階から先", "snail 1", "oribe 8 charge 2", "", "snail speed 1, hari speed 1"},
    {"長い舌", "frog 1", "snail 7", "", "snail 毒, snail takes 2, snail takes 1, snail on 1"},
    {"門番", "komainu 7, hari 1 HP 2", "dragon 1", "", "hari HP 1"},
    {"鞠をとられたら", "komainu 1 HP 1", "dragon 1", "", "komainu takes 1, komainu dies, enemy side wins"},
    {"焼き芋日和", "kiln 7", "wolf 6", "", "wolf takes 1, own paint 3"},
    {"下だけが働く", "stack 1 HP 4", "wolf 1", "", "stack HP 3, stack attack 3"},
    {"目をあける", "stack 1 charge 1, crab 0", "", "", "tsubame 石化, tsubame HP 18"},
    {"葉っぱ一枚", "tanuki 1", "dragon 1", "", "tanuki shows 変身, tanuki attack 4"},
    {"葉っぱ一枚", "oribe 7, tanuki 1", "wolf 0", "", "tanuki attack 1"},
    {"葉っぱ一枚", "oribe 7, tanuki 1", "wolf 1", "", "tanuki attack 3"},
    {"切れ味", "crab 1", "gen 8, snail 1", "", "snail shield 0, snail takes 2"},
    {"呼ぶより先に", "swallow 7, wolf 6", "", "", "wolf speed 6"},
    {"呼ぶより先に", "swallow 1 HP 1, wolf 2", "dragon 1", "", "swallow dies, wolf speed 4"},
    {"用件はあとで", "swallow 1", "", "", "hari speed 3"},
    {"群れ", "wolf 1, crab 2", "", "", "wolf attack 3"},
    {"一騎打ち", "stag 1", "snail 1, dragon 6", "", "stag shows 攻撃対象変更, dragon takes 3, snail HP 8"},
    {"間合い", "mantis 1 charge 1", "snail 1, wolf 6", "", "wolf dies"},
    {"大波", "saw 1 charge 1", "snail 0, mole 1", "", "snail takes 2, mole takes 2"},
    {"丸まると痛い", "pins 1", "wolf 1", "", "pins HP 5, wolf takes 2"},
    {"鈴が鳴ったら", "cat 1", "snail 1, tsubame 8 charge 1", "", "tsubame charge 0, cat charge 1"},
    {"もう盗まれたあと", "cat 1 charge 2", "snail 1", "", "snail HP 6"},
    {"ほどけない結び目", "spider 1", "wolf 1", "", "wolf 行動不能, spider HP 6"},
    {"ちょきん", "heron 1", "swallow 6, snail 7", "", "snail shows SPD+2, snail speed 1"},
    {"ちょきん", "heron 1", "fumi 8 charge 1, snail 1, lamp 5", "stay / fumi to 5, heron to 0",
     "fumi shows パラメータUP, snail attack 1"},
    {"羽の粉", "moth 7", "", "", "tsubame 睡眠"},
    {"羽の粉", "moth 7, wolf 0", "", "", "tsubame shows 睡眠, tsubame takes 2, tsubame well"},
    {"千の折り目", "dragon 1", "snail 1", "", "snail takes 6"},
    {"夜道の灯り", "lantern 7, tiger 1", "snail 1", "", "snail takes 4"},
    {"願いごと", "crane 7", "", "", "crane charge 1"},
    {"折れた羽", "crane 1 charge 5", "wolf 1", "", "crane charge 1"},
    {"千羽目", "crane 7 charge 7", "", "", "own side wins"},
    {"ほえる練習", "tiger 7", "wolf 1", "", "wolf attack 1"},
    {"風の滝", "carp 7, wolf 1", "", "wolf to 6", "carp shows チャージUP"},
    {"六つめの嘘", "fox 1", "snail 1", "", "snail 猛毒, snail takes 4, snail takes 2, enemy まきびし"},
    {"七転び", "daruma 1", "mantis 1 charge 1", "", "mantis shows 即死, daruma HP 5"},
    {"七転び", "daruma 1 HP 2", "dragon 1", "", "daruma HP 1"},
    {"結末をひとくち", "book 1 HP 2 charge 1, wolf 7", "", "", "wolf dies, book attack 4, book speed 6, book HP 9"},
    {"てるてる", "teru 5, wolf 1", "frog 1, tiger 7", "", "wolf shows 毒, wolf well, wolf attack 2, wolf recovers 1"},
    {"晴れの日", "teru 7, wolf 6", "ougi 8 charge 1", "", "wolf shows 状態異常耐性, wolf well"},
    {"月のおやつ", "rabbit 1 HP 2", "snail 1", "", "rabbit recovers 4, rabbit HP 5"},
};

/// The records that `world.py` makes of the world as it is now.
json ask(const std::string& what) {
    std::unique_ptr<FILE, int (*)(FILE*)> answer(
        popen(("/usr/bin/python3 -B " SOURCE_DIR "/tools/content/world.py " + what).c_str(), "r"), pclose);
    return json::parse(answer.get());
}

std::vector<std::string> split(const std::string& text, const std::string& by) {
    std::vector<std::string> parts;
    for (std::size_t from = 0, to; from < text.size(); from = to + by.size()) {
        to = std::min(text.find(by, from), text.size());
        parts.push_back(text.substr(from, to - from));
    }
    return parts;
}

struct World {
    json units = json::object(), battle = ask("battle はやての便り 石がき");
    World() {
        for (auto& unit : ask("units")) units[unit["FILE_PATH"].get<std::string>()] = unit;
        battle["battleInfo"]["enemyPlayerInfo"].erase("NPC_FLG");
        battle["battleInfo"]["fieldInfo"].erase("FIELD_DROP_INFO"); // only what skills bring lies on the fields
    }
};

const World& world() {
    static const World world;
    return world;
}

bool isHero(const json& unit) { return unit["ITEM_DIV_CODE"] == 501; }

/// Plays a case and keeps what there was to see, in short sentences.
class Duel : IBattleExchange, IBattleView {
public:
    /// `without`: this effect of the skill is missing.
    explicit Duel(const Case& played, int without = -1) : _turns(split(played.turns, " / ")) {
        json file = world().battle;
        for (bool isEnemy : {false, true}) {
            auto& deck = file["battleInfo"][isEnemy ? "enemyDeckInfo" : "deckInfo"] = json::array();
            for (auto& entry : split(isEnemy ? played.enemy : played.own, ", ")) {
                std::istringstream words(entry);
                std::string name;
                int panel = 0;
                if (words >> name >> panel; world().units.contains(name)) add(deck, name, panel);
            }
            if (deck.empty() || !isHero(deck[0]["charaInfo"])) add(deck, isEnemy ? "tsubame" : "hari", 8);
            for (std::size_t i = 0; i < deck.size(); ++i) deck[i]["DECK_ORDER"] = i + 1;
            for (auto& unit : deck)
                for (auto& skill : unit["charaInfo"]["SKILL_INFO"])
                    if (without >= 0 && skill["SKILL_NAME"] == played.skill)
                        skill["SKILL_EFFECT_INFO"].erase(std::size_t(without));
        }
        BattleTables tables(file);
        engine::Frames frames;
        BattleContext battle(writtenBattle(file), {frames, tables, this, this});
        for (bool isEnemy : {false, true}) prepare(battle, isEnemy, isEnemy ? played.enemy : played.own);
        bool isOver = false;
        battle.PhaseManager.PhaseEnds.subscribe(&battle, [&](MGDef::PHASE phase) {
            if (isOver || (phase != MGDef::PHASE::BATTLE_END && (phase != MGDef::PHASE::UNIT_SUPPREMENT_SECOND ||
                                                                 battle.BattleInfo.TurnCount() < int(_turns.size()))))
                return;
            isOver = true;
            look(battle);
        });
        auto running = battle.Play();
        for (int i = 0; running && !isOver && i < 1000; ++i) frames.step(1);
        EXPECT_TRUE(isOver) << "it never ended";
    }

    /// What of this there was not to see.
    std::string Missing(const char* seen) const {
        std::string missing;
        for (auto& fact : split(seen, ", "))
            if (!_facts.contains(fact)) missing += fact + "\n";
        return missing;
    }
    std::string All() const {
        std::string all;
        for (auto& fact : _facts) all += fact + ", ";
        return all;
    }

private:
    static constexpr int LAMP = 501; ///< the first row of `items.tsv`

    static void add(json& deck, const std::string& name, int panel) {
        auto& unit = world().units[name];
        const json entry = {
            {"charaInfo", unit}, {"POSITION_CODE", panel}, {"NOW_HP", unit["TOTAL_HP"]}, {"OWNER_GET_FLG", 1}};
        deck.insert(isHero(unit) ? deck.begin() : deck.end(), entry);
    }

    static MGChrParam* find(const BattleContext& battle, const std::string& name) {
        for (MGChrParam* unit : battle.BattleInfo.AllFieldParam())
            if (unit->UnitData().FILE_PATH == name) return unit;
        return nullptr;
    }

    void prepare(BattleContext& battle, bool isEnemy, const char* field) {
        for (auto& entry : split(field, ", ")) {
            std::istringstream words(entry);
            std::string name, word;
            int number = 0;
            words >> name;
            if (name == "lamp" && words >> number) battle.StageInfo.DropFieldItem(LAMP, number, isEnemy);
            if (name == "painted")
                battle.StageInfo.updateFieldRideEvenOnceFlg(isEnemy ? Panels() : Panels::all(),
                                                            isEnemy ? Panels::all() : Panels(), false);
            MGChrParam* unit = find(battle, name);
            if (!unit) continue;
            words >> number;
            while (words >> word) {
                if (word == "HP" && words >> number) unit->SetHpNow(number);
                if (word == "charge" && words >> number) unit->AddChagePoint(number);
            }
        }
    }

    void see(const MGChrParam& unit, const std::string& what) { _facts.insert(unit.UnitData().FILE_PATH + " " + what); }

    void look(const BattleContext& battle) {
        auto& info = battle.BattleInfo;
        for (const MGChrParam* unit : info.AllFieldParam()) {
            if (unit->IsDead()) {
                see(*unit, "dies");
                continue;
            }
            see(*unit, fmt::format("on {}", unit->FieldNumber()));
            see(*unit, fmt::format("HP {}", unit->HpNow()));
            see(*unit, fmt::format("attack {}", unit->ATK()));
            see(*unit, fmt::format("speed {}", unit->SPD() / 10.0));
            see(*unit, fmt::format("charge {}", unit->ChangePoint()));
            see(*unit, fmt::format("shield {}", unit->getShieldNumber()));
            bool isWell = true;
            for (auto& entity : unit->SkillEntities())
                if (auto* ailment = dynamic_cast<StatusError::EntityBase*>(entity.get());
                    ailment && !ailment->isEntityRemove()) {
                    see(*unit, std::string(DetailText::getStatusErrorTypeWard(ailment->StatusErrorDiv())));
                    isWell = false;
                }
            if (isWell) see(*unit, "well");
        }
        for (bool isEnemy : {false, true}) {
            const std::string side = isEnemy ? "enemy " : "own ";
            int painted = 0;
            for (int panel : Panels::all()) {
                painted += battle.StageInfo.isRidePanel(panel, isEnemy);
                if (auto& item = battle.StageInfo.getItem(panel, isEnemy)) _facts.insert(side + item->ITEM_NAME);
            }
            _facts.insert(side + fmt::format("paint {}", painted));
            _facts.insert(side + fmt::format("gauge {}", info.GetCrossPoint(isEnemy)));
        }
        if (info.IsBattleEnd())
            _facts.insert(info.GetResult() == MGDef::RESULT::WIN ? "own side wins" : "enemy side wins");
    }

    /// Nobody is ready for a turn after the last one: the battle stops there.
    void turnWait(BattleContext& battle) override {
        battle.BattleInfo.IsEnemyStandby = battle.BattleInfo.TurnCount() <= std::max(int(_turns.size()), 1);
    }

    void choiceWait(BattleContext& battle) override {
        auto& input = battle.TurnInputData;
        input = {};
        input.NoMove(false) = input.NoMove(true) = true;
        const auto turn = std::size_t(battle.BattleInfo.TurnCount()) - 1;
        for (auto& choice : split(turn < _turns.size() ? _turns[turn] : "", ", ")) {
            std::istringstream words(choice);
            std::string name, to;
            int panel = -1;
            MGChrParam* unit = words >> name >> to >> panel ? find(battle, name) : nullptr;
            if (!unit) continue; // "stay"
            input.NoMove(unit->IsEnemy()) = false;
            input.Id(unit->IsEnemy()) = unit->DeckID();
            input.PanelID(unit->IsEnemy()) = panel;
        }
    }

    void CreateDamageText(MGChrParam& unit, int damage, MGDef::ATTRIBUTE_IMPACT, bool) override {
        see(unit, fmt::format("takes {}", damage));
    }
    void CreateRecoveryText(MGChrParam& unit, int hp) override { see(unit, fmt::format("recovers {}", hp)); }
    void CreateText(MGChrParam& unit, std::string_view text, TEXT_COLOR) override {
        see(unit, fmt::format("shows {}", text));
    }

    std::vector<std::string> _turns;
    std::set<std::string> _facts;
};

/// An effect's kind, and for ailments which.
std::string kindOf(const json& effect) {
    const int kind = effect["SKILL_EFFECT_DIV"];
    const std::string word(DetailText::getSkillDetailStrWard(SKILL_EFFECT_DIV(kind)));
    if (SKILL_EFFECT_DIV(kind) != SKILL_EFFECT_DIV::CODE0060_ADD_CONDITIONERROR)
        return fmt::format("{} {}", kind, word);
    return word + " " + std::string(DetailText::getStatusErrorTypeWard(STATUSERROR_CODE(effect["PARAM_1"].get<int>())));
}

} // namespace

/// A kind counts as seen when a case looks different without it.
TEST(World, EveryEffectAndAilmentIsSeenAtWork) {
    std::set<std::string> hidden;
    std::map<std::string, json> effects;
    for (auto& unit : world().units)
        for (auto& skill : unit["SKILL_INFO"]) {
            effects[skill["SKILL_NAME"]] = skill["SKILL_EFFECT_INFO"];
            for (auto& effect : skill["SKILL_EFFECT_INFO"]) hidden.insert(kindOf(effect));
        }
    for (auto& played : CASES) {
        const Duel duel(played);
        EXPECT_EQ(duel.Missing(played.seen), "") << played.skill << ": " << duel.All();
        auto& parts = effects[played.skill];
        EXPECT_FALSE(parts.empty()) << "nobody has the skill " << played.skill;
        for (std::size_t i = 0; i < parts.size(); ++i)
            if (!Duel(played, int(i)).Missing(played.seen).empty()) hidden.erase(kindOf(parts[i]));
    }
    EXPECT_EQ(fmt::format("{}", fmt::join(hidden, ", ")), "");
}
