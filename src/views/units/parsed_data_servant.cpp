#include "views/units/parsed_data_servant.hpp"
#include <algorithm>

using Unit = ParsedData_ServantStatic;

Unit::ParsedData_ServantStatic(Ref<API_common::charaInfo> record)
    : ThumbnailInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*record)), _chrInfo(std::move(record)),
      _cost(_chrInfo->COST) {}

std::string Unit::GetUnitTypeName() const {
    auto name = UNIT_TYPE_NAME_1();
    for (auto& more : {UNIT_TYPE_NAME_2(), UNIT_TYPE_NAME_3()})
        if (!more.empty()) name += "/" + more;
    return name;
}

List<API_common::skillInfo> Unit::GetSelectSkillInfo(int division) const {
    List<API_common::skillInfo> chosen;
    for (auto& skill : _chrInfo->SKILL_INFO)
        if (skill && skill->SKILL_DIV == division) chosen.add(skill);
    return chosen;
}

std::string Unit::SkillDetail(int division, std::size_t index) const {
    const auto skills = GetSelectSkillInfo(division);
    return index < skills.size() ? skills[index]->SKILL_DETAIL : "";
}

bool Unit::isOfType(int type) const {
    return type > 0 &&
           (type == _chrInfo->UNIT_TYPE_1 || type == _chrInfo->UNIT_TYPE_2 || type == _chrInfo->UNIT_TYPE_3);
}

bool Unit::goesWith(const Unit& hero) const {
    return ELEMENT() != AppDefine::HERO && hero.ELEMENT() != AppDefine::CREATURE;
}

int Unit::GetAffinityCost(const Unit* hero) const {
    if (!hero || !goesWith(*hero)) return _cost;
    return _cost - (isOfType(hero->FINE_AFFINITY_1()) ? hero->FINE_AFFINITY_COST_1() : 0) -
           (isOfType(hero->AFFINITY_1()) ? hero->AFFINITY_COST_1() : 0) -
           (isOfType(hero->AFFINITY_2()) ? hero->AFFINITY_COST_2() : 0);
}

AppDefine::FORMATION Unit::GetAffinityType(const Unit& hero) const {
    if (!goesWith(hero)) return AppDefine::NO_AFFINITY;
    if (isOfType(hero.FINE_AFFINITY_1())) return AppDefine::GREAT_AFFINITY;
    if (isOfType(hero.AFFINITY_1()) || isOfType(hero.AFFINITY_2())) return AppDefine::GOOD_AFFINITY;
    return AppDefine::NO_AFFINITY;
}

void Unit::SetHeroID(const Unit& hero) {
    TargetHeroID = hero.Code();
    _affinityCost = GetAffinityCost(&hero);
    _affinityType = GetAffinityType(hero);
}

void Unit::Levelup() {
    auto& unit = *_chrInfo;
    unit.INTERVAL_GET_EXP = 0;
    if (unit.LEVEL >= unit.MAX_LEVEL) return;
    // A row tells what the step up from its level brings, the next one what the step after that needs.
    auto row = [&](int level) -> const API_common::levelUpInfo* {
        auto& rows = unit.LEVEL_UP_INFO;
        return level > 0 && std::size_t(level) <= rows.size() ? rows[std::size_t(level) - 1].get() : nullptr;
    };
    if (auto gains = row(unit.LEVEL)) {
        unit.TOTAL_ATTACK += gains->ATTACK_PLUS;
        unit.TOTAL_HP += gains->HP_PLUS;
        unit.TOTAL_SPEED += gains->SPEED_PLUS;
    }
    ++unit.LEVEL;
    if (auto next = row(unit.LEVEL); next && unit.LEVEL < unit.MAX_LEVEL) unit.NEXT_LEVEL_EXP = next->REQUIRE_EXP;
    ThumbnailInfo = CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(unit);
}

bool Unit::OwnsLook() const {
    auto& skins = _chrInfo->SKIN_LIST;
    auto worn = std::ranges::find(skins, FILE_PATH(), &API_common::skinInfo::FILE_PATH);
    return IsOwned() && worn != skins.end() && (worn == skins.begin() || (*worn)->OWNER_GET_DIV == 1);
}

void Unit::Wear(const API_common::skinInfo& skin) {
    _chrInfo->SKIN_ITEM_CODE = skin.ITEM_CODE == Code() ? 0 : skin.ITEM_CODE;
    _chrInfo->FILE_PATH = skin.FILE_PATH;
    _chrInfo->ITEM_NAME = skin.ITEM_NAME;
    _chrInfo->ITEM_DETAIL = skin.ITEM_DETAIL;
    ThumbnailInfo = CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*_chrInfo);
}
