#include "views/units/character_thumbnail_info.hpp"
#include "app/app_define.hpp"

Ref<CharacterThumbnailInfo> CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(const API_common::charaInfo& unit) {
    auto info = std::make_shared<CharacterThumbnailInfo>();
    const bool hero = unit.ITEM_DIV_CODE == AppDefine::HERO;
    info->CharaID = unit.CHARA_ID;
    info->ItemCode = unit.ITEM_CODE;
    info->CharaName = unit.ITEM_NAME;
    info->FrameRarity = hero ? 0 : unit.RARE_RANK / 10;
    info->HeroMasteryLv = hero ? unit.LEVEL : 0;
    info->HP = unit.TOTAL_HP;
    info->Atk = unit.TOTAL_ATTACK;
    info->Attribute = unit.ATTRIBUTE_CODE;
    info->CharacterThumbnailResID = "RES_ID_I" + unit.FILE_PATH + "_ICON";
    info->ChargeSkillPoint = GetAwakeLevel(unit.SKILL_INFO);
    info->IsLeader = hero;
    return info;
}

int CharacterThumbnailInfoMapper::GetAwakeLevel(const List<API_common::skillInfo>& skills) {
    constexpr int charge = 1;
    for (auto& skill : skills)
        if (skill && skill->SKILL_DIV == charge) return skill->CHARGE_COUNT;
    return 0;
}
