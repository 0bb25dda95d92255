#pragma once
#include "core/records/common.hpp"
#include <string_view>

// All that a word of the tables can name: a good of goods.tsv, a part of an emblem, or a unit.
namespace town {

struct Item {
    std::string word;
    std::string kind; ///< that of goods.tsv, or "emblem", "servant", "hero"
    int code = 0;
    std::string name;
    std::string counted; ///< its counting word: 個, 枚
    std::string path;    ///< its `FILE_PATH`
    int div = 0;         ///< its `ITEM_DIV_CODE`
    std::string detail;
    std::string more; ///< as in goods.tsv

    bool isUnit() const { return kind == "servant" || kind == "hero"; }
    bool isSkinOf(std::string_view art) const { return kind == "skin" && more.substr(0, more.find(' ')) == art; }
    /// One has it or not: a second brings nothing.
    bool isSingle() const { return kind == "skin" || kind == "mini" || kind == "emblem"; }
};

const std::vector<Item>& items();
/// Throws for a word that names nothing.
const Item& item(std::string_view word);
/// None when there is none. An emblem part's own code is that of its first colour.
const Item* findItem(std::string_view word);
const Item* findItem(int code);

/// The words under which the colours of an emblem's part are owned: all four for "emblem-crown", itself for
/// "emblem-crown-2" and for whatever else.
std::vector<std::string> coloursOf(const std::string& word);

/// So much of an item.
struct Good {
    std::string word;
    int amount = 1;
};

/// Some goods, written as the tables do: "gem 50, soul 5". Without a number it is one.
struct Goods : std::vector<Good> {
    Goods() = default;
    Goods(Good good) { push_back(std::move(good)); }
    Goods(const std::string& text);
    Goods(const char* text) : Goods(std::string(text)) {}
    std::string text() const;
};

/// Fills those of these fields that the record has, and returns it: ITEM_CODE, ITEM_NAME, FILE_PATH, AMOUNT,
/// UNIT_NAME, ITEM_DIV_CODE.
template <class R> R& describe(R& record, const Good& good) {
    const Item& what = item(good.word);
    if constexpr (requires { record.ITEM_CODE; }) record.ITEM_CODE = what.code;
    if constexpr (requires { record.ITEM_NAME; }) record.ITEM_NAME = what.name;
    if constexpr (requires { record.FILE_PATH; }) record.FILE_PATH = what.path;
    if constexpr (requires { record.AMOUNT; }) record.AMOUNT = good.amount;
    if constexpr (requires { record.UNIT_NAME; }) record.UNIT_NAME = what.counted;
    if constexpr (requires { record.ITEM_DIV_CODE; }) record.ITEM_DIV_CODE = what.div;
    return record;
}

} // namespace town
