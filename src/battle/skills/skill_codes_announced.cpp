// Effects that are announced and change nothing: the game has no rule for them yet. None of them looks for targets.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"

using enum MGDef::SKILL::SKILL_EFFECT_DIV;

namespace {

class Entity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList) override { co_return; }
};

/// With a pause in which something would have happened.
class PausingEntity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList) override { co_await Battle().WaitTime(0.4); }
};

const Skill::Effect<Entity> changeAttackTarget(CODE0033_CHANGE_ATTACK_TARGET);
const Skill::Effect<PausingEntity> putObject(CODE0070_PUT_OBJECT);
const Skill::Effect<PausingEntity> removeObject(CODE0071_REMOVE_OBJECT);
const Skill::Effect<Entity> summon(CODE0080_SUMMON);
const Skill::Effect<Entity> shapeChange(CODE0082_SHAPECHANGE);

} // namespace
