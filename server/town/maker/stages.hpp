#pragma once
#include "core/records/maker.hpp"
#include "town/maker/design.hpp"

namespace town::maker {

inline constexpr int mostStages = 10;
using enum API_maker_getStageInfo::ERROR_CODE;
/// `action_div` of a good, a favourite and a pin.
using enum API_maker_setFavorite::Action;

/// The marks that players put on stages.
inline constexpr std::string_view triedMark = "maker.tried", clearedMark = "maker.cleared", goodMark = "maker.good",
                                  favouriteMark = "maker.favourite";

using Status = API_maker_getStageList::STATUS;

/// A stage that a player or a resident has made.
struct Stage {
    int code, author, design;
    Status status;
    Time published;           ///< when it last was
    int tried, cleared, good; ///< what its counts begin with

    static std::optional<Stage> find(int code);
    /// The same, unless it is another's and not published.
    static std::optional<Stage> findFor(int player, int code);
    /// Last changed first: for those that are published, that is the newest.
    static std::vector<Stage> all(Status);
    static std::vector<Stage> of(int author);

    void setStatus(Status);
};

/// How many have put this mark on it, besides its author.
int marksOn(int target, std::string_view kind, int author);
/// The next of a series of numbers that are never given twice.
int nextNumber(std::string_view series, int first);

} // namespace town::maker
