// The makers' war: gyms take points from each other by breaking their dojos.
#include "town/maker/war.hpp"
#include "core/records/maker.hpp"
#include "town/shop/goods.hpp"
#include "town/social/gym_rewards.hpp"
#include "town/social/gyms.hpp"
#include <algorithm>

namespace town::maker {

namespace {

constexpr int firstId = 5001, firstPoints = 1000, highestLevel = 7;
constexpr std::size_t targetsShown = 3, mostPins = 2;
constexpr Time renewalWait = aMinute;
constexpr std::string_view triedDojo = "maker.dojo tried", clearedDojo = "maker.dojo cleared", pinned = "maker.pinned";
constexpr std::string_view targetsNote = "maker.targets", renewedNote = "maker.renewed";

std::string brokenNote(int gym) { return fmt::format("maker.broke {}", gym); }

/// By their ids.
std::vector<Dojo> allDojos() {
    auto dojos = db().all<Dojo>("select * from dojo order by id");
    std::erase_if(dojos, [](auto& dojo) { return !findGym(dojo.gym); });
    return dojos;
}

/// Does his clear count for its level?
bool defends(int member, const Dojo& dojo) {
    return isMaster(member) || isResident(member) || isMarked(member, clearedDojo, dojo.id);
}

void setWarStage(const Call& call, API_gym_setWarStage::result& to) {
    const auto stage = Stage::find(call.number("stage_code"));
    if (!isMaster(call.player)) refuse(to.ErrorInfo, "道場を設定できるのは、ジムのマスターだけです。");
    if (!stage || stage->author != call.player || stage->status == Status::NO_CLEAR)
        refuse(to.ErrorInfo, "クリアしていないステージは、道場にできません。");
    const int gym = gymOf(call.player);
    Dojo::set(gym, *stage);
    if (!warPointsOf(gym)) setWarPoints(gym, firstPoints);
    made(to.ErrorInfo);
}

// ---- whom to attack

/// Other gyms' dojos that he has pinned, or hasn't.
std::vector<int> othersDojos(int player, bool isPinned) {
    std::vector<int> ids;
    for (auto& dojo : allDojos())
        if (dojo.gym != gymOf(player) && isMarked(player, pinned, dojo.id) == isPinned) ids.push_back(dojo.id);
    return ids;
}

Time waitForRenewal(int player) {
    return std::max<Time>(std::min(note<Time>(player, renewedNote), now()) + renewalWait - now(), 0);
}

/// His pins, and then his selection: the same as before, or the next ones round and round.
std::vector<int> targetsOf(int player, bool renews) {
    std::vector<int> targets = othersDojos(player, true), free = othersDojos(player, false);
    std::vector<int> selection = note<std::vector<int>>(player, targetsNote);
    if (!selection.empty()) std::ranges::rotate(free, std::ranges::upper_bound(free, selection.back()));
    if (renews && waitForRenewal(player) == 0) {
        selection.clear();
        setNote(player, renewedNote, now());
    }
    std::erase_if(selection, [&](int id) { return !std::ranges::count(free, id); });
    for (int id : free)
        if (!std::ranges::count(selection, id)) selection.push_back(id);
    selection.resize(std::min(selection.size(), targetsShown - std::min(targets.size(), targetsShown)));
    setNote(player, targetsNote, selection);
    targets.insert(targets.end(), selection.begin(), selection.end());
    return targets;
}

void getWarStageList(const Call& call, API_maker_getWarStageList::result& to) {
    using enum API_maker_getWarStageList::ListType;
    const int player = call.player, type = call.number("list_type", -1);
    const auto own = Dojo::of(gymOf(player));
    if (!own) refuse(to.errorCode);

    std::vector<int> ids;
    if (type == ATTACK) ids = targetsOf(player, call.number("is_force") == 1);
    if (type == SEARCH && call.number("war_stage_id") != own->id) ids = {call.number("war_stage_id")};
    if (type == DEFENSE) ids = {own->id};
    for (int id : ids) {
        const auto dojo = Dojo::find(id);
        if (!dojo) continue;
        auto& card = to.stageList.add();
        showOnCard(card, Design::withId(dojo->design), dojo->author);
        dojo->show(card, player);
        card.CHALLENGER_COUNT = dojo->tried + marksOn(id, triedDojo, dojo->author);
        card.WINNER_COUNT = dojo->cleared + marksOn(id, clearedDojo, dojo->author);
        card.DEFENSE_COUNT = dojo->defended;
        card.CHALLENGER_FLG = isMarked(player, triedDojo, id);
        card.WINNER_FLG = isMarked(player, clearedDojo, id);
        card.DEFENSE_FLG = id == own->id && defends(player, *dojo);
        card.FAVORITE_FLG = isMarked(player, pinned, id);
    }
    const auto points = warPointsOf(own->gym).value_or(WarPoints{});
    to.warPoint = points.points;
    to.bestWarPoint = points.best;
    to.remainingSeconds = int(waitForRenewal(player));
}

// ---- each day

void refillResidentsGyms() {
    if (note(theTown, "maker.refilled") == dayOf()) return;
    setNote(theTown, "maker.refilled", dayOf());
    for (auto& row : table("maker-stages")) {
        const auto dojo = Dojo::of(gymOf(residentId(row["author"])));
        if (dojo && dojo->points() < row.number("dojo")) setWarPoints(dojo->gym, row.number("dojo"));
    }
}

/// The residents' masters take turns at a player's dojo: two fail, the third robs it.
void bookRaids(int master, int days) {
    constexpr int mostDays = 3;
    const auto dojo = Dojo::of(gymOf(master));
    if (!dojo || !isMaster(master)) return;
    auto raiders = allDojos();
    std::erase_if(raiders, [&](auto& other) { return other.gym == dojo->gym || !isResident(other.author); });
    for (int day = 0; day < std::min(days, mostDays) && !raiders.empty(); ++day) {
        const int raids = note(master, "maker.raids");
        setNote(master, "maker.raids", raids + 1);
        const Dojo& home = raiders[raids % raiders.size()];
        dojo->noteTry(home.author);
        dojo->book(home.author, home.gym, raids % 3 == 2);
    }
}

const Area area([](Town& town) {
    town.table("dojo", "id integer primary key, gym integer unique, author integer, source integer, design integer, "
                       "tried integer, cleared integer, defended integer");
    town.on<API_gym_setWarStage::result>(setWarStage);
    town.on<API_maker_getWarStageList::result>(getWarStageList);
    town.onNewDay([](int player, int passed) {
        refillResidentsGyms();
        bookRaids(player, passed);
    });
});

} // namespace

std::optional<Dojo> Dojo::find(int id) {
    const auto dojo = db().one<Dojo>("select * from dojo where id = ?", id);
    return dojo && findGym(dojo->gym) ? dojo : std::nullopt;
}

std::optional<Dojo> Dojo::of(int gym) { return find(db().value("select id from dojo where gym = ?", gym)); }

void Dojo::set(int gym, const Stage& stage, int tried, int cleared) {
    if (const auto before = of(gym))
        for (auto kind : {triedDojo, clearedDojo, pinned})
            db().run("delete from mark where kind = ? and target = ?", kind, before->id);
    db().run("replace into dojo values (?, ?, ?, ?, ?, ?, ?, ?)", nextNumber("maker.dojo", firstId), gym, stage.author,
             stage.code, stage.design, tried, cleared, tried - cleared);
}

int Dojo::level() const {
    const auto disciples = std::ranges::count_if(disciplesOf(gym), [&](int member) { return defends(member, *this); });
    return std::min(1 + int(disciples), highestLevel);
}

int Dojo::points() const { return warPointsOf(gym).value_or(WarPoints{}).points; }
int Dojo::stake() const { return int(std::int64_t(points()) * lossRate() / 100); }

bool Dojo::isOpenTo(int player) const {
    return gymOf(player) == gym || (of(gymOf(player)) && note(player, brokenNote(gym)) != dayOf());
}

void Dojo::noteTry(int player) const { mark(player, triedDojo, id); }

int Dojo::book(int player, int hisGym, bool won) const {
    if (gymOf(player) != hisGym) return 0;
    if (won) mark(player, clearedDojo, id);
    if (hisGym == gym) return 0;

    const std::string name = nameOf(player), gymName = findGym(gym)->name;
    if (!won) {
        db().run("update dojo set defended = defended + 1 where id = ?", id);
        logInGym(gym, fmt::format("{}の道場破りを防ぎました", name));
        logInGym(hisGym, fmt::format("{}が{}の道場に敗れました", name, gymName));
        return 0;
    }
    const int taken = stake();
    setNote(player, brokenNote(gym), dayOf());
    logInGym(gym, fmt::format("{}に道場を破られ、{}Pt奪われました", name, taken));
    logInGym(hisGym, fmt::format("{}が{}の道場を破り、{}Pt獲得しました", name, gymName, taken));
    setWarPoints(gym, points() - taken);
    setWarPoints(hisGym, warPointsOf(hisGym).value_or(WarPoints{}).points + taken);
    if (!isResident(player)) {
        send(player, "stage", {.goods = Good{"medal-gym"}});
        sendWarRewards(player);
    }
    return taken;
}

bool isMaster(int player) { return gymOf(player) && !masterOf(player); }

void pinDojo(int player, int dojo, bool isPinned, int& errorCode) {
    if (!isPinned) return (void)unmark(player, pinned, dojo);
    const auto found = Dojo::find(dojo);
    if (!found || found->gym == gymOf(player)) refuse(errorCode, ERROR_STAGE_DELETE);
    mark(player, pinned, dojo);
    if (othersDojos(player, true).size() > mostPins) refuse(errorCode, ERROR_MAX_LIMIT_FAVORIT);
}

} // namespace town::maker
