// What a list of 1,000 units costs against one of 40, on the real page and outside the graphics card's driver.
// Run it in the project's folder.
#include "engine/ui/scroll_view.hpp"
#include "features/formation/formation_info.hpp"
#include "support/home.hpp"
#include "support/unit_pages.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "views/units/sort/sort_info.hpp"
#include "without_gl.hpp"
#include <cstdio>
#include <ctime>

namespace {

/// In milliseconds of this thread. The quickest run counts: whatever else the machine does only slows it.
template <class F> double quickest(F work) {
    auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
    };
    double best = INFINITY;
    for (int run = 0; run < 40; ++run) {
        const double from = now();
        work();
        best = std::min(best, now() - from);
    }
    return best;
}

/// Up and down over its last 40 units, where a search from the beginning would cost most.
double scrollFrame(Player& player, int units) {
    constexpr int perRow = 5, steps = 14;
    constexpr float rowHeight = 160, step = 38;
    auto* list = currentPages().CurrentPage()->object()->belowActive<UIListView>();
    auto* view = list->ScrollViewObject()->get<UIScrollView>();
    view->moveBy({0, (units - 40) / perRow * rowHeight});
    const double all = quickest([&] {
        for (float way : {step, -step})
            for (int i = 0; i < steps; ++i) {
                view->moveBy({0, way});
                player.screen.step(1 / 30.);
                if (player.screen.canvas.update()) player.screen.canvas.draw();
            }
    });
    return all / (2 * steps);
}

/// The dearest of what the sort dialog can ask.
double sortAndFilter(const FormationInfo& formation) {
    const SortInfo asked[] = {
        {.key = SortInfo::COST},
        {.key = SortInfo::SPD, .isAscend = false, .filterAttr = {true, false, true}},
        {.key = SortInfo::HP, .searchText = "敵 ダメージ"},
    };
    double dearest = 0;
    for (auto& sort : asked)
        dearest = std::max(dearest, quickest([&] {
                               GetSortCreatureList(sort, formation.ServantDataList,
                                                   formation.PartyDataList[0]->heroParam().get());
                           }));
    return dearest;
}

struct Costs {
    double frame, sort;
};

Costs measure(int units) {
    Player player;
    if (!player.goesHome("servants " + std::to_string(units))) throw std::runtime_error("he didn't get home");
    knowsTheTown(player);
    if (!goesBy(player, "btFormation", "UIPageFormation_Main") ||
        !goesBy(player, "btToFormation", "UIPageFormation_PartyConstraction") ||
        !goesBy(player, "btHenkou", "UIPageFormation_SetUnit"))
        throw std::runtime_error("he didn't get to the list, but to " + player.page());
    const auto formation = currentPages().Stack().get<FormationInfo>();
    if (std::ssize(formation->ServantDataList) != units) throw std::runtime_error("not all units came");
    player.plays(2); // the sparks of his last tap
    withoutGl();
    return {scrollFrame(player, units), sortAndFilter(*formation)};
}

bool says(const char* what, double value, double limit) {
    std::printf("%s: %.2f, at most %.2f: %s\n", what, value, limit, value <= limit ? "holds" : "FAILS");
    return value <= limit;
}

} // namespace

int main() {
    const Costs few = measure(40), many = measure(1000);
    std::printf("a frame of scrolling: %.3f ms with 40 units, %.3f ms with 1,000\n", few.frame, many.frame);
    const bool scrolls = says("the one against the other", many.frame / few.frame, 1.2);
    const bool sorts = says("sorting and filtering 1,000, in ms", many.sort, std::max(10 * few.frame, 5.0));
    return scrolls && sorts ? 0 : 1;
}
