#include "support/somebody.hpp"
#include "support/town_tables.hpp"
#include <cstdlib>

namespace {

std::string rich() {
    std::string all;
    for (auto& row : townRows("goods")) {
        const std::string& kind = row["kind"];
        const bool isSingle = kind == "skin" || kind == "mini";
        if (kind != "bundle" && row[""] != "gem-paid") // those count as gems, too: "own gem 50" would leave more
            all += "own " + row[""] +
                   (isSingle          ? "; "
                    : kind == "money" ? " 90000; "
                    : kind == "pass"  ? " 30; "
                                      : " 99; ");
    }
    for (auto& row : townRows("emblems")) all += "own emblem-" + row[""] + "; ";
    const std::string top = std::to_string(townRows("mastery").size());
    for (auto& row : townRows("heroes")) all += "mastery " + row[""] + " " + top + " 0; ";
    for (auto& row : townRows("growth")) all += "own " + row[""] + "; exp " + row[""] + " 99999; ";
    return all;
}

std::string playing(const std::string& hero) {
    std::string all;
    for (auto& row : townRows("heroes")) all += "own " + row[""] + "; ";
    return all + "note units.hero " + hero + "; ";
}

} // namespace

std::string somebody() {
    const char* named = std::getenv("PLAYER");
    if (!named) return {};
    static const std::string setUps = std::string(named) == "rich" ? rich() : playing(named);
    return setUps;
}
