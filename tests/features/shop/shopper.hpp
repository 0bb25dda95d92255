#pragma once
#include "support/evening.hpp"

/// A player who goes shopping.
struct Shopper : Evening {
    /// Taps it as soon as that page is free.
    bool on(const std::string& page, const std::string& name) {
        return player.until([&] { return player.sees(page) && player.tap(name); }, 20);
    }
    bool confirms() { return on("UIPageCommon_YesNoDialog", "btOk"); }
    /// What a dialog tells him; he closes it.
    std::string reads() {
        if (!player.waitsFor("UIPageCommon_OkDialog", 20)) return "no dialog but " + player.page();
        const auto text = player.text("_messageLabel");
        player.tap("btOk");
        return text;
    }

    bool visitsMerchant(const std::string& setUps) {
        if (!player.goesHome(setUps)) return false;
        knowsTheTown(player);
        return opensCell(player, "ShopCell") && player.waitsFor("UIPageShop_Main");
    }
    /// The exchange is open and has been told his age.
    bool statesAge() { return on("UIPageGem_CheckAge", "btnAge3") && confirms() && player.waitsFor("UIPageGem"); }
    /// Taps the row of a list whose label of that name begins with this text. It must be in sight.
    bool tapsText(const std::string& page, const std::string& name, const std::string& text) {
        if (!player.waitsFor(page)) return false;
        player.plays(0.2);
        return tapsLabel(player, name, text);
    }
    bool picks(const std::string& ware) { return tapsText("UIPageGem", "_labelItem", ware); }
    bool shows(const std::string& text) {
        return std::ranges::any_of(shownLabels(player),
                                   [&](auto* label) { return label->text().find(text) != std::string::npos; });
    }

    /// The header shows what the town holds, which is so many.
    void expectGems(int gems) {
        EXPECT_EQ(player.server.amount("gem"), gems);
        EXPECT_EQ(gemsInHeader(), gems);
    }
};
