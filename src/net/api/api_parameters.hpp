#pragma once
#include <concepts>
#include <initializer_list>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

/// What a call sends: texts by name, in the order added. Numbers are sent in decimal.
/// Copies share one map: what one holder adds, all of them send.
///
///     APIParameters fields = {{"gacha_code", gacha.GACHA_CODE}, {"gacha_hash", gacha.GACHA_HASH}};
class APIParameters {
public:
    struct Entry {
        std::string name, text;
        Entry(std::string n, std::string t) : name(std::move(n)), text(std::move(t)) {}
        Entry(std::string n, std::integral auto number) : Entry(std::move(n), std::to_string(number)) {}
        template <class T>
            requires std::is_enum_v<T>
        Entry(std::string n, T code) : Entry(std::move(n), int(code)) {}
    };

    APIParameters(std::initializer_list<Entry> entries = {})
        : _entries(std::make_shared<std::vector<Entry>>(entries)) {}

    /// The text of that name, added at the end if there is none.
    std::string& operator[](std::string_view name) const;
    const std::string* find(std::string_view name) const;
    void erase(std::string_view name) const;

    auto begin() const { return _entries->begin(); }
    auto end() const { return _entries->end(); }
    std::size_t size() const { return _entries->size(); }

private:
    std::shared_ptr<std::vector<Entry>> _entries;
};
