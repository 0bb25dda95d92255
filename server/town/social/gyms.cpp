#include "town/social/gyms.hpp"
#include "town/frame/area.hpp"
#include "town/social/boards.hpp"
#include "town/social/gym_association.hpp"
#include "town/social/user_info.hpp"

namespace town {

namespace {

constexpr auto newRequest = "social.new request";

void seat(int player, int gym, bool waits, Time since = now()) {
    db().run("delete from mark where kind = ? and target = ?", newRequest, player);
    db().run("delete from member where player = ?", player);
    db().run("insert into member values (?, ?, ?, ?)", player, gym, waits, since);
}

void logAt(int gym, Time at, const std::string& text) {
    constexpr int kept = 30;
    db().run("insert into gym_log (gym, at, text) values (?, ?, ?)", gym, at, text);
    db().run("delete from gym_log where gym = ?1 and id not in (select id from gym_log where gym = ?1 order by id desc "
             "limit ?2)",
             gym, kept);
}

void foundResidentsGyms() {
    for (auto& gym : table("gyms"))
        db().run("insert into gym values (?, ?, ?, ?, 0)", gym.number("id"), gym["name"], gym["detail"],
                 gym.number("policy"));
    const Time longAgo = founded() - 30 * aDay;
    for (auto& resident : table("folk")) {
        const auto place = resident.words("gym"); // "togiya master"
        if (place.empty()) continue;
        const int who = resident.number("id"), gym = table("gyms")[place[0]].number("id");
        const Time since = longAgo + resident.place * (aDay + 7 * aMinute);
        seat(who, gym, false, since);
        if (place.size() > 1)
            db().run("update gym set master = ? where id = ?", who, gym);
        else
            logAt(gym, since, resident["name"] + "が入門しました");
    }
}

/// An older town has what the table said then.
void rewordResidentsGyms() {
    for (auto& gym : table("gyms"))
        db().run("update gym set detail = ? where id = ? and master in (select id from player where resident != '')",
                 gym["detail"], gym.number("id"));
}

const Area area([](Town& town) {
    town.table("gym", "id integer primary key autoincrement, name text, detail text, policy integer, master integer");
    town.table("member", "player integer unique, gym integer, waiting integer, since time");
    town.table("gym_log", "id integer primary key autoincrement, gym integer, at time, text text");
    town.once("social.gyms", foundResidentsGyms, Turn::Early);
    town.onStart(rewordResidentsGyms);

    // "join ishidan", "found 灯籠組"
    town.setUp("join", [](int player, const std::string& gym) {
        applyTo(table("gyms")[gym].number("id"), player);
        admit(player);
    });
    town.setUp("found", [](int player, const std::string& name) { foundGym(player, name); });
});

} // namespace

std::optional<Gym> findGym(int id) { return db().one<Gym>("select * from gym where id = ?", id); }

int gymOf(int player) { return db().value("select gym from member where player = ? and not waiting", player); }
int awaitedGym(int player) { return db().value("select gym from member where player = ? and waiting", player); }
Time atGymSince(int player) { return db().value<Time>("select since from member where player = ?", player); }

int masterOf(int player) {
    const auto gym = findGym(gymOf(player));
    return gym && gym->master != player ? gym->master : 0;
}

std::vector<int> disciplesOf(int gym) {
    return db().all<int>("select player from member join gym on gym.id = member.gym "
                         "where gym.id = ? and not waiting and player != master order by member.rowid",
                         gym);
}

std::vector<int> applicantsOf(int gym) {
    return db().all<int>("select player from member where gym = ? and waiting order by rowid", gym);
}

bool isFull(int gym) { return disciplesOf(gym).size() + applicantsOf(gym).size() >= mostDisciples; }

int agentPolicy(int player) {
    auto* resident = table("folk").find("id", player);
    return resident ? resident->number("agent") : note(player, "social.agent");
}

Ref<API_common::gymInfo> gymInfo(int viewer, int id) {
    auto info = std::make_shared<API_common::gymInfo>();
    const auto gym = findGym(id);
    if (!gym) return info;
    info->id = id;
    info->name = gym->name;
    info->detail = gym->detail;
    info->policy = gym->policy;
    info->masterInfo = userInfo(viewer, gym->master);
    for (int disciple : disciplesOf(id)) info->discipleInfo.add(userInfo(viewer, disciple));
    for (int applicant : applicantsOf(id)) info->waitingDiscipleInfo.add(userInfo(viewer, applicant));
    if (viewer == gym->master) info->gymNewRequestCount = int(marksOf(viewer, newRequest).size());
    return info;
}

void logInGym(int gym, const std::string& text) { logAt(gym, now(), text); }

int foundGym(int master, const std::string& name) {
    const int gym = db().insert("insert into gym (name, detail, policy, master) values (?, ?, 0, ?)", name,
                                "よろしくお願いします。", master);
    seat(master, gym, false);
    logInGym(gym, nameOf(master) + "がジムを立ち上げました");
    association::gymWasFounded(gym);
    return gym;
}

void disband(int gym) {
    for (int player : db().all<int>("select player from member where gym = ?", gym)) setFree(player);
    clearBoard({BoardKind::Gym, gym});
    db().run("delete from gym_log where gym = ?", gym);
    db().run("delete from gym where id = ?", gym);
}

void applyTo(int gym, int player) {
    seat(player, gym, true);
    mark(findGym(gym)->master, newRequest, player);
    association::hasApplied(player, gym);
}

void admit(int player) {
    const int gym = awaitedGym(player);
    seat(player, gym, false);
    markRead({BoardKind::Gym, gym}, player);
    logInGym(gym, nameOf(player) + "が入門しました");
}

void setFree(int player) {
    if (masterOf(player)) logInGym(gymOf(player), nameOf(player) + "が脱退しました");
    setNote(player, "social.left", db().value("select gym from member where player = ?", player));
    db().run("delete from member where player = ?", player);
    db().run("delete from mark where kind = ? and target = ?", newRequest, player);
    association::isFree(player);
}

void markRequestsSeen(int master) { db().run("delete from mark where player = ? and kind = ?", master, newRequest); }

} // namespace town
