#pragma once
#include "support/player.hpp"
#include <set>

/// The screens and pages that a player has had before him, whoever moved his hand.
class Sightings {
public:
    explicit Sightings(Player& player) : _watching(&player.screen.world.root()) {
        auto& world = player.screen.world;
        world.frames.ticks.subscribe(&_watching, [this, &world](double) {
            if (world.frames.frame % 8 == 0) looksAt(world.root());
        });
    }

    /// Those of the whole game that he hasn't seen, and whose names begin so.
    std::vector<std::string> missed(std::string_view kind = "UI") const {
        std::vector<std::string> names;
        for (auto& file : engine::files::list(BUILD_DIR "/content/resources/templates"))
            if (auto name = file.substr(0, file.find('.'));
                isOne(name) && name.starts_with(kind) && !seen.contains(name))
                names.push_back(name);
        return names;
    }

    std::set<std::string> seen;

private:
    static bool isOne(const std::string& name) { return name.starts_with("UIPage") || name.starts_with("UIScreen"); }

    void looksAt(Object& object) {
        if (!object.active()) return;
        if (isOne(object.name))
            if (auto* page = object.get<TQUIObjectBase>(); !page || page->IsInitComplete()) seen.insert(object.name);
        for (auto& child : object.children()) looksAt(*child);
    }

    Scope _watching;
};
