#include "engine/io/folders.hpp"
#include <cstdlib>
#include <filesystem>

namespace engine {

namespace fs = std::filesystem;

static fs::path placeFor(const char* variable, const char* below) {
    if (const char* set = std::getenv(variable); set && *set == '/') return set;
    const char* home = std::getenv("HOME");
    return fs::path(home && *home ? home : ".") / below;
}

Folders Folders::usual(std::string_view application) {
    std::error_code none;
    fs::path program = fs::read_symlink("/proc/self/exe", none).parent_path();
    return {(placeFor("XDG_DATA_HOME", ".local/share") / application).string(),
            (placeFor("XDG_CACHE_HOME", ".cache") / application).string(), (program / "content").string()};
}

bool Folders::holds(std::string_view path) const {
    std::error_code fault;
    fs::path real = fs::weakly_canonical(path, fault);
    if (fault || path.empty() || path[0] != '/') return false;
    for (auto& folder : {data, cache, content}) {
        if (folder.empty()) continue;
        fs::path inside = real.lexically_relative(fs::weakly_canonical(folder, fault));
        if (!fault && !inside.empty() && *inside.begin() != "..") return true;
    }
    return false;
}

Folders& folders() {
    static Folders used;
    return used;
}

} // namespace engine
