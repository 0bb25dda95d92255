#pragma once
#include "core/records/gym.hpp"
#include "core/widgets.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "views/users/mirvek_user_info.hpp"

// What the pages of the gym screen share.

constexpr int MAX_MEMBER_COUNT = 10; ///< disciples of a gym

using API_gym_discipleUpdate::UPDATE_TYPE;

/// In the screen's store: the policy by which the player's gym is run, and that by which he is sent to gyms.
constexpr const char *GYM_POLICY = "GYM_POLICY", *AGENT_POLICY = "AGENT_POLICY";
int storedPolicy(TQUIContentManager&, const char* key);

/// Tells what a gym is good for.
Routine explainGyms(Handle<TQUIContentBase> page);

/// The button that leads to the policy: lit while there is one.
void GymAgentButton(UIButton&, bool isMaster, int policy);

/// A master's card: he is sent to no other gym, so it has no agent's mark.
Ref<MirvekUserInfo> cardOfMaster(const API_common::userInfo&);

/// The player has joined a gym or left one: forgets what was kept of the time before, and opens that page in place of
/// this one. `asked`: the gym at which his agent has asked since.
Routine changeMembership(Handle<TQUIContentBase> page, const char* nextPage, List<API_common::gymInfo> asked = {});
