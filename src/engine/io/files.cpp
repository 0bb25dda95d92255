#include "engine/io/files.hpp"
#include "engine/io/archive.hpp"
#include <algorithm>
#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

[[noreturn]] static void fail(int code, const std::string& path) {
    FileError::Kind kind = FileError::Failed;
    switch (code) {
    case ENOENT:
    case ENOTDIR: kind = FileError::Missing; break;
    case ENAMETOOLONG: kind = FileError::TooLong; break;
    case EINVAL:
    case EISDIR: kind = FileError::Invalid; break;
    case EILSEQ:
    case ENOTSUP: kind = FileError::Malformed; break;
    case EACCES:
    case EPERM:
    case EROFS: kind = FileError::Denied; break;
    case ENOSPC:
    case EDQUOT: kind = FileError::Full; break;
    }
    throw FileError(kind, path + ": " + std::generic_category().message(code));
}

static void check(const std::error_code& code, const std::string& path) {
    if (code) fail(code.value(), path);
}

namespace {
/// An open file, closed at the end.
class Open {
public:
    Open(const std::string& path, int flags) : _path(path) {
        if (path.find('\0') != path.npos) fail(EINVAL, path);
        _file = ::open(path.c_str(), flags | O_CLOEXEC, 0600);
        if (_file < 0) fail(errno, path);
    }
    Open(const Open&) = delete;
    ~Open() { ::close(_file); }

    std::size_t size() {
        struct stat s;
        must(::fstat(_file, &s));
        if (S_ISDIR(s.st_mode)) fail(EISDIR, _path);
        return std::size_t(s.st_size);
    }
    std::size_t read(char* to, std::size_t n) { return std::size_t(must(::read(_file, to, n))); }
    void write(std::string_view bytes) {
        while (!bytes.empty()) bytes.remove_prefix(std::size_t(must(::write(_file, bytes.data(), bytes.size()))));
    }
    void toDisk() { must(::fsync(_file)); }

private:
    template <class N> N must(N result) {
        if (result < 0) fail(errno, _path);
        return result;
    }
    const std::string& _path;
    int _file;
};
} // namespace

bool files::exists(const std::string& path) {
    std::string_view name;
    if (auto archive = Archive::at(path, name)) return archive->has(name);
    std::error_code none;
    return fs::exists(path, none);
}

std::string files::read(const std::string& path) {
    std::string_view name;
    if (auto archive = Archive::at(path, name)) {
        if (!archive->has(name)) fail(ENOENT, path);
        return archive->read(name);
    }
    // A picture outlives the archive that it came from, and may have to be read again.
    std::error_code none;
    if (auto folder = fs::path(path).parent_path(); fs::is_regular_file(folder, none))
        return Archive(folder).read(fs::path(path).filename().string());
    Open file(path, O_RDONLY);
    std::string bytes(file.size(), 0);
    std::size_t here = 0;
    while (here < bytes.size())
        if (std::size_t n = file.read(bytes.data() + here, bytes.size() - here))
            here += n;
        else
            bytes.resize(here);
    return bytes;
}

void files::write(const std::string& path, std::string_view bytes) {
    if (path.empty()) fail(EINVAL, path);
    std::string beside = path + ".new";
    try {
        {
            Open file(beside, O_WRONLY | O_CREAT | O_TRUNC);
            file.write(bytes);
            file.toDisk();
        }
        move(beside, path);
    } catch (...) {
        ::unlink(beside.c_str());
        throw;
    }
}

void files::makeFolder(const std::string& path) {
    std::error_code code;
    fs::create_directories(path, code);
    check(code, path);
}

std::string files::folderOf(const std::string& path) { return fs::path(path).parent_path().string(); }

std::vector<std::string> files::list(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code code;
    for (fs::directory_iterator at(folder, code), end; !code && at != end; at.increment(code))
        names.push_back(at->path().filename().string());
    if (code != std::errc::no_such_file_or_directory) check(code, folder);
    std::sort(names.begin(), names.end());
    return names;
}

void files::remove(const std::string& path) {
    std::error_code code;
    fs::remove_all(path, code);
    check(code, path);
}

void files::move(const std::string& from, const std::string& to) {
    std::error_code code;
    fs::rename(from, to, code);
    check(code, to);
}

} // namespace engine
