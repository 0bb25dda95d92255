/*
 * Finds resource files by name and loads them by their ending. ResourceFiles maps several
 * spellings of a name to one path; ResourceKind picks the reader for a path from a table that is
 * filled as the program starts. What was loaded is remembered weakly in loaded, so a second
 * request shares it as long as somebody holds it. A failed load ends in the log and gives an empty
 * Resource.
 */
#include "resources/loading/resource_files.hpp"
#include "core/tq_debug.hpp"
#include "engine/draw/assets.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include "engine/play/movie.hpp"
#include "engine/sound/audio_clip.hpp"
#include "engine/template.hpp"
#include "resources/loading/text_asset.hpp"
#include <filesystem>
#include <map>
#include <optional>

namespace {

namespace fs = std::filesystem;

std::vector<std::string> filesBelow(const std::string& root) {
    std::vector<std::string> files;
    std::error_code missing;
    // With the error code a root that doesn't exist gives an empty list instead of an exception.
    for (auto& entry : fs::recursive_directory_iterator(root, missing))
        if (entry.is_regular_file()) files.push_back(entry.path().string().substr(root.size() + 1));
    return files;
}

std::map<std::string, ResourceKind::Read>& kinds() {
    // Static inside the function, so that the table exists when the first tell runs, in whatever
    // order the program's globals are set up.
    static std::map<std::string, ResourceKind::Read> all;
    return all;
}

Resource readText(const std::string& path) { return std::make_shared<TextAsset>(TextAsset{engine::files::read(path)}); }

// The array is there for its initialisers, which fill the table.
const bool told[] = {
    ResourceKind::tell(
        ".tpl",
        [](const std::string& path) { return std::make_shared<engine::Template>(engine::files::read(path), path); }),
    ResourceKind::tell(".atlas", engine::assets::atlasFrom),
    ResourceKind::tell(".png", engine::assets::textureFrom),
    ResourceKind::tell(".jpg", engine::assets::textureFrom),
    ResourceKind::tell(".ogg", engine::AudioClip::load),
    ResourceKind::tell(".movie", engine::assets::movieFrom),
    ResourceKind::tell(".txt", readText),
    ResourceKind::tell(".tsv", readText),
    ResourceKind::tell(".json", readText),
};

} // namespace

ResourceFiles::ResourceFiles(std::string root, const std::vector<std::string>& files) : _root(std::move(root)) {
    for (auto& file : files) {
        // "ui/icon.png" can be found as "ui/icon.png", "ui/icon" and "icon.png", but not as
        // "icon". emplace keeps what is there, so of two files with the same short name the first
        // in the list wins.
        _files.emplace(file, file);
        _files.emplace(fs::path(file).replace_extension().string(), file);
        _files.emplace(fs::path(file).filename().string(), file);
    }
}

std::string ResourceFiles::find(std::string_view name) const {
    auto found = _files.find(std::string(name));
    return found == _files.end() ? std::string() : _root + "/" + found->second;
}

const ResourceFiles& ResourceFiles::builtIn() {
    static std::string root;
    static std::optional<ResourceFiles> files;
    const std::string now = engine::folders().content + "/resources";
    // Built at the first call, and again when the content folder has changed; then the asset
    // folders move along with it.
    if (!files || root != now) {
        files.emplace(now, filesBelow(now));
        for (auto folder : {"/atlases", "/textures", "/movies"}) {
            engine::assets::removeFolder(root + folder);
            engine::assets::addFolder(now + folder);
        }
        root = now;
    }
    return *files;
}

bool ResourceKind::tell(const std::string& ending, Read read) {
    // False when the ending already has a reader, which then stays.
    return kinds().emplace(ending, std::move(read)).second;
}

static std::unordered_map<std::string, Resource::Weak> loaded;

bool ResourceKind::isHeld(const std::string& path) {
    // find rather than [], so that asking adds no entry.
    const auto known = loaded.find(path);
    return known != loaded.end() && known->second.lock();
}

Resource ResourceKind::load(const std::string& path) {
    // The reference stays valid even if the reader loads other resources and the map grows, since
    // an unordered_map doesn't move its elements. After a failure the entry stays empty, and the
    // next call tries again.
    Resource::Weak& known = loaded[path];
    if (Resource held = known.lock()) return held;
    try {
        auto kind = kinds().find(fs::path(path).extension());
        if (kind == kinds().end()) throw std::runtime_error("nothing reads files of this kind");
        Resource resource = kind->second(path);
        known = resource;
        return resource;
    } catch (const std::exception& e) {
        const std::string what = e.what();
        // Some messages already begin with the path; it isn't put there twice.
        TQDebug::LogError(what.starts_with(path) ? what : path + ": " + what);
        return {};
    }
}
