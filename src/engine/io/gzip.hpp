#pragma once
#include <string>
#include <string_view>

namespace engine {

std::string gzip(std::string_view bytes);

/// The bytes again. Throws `std::runtime_error` when they are damaged, or more than `most`: a few packed bytes can
/// claim to be gigabytes.
std::string gunzip(std::string_view packed, std::size_t most);

} // namespace engine
