#include "views/units/locks/unit_get_plan.hpp"
#include "core/util/sent_date.hpp"
#include "engine/io/clock.hpp"
#include <algorithm>
#include <cmath>

namespace {

constexpr double aDay = 86400;

/// All dates are of the server's zone, whichever that is: they are only compared with each other.
struct Chance {
    explicit Chance(const API_common::obtainMeansDetailInfo& detail)
        : text(detail.TEXT), order(detail.MEANS_ORDER), start(sentDate(detail.START_DATE)),
          end(sentDate(detail.END_DATE)) {}

    int day(double now) const {
        return start ? std::max(0, int(std::floor(start->utcTime() / aDay) - std::floor(now / aDay))) : 0;
    }

    /// When it next changes; what never does comes first.
    double nextChange(double now) const {
        return start && start->utcTime() >= now ? start->utcTime() : end ? end->utcTime() : 0;
    }

    std::string timeNote(double now) const {
        constexpr std::string_view dated = "M/d H:mm";
        if (!start) return end ? "【～" + end->text("H:mm") + "】" : "";
        const double ahead = start->utcTime() - now;
        const std::string from = ahead >= 0 ? start->text(dated) : "",
                          to = end && ahead <= aDay ? end->text(dated) : "";
        return from.empty() && to.empty() ? "" : "【" + from + "～" + to + "】";
    }

    std::string text;
    int order;
    std::optional<engine::Date> start, end;
};

std::string textOfDay(std::vector<Chance> chances, double now) {
    std::ranges::stable_sort(chances, {},
                             [now](auto& chance) { return std::pair(chance.order, chance.nextChange(now)); });
    std::vector<std::string> lines;
    std::string text;
    for (auto& chance : chances) {
        const std::string line = chance.text + " " + chance.timeNote(now);
        if (std::ranges::count(lines, line)) continue;
        text += lines.empty() ? line : "\n" + line;
        lines.push_back(line);
    }
    return text;
}

} // namespace

std::map<int, std::string> planByDay(const API_chara_getObtainPlan::result& plan,
                                     const std::function<bool(int)>& isShown) {
    const double now = sentDate(plan.current_date).value_or(engine::localDate()).utcTime();
    std::map<int, std::vector<Chance>> days;
    for (auto& unit : plan.obtainMeansList) {
        if (!isShown(unit->ITEM_CODE)) continue;
        for (auto& means : unit->obtainMeansList)
            for (auto& detail : means->obtainMeansDetailList) {
                const Chance chance(*detail);
                days[chance.day(now)].push_back(chance);
            }
    }
    std::map<int, std::string> texts;
    for (auto& [day, chances] : days) texts[day] = textOfDay(std::move(chances), now);
    return texts;
}
