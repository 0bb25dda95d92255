#include "engine/draw/ready_picture.hpp"
#include "engine/io/files.hpp"
#include "engine/log.hpp"
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <zstd.h>

namespace engine {

constexpr int longestSide = 16384, rowsOfABand = 64;

/// Fills `to` with what comes next.
static bool unpack(ZSTD_DCtx* zstd, ZSTD_inBuffer& packed, std::vector<std::uint8_t>& to) {
    for (ZSTD_outBuffer room{to.data(), to.size(), 0}; room.pos < room.size;) {
        const std::size_t before = room.pos + packed.pos;
        if (ZSTD_isError(ZSTD_decompressStream(zstd, &room, &packed)) || room.pos + packed.pos == before) return false;
    }
    return true;
}

std::optional<ReadyPicture> ReadyPicture::of(const std::string& picture, bool halved) {
    const std::filesystem::path whole(picture);
    ReadyPicture ready{.path = whole.parent_path() / "ready" / whole.stem() += halved ? ".half" : ".whole",
                       .shrunk = halved ? 2 : 1};
    std::ifstream file(ready.path);
    auto fits = [](int side) { return side >= 2 && side <= longestSide; };
    if (!(file >> ready.width >> ready.height >> ready.solid) || !fits(ready.width) || !fits(ready.height)) return {};
    return ready;
}

bool ReadyPicture::read(const std::function<void(Band&)>& take) const {
    static const std::unique_ptr<ZSTD_DCtx, decltype(&ZSTD_freeDCtx)> zstd(ZSTD_createDCtx(), ZSTD_freeDCtx);
    static Band band;
    ZSTD_DCtx_reset(zstd.get(), ZSTD_reset_session_only);
    try {
        const std::string file = files::read(path);
        ZSTD_inBuffer packed{file.data(), file.size(), file.find('\n') + 1};
        for (band.top = 0; band.top < height / shrunk; band.top += rowsOfABand) {
            band.rows = std::min(rowsOfABand, height / shrunk - band.top);
            band.pixels.resize(std::size_t(width / shrunk) * band.rows * 4);
            if (!unpack(zstd.get(), packed, band.pixels))
                throw std::runtime_error(path + ": can't be read as a picture");
            take(band);
        }
        return true;
    } catch (const std::exception& e) {
        logError(e.what());
        return false;
    }
}

} // namespace engine
