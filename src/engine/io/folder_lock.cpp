#include "engine/io/folder_lock.hpp"
#include "engine/io/folders.hpp"
#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

namespace engine {

FolderLock::FolderLock(const std::string& folder) {
    using std::filesystem::perms;
    std::error_code ignored; // whoever writes there will hear of it
    std::filesystem::create_directories(std::filesystem::path(folder).parent_path(), ignored);
    mkdir(folder.c_str(), 0700);
    if (folder == folders().data) // any other may hold more than ours
        std::filesystem::permissions(folder, perms::group_all | perms::others_all,
                                     std::filesystem::perm_options::remove, ignored);
    _folder = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    _taken = _folder != -1 && flock(_folder, LOCK_EX | LOCK_NB) && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock() {
    if (_folder != -1) close(_folder);
}

} // namespace engine
