#pragma once
#include <string_view>

// What a server sends becomes part of an address or a file's path only when it can lead nowhere else.

/// Letters, digits, ".", "_", "-" and "/", and never "..".
inline bool isPlainPath(std::string_view text) {
    constexpr auto allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789._-/";
    return text.find_first_not_of(allowed) == text.npos && text.find("..") == text.npos;
}

/// The same without "/".
inline bool isPlainSegment(std::string_view text) { return isPlainPath(text) && text.find('/') == text.npos; }
