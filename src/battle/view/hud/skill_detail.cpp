#include "battle/view/hud/skill_detail.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/skill_code_0061.hpp"
#include "battle/skills/skill_master.hpp"
#include "battle/skills/status_error.hpp"
#include "battle/view/hud/unit_icons.hpp"
#include "battle/view/mg_manager.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/fit_text.hpp"
#include <fmt/format.h>

COMPONENT(MGObject_SkillDetail)

using namespace MGDef::SKILL;

namespace {

void showValue(UILabel& label, std::string text, int value, int base) {
    label.setText(std::move(text));
    label.setColor(colorOf(value, base));
}

/// Its sign stands below the label's object, and goes with it.
void showSkill(UILabel& label, const std::string& text) {
    fitText(label, text, 19);
    label.object()->setActive(!text.empty());
}

std::string raceText(const MGChrParam& unit) {
    auto& data = unit.UnitData();
    if (!unit.IsHero())
        return formatText(WORD_LIST::MINI_DETAIL_COMPATIBILITY_CREATURE, data.UNIT_TYPE_NAME_1, data.UNIT_TYPE_NAME_2,
                          data.UNIT_TYPE_NAME_3);
    return formatText(WORD_LIST::MINI_DETAIL_COMPATIBILITY_HERO, unit.AFFINITY_COST_1(), data.UNIT_TYPE_NAME_1,
                      unit.AFFINITY_COST_2(), data.UNIT_TYPE_NAME_2);
}

template <class Entity> std::vector<STATUSERROR_CODE> codesOf(const MGChrParam& unit) {
    std::vector<STATUSERROR_CODE> codes;
    for (auto& attached : unit.SkillEntities())
        if (auto* entity = dynamic_cast<Entity*>(attached.get()); entity && !entity->isEntityRemove())
            codes.push_back(entity->StatusErrorDiv());
    return codes;
}

/// Its ailments, then what it resists.
std::string statusText(const MGChrParam& unit) {
    using namespace DetailText;
    using enum SKILL_EFFECT_DIV;
    std::string text;
    auto add = [&](std::string_view word, std::string_view ending = "") { text += fmt::format("{}{} ", word, ending); };
    for (auto code : codesOf<StatusError::EntityBase>(unit)) add(getStatusErrorTypeWard(code));
    for (auto code : codesOf<SkillCode0061::Entity>(unit)) {
        if (code == STATUSERROR_CODE::NONE)
            add(getSkillDetailStrWard(CODE0061_REGIST_CONDITIONERROR));
        else
            add(getStatusErrorTypeWard(code), WORD_LIST::MAIN_GAME_SKILL_RESIST);
    }
    for (auto kind : {CODE0065_REGIST_BUFF, CODE0066_REGIST_DEBUFF})
        if (unit.isEntity(kind)) add(getSkillDetailStrWard(kind));
    return text;
}

} // namespace

void MGObject_SkillDetail::describe(Describe<MGObject_SkillDetail> d) {
    using Self = MGObject_SkillDetail;
    d.field("_charaSprite", &Self::_charaSprite)
        .field("_iconFrame", &Self::_iconFrame)
        .field("_iconAttribute", &Self::_iconAttribute)
        .field("_skillSprite", &Self::_skillSprite)
        .field("_levelSprite", &Self::_levelSprite)
        .field("_nameLabel", &Self::_nameLabel)
        .field("_atkLabel", &Self::_atkLabel)
        .field("_spdLabel", &Self::_spdLabel)
        .field("_hpLabel", &Self::_hpLabel)
        .field("_costLabel", &Self::_costLabel)
        .field("_costType", &Self::_costType)
        .field("_raceLabel", &Self::_raceLabel)
        .field("_statusErrorLabel", &Self::_statusErrorLabel)
        .field("_chargeDetailLabel", &Self::_chargeDetailLabel)
        .field("_abilityDetailLabelList", &Self::_abilityDetailLabelList);
}

void MGObject_SkillDetail::SetCharacterParam(const MGChrParam& unit) {
    auto& data = unit.UnitData();
    _chrId = unit.DeckID();
    _isEnemy = unit.IsEnemy();

    showUnit(unit, *_charaSprite, *_iconFrame, _iconAttribute.get());
    _levelSprite->object()->setActive(unit.IsHero());
    if (unit.IsHero())
        _levelSprite->setSprite(fmt::format("MaingameScreen_ico_mastery_{:02}", std::clamp(data.LEVEL, 1, 10)));
    _costType->setText(unit.IsHero() ? WORD_LIST::NAME_HERO_COST : WORD_LIST::COST);
    _costLabel->setText(std::to_string(data.COST));

    const bool isSkin = data.SKIN_ITEM_CODE > 0; // its mark stands before the name
    _skillSprite->object()->setActive(isSkin);
    _nameLabel->object()->setPosition({isSkin ? -34.f : -60.f, _nameLabel->object()->position().y, 0});
    _nameLabel->setText(data.ITEM_NAME);
    _raceLabel->setText(raceText(unit));

    showValue(*_atkLabel, std::to_string(unit.ATK()), unit.ATK(), unit.TOTAL_ATTACK);
    showValue(*_spdLabel, tenthsText(unit.SPD()), unit.SPD(), unit.TOTAL_SPEED);
    showValue(*_hpLabel, std::to_string(unit.HpMax()), unit.HpMax(), unit.TOTAL_HP);
    showSkills(unit);
    _statusErrorLabel->setText(statusText(unit));
}

void MGObject_SkillDetail::showSkills(const MGChrParam& unit) {
    auto label = _abilityDetailLabelList.begin();
    const auto end = _abilityDetailLabelList.end();
    for (auto& skill : unit.SkillMaster())
        if (skill->Div() == SKILL_DIV::ABILITY && !skill->IsDalvoraSkill() && label != end)
            showSkill(**label++, skill->GetDetailText());
    while (label != end) showSkill(**label++, "");

    auto* charge = unit.GetSelectSkill(SKILL_DIV::CHARGE);
    showSkill(*_chargeDetailLabel, charge ? charge->GetDetailText() : "");
}

void MGObject_SkillDetail::Renew() {
    if (auto* unit = MGManager::BattleInfo().getAllChrParam(_chrId, _isEnemy)) SetCharacterParam(*unit);
}

bool MGObject_SkillDetail::getEqual(const MGChrParam& unit) const {
    return unit.IsEnemy() == _isEnemy && unit.DeckID() == _chrId;
}

void MGObject_SkillDetail::setHideClear() {
    _chrId = 0;
    _isEnemy = false;
    if (object()->active()) MGManager::PlaySound("RES_ID_SE_UI_WINDOW");
    object()->setActive(false);
}
