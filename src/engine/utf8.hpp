#pragma once
#include <string>
#include <string_view>

namespace engine {

/// The text with U+FFFD in place of each byte that doesn't belong to well-formed UTF-8.
std::string validUtf8(std::string_view bytes);

} // namespace engine
