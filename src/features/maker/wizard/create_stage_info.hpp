#pragma once
#include "core/records/maker.hpp"
#include "net/api/api_parameters.hpp"
#include <map>
#include <optional>

/// The stage that the wizard works on. Its steps share it, and it is gone when the wizard is left.
struct CreateStageInfo {
    static constexpr std::size_t MAX_SELECT_CHARA = 9, MAX_TAG_BUTTONSELECT_COUT = 3;

    explicit CreateStageInfo(Ref<API_maker_getEditInfo::result>);
    /// The fields by which it is saved.
    APIParameters SaveForm() const;

    int StageId; ///< 0: it has never been saved
    std::string Title;
    int BackGroudId = 0;
    // Each is the value of one of a row of buttons.
    int FieldEffect, FieldTurn, ItemPercent, Thought, ThinkDepth, Guardian;
    std::vector<int> TagIconList, ItemIdList;
    /// Item codes, one for each copy, as they were picked.
    std::vector<int> UnitIdList;
    /// The same by their places: panels 0 to 8 from the back left, and the bench from -1 on. Empty: not placed yet.
    std::map<int, int> Election;

    Ref<API_maker_getEditInfo::result> EditInfo; ///< what there is to choose from
    /// The player's units, once the first step has fetched them.
    std::optional<List<API_common::charaInfo>> UnitInfo;
};
