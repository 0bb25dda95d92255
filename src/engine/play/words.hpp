#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using Words = std::vector<std::string_view>;

/// Gives each line of a text that holds words, without comments ("# …"). Throws `std::runtime_error` "file:line: can't
/// read '…'" for one that `read` refuses.
void readLines(std::string_view text, const std::string& file, const std::function<bool(const Words&)>& read);

} // namespace engine
