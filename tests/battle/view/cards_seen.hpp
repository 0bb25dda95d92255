#pragma once
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_object_char_3d_view.hpp"
#include "engine/ui/sprite.hpp"
#include "support/fighter.hpp"
#include <fmt/format.h>
#include <set>

// The stage in words, read from its pictures alone.

/// The panel over which a card stands or is carried; -1 between them.
inline int panelSeen(Object& card) {
    const auto place = FieldPlace::at(card.find("lift")->worldPosition());
    return place && (place->position() - card.find("lift")->worldPosition()).length() < 1 ? place->index : -1;
}

inline std::string pictureOf(Object& below, const std::string& name) {
    Object* part = below.find(name);
    return part && part->activeInTree() ? part->get<UISprite>()->sprite() : "";
}

/// "attribute 2 on 4, 3 / 12, 1 lit, awake, stone, EF3004_L", or "gone".
inline std::string cardSeen(const MGChrParam& unit) {
    const auto view = MGManager::Stage()->viewOf(unit);
    if (!view || !view->object()->active()) return "gone";
    Object& card = *view->object();
    auto number = [&](const std::string& name) {
        const std::string tens = pictureOf(card, name + "Tens");
        return (tens.empty() ? "" : tens.substr(tens.size() - 1)) + pictureOf(card, name + "Ones").back();
    };
    int lit = 0;
    for (auto* lamp : card.find("skillCountRoot")->all<UISprite>()) lit += lamp->sprite().ends_with("01");
    std::string text = fmt::format("attribute {} on {}, {} / {}, {} lit", pictureOf(card, "sprType").back(),
                                   panelSeen(card), number("atk"), number("hp"), lit);
    if (pictureOf(card, "sprIconFrame").ends_with("_awake")) text += ", awake";
    if (!pictureOf(card, "stone").empty()) text += ", stone";
    std::set<std::string> marks;
    for (auto& mark : card.find("marks")->children()) marks.insert(mark->name);
    for (auto& mark : marks) text += ", " + mark;
    return text;
}

/// A field's panels that show this part of their floor: "147".
inline std::string panelsWith(const std::string& part, bool isEnemy = false) {
    std::string text;
    for (int index : Panels::all())
        if (!pictureOf(*MGManager::Stage()->panelAt({index, isEnemy}).object(), part).empty())
            text += char('0' + index);
    return text;
}
