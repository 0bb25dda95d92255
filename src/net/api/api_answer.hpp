#pragma once
#include "core/records/bind.hpp"
#include "core/records/envelope.hpp"
#include "engine/io/web.hpp"
#include "net/api/call_api_exception.hpp"

/// What became of one call.
struct APIAnswer {
    /// Its `errorCode` says how the call went as a whole: the client's own findings stand there too.
    API_envelope::header header;
    std::shared_ptr<void> result; ///< a record of the kind asked for, or none
    std::exception_ptr error;     ///< what made the answer unreadable, or none

    API_ERROR_CODE code() const { return API_ERROR_CODE(header.errorCode); }
};

/// Reads and judges whatever came back. `key`: the byte that the server mixes bodies with.
APIAnswer readAnswer(const engine::WebReply&, const records::Record& result, std::uint8_t key);
