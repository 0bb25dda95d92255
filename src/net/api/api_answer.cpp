#include "net/api/api_answer.hpp"
#include "core/records/source.hpp"
#include "core/util/web_address.hpp"
#include "net/api/data_binder.hpp"
#include <nlohmann/json.hpp>
#include <stdexcept>

using Code = API_ERROR_CODE;

/// What the server says of the call, in the order in which it counts.
static Code judge(const API_envelope::header& header) {
    if (header.hasError == 1) return Code::MESSAGE_ERROR;
    if (header.isMaintenance == "1") return Code::A_MAINTENANCE;
    if (header.hasSystemError == 1) return Code::SYSTEM_ERROR_MESSAGE;
    if (header.authFlg == 0) return Code::R_UNAUTHORIZED;
    return Code(header.errorCode);
}

/// `why`: what is wrong with an answer that can't be read.
static Code read(const engine::WebReply& reply, const records::Record& type, std::uint8_t key, APIAnswer& to,
                 std::string& why) {
    if (!reply.ok()) {
        why = reply.error;
        return reply.timedOut ? Code::WWW_TIMEOUT_ERROR : Code::WWW_CONNECT_ERROR;
    }
    auto strange = [&](const std::string& what, Code code) {
        why = "what came is no answer of a game server: " + what;
        return code;
    };
    if (reply.body.empty()) return strange("it is empty", Code::WWW_RESPONSE_BLANK_ERROR);

    const auto tree = bindData(reply, key);
    if (!tree) {
        const auto* kind = reply.header("CONTENT-TYPE");
        return strange("its content type is '" + (kind ? *kind : "") + "', and must be 'application/json'",
                       Code::HEADER_FORMAT_ERROR);
    }
    auto part = [&](const char* name) -> const Json* {
        if (!tree->is_object()) return nullptr;
        auto found = tree->find(name);
        return found == tree->end() || found->is_null() ? nullptr : &*found;
    };
    auto header = part("header");
    if (!header) return strange("it has no \"header\"", Code::HEADER_FORMAT_ERROR);
    const records::Source source(placeOf(reply.url));
    records::fill(to.header, *header);
    if (auto result = part("result")) {
        to.result = type.make();
        records::fill(to.result.get(), type, *result);
    }
    return judge(to.header);
}

APIAnswer readAnswer(const engine::WebReply& reply, const records::Record& type, std::uint8_t key) {
    APIAnswer answer;
    Code code;
    std::string why;
    try {
        code = read(reply, type, key, answer, why);
    } catch (const std::exception& e) {
        why = e.what();
        code = Code::JSON_FORMAT_ERROR;
    }
    if (!why.empty())
        answer.error = std::make_exception_ptr(std::runtime_error(placeOf(originOf(reply.url)) + ": " + why));
    answer.header.errorCode = int(code);
    return answer;
}
