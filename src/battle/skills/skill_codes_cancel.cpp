// Effects that take ailments, buffs and debuffs away.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"
#include "core/word_list.hpp"
#include <fmt/format.h>

using namespace MGDef::SKILL;
using enum SKILL_EFFECT_DIV;

namespace {

/// Ailments of one code; with code `NONE`, all.
class CancelConditionError : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    // The text is the same for all targets, so it is built once before the loop: the effect's
    // general name for `NONE`, otherwise the ailment's name and the cancellation word.
    Routine ExecuteAction(ChrList targets) override {
        const auto code = STATUSERROR_CODE(_info->PARAM_1);
        const bool isAll = code == STATUSERROR_CODE::NONE;
        const auto text = isAll ? std::string(DetailText::getSkillDetailStrWard(CODE0062_CANCEL_CONDITIONERROR))
                                : fmt::format("{}{}", DetailText::getStatusErrorTypeWard(code),
                                              WORD_LIST::MAIN_GAME_SKILL_CANCELLATION);
        for (MGChrParam* target : GetTargets(targets)) {
            // For `NONE` the text goes only to the log.
            if (!isAll) target->CreateText(text);
            Battle().LogManager.AddBattleLog(&Owner(), target, text, LOG_TYPE::ABILITY);
            target->playEffect("RES_ID_EF2003");
            Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_HEAL");
            target->deleteStatusError(code);
        }
        co_await Battle().WaitTime(0.4);
    }
};

// What a Cancel plays on its target. The two constants below have static storage, which lets them
// serve as reference template arguments.
struct Look {
    const char *effect, *sound;
};
constexpr Look BUFF{"RES_ID_EF2023", "RES_ID_SE_BATTLE_BUFF_INVALID"};
constexpr Look DEBUFF{"RES_ID_EF2003", "RES_ID_SE_BATTLE_BUFF_HEAL"};

// One class for both cancels: `canceled` is the kind to remove and `look` its presentation. Each
// pair of arguments makes a type of its own, registered below under its own code.
template <SKILL_EFFECT_DIV canceled, const Look& look> class Cancel : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList targets) override {
        for (MGChrParam* target : GetTargets(targets)) {
            target->DeleteSelectEntity(canceled);
            // SkillEffectDiv is this effect's own code, so the text names the cancellation and not
            // the buff or debuff removed. It appears even if there was nothing to delete.
            target->CreateText(DetailText::getSkillDetailStrWard(SkillEffectDiv()));
            target->playEffect(look.effect);
            Battle().PlaySound(look.sound);
        }
        co_await Battle().WaitTime(0.4);
    }
};

const Skill::Effect<CancelConditionError> cancelConditionError(CODE0062_CANCEL_CONDITIONERROR);
const Skill::Effect<Cancel<CODE0020_BUFF, BUFF>> cancelBuff(CODE0063_CANCEL_BUFF);
const Skill::Effect<Cancel<CODE0021_DEBUFF, DEBUFF>> cancelDebuff(CODE0064_CANCEL_DEBUFF);

} // namespace
