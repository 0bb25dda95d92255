#pragma once
#include "core/records/api_error_code.hpp"
#include "core/records/common.hpp"

// Small helps for filling a result.
namespace town {

/// The record of this field, a new one if it had none: `made(to.globalInfo).GEM = 5`.
template <class R> R& made(Ref<R>& field) { return *(field ? field : field = std::make_shared<R>()); }

/// Ends an endpoint: all that it has written is taken back, and the result goes out as it stands.
struct Refusal {};
/// `if (…) refuse(to.errorCode);`
[[noreturn]] inline void refuse(int& field, int code = 1) {
    field = code;
    throw Refusal{};
}
[[noreturn]] inline void refuse(Ref<API_common::errorInfo>& field, Text message, Text title = "エラー", int code = 1) {
    made(field).errorTitle = std::move(title);
    field->errorMessage = std::move(message);
    refuse(field->errorCode, code);
}

/// The same, thrown, with an error in the header in place of a result.
struct Failure {
    API_ERROR_CODE code = API_ERROR_CODE::R_BAD_REQUEST;
};

/// A record as a text for the town's file, and back.
std::string toText(const void* record, const records::Record&);
void fromText(const std::string& text, void* record, const records::Record&);
template <class R> std::string toText(const R& record) { return toText(&record, R::fields()); }
template <class R> R fromText(const std::string& text) {
    R record;
    fromText(text, &record, R::fields());
    return record;
}

} // namespace town
