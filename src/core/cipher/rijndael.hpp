#pragma once
#include <array>
#include <cstdint>
#include <string_view>

/// The block cipher that AES was chosen from, with blocks and keys of 256 bits. AES has blocks of 128 and can't replace
/// it.
class Rijndael256 {
public:
    static constexpr int size = 32; ///< bytes of a block and of a key
    using Block = std::array<std::uint8_t, size>;

    /// Throws `std::invalid_argument` for a key of another size.
    explicit Rijndael256(std::string_view key);

    void encrypt(Block&) const;
    void decrypt(Block&) const;

private:
    static constexpr int rounds = 14;
    std::array<Block, rounds + 1> _keys;
};
