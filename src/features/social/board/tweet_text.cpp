/*
 * Joins a message with its tags and shortens the message, never the tags, until the whole fits
 * into a tweet.
 */
#include "features/social/board/tweet_text.hpp"
#include "core/word_list.hpp"
#include "engine/utf8.hpp"
#include "services/twitter.hpp"
#include <algorithm>

/// As Twitter counts: a sign beyond the first plane is two.
static int lengthOf(const std::u32string& text) {
    // "a😀" is two characters but counts as 3.
    return int(text.size() + std::ranges::count_if(text, [](char32_t sign) { return sign > 0xFFFF; }));
}

std::string tweetText(const std::string& message, const MessageTargetInfo& board) {
    constexpr int limit = TwitterConnector::Twitter::APIWapper::PostTweet::TWEET_LIMIT_LENGTH;
    const std::u32string tags =
        engine::toCharacters("\n\n" + std::string(WORD_LIST::MESSAGE_UI_POST_TAG) + " #" + board.BBSName());
    // Working on whole characters keeps the cut from splitting a UTF-8 sequence. If the tags alone
    // are too long, the loop ends with an empty message.
    std::u32string text = engine::toCharacters(message);
    while (!text.empty() && lengthOf(text) + lengthOf(tags) > limit) text.pop_back();
    return engine::toText(text + tags);
}
