#include "town/shop/items.hpp"
#include "town/frame/area.hpp"
#include <algorithm>

namespace town {

namespace {

constexpr const char* colourNames[] = {"金", "白", "青緑", "赤"};

void addGoods(std::vector<Item>& to) {
    // A code that the table doesn't give is its kind's base and its place in that kind.
    const std::map<std::string, int> bases = {{"money", 405},
                                              {"ticket", 406},
                                              {"pass", 407},
                                              {"material", 408},
                                              {"medal", 409},
                                              {"mini", API_common::MINICHARA},
                                              {"skin", API_common::SKIN}};
    std::map<std::string, int> places;
    for (auto& row : table("goods")) {
        const std::string& kind = row["kind"];
        const int place = ++places[kind], given = row.number("code");
        to.push_back({.word = row.key,
                      .kind = kind,
                      .code = given ? given : 100'000 * bases.at(kind) + place,
                      .name = row["name"],
                      .counted = row["counted"],
                      .path = given ? row["code"] : row.key,
                      .div = kind == "mini" || kind == "skin" ? bases.at(kind) : 0,
                      .detail = row["detail"],
                      .more = row["more"]});
    }
}

void addEmblems(std::vector<Item>& to) {
    auto add = [&](std::string word, int code, std::string name) {
        to.push_back({word, "emblem", code, name, "個", std::to_string(code), 0, "エンブレムのパーツ。", ""});
    };
    for (auto& row : table("emblems")) {
        const int code = row.number("code"), colours = row.number("colours");
        for (int n = 1; colours > 1 && n <= colours; ++n)
            add(fmt::format("emblem-{}-{}", row.key, n), code + n - 1, row["name"] + "・" + colourNames[n - 1]);
        add("emblem-" + row.key, code, row["name"]);
    }
}

void addUnits(std::vector<Item>& to) {
    for (auto& unit : world::units())
        to.push_back({unit->FILE_PATH, world::isHero(*unit) ? "hero" : "servant", unit->ITEM_CODE, unit->ITEM_NAME,
                      "体", unit->FILE_PATH, unit->ITEM_DIV_CODE, unit->ITEM_DETAIL, ""});
}

} // namespace

const std::vector<Item>& items() {
    static const auto all = [] {
        std::vector<Item> read;
        addGoods(read);
        addEmblems(read);
        addUnits(read);
        return read;
    }();
    return all;
}

const Item* findItem(std::string_view word) {
    auto found = std::ranges::find(items(), word, &Item::word);
    return found == items().end() ? nullptr : &*found;
}

const Item* findItem(int code) {
    auto found = std::ranges::find(items(), code, &Item::code);
    return found == items().end() ? nullptr : &*found;
}

const Item& item(std::string_view word) {
    if (auto* found = findItem(word)) return *found;
    throw std::logic_error(fmt::format("there is no good '{}'", word));
}

std::vector<std::string> coloursOf(const std::string& word) {
    if (!word.starts_with("emblem-") || !findItem(word + "-1")) return {word};
    return {word + "-1", word + "-2", word + "-3", word + "-4"};
}

Goods::Goods(const std::string& text) {
    for (auto& piece : split(text, ',')) {
        const auto words = split(piece);
        const auto amount = words.size() > 1 ? wholeNumber(words[1]) : 1;
        if (!amount) throw std::invalid_argument(fmt::format("'{}' in '{}' is no amount", words[1], text));
        push_back({words[0], *amount});
    }
}

std::string Goods::text() const {
    std::string all;
    for (auto& good : *this) all += fmt::format("{}{} {}", all.empty() ? "" : ", ", good.word, good.amount);
    return all;
}

} // namespace town
