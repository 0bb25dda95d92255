#pragma once
#include <string>

/// Resource ids are compared in upper case, whatever the caller wrote.
inline std::string upperCase(std::string text) {
    for (char& c : text)
        if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
    return text;
}
