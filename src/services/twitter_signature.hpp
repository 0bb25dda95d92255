#pragma once
#include <map>
#include <string>

/// How a request is signed: OAuth 1.0a (RFC 5849) with HMAC-SHA1.
namespace TwitterConnector {

/// All that is signed. The two secrets stand among them, and go only into the key.
using Parameters = std::map<std::string, std::string>;

/// Version, a new nonce, the time, and the game's credentials. Nothing while it has none.
void AddDefaultParams(Parameters&);
/// The player's token, when an account is linked.
void AddOAuthTokenParams(Parameters&);

std::string UrlEncode(const std::string& text);
/// Without its query, and without the port that its scheme has anyway.
std::string NormalizeUrl(const std::string& url);
/// "a=1&b=2", encoded and sorted.
std::string CompositeParameters(const Parameters&);
std::string GenerateSignature(const std::string& method, const std::string& url, Parameters);
/// The text of the header "Authorization". Throws `std::logic_error` without the default parameters.
std::string MakeHeader(const std::string& method, const std::string& url, const Parameters&);

} // namespace TwitterConnector
