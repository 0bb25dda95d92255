#pragma once
#include "engine/template.hpp"
#include "resources/loading/resource_files.hpp"

/// A template that ships with the client, for what must be shown whether or not a database is open. None when it can't
/// be read.
inline std::shared_ptr<engine::Template> builtInTemplate(const std::string& path) {
    return ResourceKind::load(ResourceFiles::builtIn().find(path)).as<engine::Template>();
}
