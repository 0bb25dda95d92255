#include "town/shop/wares.hpp"

namespace town {

constexpr int codeBase = 40'700'000;

Ware::Ware(const Row& row)
    : row(row), code(codeBase + row.number("code")), gives(row["gives"]), price(Goods(row["price"]).front()) {}

std::string Ware::name() const {
    if (!row["name"].empty()) return row["name"];
    const Item& good = item(gives.front().word);
    return good.name + (good.kind == "skin" ? "（スキン）" : good.kind == "emblem" ? "（エンブレム）" : "");
}

bool Ware::isOffered() const {
    return row["ends"].empty() || row["ends"] == "week" || row.number("ends") == weekOfFour();
}

Time Ware::ends() const { return row["ends"].empty() ? 0 : endOfWeek() - 1; }

std::optional<Ware> findWare(int code) {
    const Row* row = code > codeBase ? table("shop-wares").find("code", code - codeBase) : nullptr;
    return row ? std::optional(Ware(*row)) : std::nullopt;
}

std::optional<Ware> offeredWare(std::string_view word) {
    for (auto& row : table("shop-wares"))
        if (Ware ware(row); ware.gives.size() == 1 && ware.gives.front().word == word && ware.isOffered()) return ware;
    return {};
}

} // namespace town
