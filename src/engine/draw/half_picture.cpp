#include "engine/draw/half_picture.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <filesystem>
#include <fstream>
#include <zstd.h>

namespace engine {

constexpr int longestSide = 16384;

std::optional<HalfPicture> HalfPicture::of(const std::string& picture) {
    const std::filesystem::path whole(picture);
    HalfPicture half{whole.parent_path() / "half" / whole.stem() += ".half", 0, 0, false};
    std::ifstream file(half.path);
    auto fits = [](int side) { return side >= 2 && side <= longestSide; };
    if (!(file >> half.width >> half.height >> half.solid) || !fits(half.width) || !fits(half.height)) return {};
    return half;
}

bool HalfPicture::read(std::vector<std::uint8_t>& to) const {
    constexpr std::size_t largestAtlas = 1024 * 1024 * 4; // so that it needn't move
    const std::size_t size = std::size_t(width / 2) * (height / 2) * 4;
    to.reserve(largestAtlas);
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
