#include "town/frame/texts.hpp"
#include "core/util/signs.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/utf8.hpp"
#include <algorithm>

namespace town {

std::string trimmed(std::string_view text) {
    for (std::size_t before = 0; before != text.size();) {
        before = text.size();
        for (std::string_view blank : {" ", "\t", "\r", "\n", "　"}) {
            if (text.starts_with(blank)) text.remove_prefix(blank.size());
            if (text.ends_with(blank)) text.remove_suffix(blank.size());
        }
    }
    return std::string(text);
}

std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    for (std::size_t at = 0, end; at < text.size(); at = end + 1) {
        end = std::min(text.find(separator, at), text.size());
        if (auto piece = trimmed(text.substr(at, end - at)); !piece.empty()) pieces.push_back(std::move(piece));
    }
    return pieces;
}

static bool beginsCharacter(char byte) { return (byte & 0xC0) != 0x80; }

int lengthOf(std::string_view text) { return int(std::ranges::count_if(text, beginsCharacter)); }

std::string cutTo(std::string_view text, int characters) {
    return {text.begin(),
            std::ranges::find_if(text, [&](char byte) { return beginsCharacter(byte) && !characters--; })};
}

bool hasForbiddenWord(std::string_view text) {
    static const auto words =
        split(engine::files::read(engine::folders().content + "/resources/texts/ng_words.txt"), '\n');
    const auto said = engine::toCharacters(text);
    return masked(said, words) != said;
}

std::string replaced(std::string text, std::string_view what, std::string_view by) {
    for (std::size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size())
        text.replace(at, what.size(), by);
    return text;
}

} // namespace town
