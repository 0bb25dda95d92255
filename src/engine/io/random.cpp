#include "engine/io/random.hpp"
#include <cmath>
#include <cstdint>
#include <numbers>
#include <openssl/rand.h>
#include <random>
#include <stdexcept>

namespace engine {

static std::mt19937& generator() {
    thread_local std::mt19937 one{std::random_device()()};
    return one;
}

float randomFloat(float low, float high) { return low + (high - low) * (float(generator()() >> 8) / float(1 << 24)); }

int randomInt(int low, int high) {
    return high <= low ? low : std::uniform_int_distribution<int>(low, high - 1)(generator());
}

void seedRandom(unsigned seed) { generator().seed(seed); }

/// How high the slope at a point of the grid is, so far from it. Each point has its own direction.
static float slope(float gridX, float gridY, float x, float y) {
    auto hash = std::uint32_t(std::int64_t(gridX)) * 0x9e3779b1u ^ std::uint32_t(std::int64_t(gridY)) * 0x85ebca77u;
    hash = (hash ^ hash >> 15) * 0xc2b2ae3du;
    const float angle = float(hash >> 8) / float(1 << 24) * 2 * std::numbers::pi_v<float>;
    return std::cos(angle) * (x - gridX) + std::sin(angle) * (y - gridY);
}

float noise(float x, float y) {
    const float left = std::floor(x), foot = std::floor(y);
    auto smooth = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    auto row = [&](float at) { return std::lerp(slope(left, at, x, y), slope(left + 1, at, x, y), smooth(x - left)); };
    return 0.5f + std::lerp(row(foot), row(foot + 1), smooth(y - foot)) * 0.7f; // slopes reach 0.707 at most
}

std::string secureBytes(std::size_t count) {
    std::string bytes(count, 0);
    if (RAND_bytes(reinterpret_cast<unsigned char*>(bytes.data()), int(count)) != 1)
        throw std::runtime_error("the system gives no random bytes");
    return bytes;
}

std::string newGuid() {
    std::string bytes = secureBytes(16), text;
    bytes[6] = char((bytes[6] & 0x0f) | 0x40); // "random", as readers of such ids expect
    bytes[8] = char((bytes[8] & 0x3f) | 0x80);
    for (std::size_t i = 0; i < 16; ++i) {
        if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
        text += "0123456789abcdef"[(bytes[i] >> 4) & 15];
        text += "0123456789abcdef"[bytes[i] & 15];
    }
    return text;
}

} // namespace engine
