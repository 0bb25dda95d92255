#include "services/twitter_signature.hpp"
#include "core/cipher/digest.hpp"
#include "core/util/web_address.hpp"
#include "engine/io/clock.hpp"
#include "engine/io/random.hpp"
#include "services/twitter.hpp"
#include <cmath>
#include <fmt/ranges.h>

namespace TwitterConnector {

/// In the order in which they stand there.
static constexpr const char* OAUTH_HEADER_PARAMS[] = {"oauth_consumer_key", "oauth_nonce", "oauth_signature_method",
                                                      "oauth_timestamp",    "oauth_token", "oauth_verifier",
                                                      "oauth_version"};
static constexpr const char* SECRET_PARAMS[] = {"oauth_consumer_secret", "oauth_token_secret", "oauth_signature"};

void AddDefaultParams(Parameters& to) {
    if (Twitter::ConsumerKey.empty() || Twitter::ConsumerSecret.empty()) return;
    std::string nonce;
    for (unsigned char byte : engine::secureBytes(12)) nonce += fmt::format("{:02X}", byte);
    to["oauth_version"] = "1.0";
    to["oauth_nonce"] = nonce;
    to["oauth_timestamp"] = std::to_string(std::llrint(engine::now()));
    to["oauth_signature_method"] = "HMAC-SHA1";
    to["oauth_consumer_key"] = Twitter::ConsumerKey;
    to["oauth_consumer_secret"] = Twitter::ConsumerSecret;
}

void AddOAuthTokenParams(Parameters& to) {
    const auto token = Twitter::TokenHolder::AccessToken();
    if (token.IsEnable()) to["oauth_token"] = token.Token, to["oauth_token_secret"] = token.TokenSecret;
}

std::string UrlEncode(const std::string& text) { return engine::escapeUrl(text); }

std::string NormalizeUrl(const std::string& url) {
    std::string_view origin = originOf(url);
    const std::string path = url.substr(origin.size(), url.find_first_of("?#") - origin.size());
    const std::string_view usualPort = origin.starts_with("https:") ? ":443" : ":80";
    if (origin.ends_with(usualPort)) origin.remove_suffix(usualPort.size());
    return std::string(origin) + path;
}

std::string CompositeParameters(const Parameters& parameters) {
    std::vector<std::string> pairs;
    for (auto& [name, text] : parameters) pairs.push_back(UrlEncode(name) + "=" + UrlEncode(text));
    return fmt::format("{}", fmt::join(pairs, "&"));
}

std::string GenerateSignature(const std::string& method, const std::string& url, Parameters parameters) {
    const auto key = UrlEncode(parameters["oauth_consumer_secret"]) + "&" + UrlEncode(parameters["oauth_token_secret"]);
    for (auto name : SECRET_PARAMS) parameters.erase(name);
    const auto base = method + "&" + UrlEncode(NormalizeUrl(url)) + "&" + UrlEncode(CompositeParameters(parameters));
    return digest::toBase64(digest::hmacSha1(key, base));
}

std::string MakeHeader(const std::string& method, const std::string& url, const Parameters& parameters) {
    if (!parameters.contains("oauth_consumer_secret"))
        throw std::logic_error("the game has no credentials for Twitter");
    std::string header = R"(OAuth realm="Twitter API")";
    for (auto name : OAUTH_HEADER_PARAMS)
        if (parameters.contains(name)) header += fmt::format(R"(,{}="{}")", name, UrlEncode(parameters.at(name)));
    return header + fmt::format(R"(,oauth_signature="{}")", UrlEncode(GenerateSignature(method, url, parameters)));
}

} // namespace TwitterConnector
