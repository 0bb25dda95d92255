#pragma once
#include "core/records/bbs.hpp"
#include "town/frame/clock.hpp"
#include <functional>
#include <optional>

// The boards, and the table `post`. A post has one id for all of them.
namespace town {

using BoardKind = API_bbs_getMessageList::MessageTargetCodeDiv;

struct Board {
    BoardKind kind;
    int target = 0; ///< a player's, disciple's or gym's id; a unit's or stage's code

    bool operator==(const Board&) const = default;
};

/// What it belongs to, by its bare name. None: there is no such board.
std::optional<std::string> nameOf(Board);
/// Whoever keeps things that have boards says how they are named.
void nameBoards(BoardKind, std::function<std::optional<std::string>(int target)>);

/// A gym's is for its members.
bool mayRead(int player, Board);

struct Post {
    int id;
    BoardKind kind;
    int target, writer;
    std::string text;
    Time at;     ///< it isn't there before
    int likes;   ///< the blossoms that it has by itself
    int reports; ///< likewise

    Board board() const { return {kind, target}; }
};
std::optional<Post> findPost(int id);

/// Puts a post up without a question, and tells its id.
int pin(Board, int writer, const std::string& text, Time at = now(), int likes = 0);
void removePost(int id);
void clearBoard(Board);

/// What the client shows as a link to a versus battle.
std::string replayLink(int battle);
/// Does any post have it?
bool isReplayPinned(int battle);

void setBlossom(int player, int post, bool given);
bool gaveBlossom(int player, int post);
int blossomsOf(const Post&);

/// How many posts of others have come since he last looked.
int unreadOn(Board, int player);
void markRead(Board, int player);

} // namespace town
