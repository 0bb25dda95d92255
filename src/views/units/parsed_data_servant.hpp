#pragma once
#include "app/app_define.hpp"
#include "battle/skills/mg_def_skill.hpp"
#include "core/records/common.hpp"
#include "views/units/character_thumbnail_info.hpp"

/// A unit as pages show it and place it in decks: the server's record, its thumbnail, and what it costs under a hero.
/// The record is shared: a level gained here shows wherever the unit is.
class ParsedData_ServantStatic {
public:
    explicit ParsedData_ServantStatic(Ref<API_common::charaInfo> record);

    const Ref<API_common::charaInfo>& ChrInfo() const { return _chrInfo; }
    const std::string& Name() const { return _chrInfo->ITEM_NAME; }
    const std::string& FILE_PATH() const { return _chrInfo->FILE_PATH; }
    const std::string& ITEM_DETAIL() const { return _chrInfo->ITEM_DETAIL; }
    int Code() const { return _chrInfo->ITEM_CODE; }
    int HP() const { return _chrInfo->TOTAL_HP; }
    int ATK() const { return _chrInfo->TOTAL_ATTACK; }
    int SPD() const { return _chrInfo->TOTAL_SPEED; }
    int LEVEL() const { return _chrInfo->LEVEL; }
    int MAX_LEVEL() const { return _chrInfo->MAX_LEVEL; }
    int NEXT_LEVEL_EXP() const { return _chrInfo->NEXT_LEVEL_EXP; }
    int INTERVAL_GET_EXP() const { return _chrInfo->INTERVAL_GET_EXP; }
    int RARE() const { return _chrInfo->RARE_RANK; }
    int ELEMENT() const { return _chrInfo->ITEM_DIV_CODE; } ///< `AppDefine::HERO` for a hero
    int ATTRIBUTE() const { return _chrInfo->ATTRIBUTE_CODE; }
    int FINE_AFFINITY_1() const { return _chrInfo->FINE_AFFINITY_1; }
    int FINE_AFFINITY_COST_1() const { return _chrInfo->FINE_AFFINITY_COST_1; }
    int AFFINITY_1() const { return _chrInfo->AFFINITY_1; }
    int AFFINITY_COST_1() const { return _chrInfo->AFFINITY_COST_1; }
    int AFFINITY_2() const { return _chrInfo->AFFINITY_2; }
    int AFFINITY_COST_2() const { return _chrInfo->AFFINITY_COST_2; }
    int GET_TIME() const { return _chrInfo->GET_TIME; }
    int POINT_RATE() const { return _chrInfo->POINT_RATE; }
    int LAYOUT_COUNT() const { return _chrInfo->LAYOUT_COUNT; }
    const std::string& UNIT_TYPE_NAME_1() const { return _chrInfo->UNIT_TYPE_NAME_1; }
    const std::string& UNIT_TYPE_NAME_2() const { return _chrInfo->UNIT_TYPE_NAME_2; }
    const std::string& UNIT_TYPE_NAME_3() const { return _chrInfo->UNIT_TYPE_NAME_3; }
    const List<API_common::levelUpInfo>& LEVEL_UP_INFO() const { return _chrInfo->LEVEL_UP_INFO; }
    const Ref<API_common::guardianInfo>& GUARDIAN_INFO() const { return _chrInfo->GUARDIAN_INFO; }
    int MAIN_DECK_CODE() const { return _chrInfo->MAIN_DECK_CODE; }
    void MAIN_DECK_CODE(int code) { _chrInfo->MAIN_DECK_CODE = code; }

    /// All its types, with "/" between them.
    std::string GetUnitTypeName() const;
    static constexpr int SKILL_DIV_CHARGE = int(MGDef::SKILL::SKILL_DIV::CHARGE),
                         SKILL_DIV_ABILITY = int(MGDef::SKILL::SKILL_DIV::ABILITY);
    /// Its skills of one division, in their order.
    List<API_common::skillInfo> GetSelectSkillInfo(int division) const;
    /// What one of those does; empty when it hasn't so many.
    std::string SkillDetail(int division, std::size_t index) const;

    /// What it had when it came.
    int COST() const { return _cost; }
    /// What it costs in a deck of this hero, and how well they go together. None: its own cost.
    int GetAffinityCost(const ParsedData_ServantStatic* hero) const;
    AppDefine::FORMATION GetAffinityType(const ParsedData_ServantStatic& hero) const;
    /// Keeps both for this hero.
    void SetHeroID(const ParsedData_ServantStatic& hero);
    int AffinityCost() const { return _affinityCost; }
    AppDefine::FORMATION AffinityType() const { return _affinityType; }

    bool IsHero() const { return ELEMENT() == AppDefine::HERO; }
    bool IsOwned() const { return _chrInfo->OWNER_GET_DIV == 1; }
    /// Does the player own the unit and the look that it wears? Only then is he shown its story and its whole picture.
    bool OwnsLook() const;
    /// Puts on an entry of its `SKIN_LIST`. The first is its own look.
    void Wear(const API_common::skinInfo&);

    /// The next level, if there is one, with what it brings.
    void Levelup();
    // The values now, whatever the level.
    int GetLevelupHp(int /*level*/) const { return HP(); }
    int GetLevelupAttack(int /*level*/) const { return ATK(); }
    int GetLevelupSpeed(int /*level*/) const { return SPD(); }

    /// How often the stage maker has placed it.
    void IncrementLimitCount() { ++_chrInfo->LAYOUT_COUNT; }
    void DerementLimitCount() { --_chrInfo->LAYOUT_COUNT; }

    Ref<CharacterThumbnailInfo> ThumbnailInfo;
    int TargetHeroID = 0; ///< the hero last given to `SetHeroID`

private:
    bool isOfType(int type) const;
    bool goesWith(const ParsedData_ServantStatic& hero) const;

    Ref<API_common::charaInfo> _chrInfo;
    int _cost, _affinityCost = 0;
    AppDefine::FORMATION _affinityType = AppDefine::NO_AFFINITY;
};

/// A unit that the player owns.
class ParsedData_ServantUniq : public ParsedData_ServantStatic {
public:
    explicit ParsedData_ServantUniq(Ref<API_common::charaInfo> record)
        : ParsedData_ServantStatic(std::move(record)), _uniqID(ChrInfo()->CHARA_ID) {}

    /// By this id decks refer to it.
    int uniqID() const { return _uniqID; }

private:
    int _uniqID;
};
