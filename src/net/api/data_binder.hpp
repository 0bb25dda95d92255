#pragma once
#include "core/records/bind.hpp"
#include "engine/io/web.hpp"
#include <optional>

/// Far above any answer, however it was packed.
constexpr std::size_t mostAnswerBytes = 64 << 20;

/// The three forms in which the game server sends its answers, each read into the same tree. All throw for bytes that
/// they can't read.
Json BindToJson(std::string_view body);
Json BindToMsgBuff(std::string_view body);

/// MessagePack, maybe packed and mixed, as two headers of the answer say.
struct TqprotoOptions {
    bool encrypt = false, compress = false;
    std::uint8_t key = 0; ///< the byte that it is mixed with
};
Json BindToTqprotoV1(std::string_view body, TqprotoOptions);

/// Reads an answer by its content type, which must be one of the three to the letter; none for any other.
std::optional<Json> bindData(const engine::WebReply& reply, std::uint8_t key);

/// What stands in such a tree at a path of names, "header/newToken". None when one of them isn't there.
const Json* findJsonObject(const Json& tree, std::string_view keyPath);
