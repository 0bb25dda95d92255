#include "net/api/data_binder.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include "engine/io/gzip.hpp"
#include "engine/utf8.hpp"
#include "net/api/message_pack.hpp"
#include <nlohmann/json.hpp>
#include <stdexcept>

/// The half of a pair that an escape at this place stands for: 1 the first, 2 the second, 0 none.
static int surrogateAt(std::string_view text, std::size_t at) {
    if (at + 6 > text.size() || text[at] != '\\' || text[at + 1] != 'u' || (text[at + 2] | 0x20) != 'd') return 0;
    const char digit = char(text[at + 3] | 0x20);
    return digit >= 'c' ? 2 : digit >= '8' ? 1 : 0;
}

/// What the parser can take: a name that was cut inside a sign loses that sign, not the whole answer. Throws for what
/// is nested so deep that it would overflow the stack.
static std::string tamed(std::string_view body) {
    std::string json = engine::validUtf8(body);
    bool inText = false;
    for (std::size_t at = 0, depth = 0; at < json.size(); ++at) {
        const char c = json[at];
        if (c == '"')
            inText = !inText;
        else if (c == '\\') {
            const int half = surrogateAt(json, at);
            if (half == 1 && surrogateAt(json, at + 6) == 2)
                at += 6;
            else if (half)
                json.replace(at + 2, 4, "fffd");
            ++at;
        } else if (!inText && (c == '[' || c == '{') && ++depth > 100)
            throw std::runtime_error("JSON: nested too deep");
        else if (!inText && (c == ']' || c == '}'))
            --depth;
    }
    return json;
}

Json BindToJson(std::string_view body) {
    try {
        if (Json tree = Json::parse(tamed(body)); tree.is_object()) return tree;
    } catch (const Json::exception&) {
        // Its text quotes the body, which may hold a password.
    }
    throw std::runtime_error("JSON: not one well-formed object");
}

Json BindToMsgBuff(std::string_view body) { return readMessagePack(body); }

Json BindToTqprotoV1(std::string_view body, TqprotoOptions options) {
    std::string bytes(body);
    if (options.encrypt) bytes = TQEncrypt::xorConvert(std::move(bytes), options.key);
    return readMessagePack(options.compress ? engine::gunzip(bytes, mostAnswerBytes) : bytes);
}

std::optional<Json> bindData(const engine::WebReply& reply, std::uint8_t key) {
    auto is = [&](std::string_view header, std::string_view text) {
        auto found = reply.header(header);
        return found && *found == text;
    };
    if (is("CONTENT-TYPE", "application/json")) return BindToJson(reply.body);
    if (is("CONTENT-TYPE", "application/x-msgpack")) return BindToMsgBuff(reply.body);
    if (is("CONTENT-TYPE", "application/x-tq_proto_v1"))
        return BindToTqprotoV1(reply.body, {is("X-TQ-ENCRYPT", "1"), is("X-TQ-CMP", "1"), key});
    return std::nullopt;
}

const Json* findJsonObject(const Json& tree, std::string_view keyPath) {
    const auto slash = keyPath.find('/');
    const auto found = tree.find(std::string(keyPath.substr(0, slash))); // nothing is found in what is no map
    if (found == tree.end()) return nullptr;
    return slash == keyPath.npos ? &*found : findJsonObject(*found, keyPath.substr(slash + 1));
}
