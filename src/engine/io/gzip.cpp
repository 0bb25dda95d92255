#include "engine/io/gzip.hpp"
#include <stdexcept>
#include <zlib.h>

namespace engine {

static constexpr int gzipOnly = 15 + 16;

static void feed(z_stream& z, std::string_view bytes) {
    z.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    z.avail_in = uInt(bytes.size());
}

std::string gzip(std::string_view bytes) {
    z_stream z{};
    if (deflateInit2(&z, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipOnly, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("gzip: no memory");
    std::string packed(deflateBound(&z, bytes.size()), 0);
    feed(z, bytes);
    z.next_out = reinterpret_cast<Bytef*>(packed.data());
    z.avail_out = uInt(packed.size());
    deflate(&z, Z_FINISH);
    packed.resize(z.total_out);
    deflateEnd(&z);
    return packed;
}

std::string gunzip(std::string_view packed, std::size_t most) {
    z_stream z{};
    if (inflateInit2(&z, gzipOnly) != Z_OK) throw std::runtime_error("gzip: no memory");
    struct End {
        z_stream& z;
        ~End() { inflateEnd(&z); }
    } end{z};
    feed(z, packed);
    std::string bytes;
    for (int state = Z_OK; state != Z_STREAM_END;) {
        char room[64 * 1024];
        z.next_out = reinterpret_cast<Bytef*>(room);
        z.avail_out = sizeof room;
        state = inflate(&z, Z_NO_FLUSH);
        if (state != Z_OK && state != Z_STREAM_END) throw std::runtime_error("gzip: damaged or cut short");
        bytes.append(room, sizeof room - z.avail_out);
        if (bytes.size() > most) throw std::runtime_error("gzip: too long");
    }
    return bytes;
}

} // namespace engine
