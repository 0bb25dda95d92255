#pragma once
#include <optional>
#include <string>

enum class DIRECTORY_ENUM {
    APPLICATION_ROOT = 0,
    TQLIB_ROOT = 1,
    TQLIB = 2,
    PLUGINS = 3,
    APP_RESOURCES = 4,
    BUNDLE_RESOURCES = 5,
    PACKAGE = 6,
    TQLIB_RESOURCES = 7,
    RELEASE = 8,
    BUNDLIZE_TARGET = 9,
    SOURCE = 10,
    TEMP = 11,
    SETTINGS = 12,
};

/// The project's folders, and how the three kinds of path turn into one another: assets paths ("Assets/…"), resources
/// paths (below the resources folder) and the device's own. What can't be turned is logged and gives none.
struct TQFolderManager {
    static std::optional<std::string> GetAssetsFolderPath(DIRECTORY_ENUM);
    static std::optional<std::string> GetResFolderPath(DIRECTORY_ENUM);
    static std::optional<std::string> GetIOPath(DIRECTORY_ENUM);

    /// What follows "/Resources/", which the path must have.
    static std::string AssetsPathToResourcesPath(const std::string& path);
    static std::optional<std::string> AssetsPathToIOPath(const std::string& path);
    static std::optional<std::string> ResourcesPathToAssetsPath(const std::string& path);
    static std::optional<std::string> IOPathToAssetsPath(std::string path);

    static void CreateFolderSafety(const std::string& path);
};
