#include "engine/draw/assets.hpp"
#include "engine/draw/ahead.hpp"
#include "engine/draw/atlas.hpp"
#include "engine/draw/model.hpp"
#include "engine/draw/ready_picture.hpp"
#include "engine/draw/texture.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include "engine/play/movie.hpp"
#include <algorithm>
#include <filesystem>
#include <map>
#include <set>
#include <sstream>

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

static std::string inFolders(const std::string& file) {
    for (auto folder = folders.rbegin(); folder != folders.rend(); ++folder)
        if (auto path = *folder + "/" + file; files::exists(path)) return path;
    return {};
}

/// The file of that name; empty when there is none.
static std::string locate(const std::string& file) {
    std::string path = inFolders(file);
    if (!path.empty() || !assets::whenMissing) return path;
    guarded([&] { assets::whenMissing(std::filesystem::path(file).stem()); });
    return inFolders(file);
}

template <class T> static std::shared_ptr<T> find(const std::string& name, const char* ending) {
    auto& here = known<T>[name];
    auto asset = here.asset.lock();
    if (asset || here.missing) return asset;
    if (auto path = locate(name + ending); !path.empty()) return load(here, path);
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
    for (auto& [name, movie] : known<Movie>) movie.missing = false;
    for (auto& [name, model] : known<Model>) model.missing = false;
}

/// Once: whoever else has added it still has it.
void assets::removeFolder(const std::string& path) {
    if (const auto last = std::find(folders.rbegin(), folders.rend(), path); last != folders.rend())
        folders.erase(std::next(last).base());
}

std::shared_ptr<Atlas> assets::atlas(const std::string& name) { return find<Atlas>(name, ".atlas"); }
std::shared_ptr<Texture> assets::texture(const std::string& name) { return find<Texture>(name, ".png"); }
std::shared_ptr<Movie> assets::movie(const std::string& name) { return find<Movie>(name, ".movie"); }
std::shared_ptr<Model> assets::model(const std::string& name) { return find<Model>(name, ".obj"); }
std::shared_ptr<Atlas> assets::atlasFrom(const std::string& path) { return from<Atlas>(path); }
std::shared_ptr<Texture> assets::textureFrom(const std::string& path) { return from<Texture>(path); }
std::shared_ptr<Movie> assets::movieFrom(const std::string& path) { return from<Movie>(path); }
void assets::offer(const std::string& name, std::shared_ptr<Atlas> atlas) { known<Atlas>[name] = {atlas}; }

std::vector<std::shared_ptr<Texture>> assets::textures() {
    std::vector<std::shared_ptr<Texture>> all;
    for (auto& [name, one] : known<Texture>)
        if (auto texture = one.asset.lock()) all.push_back(texture);
    for (auto& [name, one] : known<Atlas>)
        if (auto atlas = one.asset.lock()) all.insert(all.end(), atlas->textures().begin(), atlas->textures().end());
    return all;
}

// ---- ahead of time

/// The picture files that must be decoded before this file can be loaded.
static void collect(const std::string& path, std::vector<std::string>& pictures) {
    const std::filesystem::path file(path);
    const std::string name = file.stem(), ending = file.extension();
    if (ending == ".png" || ending == ".jpg") {
        if (known<Texture>[name].asset.expired()) pictures.push_back(path);
        return;
    }
    if (ending == ".movie") {
        auto movie = assets::movieFrom(path);
        if (!movie) return;
        for (auto& [name, source] : movie->pictures) {
            auto slash = source.find('/');
            collect(locate(source.substr(0, slash) + (slash == source.npos ? ".png" : ".atlas")), pictures);
        }
        return;
    }
    if (ending != ".tpl" && (ending != ".atlas" || !known<Atlas>[name].asset.expired())) return;
    std::istringstream words(files::read(path));
    std::set<std::string> named; // at each of a hundred widgets a template names the same atlas
    for (std::string word; words >> word;)
        if (ending == ".atlas") {
            if (word == "texture" && words >> word)
                pictures.push_back(std::filesystem::path(path).replace_filename(word));
        } else if (word.find('=') == word.npos || !named.insert(word).second)
            continue;
        else if (word.starts_with("atlas="))
            collect(locate(word.substr(6) + ".atlas"), pictures);
        else if (word.starts_with("texture="))
            collect(locate(word.substr(8) + ".png"), pictures);
        else if (word.starts_with("movie="))
            collect(locate(word.substr(6) + ".movie"), pictures);
}

bool assets::ready(const std::string& path) {
    static std::map<std::string, std::vector<std::string>> asked;
    auto [it, isNew] = asked.try_emplace(path);
    if (isNew) {
        try {
            collect(path, it->second);
        } catch (const std::exception&) { // loading it will tell
        }
        for (auto& picture : it->second)
            if (!ReadyPicture::of(picture, Texture::halves)) ahead::begin(picture);
    }
    if (!std::ranges::all_of(it->second, ahead::done)) return false;
    asked.erase(it);
    return true;
}

/// One that is missing leaves the field empty: the template stands without it.
template <class T> static bool readAsset(std::string_view name, std::shared_ptr<T>& asset,
                                         std::shared_ptr<T> (*find)(const std::string&)) {
    asset = name.empty() ? nullptr : find(std::string(name));
    return true;
}
bool readText(std::string_view name, std::shared_ptr<Atlas>& to) { return readAsset(name, to, assets::atlas); }
bool readText(std::string_view name, std::shared_ptr<Model>& to) { return readAsset(name, to, assets::model); }
bool readText(std::string_view name, std::shared_ptr<Movie>& to) { return readAsset(name, to, assets::movie); }
bool readText(std::string_view name, std::shared_ptr<Texture>& to) { return readAsset(name, to, assets::texture); }

} // namespace engine
