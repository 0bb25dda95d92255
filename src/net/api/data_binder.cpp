#include "net/api/data_binder.hpp"
#include "engine/io/gzip.hpp"
#include "net/api/message_pack.hpp"
#include "core/cipher/tq_encrypt.hpp"
#include <nlohmann/json.hpp>
#include <stdexcept>

/// Far above any answer.
static constexpr std::size_t mostUnpacked = 64 << 20;

Json BindToJson(std::string_view body) {
    try {
        if (Json tree = Json::parse(body); tree.is_object()) return tree;
    } catch (const Json::exception&) {
        // Its text quotes the body, which may hold a password.
    }
    throw std::runtime_error("JSON: not one well-formed object");
}

Json BindToMsgBuff(std::string_view body) { return readMessagePack(body); }

Json BindToTqprotoV1(std::string_view body, TqprotoOptions options) {
    std::string bytes(body);
    if (options.encrypt) bytes = TQEncrypt::xorConvert(std::move(bytes), options.key);
    return readMessagePack(options.compress ? engine::gunzip(bytes, mostUnpacked) : bytes);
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
