#pragma once
#include <cstddef>
#include <vector>

/// A value, and how many frames in a row have it. A list of them is a track of small values that seldom change.
template <class T> struct ValueLengthPair {
    T value{};
    int length = 0;

    /// Exactly the same, in each of its numbers?
    bool isMatch(const T& other) const { return value == other; }

    /// The pair that covers this element; none behind the last.
    static const ValueLengthPair* searchFromArrayIndex(const std::vector<ValueLengthPair>& pairs, int index) {
        for (auto& pair : pairs)
            if ((index -= pair.length) < 0) return &pair;
        return nullptr;
    }

    static std::vector<ValueLengthPair> convertFromValueArray(const std::vector<T>& values) {
        std::vector<ValueLengthPair> pairs;
        for (auto& value : values) {
            if (pairs.empty() || !pairs.back().isMatch(value)) pairs.push_back({value, 0});
            ++pairs.back().length;
        }
        return pairs;
    }

    static std::vector<T> revertToValueArray(const std::vector<ValueLengthPair>& pairs) {
        std::vector<T> values;
        for (auto& pair : pairs) values.insert(values.end(), std::size_t(pair.length), pair.value);
        return values;
    }
};
