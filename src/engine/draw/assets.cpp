#include "engine/draw/assets.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/texture.hpp"
#include "engine/log.hpp"
#include <filesystem>
#include <map>

namespace engine {

static std::vector<std::string>& folders() {
    static std::vector<std::string> all;
    return all;
}

template <class T> static std::map<std::string, std::weak_ptr<T>>& loaded() {
    static std::map<std::string, std::weak_ptr<T>> all;
    return all;
}

template <class T> static std::shared_ptr<T> find(const std::string& name, const char* ending) {
    auto& known = loaded<T>()[name];
    if (auto asset = known.lock()) return asset;
    for (auto folder = folders().rbegin(); folder != folders().rend(); ++folder)
        if (std::string path = *folder + "/" + name + ending; std::filesystem::exists(path)) {
            auto asset = T::load(path);
            known = asset;
            return asset;
        }
    logError(name + ending + ": is in none of the folders for pictures");
    return nullptr;
}

void assets::addFolder(const std::string& path) { folders().push_back(path); }
std::shared_ptr<Atlas> assets::atlas(const std::string& name) { return find<Atlas>(name, ".atlas"); }
std::shared_ptr<Texture> assets::texture(const std::string& name) { return find<Texture>(name, ".png"); }
void assets::offer(const std::string& name, std::shared_ptr<Atlas> atlas) { loaded<Atlas>()[name] = atlas; }

bool readText(std::string_view name, std::shared_ptr<Atlas>& atlas) {
    atlas = name.empty() ? nullptr : assets::atlas(std::string(name));
    return true;
}
bool readText(std::string_view name, std::shared_ptr<Texture>& texture) {
    texture = name.empty() ? nullptr : assets::texture(std::string(name));
    return true;
}

} // namespace engine
