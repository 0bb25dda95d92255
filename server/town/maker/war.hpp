#pragma once
#include "town/maker/stages.hpp"

namespace town::maker {

/// The stage by which a gym defends its points. It outlives the stage of which it is a copy.
struct Dojo {
    int id, gym, author;
    int source, design;
    int tried, cleared, defended; ///< the first two: what its counts begin with

    /// None once it is replaced, or its gym is gone.
    static std::optional<Dojo> find(int id);
    static std::optional<Dojo> of(int gym);
    /// In place of the one before.
    static void set(int gym, const Stage&, int tried = 0, int cleared = 0);

    /// From 1 to 7: how many of its gym's members have cleared it.
    int level() const;
    /// What a challenger who wins takes: in percent, and in points.
    int lossRate() const { return 55 - 5 * level(); }
    int stake() const;
    int points() const;
    /// His own always, another once a day.
    bool isOpenTo(int player) const;

    void noteTry(int player) const;
    /// Books a battle of somebody who began it as a member of `hisGym`. Returns the points that he has taken.
    int book(int player, int hisGym, bool won) const;

    /// Fills what a card and the details have in common.
    template <class Info> void show(Info& info, int player) const {
        info.WAR_STAGE_ID = id;
        info.STAGE_CODE = source;
        info.STATUS = Status::RELEASE;
        info.warPoint = points();
        info.robWarPoint = info.lossWarPoint = stake();
        info.defenseLevel = level();
        info.lossWarPointRate = lossRate();
        info.makerswarChallengeable = isOpenTo(player);
    }
};

bool isMaster(int player);
/// A pinned dojo stays in his list of those to attack. Refuses through `errorCode`.
void pinDojo(int player, int dojo, bool isPinned, int& errorCode);

} // namespace town::maker
