#include "town/versus/booking.hpp"
#include "town/frame/area.hpp"
#include "town/shop/goods.hpp"
#include "town/social/follows.hpp"
#include "town/social/gym_rewards.hpp"
#include "town/social/user_info.hpp"
#include "town/versus/standings.hpp"
#include <algorithm>

namespace town::versus {

namespace page = API_pvp_endGame;

Stakes stakesOf(const Room& room, Side side) {
    const Seat &own = room.seats[side], &others = room.seats[other(side)];
    const bool isRated = !room.event().isFree();
    return {isRated && others.rating - own.rating >= 100, isRated && own.streak > 0,
            follows(own.player, others.player) && follows(others.player, own.player)};
}

Ref<API_common::userInfo> describeSeat(const Room& room, Side side, int viewer) {
    const Seat& seat = room.seats[side];
    auto info = userInfo(viewer, seat.player);
    const bool isDisciple = seat.isSent || room.event().isForDisciples();
    if (isDisciple || !room.event().isFree()) info->PVP_RATIO = seat.rating;
    if (!isDisciple) return info;
    const Disciple disciple = discipleOf(seat.player);
    info->MASCOT_ID = disciple.id;
    info->USER_NAME = seat.isSent ? room.entrant(side).record.myInfo->USER_NAME : nameOf(disciple);
    return info;
}

Result outcomeFor(const Room& room, Side side) {
    const Result own = room.seats[side].verdict;
    if (own == Result::LOSE && room.seats[other(side)].verdict == Result::LOSE) return Result::BOTH_LOSE;
    return own == Result::NONE ? Result::DRAW : own;
}

int ratingAfter(const Room& room, Side side, Result result, int before) {
    constexpr int floor = 200;
    const int gap = (room.seats[other(side)].rating - room.seats[side].rating) / 10;
    if (result == Result::WIN) return before + std::clamp(120 + gap, 40, 200);
    return result == Result::LOSE && before >= floor ? before - std::clamp(80 - gap, 20, 160) : before;
}

static std::string winsWith(const std::string& hero) { return "versus.wins with " + hero; }

int ladderWinsWith(int player, const std::string& hero) {
    if (!isResident(player)) return note(player, winsWith(hero));
    return artOf(currentDeck(player).hero()) == hero ? scoreOf(player).won : 0;
}

int nearbyMedalsToday(int player) { return tallyOf(player, "nearby-medal").today; }

static std::string metNearby(int opponent) { return fmt::format("versus.nearby {}", opponent); }

bool bringsNearbyMedal(int player, int opponent) {
    return nearbyMedalsToday(player) < mostNearbyMedals && note(player, metNearby(opponent)) != dayOf();
}

namespace {

/// One seat's booking, and the page that tells of it.
class Books {
public:
    Books(const Room& room, Side side, Result result)
        : _room(room), _side(side), _event(room.event()), _player(room.seats[side].player), _result(result),
          _isWon(result == Result::WIN) {}

    page::result write() {
        describeBattle();
        rate();
        if (!_event.isFree()) reward();
        if (_room.aimedAt) giveMedals();
        count();
        const int exp = _event.row().number("exp");
        town::book(_player, _room.entrant(_side).deck, {Booking::Versus, _isWon, _isWon ? exp : exp / 3});
        return _page;
    }

private:
    void describeBattle() {
        using enum page::PvPDiv;
        _page.pvpDiv = _event.isFree() ? FreeBattle : isOfficial() ? OfficialGame : Tournament;
        _page.dalvoraName = _event.name();
        _page.replayId = _room.id;
        _page.battleUserInfo = describeSeat(_room, other(_side), _player);
        _page.isMaxFollow = int(followedBy(_player).size()) >= mostFollowed;
        if (!_event.isForDisciples()) return;
        _page.mascotId = _page.battleUserInfo->MASCOT_ID;
        _page.mascotName = _page.battleUserInfo->USER_NAME;
        _page.displayDisabledDiv = 1;
    }

    int after(int rating) const { return ratingAfter(_room, _side, _result, rating); }

    bool isOfficial() const { return _event.kind() == Event::Kind::OFFICIAL_BATTLE; }

    void rate() {
        // One that he left before the season ended counts there, though he comes back in a later one.
        Standing standing = standingOf(_player, _event, seasonOf(_room.since));
        auto& award = made(_page.awardInfo);
        award.beforeRaing = _event.isFree() ? ratingOf(_player) : standing.rating;
        award.afterRating = _event.isFree() ? award.beforeRaing : standing.rating = after(standing.rating);
        ++standing.fought;
        standing.won += _isWon;
        standing.lost += _result == Result::LOSE;
        standing.streak = _page.winningStreakNum = _isWon ? standing.streak + 1 : 0;
        standing.save();
        if (isOfficial())
            describeRank(made(_page.rankInfo), rankOf(award.beforeRaing), standing);
        else if (!_event.isFree())
            describeMedal(made(_page.tournamentInfo));
    }

    static Ref<page::RankInfo> rankInfo(const Row& rank) {
        const Row* next = table("versus-ranks").atPlace(rank.place + 1);
        return std::make_shared<page::RankInfo>(rank["picture"], next ? (*next)["name"] : "", rank.number("from"),
                                                next ? next->number("from") : 0);
    }

    void describeRank(page::OfficialGameRankInfo& to, const Row& before, const Standing& standing) const {
        using enum page::RankChange;
        const Row& after = rankOf(standing.rating);
        to.beforeRankInfo = rankInfo(before);
        to.afterRankInfo = rankInfo(after);
        to.rankChangeState = after.place == before.place ? SameRank : after.place > before.place ? RankUp : RankDown;
        to.otherText = filled(words("rank-other"), standing.won, standing.lost, placeOf(_player, _event));
        to.helpText = after["help"];
    }

    /// Gold is for the best eighth of those who take part, silver for a third, bronze for two.
    void describeMedal(page::TournamentInfo& to) const {
        const int place = placeOf(_player, _event);
        const int field =
            int(std::ranges::count_if(table("folk"), [&](const Row& row) { return takesPart(row, _event); }));
        to.tournamntFilePath = _event.row()["symbol"];
        to.medalRankName = words(place <= std::max(field / 8, 1) ? "medal-1"
                                 : place <= field / 3            ? "medal-2"
                                 : place <= field * 2 / 3        ? "medal-3"
                                                                 : "medal-4");
        to.medalRankUpdateTimeText = filled(words("medal-time"), dateText(now(), "MM/dd HH:mm"));
        to.otherText = words("medal-other");
    }

    static const Row& gradeAt(int stars) { return table("versus-grades").reached("from", stars); }

    static Ref<page::GradeInfo> gradeInfo(const Row& grade) {
        const Row* next = table("versus-grades").atPlace(grade.place + 1);
        return std::make_shared<page::GradeInfo>(grade["name"], grade.number("from"),
                                                 (next ? *next : grade).number("from"));
    }

    int giveStars(page::AwardInfo& award) {
        const Stakes stakes = stakesOf(_room, _side);
        award.isWinOnTheCase = stakes.isUpset && _isWon;
        award.isSuccession = stakes.isStreak && _isWon;
        award.isMirvekBattle = stakes.isAmongFriends;
        const int stars = (_isWon ? 20 : 5) + 10 * (award.isWinOnTheCase + award.isSuccession + award.isMirvekBattle);
        give(_player, Good{"star", stars});
        return stars;
    }

    void reward() {
        auto& award = *_page.awardInfo;
        award.beforeVm = starsEarned(_player);
        // What doesn't fit comes as a present, and counts all the same.
        const bool isPaid =
            tallyOf(_player, "ranked-win").today < winsWithStars && tallyOf(_player, "versus").today < battlesWithStars;
        award.afterVm = award.beforeVm + (isPaid ? giveStars(award) : 0);
        if (_isWon) tally(_player, "ranked-win");
        award.beforeGradeInfo = gradeInfo(gradeAt(award.beforeVm));
        award.afterGradeInfo = gradeInfo(gradeAt(award.afterVm));
        award.isMaxGrade = gradeAt(award.afterVm).place == int(table("versus-grades").size());

        const Goods prize = _event.row()["award"];
        if (!_isWon || prize.empty()) return;
        give(_player, prize, "対戦の賞品");
        const Item& shown = item(prize.front().word);
        made(award.awardItemInfo) = {shown.path, shown.name, prize.front().amount};
    }

    void giveMedals() {
        const int opponent = _room.seats[other(_side)].player;
        if (!bringsNearbyMedal(_player, opponent)) return;
        const Good medals{"medal-versus", std::min(_isWon ? 2 : 1, mostNearbyMedals - nearbyMedalsToday(_player))};
        give(_player, medals);
        tally(_player, "nearby-medal", medals.amount);
        setNote(_player, metNearby(opponent), dayOf());
        describe(made(_page.nearbyBattleRewardItemInfo), medals);
    }

    void count() {
        if (_result != Result::DRAW) tally(_player, _isWon ? "win" : "loss");
        tally(_player, _event.isFree() ? "free-battle" : "versus");
        if (_room.aimedAt) tally(_player, "nearby");
        if (_isWon && isOfficial()) {
            const std::string hero = artOf(_room.entrant(_side).deck.hero());
            setNote(_player, winsWith(hero), ladderWinsWith(_player, hero) + 1);
            tellOfOfficialWin(_player);
        }
        if (_event.isForDisciples()) countForDisciple();
    }

    /// The day's first wins bring him a few stars.
    void countForDisciple() {
        constexpr int winsPaid = 3, starsForAWin = 5;
        tally(_player, "disciple-battle");
        const bool isPaid = _isWon && tallyOf(_player, "disciple-win").today < winsPaid;
        if (_isWon) tally(_player, "disciple-win");
        countDiscipleBattle(_player, _isWon, _result == Result::LOSE, after(discipleOf(_player).rating),
                            isPaid ? starsForAWin : 0);
    }

    const Room& _room;
    const Side _side;
    const Event _event;
    const int _player;
    const Result _result;
    const bool _isWon;
    page::result _page;
};

} // namespace

void book(Room& room, Side side, Result result) {
    Seat& seat = room.seats[side];
    if (seat.booked != Result::NONE || room.cause == Room::Cause::Invalid) return;
    seat.booked = result;
    // The key refuses a second booking, whatever leads to it.
    db().run("insert into result values (?, ?, ?)", room.id, side, toText(Books(room, side, result).write()));
}

page::result resultOf(const Room& room, Side side) {
    const auto text = db().one<std::string>("select page from result where room = ? and side = ?", room.id, side);
    return text ? fromText<page::result>(*text) : page::result{};
}

static const Area area([](Town& town) {
    town.table("result", "room integer, side integer, page text, primary key (room, side)");
});

} // namespace town::versus
