#pragma once

// The pool of those who look for a battle nearby. No place is stored: in this town everybody is near.
namespace town::versus {

/// Does he wait in the pool with that kind of deck, with neither a battle nor another challenge?
bool canBeChallenged(int player, bool isLent);

/// Five residents are in the pool each day. Three of them accept, one refuses, and one never answers.
enum class Reply { Accept, Refuse, None };
/// `None` for a real player too: he answers for himself.
Reply replyOf(int player);

} // namespace town::versus
