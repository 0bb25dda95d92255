#pragma once
#include "views/units/character_thumbnail_info.hpp"

/// What the small dialog tells of a unit in a battle's deck.
struct CharacterMiniDetailInfo {
    Ref<::CharacterThumbnailInfo> CharacterThumbnailInfo;
    std::string ChargeSkillText, Ability1Text, Ability2Text, StatusErrorText;
    std::string CharacterRaceText; ///< for a hero, the races that he goes well with
    int Cost = 0, Spd = 0, Attribute = 0;
    std::string CostTypeText;
    bool IsSkin = false;
};

struct CharacterMiniDetailInfoMapper {
    /// None when the thumbnail's unit isn't among `units`.
    static Ref<CharacterMiniDetailInfo> CreateCharacterMiniDetailInfo(Ref<CharacterThumbnailInfo>,
                                                                      const List<API_common::charaInfo>& units);
};
