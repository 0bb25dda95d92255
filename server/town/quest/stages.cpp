#include "town/quest/stages.hpp"
#include "core/records/bind.hpp"
#include "town/frame/area.hpp"
#include "town/frame/days.hpp"
#include "town/social/user_info.hpp"
#include <nlohmann/json.hpp>

namespace town::quest {

// ---- maps

std::optional<Map> Map::find(int code) {
    const Row* row = table("quest-maps").find(std::to_string(code));
    return row ? std::optional(Map{*row}) : std::nullopt;
}

std::vector<Map> maps() {
    std::vector<Map> all;
    for (auto& row : table("quest-maps")) all.push_back({row});
    return all;
}

std::optional<Time> Map::end() const {
    const auto days = Days::of(row);
    if (!days) return 0;
    return days->contain() ? std::optional(days->end()) : std::nullopt;
}

int Map::leastRating() const {
    const auto needs = row.words("needs");
    return !needs.empty() && needs[0] == "rating" ? wholeNumber(needs.at(1)).value() : 0;
}

bool Map::isOpen(int player) const {
    if (!isListed()) return false;
    if (auto before = Stage::find(row.number("after")); before && !before->progress(player).cleared) return false;
    return leastRating() == 0 || userInfo(player, player)->PVP_RATIO >= leastRating();
}

// ---- stages

std::optional<Stage> Stage::find(int code) {
    const Row* row = table("quest-stages").find(std::to_string(code));
    return row ? std::optional(Stage{*row}) : std::nullopt;
}

std::vector<Stage> stagesOf(const Map& map) {
    std::vector<Stage> stages;
    for (auto& row : table("quest-stages"))
        if (row.number("stage") / 100 == map.code()) stages.push_back({row});
    return stages;
}

std::optional<std::string> Stage::rule(std::string_view name) const {
    for (auto& rule : row.words("rules", ','))
        if (rule == name || rule.starts_with(std::string(name) + " ")) return trimmed(rule.substr(name.size()));
    return {};
}

int Stage::ruleNumber(std::string_view name) const { return wholeNumber(rule(name).value_or("0")).value(); }

std::optional<Good> Stage::ticket() const {
    const auto takes = row.words("takes");
    if (takes.empty()) return {};
    return Good{takes[0], wholeNumber(takes.at(1)).value()};
}

std::vector<Mission> Stage::missions() const {
    std::vector<Mission> all;
    for (auto& text : row.words("missions", ';')) {
        const auto sides = split(text, ':');
        const auto task = split(sides.at(0));
        all.push_back({task.at(0), task.size() > 1 ? task[1] : "", Goods(sides.at(1)).at(0)});
    }
    return all;
}

std::string Stage::taskOf(const Mission& mission) const {
    if (mission.kind == "turns") return mission.value + "ターン以内にクリアする";
    if (mission.kind == "whole")
        return std::string(rule("once") ? "" : "コンティニューせず、") + "だれも倒れずにクリアする";
    if (mission.kind == "first") return "コンティニューせずにクリアする";
    if (mission.kind == "catch") return item(target()).name + "を捕獲する";
    if (mission.kind == "hero") return item(mission.value).name + "でクリアする";
    return "クリアする";
}

std::vector<const Row*> Stage::waves() const {
    std::vector<const Row*> rows;
    for (auto& wave : table("quest-waves"))
        if (wave.key == row.key) rows.push_back(&wave);
    return rows;
}

std::string Stage::story(std::string_view ending) const {
    const std::string id = row.key + std::string(ending);
    return world::talk(id).empty() ? "" : id;
}

Progress Stage::progress(int player) const {
    return db()
        .one<Progress>("select cleared, caught, missions from progress where player = ? and stage = ?", player, code())
        .value_or(Progress{});
}

void Stage::keep(int player, const Progress& done) const {
    db().run("replace into progress values (?, ?, ?, ?, ?)", player, code(), done.cleared, done.caught, done.missions);
}

bool Stage::isOpen(int player) const {
    const auto before = Stage::find(code() - 1);
    return map().isOpen(player) && (!before || before->progress(player).cleared);
}

Ref<API_common::talkInfo> talkItem(const std::string& id) {
    auto talk = std::make_shared<API_common::talkInfo>();
    talk->talk_data = Json::parse(world::talk(id)).at("talkData").dump();
    return talk;
}

/// "cleared 100101 100102": he has set out for these, and won; none of their missions counts as met.
static void clear(int player, const std::string& codes) {
    for (auto& code : split(codes)) {
        const Stage stage{table("quest-stages")[code]};
        mark(player, startedMark, stage.code());
        stage.keep(player, {.cleared = true});
    }
}

static const Area area([](Town& town) {
    town.table(
        "progress",
        "player integer, stage integer, cleared integer, caught integer, missions integer, unique (player, stage)");
    town.setUp("cleared", clear);
});

} // namespace town::quest
