// Effects that act by being there: others ask the unit whether it carries one.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using enum MGDef::SKILL::SKILL_EFFECT_DIV;

namespace {

struct Look {
    const char *effect = nullptr, *sound = nullptr;
    double pause = 0;
    bool isNamed = false; ///< shows its word on the target
};
constexpr Look UP{"RES_ID_EF2001", "RES_ID_SE_BATTLE_BUFF_ABILITYUP"};
constexpr Look DOWN{"RES_ID_EF2002", "RES_ID_SE_BATTLE_BUFF_ABILITYDOWN"};
constexpr Look IMMUNE{"RES_ID_EF2018"};
constexpr Look CHANGE{"RES_ID_EF2020", nullptr, 0.4};
constexpr Look NO_BUFF{"RES_ID_EF2024", "RES_ID_SE_BATTLE_ABILITY_RESISTANCE", 0.4, true};
constexpr Look NO_DEBUFF{"RES_ID_EF2020", "RES_ID_SE_BATTLE_ABILITY_RESISTANCE", 0.4, true};
constexpr Look NOTHING;

template <const Look& look> class Entity : public Skill::ContinuesEntity {
    using ContinuesEntity::ContinuesEntity;
    bool Arrive(MGChrParam& target) override {
        if (look.effect) target.playEffect(look.effect);
        if (look.isNamed) target.CreateText(MGDef::SKILL::DetailText::getSkillDetailStrWard(SkillEffectDiv()));
        if (look.sound) Battle().PlaySound(look.sound);
        return true;
    }
    double Pause() const override { return look.pause; }
};

const Skill::Effect<Entity<CHANGE>> changeMoveType(CODE0030_CHANGE_MOVE_TYPE); ///< nobody asks for it yet
const Skill::Effect<Entity<UP>> thrustShield(CODE0041_THRUST_SHIELD);          ///< its attacks break shields
const Skill::Effect<Entity<NOTHING>> damageSuck(CODE0044_DAMAGE_SUCK);         ///< it recovers what it deals
const Skill::Effect<Entity<UP>> weakAttackUp(CODE0045_WEAK_ATTACK_UP);         ///< doubles a good attribute's bonus
const Skill::Effect<Entity<DOWN>> weakDamageUp(CODE0046_WEAK_DAMAGE_UP);       ///< doubles it for whoever attacks it
const Skill::Effect<Entity<IMMUNE>> registDeath(CODE0051_REGIST_DEATH);        ///< no instant death, no sacrifice
const Skill::Effect<Entity<NO_BUFF>> registBuff(CODE0065_REGIST_BUFF);         ///< refuses new buffs
const Skill::Effect<Entity<NO_DEBUFF>> registDebuff(CODE0066_REGIST_DEBUFF);   ///< refuses new debuffs

} // namespace
