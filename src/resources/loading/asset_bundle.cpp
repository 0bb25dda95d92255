/*
 * Opens packages and answers questions about them from a manifest. An AssetBundle is known to the
 * engine as an asset folder from its constructor to its destructor, and LoadAsset turns a name
 * into a path before ResourceKind loads it.
 */
#include "resources/loading/asset_bundle.hpp"
#include "core/tq_debug.hpp"
#include "engine/draw/assets.hpp"
#include <nlohmann/json.hpp>

// _files is built from the names in _archive, so _archive must stay declared before it.
AssetBundle::AssetBundle(const std::string& path) : _archive(path), _files(path, _archive.names()) {
    engine::assets::addFolder(path);
}
AssetBundle::~AssetBundle() { engine::assets::removeFolder(_archive.path()); }

Resource AssetBundle::LoadAsset(const std::string& name) const {
    const std::string path = find(name);
    if (!path.empty()) return ResourceKind::load(path);
    TQDebug::LogError(_archive.path() + " has no " + name);
    return {};
}

AssetBundleManifest::AssetBundleManifest(const std::string& text) {
    const auto json = nlohmann::json::parse(text);
    // A package without "hash" or "needs" makes at throw.
    for (auto& [name, package] : json.items()) _packages[name] = {package.at("hash"), package.at("needs")};
}
std::string AssetBundleManifest::GetAssetBundleHash(const std::string& name) const {
    auto found = _packages.find(name);
    return found == _packages.end() ? std::string() : found->second.hash;
}
std::vector<std::string> AssetBundleManifest::GetAllDependencies(const std::string& name) const {
    auto found = _packages.find(name);
    // The list is given as the manifest has it; nothing is gathered or sorted here.
    return found == _packages.end() ? std::vector<std::string>() : found->second.needs;
}
