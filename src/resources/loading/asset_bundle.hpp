#pragma once
#include "engine/io/archive.hpp"
#include "resources/loading/resource_files.hpp"

/// A package that is open: resources by name. While it is, templates find the atlases in it too.
class AssetBundle {
public:
    /// Throws `engine::DatabaseError` for a file that is no package.
    explicit AssetBundle(const std::string& path);
    ~AssetBundle();

    /// Where in the package the resource lies; empty when it has none of that name.
    std::string find(const std::string& name) const { return _files.find(name); }
    /// None, with a line in the log, when the package has no such resource or it is broken. It outlives the package.
    Resource LoadAsset(const std::string& name) const;

private:
    engine::Archive _archive;
    ResourceFiles _files;
};

/// What a project's manifest tells of its packages.
class AssetBundleManifest {
public:
    /// Throws for what is no manifest.
    explicit AssetBundleManifest(const std::string& json);

    /// The SHA-256 of the package's file; empty when it isn't listed.
    std::string GetAssetBundleHash(const std::string& name) const;
    /// All packages that it needs, direct and indirect, in the order in which they must be loaded.
    std::vector<std::string> GetAllDependencies(const std::string& name) const;

private:
    struct Entry {
        std::string hash;
        std::vector<std::string> needs;
    };
    std::unordered_map<std::string, Entry> _packages;
};
