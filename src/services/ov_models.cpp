/*
 * Writes an event as the JSON text for the service, and finds the session ID in the reply by
 * searching the text instead of parsing it.
 */
#include "services/ov_models.hpp"
#include "core/util/whole_number.hpp"
#include <charconv>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

namespace orvanta_analytics::Models {

using Json = nlohmann::ordered_json;

std::string numberText(double number) {
    char digits[400]; // the largest has 309
    // Without a precision the shortest digits that give the same number back come out: 7.0 becomes
    // 7, and 0.5 stays 0.5.
    return {digits, std::to_chars(digits, std::end(digits), number, std::chars_format::fixed).ptr};
}

// Invalid UTF-8 is replaced; by default the library would throw.
static std::string ascii(const Json& value) { return value.dump(-1, ' ', true, Json::error_handler_t::replace); }

std::string LogType::ToJson() const {
    Json params = Json::object();
    for (auto& [name, text] : Params) params[name] = text;
    return fmt::format(R"({{"eventName":{},"params":{},"sessionID":{},"userID":{},"valueToSum":{}}})", ascii(EventName),
                       ascii(params), numberText(SessionID), ascii(UserID), numberText(ValueToSum));
}

ResponseInitializeType ResponseInitializeType::FromJson(const std::string& reply) {
    constexpr std::string_view key = R"("SessionID":)";
    // Without the key both are npos and the result is 0. In {"SessionID": "42"} the value reaches
    // up to the brace; its space and quotes are then dropped, which leaves 42.
    const auto at = reply.find(key), end = reply.find_first_of(",}", at);
    if (end == reply.npos) return {};
    std::string value = reply.substr(at + key.size(), end - at - key.size());
    std::erase_if(value, [](char c) { return c == '"' || c == ' '; });
    return {wholeNumber(value).value_or(0)};
}

} // namespace orvanta_analytics::Models
