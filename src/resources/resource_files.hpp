#pragma once
#include "resources/resource.hpp"
#include <functional>
#include <string>
#include <string_view>

/// Files by name: those that ship with the client, or those of a package.
class ResourceFiles {
public:
    virtual ~ResourceFiles() = default;

    /// The file of that name, which may leave out its ending. Empty when there is none.
    virtual std::string find(std::string_view name) const = 0;
    /// Throws when it can't be read.
    virtual std::string read(const std::string& file) const = 0;

    /// The resources that ship with the client.
    static const ResourceFiles& builtIn();
};

/// How a file of some ending becomes what code works with. Each kind of resource is told once:
///
///     static const bool told = ResourceKind::tell(".ogg", [](const ResourceFiles& from, const std::string& file) {
///         return std::make_shared<Clip>(from.read(file));
///     });
struct ResourceKind {
    using Read = std::function<Resource(const ResourceFiles& from, const std::string& file)>;

    static bool tell(const std::string& ending, Read);

    /// The resource of that name: the one that others still hold, or a new one. None, and a line in the log that names
    /// the file, when there is none or it is broken.
    static Resource load(const ResourceFiles& from, std::string_view name);
};
