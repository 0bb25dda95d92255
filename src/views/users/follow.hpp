#pragma once
#include "core/records/common.hpp"
#include "pages/tq_ui_content_base.hpp"

struct FollowChange {
    int userID = 0;
    bool follows = true; ///< false: the player ceases to follow him
    int mascotID = 0;
};

/// Follows a user or ceases to, and tells the player how it went. `done` gets the user as he is now, before that
/// notice, if the server names him: it may with a refusal too.
Routine changeFollow(Handle<TQUIContentBase> page, FollowChange, std::function<void(const API_common::userInfo&)> done);
