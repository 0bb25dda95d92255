#include "net/api/api_answer.hpp"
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

static Code read(const engine::WebReply& reply, const records::Record& type, std::uint8_t key, APIAnswer& to) {
    if (reply.timedOut) return Code::WWW_TIMEOUT_ERROR;
    if (!reply.ok()) return Code::WWW_CONNECT_ERROR;
    if (reply.body.empty()) return Code::WWW_RESPONSE_BLANK_ERROR;

    auto tree = bindData(reply, key);
    auto part = [&](const char* name) -> const Json* {
        if (!tree || !tree->is_object()) return nullptr;
        auto found = tree->find(name);
        return found == tree->end() || found->is_null() ? nullptr : &*found;
    };
    auto header = part("header");
    if (!header) return Code::HEADER_FORMAT_ERROR;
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
    auto because = [&](const std::string& why) {
        answer.error = std::make_exception_ptr(std::runtime_error(placeOf(originOf(reply.url)) + ": " + why));
    };
    try {
        code = read(reply, type, key, answer);
        if (!reply.ok())
            because(reply.error);
        else if (code == Code::WWW_RESPONSE_BLANK_ERROR || code == Code::HEADER_FORMAT_ERROR)
            because("what came is no answer of a game server");
    } catch (const std::exception& e) {
        because(e.what());
        code = Code::JSON_FORMAT_ERROR;
    }
    answer.header.errorCode = int(code);
    return answer;
}
