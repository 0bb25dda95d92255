#pragma once
#include "engine/ui/center_on_child.hpp"
#include "support/home.hpp"
#include "support/reader.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"

/// A player who has been to the formation before.
struct InFormation : Reader {
    static constexpr const char *heroes = "UIPageFormation_Main", *editor = "UIPageFormation_PartyConstraction",
                                *bulk = "UIPageFormation_SetUnit", *exchange = "UIPageFormation_SetUnitExchange",
                                *detail = "UIPageCommon_ServantDetail", *asking = "UIPageCommon_YesNoDialog";

    bool arrives(const std::string& setUps = {}) {
        if (!player.goesHome(setUps)) return false;
        knowsTheTown(player);
        return goes("btFormation", heroes);
    }
    bool edits(const std::string& setUps = {}) { return arrives(setUps) && goes("btToFormation", editor); }

    /// "はやての便り: tsubame ram …", as the town has it.
    std::string playing() { return settles() ? player.server.arrange("playing") : ""; }
    /// The hero's cell that is in view.
    static Object& shown() { return *page().below<UICenterOnChild>()->centeredObject(); }

    /// The cells that are there, from the upper left.
    static std::vector<UIObjectCommon_ServantIcon*> icons() {
        auto all = page().all<UIObjectCommon_ServantIcon>();
        std::ranges::sort(all, {}, [](auto* icon) {
            const Vec3 at = icon->object()->worldPosition();
            return std::pair(-at.y, at.x);
        });
        return all;
    }
    static std::string listed() {
        std::string arts;
        for (auto* icon : icons()) arts += (icon->ServantUniq() ? icon->ServantUniq()->FILE_PATH() : "-") + " ";
        return arts;
    }
    static UIObjectCommon_ServantIcon& iconOf(const std::string& art) {
        for (auto* icon : icons())
            if (icon->ServantUniq() && icon->ServantUniq()->FILE_PATH() == art) return *icon;
        throw std::runtime_error(art + " isn't listed");
    }
    bool taps(const std::string& art) {
        if (settles()) player.screen.tap(iconOf(art).object()->worldPosition().xy());
        return settles();
    }
};
