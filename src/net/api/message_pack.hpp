#pragma once
#include "core/records/bind.hpp"
#include <string_view>

/// Reads one MessagePack value. Keys of any plain kind become texts, raw bytes are read as UTF-8.
/// Throws `std::runtime_error` for what is cut short, unknown, or nested deeper than any answer of the server.
Json readMessagePack(std::string_view bytes);
