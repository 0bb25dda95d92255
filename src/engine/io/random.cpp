#include "engine/io/random.hpp"
#include <openssl/rand.h>
#include <random>
#include <stdexcept>

namespace engine {

static std::mt19937& generator() {
    static std::mt19937 one{std::random_device()()};
    return one;
}

float randomFloat(float low, float high) { return low + (high - low) * (float(generator()() >> 8) / float(1 << 24)); }

int randomInt(int low, int high) {
    return high <= low ? low : std::uniform_int_distribution<int>(low, high - 1)(generator());
}

void seedRandom(unsigned seed) { generator().seed(seed); }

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
