#include "rehearsal.hpp"
#include "core/records/tutorial.hpp"
#include "core/tutorial_plan.hpp"
#include "engine/io/clock.hpp"
#include "town/frame/hall.hpp"
#include "town/maker/design.hpp"
#include "town/quest/lessons.hpp"
#include "town/quest/run.hpp"
#include "town/shop/boxes.hpp"
#include "town/shop/wares.hpp"
#include "town/units/rows.hpp"
#include <algorithm>

using namespace town;

namespace {

constexpr int player = 100'000'000;

void expect(bool right, const char* otherwise) {
    if (!right) throw std::logic_error(otherwise);
}

/// What `at` and `value` throw says nothing to whoever writes a table.
std::string reason(const std::exception& error) {
    const bool isBare =
        dynamic_cast<const std::out_of_range*>(&error) || dynamic_cast<const std::bad_optional_access*>(&error);
    return isBare ? "a word or a number is missing, or not where it belongs" : error.what();
}

/// Reads a table line by line, and tells in which one something is wrong.
template <class F> void each(const std::string& name, F read) {
    for (auto& row : table(name)) {
        try {
            read(row);
        } catch (const std::exception& error) {
            const auto why = replaced(reason(error), row.where + ": ", "");
            throw std::runtime_error(fmt::format("content/town/{}: {}", row.where, why));
        }
    }
}

/// Many an endpoint wants to know more, and refuses.
void ask(Hall& hall, const records::Record& result, std::initializer_list<std::pair<const char*, int>> fields) try {
    Call call{.player = player};
    for (auto [name, number] : fields) call.fields.emplace(name, std::to_string(number));
    hall.answer("", result, call);
} catch (const Failure&) {
} catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{}: {}", result.name, reason(error)));
}

/// Is there who must fall, or be caught?
bool hasTask(const Row& battle, const quest::Side& foes) {
    return battle["win"] == "all" || std::ranges::any_of(foes, [&](auto& foe) {
               return battle["win"] == "hero" ? world::isHero(*foe->charaInfo) : foe->BOSS_FLG;
           });
}

/// What a town needs at its founding and at a registration: neither would tell the line.
void readOffers() {
    for (auto [name, column] : {std::pair{"gym-rewards", "reward"},
                                {"home-missions", "reward"},
                                {"home-presents", "gives"},
                                {"quest-stages", "frees"},
                                {"shop-boxes", "one"},
                                {"shop-boxes", "six"},
                                {"versus-events", "award"},
                                {"versus-grades", "supplies"},
                                {"versus-ranks", "prize"}})
        each(name, [&](auto& row) {
            for (auto& good : Goods(row[column])) item(good.word);
        });
    each("home-presents", [](auto& row) {
        const bool isCampaign = row["when"].starts_with("login");
        expect(!isCampaign || row["when"] == "login, once, for 30 days" || row["when"] == "login, again and again",
               "a campaign runs \"once, for 30 days\" or \"again and again\"");
        expect(!row["gives"].empty() || !(isCampaign || row.key == "surprise"), "it needs what it 'gives'");
    });
    each("shop-wares", [](auto& row) {
        for (auto& good : Ware(row).gives) item(good.word);
        row.number("limit");
    });
    each("shop-boxes", [](auto& row) {
        oddsOf(row);
        for (auto& art : row.words("pickups")) world::unit(art);
    });
    each("versus-events", [](auto& row) {
        for (auto& hero : row.words("heroes")) world::unit(hero);
    });
    each("folk", [](auto& row) {
        table("folk-words")[row.key];
        emblemOfParts(row["emblem"]);
        if (const auto gym = row.words("gym"); !gym.empty()) table("gyms")[gym[0]];
    });
    each("maker-stages", maker::Design::of);
}

void readQuests(Hall& hall) {
    each("quest-maps", [](auto& row) {
        quest::mapInfo(player, {row});
        if (!row["tip"].empty()) quest::talkItem(row["tip"]);
    });
    each("quest-waves", [](auto& row) {
        quest::Battle battle = battleRecord(player, currentDeck(player));
        quest::setOpponent(battle, row["name"], quest::foesOf(row), row["thinks"], row["win"]);
        quest::setDrops(battle, row["drops"]);
        expect(hasTask(row, battle.enemyDeckInfo), "nobody in 'field' can meet what 'win' asks for");
    });
    each("quest-stages", [](auto& row) {
        const quest::Stage stage{row};
        quest::stageInfo(player, stage);
        for (auto* rule : {"limit", "seconds"}) stage.ruleNumber(rule);
        for (auto* rule : {"red", "gauge", "attribute", "once", "hidden", "auto", "by hand", "lots", "plain start"})
            expect(stage.rule(rule).value_or("").empty(), "a comma stands between two rules");
        const auto isTarget = [&](auto& foe) { return artOf(*foe->charaInfo) == stage.target(); };
        const auto hasTarget = [&](auto* wave) { return std::ranges::any_of(quest::foesOf(*wave), isTarget); };
        expect(stage.target().empty() || stage.isLesson() || std::ranges::any_of(stage.waves(), hasTarget),
               "the 'target' stands in none of its waves");
        stage.keep(player, {.cleared = true}); // so the lessons are open
    });
    each("quest-lessons", [&](auto& row) {
        expect(hasTask(row, quest::lessonBattle(player, row, "").enemyDeckInfo),
               "nobody in 'foes' can meet what 'win' asks for");
        ask(hall, API_tutorial_manageIntroQuest::result::fields(),
            {{"area_code", 100 * wholeNumber(row.key).value_or(0)}, {"pid", int(LessonStep::BATTLE)}});
    });
}

} // namespace

void rehearse() {
    // Every build meets the same day, or one might fail on Mondays only. It is the first of tools/balance, too.
    engine::clockSource.now = [] { return 1'800'046'800.; };
    readOffers();
    Hall hall(":memory:");
    Hall::Visit visit(hall);
    db().run("insert into player (id, name, born) values (?, ?, ?)", player, "ユイ", now());
    welcome(player);
    each("mastery", [](auto& task) {
        for (auto& hero : table("heroes")) units::masteryInfo(player, hero.key, task);
    });
    each("maker-stages", [](auto& row) {
        quest::Battle battle = battleRecord(player, currentDeck(player));
        maker::Design::of(row).setUp(battle, player);
    });
    readQuests(hall);
    for (int step = 0; step <= 260; step += 10)
        ask(hall, API_tutorial_manageProgress::result::fields(), {{"pid", step}});
    for (auto* result : hall.endpoints()) ask(hall, *result, {{"battle_div", QuestBattle}});
}
