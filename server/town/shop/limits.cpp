#include "town/shop/limits.hpp"
#include "town/frame/area.hpp"

namespace town {

static int periodOf(Per per) { return per == Per::Week ? weekOf() : 0; }

int timesDone(int player, std::string_view what, Per per) {
    return db().value("select times from done where player = ? and what = ? and period = ?", player, what,
                      periodOf(per));
}

void countDone(int player, std::string_view what, Per per) {
    db().run("replace into done values (?, ?, ?, ?)", player, what, periodOf(per), timesDone(player, what, per) + 1);
}

static const Area area([](Town& town) {
    town.table("done", "player integer, what text, period integer, times integer, primary key (player, what)");
});

} // namespace town
