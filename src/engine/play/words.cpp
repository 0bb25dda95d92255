#include "engine/play/words.hpp"
#include <algorithm>
#include <stdexcept>

namespace engine {

static Words words(std::string_view line) {
    Words all;
    for (std::size_t at = 0; (at = line.find_first_not_of(" \t\r", at)) != line.npos;) {
        auto end = std::min(line.find_first_of(" \t\r", at), line.size());
        all.push_back(line.substr(at, end - at));
        at = end;
    }
    return all;
}

void readLines(std::string_view text, const std::string& file, const std::function<bool(const Words&)>& read) {
    for (int number = 1; !text.empty(); ++number) {
        auto end = std::min(text.find('\n'), text.size());
        auto line = words(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
        if (line.empty() || line[0].starts_with('#') || read(line)) continue;
        throw std::runtime_error(file + ":" + std::to_string(number) + ": can't read '" +
                                 std::string(line[0].data(), line.back().data() + line.back().size()) + "'");
    }
}

} // namespace engine
