#pragma once
#include <stdexcept>
#include <unordered_map>
#include <vector>

namespace TQLib::Serialize {

template <class TKey, class TValue> struct KeyAndValue {
    TKey Key{};
    TValue Value{};
};

/// A look-up table that data keep as a list of pairs. Derive a class that names its types:
///
///     struct MeshAliesTable : TableBase<int, MeshAlies> {};
template <class TKey, class TValue, class TPair = KeyAndValue<TKey, TValue>> class TableBase {
public:
    /// As the data have it. Changes reach it with `Apply`.
    std::vector<TPair> list;

    /// Throws `std::invalid_argument` when the list has a key twice.
    std::unordered_map<TKey, TValue>& GetTable() {
        if (!_built) {
            for (auto& pair : list)
                if (!_table.emplace(pair.Key, pair.Value).second)
                    throw std::invalid_argument("a key stands twice in a table");
            _built = true;
        }
        return _table;
    }
    /// The type's default when there is no such key.
    TValue GetValue(const TKey& key) {
        auto found = GetTable().find(key);
        return found == _table.end() ? TValue{} : found->second;
    }
    void SetValue(const TKey& key, TValue value) { GetTable().insert_or_assign(key, std::move(value)); }
    void Reset() { list.clear(), _table.clear(), _built = true; }
    void Apply() {
        GetTable();
        list.clear();
        for (auto& [key, value] : _table) {
            auto& pair = list.emplace_back();
            pair.Key = key, pair.Value = value;
        }
    }

private:
    std::unordered_map<TKey, TValue> _table;
    bool _built = false;
};

} // namespace TQLib::Serialize
