/*
 * Turns the body of a web reply into a JSON tree, choosing the decoder by the exact content type.
 * The tq_proto form is undone in layers: first the key, then gzip, then MessagePack. Malformed
 * JSON or gzip throws, while an unknown content type gives no value.
 */
#include "net/data_binder.hpp"
#include "net/message_pack.hpp"
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <zlib.h>

/// Far above any answer: a few bytes can claim to be gigabytes.
static constexpr std::size_t mostUnpacked = 64 << 20;

static std::string unpack(std::string_view packed) {
    z_stream z{};
    inflateInit2(&z, 15 + 16); // gzip only
    struct End {
        z_stream& z;
        ~End() { inflateEnd(&z); }
    } end{z};
    z.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    z.avail_in = uInt(packed.size());
    std::string text;
    // Input that ends early brings no more progress: inflate then returns Z_BUF_ERROR, which
    // throws below, so the loop can't spin.
    for (int state = Z_OK; state != Z_STREAM_END;) {
        char room[64 * 1024];
        z.next_out = reinterpret_cast<Bytef*>(room);
        z.avail_out = sizeof room;
        state = inflate(&z, Z_NO_FLUSH);
        if (state != Z_OK && state != Z_STREAM_END) throw std::runtime_error("gzip: damaged or cut short");
        text.append(room, sizeof room - z.avail_out);
        // Checked after each piece of at most 64 KiB, so a huge claim costs little more than the
        // limit in memory.
        if (text.size() > mostUnpacked) throw std::runtime_error("gzip: too long");
    }
    return text;
}

Json BindToJson(std::string_view body) {
    try {
        // An array or a bare number parses well but falls through to the throw below.
        if (Json tree = Json::parse(body); tree.is_object()) return tree;
    } catch (const Json::exception&) {
        // Its text quotes the body, which may hold a password.
    }
    throw std::runtime_error("JSON: not one well-formed object");
}

Json BindToMsgBuff(std::string_view body) { return readMessagePack(body); }

Json BindToTqprotoV1(std::string_view body, TqprotoOptions options) {
    std::string bytes(body);
    // XOR with one byte undoes itself; it must come before unpacking, as the gzip header is
    // covered too.
    if (options.encrypt)
        for (char& byte : bytes) byte ^= char(options.key);
    return readMessagePack(options.compress ? unpack(bytes) : bytes);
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
