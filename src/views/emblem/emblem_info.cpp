/*
 * Translates between an emblem id and its layers, with one digit for the kind and five for the
 * code.
 */
#include "views/emblem/emblem_info.hpp"
#include "core/tq_debug.hpp"
#include "core/util/whole_number.hpp"
#include "core/word_list.hpp"
#include <stdexcept>

static int number(std::string_view digits) {
    const int value = wholeNumber(digits).value_or(-1);
    if (value < 0) throw std::invalid_argument("no number in an emblem id: " + std::string(digits));
    return value;
}

std::vector<EmblemInfo> EmblemInfo::GetEmblemInfoListFromEmblemID(std::string_view id) {
    // 55 signs would also fit nine layers of six, but are read as six layers of nine.
    const std::size_t group = id.size() == HEADER_STRING_LENGTH + 6 * PARTS_STRING_LENGTH ? PARTS_STRING_LENGTH : 6;
    // "e" alone passes, as 1 % 6 is 1, and has no layers; an empty id is refused.
    if (id.size() % group != HEADER_STRING_LENGTH) throw std::invalid_argument("エンブレムIDの長さが不正です");
    std::vector<EmblemInfo> layers;
    for (std::size_t at = HEADER_STRING_LENGTH; at < id.size(); at += group)
        layers.push_back({number(id.substr(at, 1)), number(id.substr(at + 1, 5))});
    return layers;
}

std::vector<EmblemInfo> EmblemInfo::LayersOrNone(std::string_view id) {
    try {
        // An empty id is not treated as an error and isn't logged.
        if (!id.empty()) return GetEmblemInfoListFromEmblemID(id);
    } catch (const std::invalid_argument& error) {
        TQDebug::LogError(error.what(), std::string(id));
    }
    return {};
}

std::string EmblemInfo::GetEmblemIDFromEmblemInfoList(const std::vector<EmblemInfo>& layers) {
    std::string id = "e";
    // {2, 1003} becomes "201003"; a kind of two digits or a code above 99999 would shift the
    // layers after it.
    for (auto& layer : layers) id += formatText("{0}{1:D5}", layer.ItemDiv, layer.EmblemCode);
    return id;
}
