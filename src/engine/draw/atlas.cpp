#include "engine/draw/atlas.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <charconv>
#include <filesystem>
#include <sstream>

namespace engine {

const Picture* Atlas::find(std::string_view name) const {
    auto it = _pictures.find(name);
    return it == _pictures.end() ? nullptr : &it->second;
}

/// "8" is all four sides, "8,4" left and right, top and foot, and "8,8,4,2" each.
static bool readSides(std::string_view text, float (&sides)[4]) {
    int count = 0;
    for (auto at = text.data(), end = at + text.size();; ++at) {
        auto [next, error] = std::from_chars(at, end, sides[count++]);
        if (error != std::errc()) return false;
        if ((at = next) == end) break;
        if (*at != ',' || count == 4) return false;
    }
    if (count == 1) sides[1] = sides[0], count = 2;
    if (count == 2) sides[2] = sides[3] = sides[1], sides[1] = sides[0], count = 4;
    return count == 4;
}

/// What follows a picture's name. Returns what is wrong with it, or none.
static const char* readPicture(std::istream& words, const Texture& texture, Picture& picture) {
    auto& p = picture;
    if (!(words >> p.left >> p.top >> p.width >> p.height)) return "needs left, top, width and height";
    if (p.left < 0 || p.top < 0 || p.width <= 0 || p.height <= 0 || p.left + p.width > texture.width() ||
        p.top + p.height > texture.height())
        return "lies outside its texture";
    for (std::string word; words >> word;) {
        std::string_view value = word;
        value.remove_prefix(std::min(word.find('=') + 1, word.size()));
        if (word == "full")
            p.rim = false;
        else if (!(word.starts_with("slice=") && readSides(value, p.slice)) &&
                 !(word.starts_with("cut=") && readSides(value, p.cut)))
            return "is followed by something unknown";
    }
    return nullptr;
}

std::shared_ptr<Atlas> Atlas::load(const std::string& path) {
    std::istringstream file;
    try {
        file.str(files::read(path));
    } catch (const std::exception& e) {
        return logError(e.what()), nullptr;
    }
    auto atlas = std::make_shared<Atlas>();
    atlas->_name = std::filesystem::path(path).stem();
    Picture picture;
    picture.rim = true;
    int number = 0;
    for (std::string line, name; std::getline(file, line);) {
        ++number;
        std::istringstream words(line);
        if (!(words >> name) || name[0] == '#') continue;
        const char* wrong = nullptr;
        if (name == "texture") {
            std::string png;
            if (!(words >> png >> picture.scale) || picture.scale <= 0)
                wrong = "needs a file and its pixels a page unit";
            auto texture = wrong ? nullptr : Texture::load(std::filesystem::path(path).replace_filename(png));
            if (!texture && !wrong) return nullptr;
            picture.texture = texture.get();
            atlas->_textures.push_back(std::move(texture));
        } else if (!picture.texture) {
            wrong = "stands before the first texture";
        } else {
            wrong = readPicture(words, *picture.texture, atlas->_pictures[name] = picture);
        }
        if (wrong) return logError(path + ":" + std::to_string(number) + ": '" + name + "' " + wrong), nullptr;
    }
    return atlas;
}

} // namespace engine
