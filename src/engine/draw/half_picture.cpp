#include "engine/draw/half_picture.hpp"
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
    std::ifstream file(path, std::ios::binary);
    file.ignore(100, '\n');
    const std::string packed(std::istreambuf_iterator<char>(file), {});
    const std::size_t size = std::size_t(width / 2) * (height / 2) * 4;
    if (to.size() < size) to.resize(size);
    if (ZSTD_decompress(to.data(), size, packed.data(), packed.size()) == size) return true;
    logError(path + ": can't be read as a picture");
    return false;
}

} // namespace engine
