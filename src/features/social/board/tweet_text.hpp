#pragma once
#include "features/social/doors/message_target_info.hpp"

/// A message with the tags of the game and of its board. Its end is left out where the tweet would be too long: else
/// no retry could succeed.
std::string tweetText(const std::string& message, const MessageTargetInfo& board);
