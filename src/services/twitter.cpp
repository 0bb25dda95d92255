/*
 * Links the player's Twitter account and posts in his name. GetRequestTokenAsObservable stores a
 * request token and opens the page where he agrees; GetAccessTokenAsObservable then trades that
 * token and his PIN for the access token, which is stored too. Posts are put together by post, and
 * both they and the linking go through signedCall, which signs each try anew and turns a bad reply
 * into an exception. TokenHolder keeps nothing in memory: it reads and writes TQUtil_DataRecorder
 * each time.
 */
#include "services/twitter.hpp"
#include "core/util/under_way.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/browser.hpp"
#include "engine/utf8.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"
#include "services/service_settings.hpp"
#include "services/twitter_signature.hpp"
#include <fmt/format.h>

namespace TwitterConnector {

namespace {

using engine::WebReply;
using engine::WebRequest;
using Statuses = Twitter::API::Statuses;

// Paths only: host() is put in front when a call is made, so the settings decide the server.
constexpr auto REQUEST_TOKEN_URL = "/oauth/request_token",
               AUTHORIZATION_URL = "/oauth/authenticate?oauth_token=", ACCESS_TOKEN_URL = "/oauth/access_token",
               STATUSES_UPDATE_URL = "/1.1/statuses/update.json",
               STATUSES_UPDATE_WITH_MEDIA_URL = "/1.1/statuses/update_with_media.json";

std::string host() { return ServiceSettings::Address(&ServiceSettings::twitterURL); }

/// A token's field: where it is kept, and what the service calls it.
template <class Token> struct Field {
    // The pointer to member lets stored, store and take run one loop over the fields of either
    // token.
    std::string Token::* member;
    const char *key, *sent;
};
constexpr Field<Twitter::RequestToken> requestFields[] = {
    {&Twitter::RequestToken::Token, "Twitter_RequestToken_Token", "oauth_token"},
    {&Twitter::RequestToken::TokenSecret, "Twitter_RequestToken_TokenSecret", "oauth_token_secret"},
};
// The service calls the first two the same as in a request token, but they are kept under other
// keys, so neither token overwrites the other.
constexpr Field<Twitter::AccessToken> accessFields[] = {
    {&Twitter::AccessToken::Token, "Twitter_AccessToken_Token", "oauth_token"},
    {&Twitter::AccessToken::TokenSecret, "Twitter_AccessToken_TokenSecret", "oauth_token_secret"},
    {&Twitter::AccessToken::UserID, "Twitter_AccessToken_UserID", "user_id"},
    {&Twitter::AccessToken::ScreenName, "Twitter_AccessToken_ScreenName", "screen_name"},
};

template <class Token, std::size_t N> Token stored(const Field<Token> (&fields)[N]) {
    Token token;
    for (auto& field : fields) token.*field.member = TQUtil_DataRecorder::loadStringData(field.key);
    return token;
}

template <class Token, std::size_t N> void store(const Token& token, const Field<Token> (&fields)[N]) {
    for (auto& field : fields) TQUtil_DataRecorder::saveStringData(field.key, token.*field.member);
}

/// Stores the token of a reply, which is a form. What one without says may hold half a token: it isn't told.
template <class Token, std::size_t N>
Token take(const WebReply& reply, const Field<Token> (&fields)[N], const char* kind) {
    // With an & at both ends the first and last fields look like the rest, and `&oauth_token=`
    // can't match inside `oauth_token_secret=`. From `oauth_token=ab&oauth_token_secret=cd` the
    // first name is found at 0, its value starts at 13 and ends before the & at 15: `ab`.
    const std::string form = "&" + reply.body + "&";
    Token token;
    for (auto& field : fields) {
        const auto name = fmt::format("&{}=", field.sent);
        if (auto at = form.find(name); at != form.npos)
            at += name.size(), token.*field.member = form.substr(at, form.find('&', at) - at);
    }
    // The check comes before store, so a reply without a usable token leaves the stored one as it
    // was.
    if (!token.IsEnable()) throw TwitterException(fmt::format("failed {} token acquisition...", kind));
    store(token, fields);
    return token;
}

/// A service refuses a nonce that it has seen, so each try gets its own.
template <class Failure = TwitterException>
Observable<WebReply> signedCall(WebRequest request, Parameters parameters, Twitter::Progress progress) {
    request.progress = std::move(progress);
    request.timeout = 30;
    // The header is signed for one URL and wouldn't fit the target of a redirection.
    request.followsRedirections = false;
    // The body runs at each subscription and works on copies, so the parameters of one try don't
    // get into the next.
    return engine::defer([=] {
               auto all = parameters;
               AddDefaultParams(all);
               auto sent = request;
               sent.url = host() + request.url;
               sent.headers = {{"Authorization", MakeHeader(sent.method, sent.url, all)}};
               // The function owns the UnderWay, so it lasts as long as this try's stream. The
               // shared pointer lets copies of the function hold the same one.
               return sent.send().map([waits = std::make_shared<UnderWay>()](const WebReply& reply) { return reply; });
           })
        .map([](const WebReply& reply) {
            // The thrown type is the caller's `Failure`, with the bare error text as its inner
            // exception.
            if (!reply.ok())
                throw Failure("failed access by the WWW... " + placeOf(reply.url) + ": " + reply.error,
                              std::make_exception_ptr(std::runtime_error(reply.error)));
            return reply;
        });
}

// An empty text counts as not given and leaves no parameter behind.
void addGiven(Parameters& to, const char* name, const std::string& text) {
    if (!text.empty()) to[name] = text;
}
// Only a missing value is left out: 0 and false are values and are sent, so a latitude of 0 still
// arrives.
template <class T> void addGiven(Parameters& to, const char* name, const std::optional<T>& value) {
    if (value) to[name] = fmt::format("{}", *value);
}

Parameters queryOf(const Statuses::Options& options) {
    Parameters query;
    addGiven(query, "in_reply_to_status_id", options.inReplyToStatusId);
    addGiven(query, "possibly_sensitive", options.possiblySensitive);
    addGiven(query, "lat", options.latitude);
    addGiven(query, "long", options.longitude);
    addGiven(query, "place_id", options.placeId);
    addGiven(query, "display_coordinates", options.displayCoordinates);
    return query;
}

/// A post in the player's name. A form is signed with it, parts are not.
template <class Failure> Observable<WebReply> post(WebRequest request, Parameters query, Twitter::Progress progress) {
    request.method = "POST";
    // The URL has to be finished before the form and the OAuth parameters join the query: those
    // are for the signature and must not show up in the address.
    if (!query.empty()) request.url += "?" + CompositeParameters(query);
    query.insert(request.form.begin(), request.form.end());
    query["oauth_verifier"] = "1.0";
    // Added once, when the call is put together, unlike the parameters of AddDefaultParams, which
    // are new for each try.
    AddOAuthTokenParams(query);
    return signedCall<Failure>(std::move(request), std::move(query), std::move(progress));
}

std::string bodyOf(const WebReply& reply) { return reply.body; }

} // namespace

// The host is empty also when ServiceSettings::Address refuses the address, so posting is then not
// offered as available.
bool Twitter::IsAvailable() { return !ConsumerKey.empty() && !ConsumerSecret.empty() && !host().empty(); }

Twitter::RequestToken Twitter::TokenHolder::RequestToken() { return stored(requestFields); }
void Twitter::TokenHolder::SetRequestToken(const Twitter::RequestToken& token) { store(token, requestFields); }
Twitter::AccessToken Twitter::TokenHolder::AccessToken() { return stored(accessFields); }
void Twitter::TokenHolder::SetAccessToken(const Twitter::AccessToken& token) { store(token, accessFields); }

// ---- linking

Observable<Twitter::RequestToken> Twitter::OAuth::GetRequestTokenAsObservable(
    std::function<void(const std::string&)> openUrl, Progress progress) {
    if (!openUrl) openUrl = engine::openInBrowser;
    // The callback is given twice: once as the form that is sent, once among the parameters that
    // are signed.
    return signedCall(WebRequest::post(REQUEST_TOKEN_URL, {{"oauth_callback", "oob"}}), {{"oauth_callback", "oob"}},
                      progress)
        .map([openUrl](const WebReply& reply) {
            // The token is stored before the page opens, because GetAccessTokenAsObservable reads
            // it from there. If take throws, no page opens.
            const auto token = take(reply, requestFields, "request");
            openUrl(host() + AUTHORIZATION_URL + UrlEncode(token.Token));
            return token;
        });
}

Observable<Twitter::AccessToken> Twitter::OAuth::GetAccessTokenAsObservable(std::string pin, Progress progress) {
    // Read when this method is called, not at the subscription, so the request token must be
    // stored by then. The PIN belongs to that token; a newer request in between would replace it.
    const auto asked = TokenHolder::RequestToken();
    return signedCall(
               WebRequest::get(ACCESS_TOKEN_URL),
               {{"oauth_token", asked.Token}, {"oauth_token_secret", asked.TokenSecret}, {"oauth_verifier", pin}},
               progress)
        .map([](const WebReply& reply) { return take(reply, accessFields, "access"); });
}

// Overwrites both tokens on the device with empty ones. The service isn't told.
void Twitter::OAuth::RemoveToken() {
    TokenHolder::SetRequestToken({});
    TokenHolder::SetAccessToken({});
}

// ---- posting

Observable<WebReply> Statuses::POST_Update::CallAPIWWWAsObservable(std::string status, Options options,
                                                                   Progress progress) {
    auto query = queryOf(options);
    addGiven(query, "trim_user", options.trimUser);
    addGiven(query, "media_ids", options.mediaIds);
    // The status travels as a form, so post includes it in the signature; the options go into the
    // URL.
    return post<TwitterStatusesUpdateException>({.url = STATUSES_UPDATE_URL, .form = {{"status", status}}}, query,
                                                progress);
}

Observable<std::string> Statuses::POST_Update::CallAPIAsObservable(std::string status, Options options,
                                                                   Progress progress) {
    return CallAPIWWWAsObservable(status, options, progress).map(bodyOf);
}

Observable<std::string> Statuses::POST_UpdateWithMedia::CallAPIAsObservable(std::string status, std::string image,
                                                                            Options options, Progress progress) {
    // Here the status is a part beside the image, so neither is signed. Of the options only those
    // in queryOf are sent, not `trim_user` or `media_ids`.
    const WebRequest request{
        .url = STATUSES_UPDATE_WITH_MEDIA_URL,
        .parts = {{"status", status}, {"media[]", image, "media.png", "application/octet-stream"}}};
    return post<TwitterStatusesUpdateWithMediaException>(request, queryOf(options), progress).map(bodyOf);
}

Observable<engine::Unit> Twitter::APIWapper::PostTweet::PostTweetAsObservable(std::string text, std::string image,
                                                                              Progress progress) {
    int length = 0;
    // Counts UTF-16 units: a character above 0xffff, as most emoji are, counts as two, so one
    // letter and one such emoji make 3.
    for (char32_t sign : engine::toCharacters(text)) length += sign > 0xffff ? 2 : 1;
    // An empty or too long text is refused before any request, and the caller learns of it through
    // the stream, not by a throw.
    if (!length || length > TWEET_LIMIT_LENGTH)
        return engine::failure(TwitterPostTweetException("Failed post tweet...\nIllegal string length."));
    const auto posting = image.empty() ? Statuses::POST_Update::CallAPIAsObservable(text, {}, progress)
                                       : Statuses::POST_UpdateWithMedia::CallAPIAsObservable(text, image, {}, progress);
    // Whatever fails in either way of posting comes out as a TwitterPostTweetException, so a
    // caller has one type to handle and finds the cause inside.
    return posting.asUnit().recover<std::exception>([](const std::exception&) {
        return engine::failure(TwitterPostTweetException("Failed post tweet...", std::current_exception()));
    });
}

} // namespace TwitterConnector
