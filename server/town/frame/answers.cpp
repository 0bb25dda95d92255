#include "town/frame/answers.hpp"
#include "core/records/bind.hpp"
#include <nlohmann/json.hpp>

namespace town {

std::string toText(const void* record, const records::Record& type) { return records::write(record, type).dump(); }

void fromText(const std::string& text, void* record, const records::Record& type) {
    records::fill(record, type, Json::parse(text));
}

} // namespace town
