#include "core/util/radix_convert.hpp"
#include <algorithm>
#include <stdexcept>

static void checkRadix(int radix) {
    if (radix == 2 || radix == 8 || radix == 10 || radix == 16)
        throw std::invalid_argument("2, 8, 10, 16進数には標準の変換を使ってください。");
    if (radix < 2 || radix > 36) throw std::invalid_argument("3～36進数にしか対応していません。");
}

static unsigned digit(char c) {
    if (c >= '0' && c <= '9') return unsigned(c - '0');
    if (c >= 'a' && c <= 'z') return unsigned(c - 'a') + 10;
    if (c >= 'A' && c <= 'Z') return unsigned(c - 'A') + 10;
    return 36;
}

void RadixConvert::failTooLarge() { throw std::overflow_error("数値が最大値を超えました。"); }

RadixConvert::Decimal RadixConvert::parse(std::string_view s, int radix, Decimal max) {
    if (s.empty()) throw std::invalid_argument("数値文字列が指定されていません。");
    checkRadix(radix);
    Decimal value = 0;
    for (char c : s) {
        const unsigned d = digit(c);
        if (d >= unsigned(radix)) throw std::out_of_range("数値が範囲外です。");
        if (value > (max - d) / unsigned(radix)) failTooLarge();
        value = value * unsigned(radix) + d;
    }
    return value;
}

std::string RadixConvert::print(Decimal n, int radix, bool uppercase) {
    checkRadix(radix);
    std::string digits;
    do {
        const unsigned d = unsigned(n % unsigned(radix));
        digits += char(d < 10 ? '0' + d : (uppercase ? 'A' : 'a') + d - 10);
        n /= unsigned(radix);
    } while (n);
    std::ranges::reverse(digits);
    return digits;
}
