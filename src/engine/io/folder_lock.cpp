#include "engine/io/folder_lock.hpp"
#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

namespace engine {

FolderLock::FolderLock(const std::string& folder) {
    std::error_code ignored; // whoever writes there will hear of it
    std::filesystem::create_directories(folder, ignored);
    _folder = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    _taken = _folder != -1 && flock(_folder, LOCK_EX | LOCK_NB) && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock() {
    if (_folder != -1) close(_folder);
}

} // namespace engine
