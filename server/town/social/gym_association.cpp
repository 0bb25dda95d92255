#include "town/social/gym_association.hpp"
#include "town/frame/area.hpp"
#include "town/social/boards.hpp"
#include "town/social/follows.hpp"
#include "town/social/gyms.hpp"
#include "town/social/user_info.hpp"

namespace town::association {

namespace {

// A deed's `about` is the gym.
constexpr auto judging = "social.judge", lapsing = "social.lapse", applying = "social.apply", placing = "social.agent",
               rounds = "social.rounds";

/// On gyms where he or the master has ended his stay or his request by hand.
constexpr auto partedMark = "social.parted";

constexpr Time requestLasts = 72 * anHour;
constexpr std::size_t mostForAgents = 5; ///< disciples of a gym that an agent still sends somebody to

/// By a gym's policy.
constexpr struct {
    bool approves;
    int absentDays;
} managements[] = {{false, 0}, {true, 18}, {true, 9}, {false, 3}};

/// By a player's.
constexpr struct {
    int lowestPolicy, highestPolicy, staysDays;
} agents[] = {{0, 0, 0}, {1, 2, 3}, {2, 2, 18}, {3, 3, 36}};

/// He tries every gym that lets all in, for as long as his agent leaves him.
int wanderer() { return residentId("kurou"); }

bool belongsNowhere(int player) { return !gymOf(player) && !awaitedGym(player); }

/// The row of a residents' gym. A player's may have an id that a newer table gives to one.
const Row* residentsGym(int gym) {
    const auto found = findGym(gym);
    return found && !hasRegistered(found->master) ? table("gyms").find("id", gym) : nullptr;
}

/// How long a request waits for its verdict. None: until a player gives it, or for good.
std::optional<Time> timeToJudge(int gym) {
    if (auto* row = residentsGym(gym)) {
        const auto takes = row->words("takes"); // "won-3 5"
        return takes.empty() ? std::optional<Time>() : wholeNumber(takes[1]).value() * aMinute;
    }
    return managements[findGym(gym)->policy].approves ? aMinute : std::optional<Time>();
}

void planVerdict(int player, int gym) {
    if (auto wait = timeToJudge(gym)) plan({now() + *wait, findGym(gym)->master, judging, player, gym});
}

bool isWelcome(int player, const Row& gym) {
    const std::string rule = gym.words("takes")[0], wins = "won-";
    return !rule.starts_with(wins) || userInfo(player, player)->WIN_COUNT >= wholeNumber(rule.substr(wins.size()));
}

void judgeAsResident(const Row& gym, const Deed& deed) {
    const bool welcome = isWelcome(deed.player, gym);
    welcome ? admit(deed.player) : setFree(deed.player);
    if (welcome && !mark(deed.player, "social.welcomed", deed.about)) return; // an agent brings him again and again
    const std::string words = replaced(gym[welcome ? "welcome" : "refusal"], "{name}", nameOf(deed.player));
    if (words.empty() || hasBlocked(deed.player, deed.who)) return;
    pin(welcome ? Board{BoardKind::Gym, deed.about} : Board{BoardKind::User, deed.player}, deed.who, words);
}

/// A request that was withdrawn and made anew has deeds of its own.
bool hasWaited(const Deed& deed, Time span) {
    return awaitedGym(deed.player) == deed.about && atGymSince(deed.player) + span <= now();
}

void judge(const Deed& deed) {
    const auto wait = findGym(deed.about) ? timeToJudge(deed.about) : std::nullopt;
    if (!wait || !hasWaited(deed, *wait)) return;
    if (auto* row = residentsGym(deed.about))
        judgeAsResident(*row, deed);
    else
        admit(deed.player);
}

/// Those that suit his agent, but none that somebody has had him leave. Where he was last comes last. An agent that has
/// none left is off.
std::vector<int> gymsFor(int player) {
    const auto& agent = agents[agentPolicy(player)];
    const auto gyms =
        db().all<int>("select id from gym where policy between ? and ? and id not in "
                      "(select target from mark where player = ? and kind = ?) order by id = ?, id",
                      agent.lowestPolicy, agent.highestPolicy, player, partedMark, note(player, "social.left"));
    if (gyms.empty()) setNote(player, "social.agent", 0);
    return gyms;
}

/// To the first one that he hasn't tried, or that lets him in; where he was last only on a new day.
void place(int player, bool isNewDay) {
    if (!agentPolicy(player) || !belongsNowhere(player)) return;
    auto letsIn = [&](int gym) {
        auto* row = residentsGym(gym);
        return timeToJudge(gym) && (!row || isWelcome(player, *row)); // else nobody answers
    };
    for (int gym : gymsFor(player)) {
        if (disciplesOf(gym).size() > mostForAgents || isFull(gym)) continue;
        if (gym == note(player, "social.left") && !isNewDay) continue;
        if (mark(player, "social.tried", gym) || letsIn(gym)) return applyTo(gym, player);
    }
}

bool mustGo(int player, const Gym& gym) {
    const Time since = atGymSince(player);
    const bool real = !isResident(player);
    if (const int days = managements[gym.policy].absentDays; real && days)
        if (std::max(findPlayer(player)->seen, since) + days * aDay <= now()) return true;
    const int days = agents[agentPolicy(player)].staysDays;
    return (real || player == wanderer()) && days && since + days * aDay <= now();
}

/// As each day begins.
void makeRounds() {
    for (auto& gym : db().all<Gym>("select * from gym"))
        for (int disciple : disciplesOf(gym.id))
            if (mustGo(disciple, gym)) setFree(disciple);
    plan({endOfDay(), theTown, rounds});
}

const Area area([](Town& town) {
    town.once("social.rounds", [] { plan({endOfDay(), theTown, rounds}); });
    town.onDeed(rounds, [](auto&) { makeRounds(); });
    town.onDeed(judging, judge);
    town.onDeed(placing, [](const Deed& deed) { place(deed.player, false); });
    town.onNewDay([](int player, int) { place(player, true); });
    town.onDeed(lapsing, [](const Deed& deed) {
        if (hasWaited(deed, requestLasts)) setFree(deed.player);
    });
    town.onDeed(applying, [](const Deed& deed) {
        if (findGym(deed.about) && !isFull(deed.about) && belongsNowhere(deed.who)) applyTo(deed.about, deed.who);
    });
});

} // namespace

void gymWasFounded(int gym) {
    for (auto [who, minutes] : {std::pair{residentId("kota"), 2}, {residentId("suzu"), 10}, {residentId("hora"), 30}})
        plan({now() + minutes * aMinute, who, applying, 0, gym});
}

void policyWasSet(int gym) {
    if (!managements[findGym(gym)->policy].approves) return;
    for (int applicant : applicantsOf(gym)) planVerdict(applicant, gym);
    if (mark(wanderer(), "social.tried", gym)) plan({now() + aMinute, wanderer(), applying, 0, gym});
}

void hasApplied(int player, int gym) {
    unmark(player, partedMark, gym);
    planVerdict(player, gym);
    plan({now() + requestLasts, theTown, lapsing, player, gym});
}

void hasParted(int player, int gym) { mark(player, partedMark, gym); }

void agentWasSet(int player) {
    db().run("delete from mark where player = ? and kind = ?", player, partedMark);
    isFree(player);
}

void isFree(int player) {
    if (!isResident(player) && agentPolicy(player) && !gymsFor(player).empty())
        plan({now() + aMinute, theTown, placing, player});
}

} // namespace town::association
