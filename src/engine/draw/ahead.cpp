#include "engine/draw/ahead.hpp"
#include "engine/io/files.hpp"
#include <future>
#include <map>

namespace engine {

static std::map<std::string, std::future<ahead::Decoded>> decoding;

void ahead::begin(const std::string& path) {
    if (decoding.contains(path)) return;
    std::string bytes;
    try {
        bytes = files::read(path); // here: packages are for the main thread
    } catch (const std::exception&) {
        return; // whoever reads it hears why
    }
    decoding[path] = std::async(std::launch::async, [bytes = std::move(bytes)] {
        Decoded decoded;
        decoded.image = Image::decode(bytes, decoded.error);
        return decoded;
    });
}

bool ahead::done(const std::string& path) {
    auto it = decoding.find(path);
    return it == decoding.end() || it->second.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void ahead::awaitAll() {
    for (auto& [path, picture] : decoding) picture.wait();
}

std::optional<ahead::Decoded> ahead::take(const std::string& path) {
    auto begun = decoding.extract(path);
    if (!begun) return {};
    return begun.mapped().get();
}

} // namespace engine
