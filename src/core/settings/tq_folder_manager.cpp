#include "core/settings/tq_folder_manager.hpp"
#include "core/tq_debug.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include <algorithm>

namespace {

struct Folder {
    DIRECTORY_ENUM which;
    const char* path;
};
constexpr Folder folderTable[] = {
    {DIRECTORY_ENUM::TQLIB, "Assets/_TQLibRootDuplicate/TQLib"},
    {DIRECTORY_ENUM::APPLICATION_ROOT, "Assets/_ApplicationRoot"},
    {DIRECTORY_ENUM::TQLIB_ROOT, "Assets/_TQLibRootDuplicate"},
    {DIRECTORY_ENUM::PLUGINS, "Assets/Plugins"},
    {DIRECTORY_ENUM::APP_RESOURCES, "Assets/_ApplicationRoot/Resources"},
    {DIRECTORY_ENUM::BUNDLE_RESOURCES, "Assets/Resources"},
    {DIRECTORY_ENUM::TQLIB_RESOURCES, "Assets/_TQLibRootDuplicate/TQLib/Resources"},
    {DIRECTORY_ENUM::RELEASE, "Assets/_ApplicationRoot/Resources/Release"},
    {DIRECTORY_ENUM::PACKAGE, "Assets/_ApplicationRoot/Resources/Package"},
    {DIRECTORY_ENUM::BUNDLIZE_TARGET, "Assets/Resources/BundlizeTarget"},
    {DIRECTORY_ENUM::SOURCE, "Assets/_ApplicationRoot/Resources/Source"},
    {DIRECTORY_ENUM::TEMP, "Assets/_ApplicationRoot/Resources/Temp"},
    {DIRECTORY_ENUM::SETTINGS, "Assets/_ApplicationRoot/Resources/Settings"},
};

std::nullopt_t refuse(const std::string& why) {
    TQDebug::LogError(why);
    return std::nullopt;
}

} // namespace

std::optional<std::string> TQFolderManager::GetAssetsFolderPath(DIRECTORY_ENUM folder) {
    auto found = std::ranges::find(folderTable, folder, &Folder::which);
    if (found == std::end(folderTable))
        return refuse(std::to_string(int(folder)) + " is not exist in TQLibFolderTable");
    return found->path;
}

std::optional<std::string> TQFolderManager::GetResFolderPath(DIRECTORY_ENUM folder) {
    auto path = GetAssetsFolderPath(folder);
    return path ? std::optional(AssetsPathToResourcesPath(*path)) : std::nullopt;
}

std::optional<std::string> TQFolderManager::GetIOPath(DIRECTORY_ENUM folder) {
    auto path = GetAssetsFolderPath(folder);
    return path ? AssetsPathToIOPath(*path) : std::nullopt;
}

std::string TQFolderManager::AssetsPathToResourcesPath(const std::string& path) {
    constexpr std::string_view root = "/Resources";
    auto at = path.find(root);
    return at == path.npos ? std::string() : path.substr(std::min(at + root.size() + 1, path.size()));
}

std::optional<std::string> TQFolderManager::AssetsPathToIOPath(const std::string& path) {
    if (!path.starts_with("Assets")) return refuse("not assets path  : " + path);
    return engine::folders().content + path.substr(6);
}

std::optional<std::string> TQFolderManager::ResourcesPathToAssetsPath(const std::string& path) {
    if (path.find("Resources") == path.npos) return refuse(path + " is not resourcesPath");
    return "Assets/Resources/" + path;
}

std::optional<std::string> TQFolderManager::IOPathToAssetsPath(std::string path) {
    std::ranges::replace(path, '\\', '/');
    const std::string& data = engine::folders().content;
    auto at = path.find(data);
    if (at == path.npos) return refuse("not absolute path : " + path);
    return "Assets" + path.erase(at, data.size());
}

void TQFolderManager::CreateFolderSafety(const std::string& path) { engine::files::makeFolder(path); }
