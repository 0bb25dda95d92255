#pragma once
#include "core/game.hpp"
#include "engine/io/web.hpp"
#include <stdexcept>

namespace TwitterConnector {

/// What a request fails with. None tells a token.
struct TwitterException : std::runtime_error {
    explicit TwitterException(const std::string& message, std::exception_ptr cause = {})
        : runtime_error(message), InnerException(std::move(cause)) {}
    std::exception_ptr InnerException;
};
struct TwitterStatusesUpdateException : TwitterException {
    using TwitterException::TwitterException;
};
struct TwitterStatusesUpdateWithMediaException : TwitterException {
    using TwitterException::TwitterException;
};
struct TwitterPostTweetException : TwitterException {
    using TwitterException::TwitterException;
};

/// The game's link to the player's Twitter account: he allows it in the browser and types the PIN that he is shown.
/// Each stream sends its request anew, signed anew, at each subscription.
struct Twitter {
    using Progress = std::function<void(double)>;

    /// The game's own credentials, from `Secrets`: set at the start.
    inline static std::string ConsumerKey, ConsumerSecret;
    /// Do the settings have those, and the service's address?
    static bool IsAvailable();

    /// Stands for a link that the player is still to allow.
    struct RequestToken {
        std::string Token, TokenSecret;
        bool IsEnable() const { return !Token.empty() && !TokenSecret.empty(); }
    };
    /// What lets the game act for the player.
    struct AccessToken {
        std::string Token, TokenSecret, UserID, ScreenName;

        /// Is an account linked?
        bool IsEnable() const {
            return !Token.empty() && !TokenSecret.empty() && !UserID.empty() && !ScreenName.empty();
        }
    };

    /// Keeps the tokens among the encrypted preferences. What is missing or can't be read there is empty.
    struct TokenHolder {
        static Twitter::RequestToken RequestToken();
        static void SetRequestToken(const Twitter::RequestToken&);
        static Twitter::AccessToken AccessToken();
        static void SetAccessToken(const Twitter::AccessToken&);
    };

    struct OAuth {
        /// Stores a request token, and shows the page that gives the PIN: in the browser, unless `openUrl` does.
        static Observable<RequestToken> GetRequestTokenAsObservable(
            std::function<void(const std::string&)> openUrl = {}, Progress = {});
        /// Stores the access token that the PIN earns.
        static Observable<AccessToken> GetAccessTokenAsObservable(std::string pin, Progress = {});
        /// Forgets both.
        static void RemoveToken();
    };

    struct API {
        struct Statuses {
            /// What isn't given isn't sent.
            struct Options {
                std::string inReplyToStatusId, placeId;
                std::optional<bool> possiblySensitive, displayCoordinates;
                std::optional<double> latitude, longitude;
            };
            struct POST_Update {
                struct Options : Statuses::Options {
                    std::optional<bool> trimUser;
                    std::string mediaIds;
                };
                /// Tells the reply's text, or the whole reply.
                static Observable<std::string> CallAPIAsObservable(std::string status, Options = {}, Progress = {});
                static Observable<engine::WebReply> CallAPIWWWAsObservable(std::string status, Options = {},
                                                                           Progress = {});
            };
            struct POST_UpdateWithMedia {
                static Observable<std::string> CallAPIAsObservable(std::string status, std::string image, Options = {},
                                                                   Progress = {});
            };
        };
    };

    struct APIWapper {
        struct PostTweet {
            static constexpr int TWEET_LIMIT_LENGTH = 140; ///< in units of UTF-16

            /// With the bytes of a picture's file, or without. Fails with `TwitterPostTweetException`.
            static Observable<engine::Unit> PostTweetAsObservable(std::string text, std::string image = {},
                                                                  Progress = {});
        };
    };
};

} // namespace TwitterConnector
