#include "core/cipher/rijndael.hpp"
#include <bit>
#include <stdexcept>

namespace {

using Byte = std::uint8_t;
using Block = Rijndael256::Block;

/// A product in the field of 256 elements that the cipher counts in.
constexpr Byte times(Byte a, Byte b) {
    Byte product = 0;
    for (; b; b >>= 1, a = Byte(a << 1 ^ (a & 0x80 ? 0x1b : 0)))
        if (b & 1) product ^= a;
    return product;
}

/// Each byte's substitute, and the way back.
struct Boxes {
    Byte forth[256] = {}, back[256] = {};
    constexpr Boxes() {
        Byte p = 1, q = 1; // p runs through all elements but 0, q is its inverse
        do {
            p = times(p, 3);
            q = times(q, 0xf6);
            put(p, Byte(q ^ std::rotl(q, 1) ^ std::rotl(q, 2) ^ std::rotl(q, 3) ^ std::rotl(q, 4) ^ 0x63));
        } while (p != 1);
        put(0, 0x63);
    }
    constexpr void put(Byte from, Byte to) { forth[from] = to, back[to] = from; }
};
constexpr Boxes boxes;

/// The table of products with one factor: mixing looks them up.
template <Byte factor> constexpr auto products = [] {
    std::array<Byte, 256> all{};
    for (int i = 0; i < 256; ++i) all[i] = times(Byte(i), factor);
    return all;
}();

constexpr int columns = 8, shift[4] = {0, 1, 3, 4}; // how far each row of four bytes a column turns

void add(Block& b, const Block& key) {
    for (int i = 0; i < Rijndael256::size; ++i) b[i] ^= key[i];
}

/// Replaces each byte and turns the rows, or the other way round.
void substituteAndShift(Block& b) {
    Block from = b;
    for (int c = 0; c < columns; ++c)
        for (int r = 0; r < 4; ++r) b[c * 4 + r] = boxes.forth[from[(c + shift[r]) % columns * 4 + r]];
}
void shiftAndSubstituteBack(Block& b) {
    Block from = b;
    for (int c = 0; c < columns; ++c)
        for (int r = 0; r < 4; ++r) b[(c + shift[r]) % columns * 4 + r] = boxes.back[from[c * 4 + r]];
}

/// Multiplies each column with a matrix whose rows are these factors, each turned by one more.
template <Byte f0, Byte f1, Byte f2, Byte f3> void mix(Block& b) {
    for (int c = 0; c < columns; ++c) {
        Byte* column = &b[c * 4];
        const Byte v[4] = {column[0], column[1], column[2], column[3]};
        for (int r = 0; r < 4; ++r)
            column[r] = products<f0>[v[r]] ^ products<f1>[v[(r + 1) % 4]] ^ products<f2>[v[(r + 2) % 4]] ^
                        products<f3>[v[(r + 3) % 4]];
    }
}

} // namespace

Rijndael256::Rijndael256(std::string_view key) {
    if (key.size() != size) throw std::invalid_argument("a key has 32 bytes");
    Byte all[size * (rounds + 1)]; // the round keys, one after another
    for (int i = 0; i < size; ++i) all[i] = Byte(key[i]);
    Byte round = 1;
    for (int i = size; i < size * (rounds + 1); i += 4) {
        Byte word[4] = {all[i - 4], all[i - 3], all[i - 2], all[i - 1]};
        if (i % size == 0) {
            const Byte first = word[0];
            for (int k = 0; k < 4; ++k) word[k] = boxes.forth[k < 3 ? word[k + 1] : first];
            word[0] ^= round;
            round = times(round, 2);
        } else if (i % size == size / 2)
            for (Byte& b : word) b = boxes.forth[b];
        for (int k = 0; k < 4; ++k) all[i + k] = all[i - size + k] ^ word[k];
    }
    for (int i = 0; i < size * (rounds + 1); ++i) _keys[i / size][i % size] = all[i];
}

void Rijndael256::encrypt(Block& b) const {
    add(b, _keys[0]);
    for (int round = 1; round <= rounds; ++round) {
        substituteAndShift(b);
        if (round < rounds) mix<2, 3, 1, 1>(b);
        add(b, _keys[round]);
    }
}

void Rijndael256::decrypt(Block& b) const {
    for (int round = rounds; round > 0; --round) {
        add(b, _keys[round]);
        if (round < rounds) mix<14, 11, 13, 9>(b);
        shiftAndSubstituteBack(b);
    }
    add(b, _keys[0]);
}
