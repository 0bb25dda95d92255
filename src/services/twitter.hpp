#pragma once
#include <string>

namespace TwitterConnector {

/// The game's link to the player's Twitter account. It keeps what a link consists of; it can't make one yet.
struct Twitter {
    /// The game's own credentials, from `Secrets`: set at the start.
    inline static std::string ConsumerKey, ConsumerSecret;

    /// What lets the game act for the player.
    struct AccessToken {
        std::string Token, TokenSecret, UserID, ScreenName;

        /// Is an account linked?
        bool IsEnable() const {
            return !Token.empty() && !TokenSecret.empty() && !UserID.empty() && !ScreenName.empty();
        }
    };

    /// Keeps the token among the encrypted preferences. What is missing or can't be read there is empty.
    struct TokenHolder {
        static Twitter::AccessToken AccessToken();
        static void SetAccessToken(const Twitter::AccessToken&);
    };
};

} // namespace TwitterConnector
