// Effects that decide the battle, or bring units back.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef;
using enum SKILL::SKILL_EFFECT_DIV;

namespace {

/// Its owner's side wins, or loses, at once.
template <bool isWin> class Outcome : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList) override {
        Battle().BattleInfo.SetForceResult(Owner().IsEnemy() != isWin ? RESULT_TYPE::SKILL_WIN
                                                                      : RESULT_TYPE::SKILL_LOSE);
        co_return;
    }
};

/// Revival restores the HP of all units that the skill was started with. Who has died stays dead.
class Revival : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList targets) override {
        for (MGChrParam* target : targets) {
            target->CreateText(SKILL::DetailText::getSkillDetailStrWard(CODE0100_REVIVAL));
            target->playEffect("RES_ID_EF2013");
            Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_HEAL");
            target->RecoveryHp(target->HpMax());
        }
        co_await Battle().WaitTime(0.4);
    }
};

const Skill::Effect<Outcome<true>> win(CODE0090_WIN);
const Skill::Effect<Outcome<false>> lose(CODE0091_LOSE);
const Skill::Effect<Revival> revival(CODE0100_REVIVAL);

} // namespace
