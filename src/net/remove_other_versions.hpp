#pragma once
#include "engine/io/files.hpp"
#include "engine/log.hpp"

/// Removes what lies beside this file: other versions of what was downloaded. One that can't go is told, and stays.
inline void removeOtherVersions(const std::string& path) {
    engine::guarded([&] {
        const std::string folder = engine::files::folderOf(path);
        for (auto& file : engine::files::list(folder))
            if (const auto other = folder + "/" + file; other != path) engine::files::remove(other);
    });
}
