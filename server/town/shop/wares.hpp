#pragma once
#include "town/frame/clock.hpp"
#include "town/frame/tables.hpp"
#include "town/shop/items.hpp"
#include <optional>

namespace town {

/// What the exchange offers: a row of shop-wares.tsv.
struct Ware {
    explicit Ware(const Row&);

    const Row& row;
    int code;
    Goods gives;
    Good price;

    /// With what it is, where its good's own name leaves that open.
    std::string name() const;
    bool isPass() const { return gives.front().word == "pass"; }
    /// It has a price in yen, which nobody can pay here.
    bool isForMoney() const { return price.word == "yen"; }
    /// In this week?
    bool isOffered() const;
    /// The last second of its offer; 0 for one without an end.
    Time ends() const;
};

/// None for a code that is no ware's, offered or not.
std::optional<Ware> findWare(int code);
/// The first that is offered now and gives this good alone.
std::optional<Ware> offeredWare(std::string_view word);

} // namespace town
