// Effects that act by being there: others ask the unit whether it carries one.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"

using enum MGDef::SKILL::SKILL_EFFECT_DIV;

namespace {

struct Look {
    const char *effect, *sound;
};
constexpr Look UP{"RES_ID_EF2001", "RES_ID_SE_BATTLE_BUFF_ABILITYUP"};
constexpr Look DOWN{"RES_ID_EF2002", "RES_ID_SE_BATTLE_BUFF_ABILITYDOWN"};
constexpr Look RESISTANCE{"RES_ID_EF2018", nullptr};
constexpr Look NOTHING{nullptr, nullptr};

template <const Look& look> class Entity : public Skill::ContinuesEntity {
    using ContinuesEntity::ContinuesEntity;
    bool Arrive(MGChrParam& target) override {
        if (look.effect) target.playEffect(look.effect);
        if (look.sound) Battle().PlaySound(look.sound);
        return true;
    }
    double Pause() const override { return 0; }
};

const Skill::Effect<Entity<UP>> thrustShield(CODE0041_THRUST_SHIELD);       ///< its attacks break shields
const Skill::Effect<Entity<NOTHING>> damageSuck(CODE0044_DAMAGE_SUCK);      ///< it recovers what it deals
const Skill::Effect<Entity<UP>> weakAttackUp(CODE0045_WEAK_ATTACK_UP);      ///< doubles a good attribute's bonus
const Skill::Effect<Entity<DOWN>> weakDamageUp(CODE0046_WEAK_DAMAGE_UP);    ///< doubles it for whoever attacks it
const Skill::Effect<Entity<RESISTANCE>> registDeath(CODE0051_REGIST_DEATH); ///< no instant death, no sacrifice

} // namespace
