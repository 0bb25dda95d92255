#pragma once
#include "core/records/common.hpp"

/// What a unit's thumbnail shows.
struct CharacterThumbnailInfo {
    int CharaID = 0, ItemCode = 0;
    std::string CharaName;
    int FrameRarity = 0, HeroMasteryLv = 0;
    int HP = 0, Atk = 0;
    int DeckOrder = 1;
    int Attribute = 0;
    std::string CharacterThumbnailResID;
    int ChargeSkillPoint = 0;
    bool IsLeader = false;
};

struct CharacterThumbnailInfoMapper {
    static Ref<CharacterThumbnailInfo> ToCharacterThumbnailInfo(const API_common::charaInfo&);
    /// How many lamps awaken a unit with these skills.
    static int GetAwakeLevel(const List<API_common::skillInfo>&);
};
