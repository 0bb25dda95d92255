#include "town/social/neighbours.hpp"
#include "town/frame/area.hpp"
#include "town/social/boards.hpp"
#include "town/social/follows.hpp"
#include "town/social/user_info.hpp"

namespace town::neighbours {

namespace {

constexpr auto following = "social.follow", answering = "social.answer", liking = "social.blossom";

void soon(int who, const char* what, int player, int about = 0) { plan({now() + aMinute, who, what, player, about}); }

/// That column of folk-words.tsv goes on the player's board.
void say(int who, const char* column, int player) {
    const std::string& words = table("folk-words")[findPlayer(who)->resident][column];
    if (!words.empty() && !hasBlocked(player, who))
        pin({BoardKind::User, player}, who, replaced(words, "{name}", nameOf(player)));
}

void followHim(const Deed& deed) {
    if (follow(deed.who, deed.player)) return;
    if (firstTime(deed.player, fmt::format("social.hello {}", deed.who))) say(deed.who, "hello", deed.player);
}

void answerHim(const Deed& deed) {
    const auto key = fmt::format("social.answered {}", deed.who);
    if (note(deed.player, key) == dayOf()) return;
    setNote(deed.player, key, dayOf());
    say(deed.who, "answer", deed.player);
}

void noticeNewcomer(int player) {
    for (auto& resident : table("folk"))
        if (resident["follows"] == "first") soon(resident.number("id"), following, player);
}

const Area area([](Town& town) {
    town.onRegistration(noticeNewcomer);
    town.onDeed(following, followHim);
    town.onDeed(answering, answerHim);
    town.onDeed(liking, [](const Deed& deed) { setBlossom(deed.who, deed.about, true); });
});

} // namespace

void wasFollowed(int who, int player) {
    auto* resident = table("folk").find("id", who);
    if (!resident) return;
    const std::string& habit = (*resident)["follows"];
    if (habit == "back" || habit == "first" || (habit == "won" && userInfo(player, player)->WIN_COUNT > 0))
        soon(who, following, player);
}

void wasBlocked(int who, int player) {
    db().run("delete from deed where who = ? and player = ? and what in (?, ?, ?)", who, player, following, answering,
             liking);
}

void wasWrittenTo(int who, int player) {
    if (isResident(who)) soon(who, answering, player);
}

void readWorldPost(int post, int player) {
    int left = 3;
    for (int follower : followersOf(player))
        if (isResident(follower) && left-- > 0) soon(follower, liking, player, post);
}

void heardOfWin(int player) {
    for (auto& resident : table("folk"))
        if (const int who = resident.number("id"); resident["follows"] == "won")
            if (follows(player, who) && !follows(who, player)) soon(who, following, player);
}

} // namespace town::neighbours
