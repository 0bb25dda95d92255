#pragma once
#include <bit>
#include <cstdint>
#include <cstring>
#include <string_view>

/// A quick hash for names: eight letters at a time, small and capital ones alike.
struct NameHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view name) const {
        std::uint64_t hash = name.size(), eight;
        if (name.size() < 8) {
            eight = 0;
            std::memcpy(&eight, name.data(), name.size());
            return mixed(hash, eight);
        }
        for (const char *at = name.data(), *last = at + name.size() - 8; at < last; at += 8)
            hash = mixed(hash, (std::memcpy(&eight, at, 8), eight));
        std::memcpy(&eight, name.data() + name.size() - 8, 8); // what is left, with some of what was before
        return mixed(hash, eight);
    }

private:
    static std::uint64_t mixed(std::uint64_t hash, std::uint64_t eight) {
        constexpr std::uint64_t letters = ~0x2020202020202020u, factor = 0x9e3779b97f4a7c15u;
        return std::rotl((hash ^ (eight & letters)) * factor, 29);
    }
};
