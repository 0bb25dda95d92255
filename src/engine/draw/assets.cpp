#include "engine/draw/assets.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/texture.hpp"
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

template <class T> static std::shared_ptr<T> find(const std::string& name, const char* ending) {
    auto& [loaded, missing] = known<T>[name];
    auto asset = loaded.lock();
    if (asset || missing) return asset;
    std::string path;
    for (auto& folder : folders)
        if (auto file = folder + "/" + name + ending; std::filesystem::exists(file)) path = file;
    if (path.empty())
        logError(name + ending + ": is in none of the folders for pictures");
    else
        asset = T::load(path);
    loaded = asset, missing = !asset;
    return asset;
}

void assets::addFolder(const std::string& path) { folders.push_back(path); }
std::shared_ptr<Atlas> assets::atlas(const std::string& name) { return find<Atlas>(name, ".atlas"); }
std::shared_ptr<Texture> assets::texture(const std::string& name) { return find<Texture>(name, ".png"); }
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
