#pragma once
#include "town/quest/battles.hpp"
#include "town/quest/stages.hpp"
#include "town/units/units.hpp"

namespace town::quest {

/// Those of the client's states that a run has.
enum Status {
    Fighting = API_common_getGlobalInfo::STATUS_QUEST_IN_COMBAT,
    Between = API_common_getGlobalInfo::STATUS_QUEST_WAIT_NEXT, ///< before a wave
    Placing = API_common_getGlobalInfo::STATUS_QUEST_PLACEMENT,
    Over = API_common_getGlobalInfo::STATUS_QUEST_ALREADY_RESIGN,
    Rewarding = API_common_getGlobalInfo::STATUS_QUEST_REWARD, ///< won, or lost after he had won a wave
};

/// A bottle that was thrown.
struct Throw {
    int battle, turn;
    int order; ///< of the foe; 0: it hit an empty panel
    std::string bottle;
    std::string caught; ///< the unit's word; empty for a miss
    bool close;
};

/// One attempt at a stage. A player has at most one; the last stays as a row when it is over.
struct Run {
    int id = 0, player = 0, stageCode = 0;
    Status status = Between;
    int wave = 0;  ///< from 0: so many he has won
    int turns = 0; ///< of those
    bool continued = false, won = false;
    int battle = 0, seed = 0; ///< of this attempt at the wave
    bool lent = false;
    Side deck;                      ///< as it was at the start, with each unit's life and place
    std::vector<std::string> pouch; ///< the bottles that are still in it

    /// None when he has none, or it is over.
    static std::optional<Run> of(int player);
    /// In place of his last one. It gives it its id.
    void begin();
    void save() const;

    Stage stage() const { return Stage::find(stageCode).value(); }
    const Row& waveRow() const { return *stage().waves().at(wave); }
    bool isLost() const { return status == Rewarding && !won; }
    /// In all its battles, the oldest first. Those before a continue don't count.
    std::vector<Throw> throws() const;
    std::vector<std::string> catches() const;
};

/// Does the stage let the player's own hero of this word lead?
bool mayLead(const Stage&, const std::string& hero);

/// He has lost the wave: the run is over, or waits with what he has earned before.
void lose(Run&);
/// Pays what the run has earned, and ends it. Its row keeps the answer.
API_quest_getReward::result reward(Run&);
/// Ends his run, if he has one, without a page to tell of it. He loses nothing that was his by then.
void abandon(int player);

} // namespace town::quest
