#pragma once
#include <algorithm>
#include <stdexcept>
#include <utility>
#include <vector>

/// A dictionary in the form in which it is written to files: its keys and its values, in two lists of the same order.
template <class TKey, class TValue> struct SerializableDictionary {
    using Dictionary = std::vector<std::pair<TKey, TValue>>;

    std::vector<TKey> keys{};
    std::vector<TValue> values{};
    Dictionary target{};

    void BeforeSerialize() {
        keys.clear(), values.clear();
        for (auto& [key, value] : target) keys.push_back(key), values.push_back(value);
    }
    /// What one list has more than the other is left out. Throws `std::invalid_argument` for a key that comes twice.
    void Deserialize() {
        target.clear();
        for (std::size_t i = 0, n = std::min(keys.size(), values.size()); i < n; ++i) {
            if (std::find(keys.begin(), keys.begin() + i, keys[i]) != keys.begin() + i)
                throw std::invalid_argument("a key comes twice");
            target.emplace_back(keys[i], values[i]);
        }
    }
    const Dictionary& ToObject() const { return target; }
};
