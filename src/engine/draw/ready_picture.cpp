#include "engine/draw/ready_picture.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <filesystem>
#include <fstream>
#include <zstd.h>

namespace engine {

constexpr int longestSide = 16384;

std::optional<ReadyPicture> ReadyPicture::of(const std::string& picture, bool halved) {
    const std::filesystem::path whole(picture);
    ReadyPicture ready{.path = whole.parent_path() / "ready" / whole.stem() += halved ? ".half" : ".whole",
                       .shrunk = halved ? 2 : 1};
    std::ifstream file(ready.path);
    auto fits = [](int side) { return side >= 2 && side <= longestSide; };
    if (!(file >> ready.width >> ready.height >> ready.solid) || !fits(ready.width) || !fits(ready.height)) return {};
    return ready;
}

bool ReadyPicture::read(std::vector<std::uint8_t>& to) const {
    constexpr std::size_t atlasSide = 2048;
    const std::size_t size = std::size_t(width / shrunk) * (height / shrunk) * 4;
    to.reserve(atlasSide / shrunk * atlasSide / shrunk * 4); // so that it needn't move
    if (to.size() < size) to.resize(size);
    try {
        const std::string file = files::read(path);
        const auto packed = std::string_view(file).substr(file.find('\n') + 1);
        if (ZSTD_decompress(to.data(), size, packed.data(), packed.size()) == size) return true;
        logError(path + ": can't be read as a picture");
    } catch (const std::exception& e) {
        logError(e.what());
    }
    return false;
}

} // namespace engine
