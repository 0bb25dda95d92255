#pragma once
#include "core/records/common.hpp"
#include "town/frame/clock.hpp"
#include <optional>

// Gyms, and who belongs to them. A player is free, waits at one gym, is a disciple, or a master.
namespace town {

inline constexpr int mostDisciples = 10; ///< with those who wait

struct Gym {
    int id; ///< never used again, once it is disbanded
    std::string name, detail;
    int policy; ///< 0, by hand, to 3
    int master;
};
std::optional<Gym> findGym(int id);

/// The gym of a master or a disciple; 0 for anybody else, also for who waits.
int gymOf(int player);
/// 0 for who is no disciple.
int masterOf(int player);
/// Where he waits to be let in; 0: nowhere.
int awaitedGym(int player);
/// Since when he belongs, or waits.
Time atGymSince(int player);

/// The longest there first.
std::vector<int> disciplesOf(int gym);
std::vector<int> applicantsOf(int gym);
bool isFull(int gym);

/// By which the town finds him a gym: 0, not at all, to 3.
int agentPolicy(int player);

/// As `viewer` sees it. It has the id 0 when there is none.
Ref<API_common::gymInfo> gymInfo(int viewer, int gym);

/// A line in its diary.
void logInGym(int gym, const std::string& text);

// Changes. They ask nothing: that is the caller's.

int foundGym(int master, const std::string& name);
void disband(int gym);
/// In place of an earlier request.
void applyTo(int gym, int player);
void admit(int player);
/// He is free from now on, whether he waited or belonged.
void setFree(int player);
/// Its master has seen who waits.
void markRequestsSeen(int master);

} // namespace town
