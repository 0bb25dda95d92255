#pragma once
#include "core/util/table_base.hpp"
#include <string>
#include <utility>

/// A track of large values that come again and again: each stands once in a table, and the elements are their ids.
/// Two values are the same when `keyOf(value)`, which stands beside their type, is the same text.
template <class ValueType, class SerializeTable, class Pair> struct SerializeLZSSArray {
    mutable SerializeTable serializeTable; ///< the first look-up builds its dictionary
    std::vector<int> keyArray;

    int Length() const { return int(keyArray.size()); }
    static std::string valueToConvertKey(const ValueType& value) { return keyOf(value); }

    /// The ids are 0, 1, 2 … in the order in which the values first come.
    static SerializeLZSSArray convert(const std::vector<ValueType>& values) {
        SerializeLZSSArray array;
        std::unordered_map<std::string, int> ids;
        const ValueType* last = nullptr;
        for (auto& value : values) {
            // Most are like the one before, and their text is dear.
            if (const auto* before = std::exchange(last, &value); before && *before == value) {
                array.keyArray.push_back(int(array.keyArray.back()));
                continue;
            }
            auto [known, isNew] = ids.try_emplace(valueToConvertKey(value), int(ids.size()));
            if (isNew) array.serializeTable.SetValue(known->second, value);
            array.keyArray.push_back(known->second);
        }
        array.serializeTable.Apply();
        return array;
    }

    /// Throws `std::out_of_range` when there is no such element, or the table lacks its value.
    const ValueType& searchFromArrayIndex(int index) const { return serializeTable.GetTable().at(keyArray.at(index)); }

    /// Without the elements whose value the table lacks.
    std::vector<ValueType> toArray() const {
        std::vector<ValueType> values;
        auto& table = serializeTable.GetTable();
        for (int id : keyArray)
            if (auto found = table.find(id); found != table.end()) values.push_back(found->second);
        return values;
    }
};
