#pragma once
#include "resources/loading/resource.hpp"
#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// The files of a folder or of a package, by names that may leave out their ending or their folder. Nothing else can be
/// reached through it, wherever a name points.
class ResourceFiles {
public:
    ResourceFiles(std::string root, const std::vector<std::string>& files);

    /// The file's whole path; empty when there is none.
    std::string find(std::string_view name) const;

    /// The resources that ship with the client.
    static const ResourceFiles& builtIn();

private:
    std::string _root;
    std::unordered_map<std::string, std::string> _files;
};

/// How a file of some ending becomes what code works with. Each kind of resource is told once:
///
///     static const bool told = ResourceKind::tell(".ogg", engine::AudioClip::load);
struct ResourceKind {
    /// None, or an exception, when it can't be read.
    using Read = std::function<Resource(const std::string& path)>;
    static bool tell(const std::string& ending, Read);

    /// The resource of that file: the one that others still hold, or a new one. None, and a line in the log that names
    /// the file, when it can't be read.
    static Resource load(const std::string& path);
    /// Is it held by anyone, so that `load` reads nothing?
    static bool isHeld(const std::string& path);
};
