#pragma once
#include "core/records/quest.hpp"
#include "net/api/api_parameters.hpp"
#include <optional>

/// A map, as its card shows it.
struct SelectQuestInfo {
    int QuestID = 0;
    std::string QuestName;
    std::string BackgroundResID, CharacterResID, FrameResID;
    std::string IconResID; ///< a sprite's name, or empty
    std::string ConditionsText;
    std::optional<double> EndTime; ///< by `engine::realTime`; none: it is there for good
    bool IsUnlook = false;         ///< open
    std::string WebViewURL;

    /// Whole seconds until it closes, not below 0.
    std::optional<int> RemainTime() const;
    bool IsExpired() const { return RemainTime() == 0; }
};

/// What quest/getMapList is asked for a group's maps.
inline APIParameters fieldsFor(int mapGroup) { return {{"map_div", "1"}, {"map_div_group", mapGroup}}; }

struct SelectQuestInfoMapper {
    static Ref<SelectQuestInfo> ToSelectQuestInfo(const API_quest_getMapList::mapInfo&);
};
