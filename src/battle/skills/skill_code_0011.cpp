#include "battle/skills/effect_table.hpp"
#include "battle/skills/skill_code_0010.hpp"

namespace SkillCode0011 {

/// Fixed damage: an attack's way through shields and ailments, without what belongs to attacks alone.
class Entity : public SkillCode0010::Entity {
public:
    using SkillCode0010::Entity::Entity;

private:
    bool IsCode0010Attack() const override { return false; }
    bool IsShieldHitAttack() const override { return _info->PARAM_1 == 0; }
    int GetDamageParam(const MGChrParam&) const override { return _info->ADD_DAMAGE; }
};

static const Skill::Effect<Entity> kind(MGDef::SKILL::SKILL_EFFECT_DIV::CODE0011_DAMAGE_DEAL);

} // namespace SkillCode0011
