#pragma once
#include "engine/log.hpp"
#include "engine/template.hpp"
#include "resources/loading/resource_files.hpp"

/// A template that ships with the client, for what must be shown whether or not a database is open. None when it can't
/// be read.
inline std::shared_ptr<engine::Template> builtInTemplate(const std::string& path) {
    const std::string file = ResourceFiles::builtIn().find(path);
    if (file.empty()) engine::logError("there is no resource '" + path + "'");
    return file.empty() ? nullptr : ResourceKind::load(file).as<engine::Template>();
}
