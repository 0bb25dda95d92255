#include "engine/draw/assets.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <filesystem>
#include <map>

namespace engine {

static std::vector<std::string> folders;

namespace {
template <class T> struct Known {
    std::weak_ptr<T> asset;
    bool missing = false; ///< was told in the log, once
};
template <class T> std::map<std::string, Known<T>> known;
} // namespace

template <class T> static std::shared_ptr<T> load(Known<T>& known, const std::string& path) {
    auto asset = known.asset.lock();
    if (!asset) known.asset = asset = T::load(path);
    known.missing = !asset;
    return asset;
}

template <class T> static std::shared_ptr<T> find(const std::string& name, const char* ending) {
    auto& here = known<T>[name];
    auto asset = here.asset.lock();
    if (asset || here.missing) return asset;
    for (auto folder = folders.rbegin(); folder != folders.rend(); ++folder)
        if (auto file = *folder + "/" + name + ending; files::exists(file)) return load(here, file);
    logError(name + ending + ": is in none of the folders for pictures");
    here.missing = true;
    return nullptr;
}

template <class T> static std::shared_ptr<T> from(const std::string& path) {
    return load(known<T>[std::filesystem::path(path).stem()], path);
}

void assets::addFolder(const std::string& path) {
    folders.push_back(path);
    for (auto& [name, atlas] : known<Atlas>) atlas.missing = false; // it may be in there
    for (auto& [name, texture] : known<Texture>) texture.missing = false;
}
void assets::removeFolder(const std::string& path) { std::erase(folders, path); }
std::shared_ptr<Atlas> assets::atlas(const std::string& name) { return find<Atlas>(name, ".atlas"); }
std::shared_ptr<Texture> assets::texture(const std::string& name) { return find<Texture>(name, ".png"); }
std::shared_ptr<Atlas> assets::atlasFrom(const std::string& path) { return from<Atlas>(path); }
std::shared_ptr<Texture> assets::textureFrom(const std::string& path) { return from<Texture>(path); }
void assets::offer(const std::string& name, std::shared_ptr<Atlas> atlas) { known<Atlas>[name] = {atlas}; }

bool readText(std::string_view name, std::shared_ptr<Atlas>& atlas) {
    atlas = name.empty() ? nullptr : assets::atlas(std::string(name));
    return true;
}
bool readText(std::string_view name, std::shared_ptr<Texture>& texture) {
    texture = name.empty() ? nullptr : assets::texture(std::string(name));
    return true;
}

} // namespace engine
