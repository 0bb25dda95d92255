/*
 * Packs the nine panel numbers into the low bits of one 16-bit word, so that union, intersection
 * and difference are single bit operations. Walking the set peels off the lowest bit at each step,
 * which gives the ascending order. A number outside 0 to 8 maps to an empty mask, so adding,
 * removing or asking for it has no effect.
 */
#pragma once
#include <bit>
#include <cstdint>
#include <initializer_list>

/// A set of panels of one field, walked in ascending order. Panel = row * 3 + column; row 0 faces the opponent.
class Panels {
public:
    constexpr Panels() = default;
    constexpr Panels(std::initializer_list<int> panels) {
        for (int p : panels) add(p);
    }
    static constexpr Panels all() { return {0, 1, 2, 3, 4, 5, 6, 7, 8}; }

    /// Panels that no field has are left out.
    constexpr void add(int panel) { _bits |= bit(panel); }
    constexpr void remove(int panel) { _bits &= std::uint16_t(~bit(panel)); }
    constexpr bool has(int panel) const { return _bits & bit(panel); }
    constexpr int size() const { return std::popcount(_bits); }
    constexpr bool empty() const { return !_bits; }

    /// The n-th in ascending order.
    constexpr int operator[](int n) const {
        // `n` must be at least 0 and below `size()`. Past the end the walk yields 16, the zero
        // count of an empty word, which is no panel.
        auto at = begin();
        while (n--) ++at;
        return *at;
    }

    struct Iterator {
        std::uint16_t left;
        constexpr int operator*() const { return std::countr_zero(left); }
        constexpr Iterator& operator++() {
            // Clears the lowest set bit: 0b10110 & 0b10101 leaves 0b10100, so the walk goes from
            // panel 1 to panel 2.
            left &= std::uint16_t(left - 1);
            return *this;
        }
        constexpr bool operator!=(const Iterator& o) const { return left != o.left; }
    };
    constexpr Iterator begin() const { return {_bits}; }
    constexpr Iterator end() const { return {0}; }

    friend constexpr bool operator==(Panels, Panels) = default;
    friend constexpr Panels operator&(Panels a, Panels b) { return Panels(a._bits & b._bits); }
    friend constexpr Panels operator|(Panels a, Panels b) { return Panels(a._bits | b._bits); }
    friend constexpr Panels operator-(Panels a, Panels b) { return Panels(a._bits & ~b._bits); }

private:
    // Takes an int because the bit operators promote to it, and cuts the result back to 16 bits.
    explicit constexpr Panels(int bits) : _bits(std::uint16_t(bits)) {}
    static constexpr std::uint16_t bit(int panel) { return panel >= 0 && panel < 9 ? std::uint16_t(1 << panel) : 0; }
    std::uint16_t _bits = 0;
};
