#pragma once
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <memory>

namespace engine {

/// What `T::read(text, path)` makes of a file. None, and a line in the log, when it can't be read.
template <class T> std::shared_ptr<T> readFile(const std::string& path) {
    try {
        return std::make_shared<T>(T::read(files::read(path), path));
    } catch (const std::exception& e) {
        logError(e.what());
        return nullptr;
    }
}

} // namespace engine
