#pragma once
#include "core/records/common.hpp"
#include "pages/tq_ui_content_base.hpp"

struct FollowChange {
    int userID = 0;
    bool follows = true; ///< false: the player ceases to follow him
    int mascotID = 0;
};

/// Lies in the pages' `Stack()` after a change on a board: how a list below says that the player stands to others is
/// old.
struct RelationChanged {};

using UserHandler = std::function<void(const API_common::userInfo&)>;

/// Follows a user or ceases to, and tells the player how it went. Before that notice `done`, or else `refused`, gets
/// the user as the server has him now.
Routine changeFollow(Handle<TQUIContentBase> page, FollowChange, UserHandler done, UserHandler refused = {});
