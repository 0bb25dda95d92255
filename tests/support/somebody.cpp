#include "support/somebody.hpp"
#include "support/town_tables.hpp"
#include <cstdlib>
#include <fmt/format.h>

namespace {

std::string rich() {
    std::string all;
    for (auto& row : townRows("goods")) {
        const std::string& kind = row["kind"];
        if (kind == "bundle" || row[""] == "gem-paid") continue; // "own gem 50" wouldn't take the latter away
        const int amount = kind == "money" ? 90'000 : kind == "skin" || kind == "mini" ? 1 : 30;
        all += fmt::format("own {} {}; ", row[""], amount);
    }
    for (auto& row : townRows("emblems")) all += fmt::format("own emblem-{}; ", row[""]);
    for (auto& row : townRows("heroes")) all += fmt::format("mastery {} {} 0; ", row[""], townRows("mastery").size());
    for (auto& row : townRows("growth")) all += fmt::format("own {0}; exp {0} 99999; ", row[""]);
    return all;
}

std::string playing(const std::string& hero) {
    std::string all;
    for (auto& row : townRows("heroes")) all += fmt::format("own {}; ", row[""]);
    return all + fmt::format("note units.hero {}; ", hero);
}

} // namespace

std::string somebody() {
    const char* named = std::getenv("PLAYER");
    if (!named) return {};
    static const std::string setUps = std::string(named) == "rich" ? rich() : playing(named);
    return setUps;
}
