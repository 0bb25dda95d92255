// Nothing uses it yet.
#pragma once
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>

/// Whole numbers as text in the bases 3 to 36; for 2, 8, 10 and 16 there is `std::to_chars`. Digits above 9 are
/// letters, in either case. Throws `std::invalid_argument` for a base or text that won't do, `std::out_of_range` for a
/// digit that the base lacks, and `std::overflow_error` for a number that is too large.
class RadixConvert {
public:
    /// A whole number of up to 96 bits.
    using Decimal = unsigned __int128;

    static std::int16_t ToInt16(std::string_view s, int radix) { return read<std::int16_t>(s, radix); }
    static std::uint16_t ToUInt16(std::string_view s, int radix) { return read<std::uint16_t>(s, radix); }
    static std::int32_t ToInt32(std::string_view s, int radix) { return read<std::int32_t>(s, radix); }
    static std::uint32_t ToUInt32(std::string_view s, int radix) { return read<std::uint32_t>(s, radix); }
    static std::int64_t ToInt64(std::string_view s, int radix) { return read<std::int64_t>(s, radix); }
    static std::uint64_t ToUInt64(std::string_view s, int radix) { return read<std::uint64_t>(s, radix); }
    static Decimal ToDecimal(std::string_view s, int radix) { return parse(s, radix, (Decimal(1) << 96) - 1); }

    /// A negative number gives the digits of its 64 bits.
    static std::string ToString(std::integral auto n, int radix, bool uppercase) {
        return print(std::uint64_t(std::int64_t(n)), radix, uppercase);
    }
    static std::string ToString(Decimal n, int radix, bool uppercase) { return print(n, radix, uppercase); }

private:
    template <class N> static N read(std::string_view s, int radix) {
        const Decimal value = parse(s, radix, std::numeric_limits<std::uint64_t>::max());
        if (value > Decimal(std::numeric_limits<N>::max())) failTooLarge();
        return N(value);
    }
    [[noreturn]] static void failTooLarge();
    static Decimal parse(std::string_view s, int radix, Decimal max);
    static std::string print(Decimal n, int radix, bool uppercase);
};
