#pragma once
#include "battles.hpp"
#include "town/frame/area.hpp"
#include "town/frame/hall.hpp"
#include "town/shop/goods.hpp"
#include <random>

/// How somebody plays.
struct Habits {
    Mind mind = usual;
    int minutes = 30; ///< of an evening
    bool buysPass = false;
    /// He founds a gym, spends his versus tickets, and does the secret missions.
    bool doesAll = false;
};

/// Somebody who plays in the town for some evenings, without a page: he does what a player would, through the same
/// endpoints. He tells what happens, a line for each fact:
///
///     stage CODE DAY won|lost          an attempt
///     ladder DAY RATING won|lost       a ranked battle, and his rating before it
///     day N SERVANTS GROWN …           at the end of an evening: see its last lines
///     trial CODE won|lost              a stage with the deck of his first evening
///     flow GOOD IN|OUT AMOUNT WHY      over all his days
class Newcomer {
public:
    Newcomer(town::Hall&, const Habits&, int seed);

    void playEvening();
    /// Each stage so often, as if he had come there with what he has now. Nothing of it stays.
    void tryStages(int times);
    void tellFlow() const;

private:
    /// What happens between the pages, in a visit of the town.
    template <class F> auto visit(F act) {
        town::Hall::Visit visit(_hall);
        if constexpr (std::is_void_v<decltype(act())>) {
            act();
            visit.keep();
        } else {
            auto result = act();
            visit.keep();
            return result;
        }
    }
    template <class R> R call(std::initializer_list<std::pair<std::string, int>> fields = {});
    std::shared_ptr<void> call(const records::Record&, const std::multimap<std::string, std::string>& fields);
    int amount(const std::string& word) const { return town::amountOf(_id, word); }
    void waits(int seconds);
    /// Books what changes in his purse meanwhile.
    template <class F> void booked(const std::string& why, F act);

    // At home
    void opensPresents();
    void takesRewards();
    void settlesStock();
    void goesAbout();
    void shops();
    bool draws(const std::string& box, int count);
    bool buys(const std::string& ware);
    void grows();
    void buildsDeck(const std::string& hero);
    std::vector<std::string> heroes() const;

    // Out
    void goesOnAQuest();
    const town::Row* nextStage();
    const town::Row* unfinishedStage();
    /// None when he can't enter.
    std::optional<bool> attempts(const town::Row& stage);
    std::optional<bool> fights(const std::string& event);

    town::Hall& _hall;
    const Habits _habits;
    const int _id;
    std::mt19937 _random;
    std::string _hero;
    int _day = 0, _seconds = 0;       ///< of this evening
    int _draws = 0, _gifts = 0;       ///< _gifts: the parcels and rewards of this evening, each with a page to read
    std::map<std::string, int> _lost; ///< attempts of this evening, by stage
    std::map<std::string, std::map<std::string, std::pair<int, int>>> _flow;
};
