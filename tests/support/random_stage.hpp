#pragma once
#include "core/records/unit.hpp"
#include "features/maker/wizard/create_stage_info.hpp"
#include <algorithm>
#include <fmt/format.h>
#include <random>

/// What asks for the units that a player may put on a stage.
inline const APIParameters makersUnits{{"item_gp", API_unit_getList::Units},
                                       {"offset", 1},
                                       {"limit", 100},
                                       {"param_div", API_unit_getListSetting::MakersUnits}};

/// Their codes, one for each copy that he may place.
inline std::vector<int> copiesOf(const API_unit_getList::result& units) {
    std::vector<int> codes;
    for (auto& unit : units.aryCharaInfo) codes.insert(codes.end(), unit->LAYOUT_COUNT, unit->ITEM_CODE);
    return codes;
}

/// Sets all of a stage at random, as the wizard could with these copies.
inline void randomise(CreateStageInfo& stage, std::vector<int> copies, std::mt19937& dice) {
    auto below = [&](int count) { return int(dice() % count); };
    stage.Title = fmt::format(" \"門\\{{0}}{}", below(100));
    stage.BackGroudId = 1 + below(5), stage.FieldEffect = below(3), stage.FieldTurn = below(5);
    stage.Thought = below(6), stage.ThinkDepth = below(3), stage.Guardian = below(9);
    stage.TagIconList.clear(), stage.ItemIdList.clear(), stage.Election.clear();
    for (int tag = below(9); tag < 8 && stage.TagIconList.size() < 3; tag += 1 + below(3))
        stage.TagIconList.push_back(tag);
    for (auto& item : stage.EditInfo->fieldDropItemList)
        if (below(3) == 0) stage.ItemIdList.push_back(item->ITEM_CODE);
    stage.ItemPercent = stage.ItemIdList.empty() ? 0 : below(4);

    std::vector<int> panels{0, 1, 2, 3, 4, 5, 6, 7, 8};
    std::ranges::shuffle(copies, dice), std::ranges::shuffle(panels, dice);
    const int count = 1 + below(std::min<int>(9, copies.size())), fielded = 1 + below(count);
    for (int i = 0; i < count; ++i) stage.Election[i < fielded ? panels[i] : fielded - i - 1] = copies[i];
}

/// What saving it would send.
inline std::map<std::string, std::string> sent(const CreateStageInfo& stage) {
    std::map<std::string, std::string> form;
    for (auto& [field, text] : stage.SaveForm()) form[field] = text;
    return form;
}
