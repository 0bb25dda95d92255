/*
 * Moves targets to other panels of their own side. For each one drawType settles the direction,
 * destination finds the panel, move puts the unit there, and the field item is handled last. A
 * target is done completely before the next one's destination is worked out.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef::SKILL;
using enum FORCE_MOVE_TYPE;

namespace SkillCode0074 {

/// Pushes units across their field: to its back or front as far as the way is free, or all the way to one side.
class Entity : public Skill::ExecuteEntity {
public:
    Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info)
        : ExecuteEntity(owner, info), _forceMoveId(FORCE_MOVE_TYPE(info->PARAM_1)) {}

private:
    Routine ExecuteAction(ChrList targets) override {
        for (MGChrParam* target : GetTargets(targets)) {
            if (!target->checkStatusErrorEffect(STATUSERROR_EFFECT::FORCED_MOVE)) continue;
            // Comes after the check, so a target that cannot be moved uses up no random number.
            drawType();
            target->CreateText(DetailText::getForceMoveTypeStrWard(_forceMoveId));
            if (const int panel = destination(*target); panel != target->FieldNumber()) move(*target, panel);
            // Also runs for a unit that stayed where it was.
            Battle().StageInfo.ReflectionFieldItem(*target);
            target->ExecuteItemEffect();
        }
        co_return;
    }

    /// A random direction is drawn for the first target, and the others follow it.
    void drawType() {
        // The upper bound of GetRangeNumber is exclusive, so + 1 lets `last` be drawn too. The
        // result overwrites `_forceMoveId`, which then matches no random type on the next call.
        // The ranges rely on the order of the enum's values.
        auto draw = [&](FORCE_MOVE_TYPE first, FORCE_MOVE_TYPE last) {
            _forceMoveId = FORCE_MOVE_TYPE(Battle().NetworkRandom.GetRangeNumber(int(first), int(last) + 1));
        };
        if (_forceMoveId == ALL_RANDOM)
            draw(PUSH, LEFT);
        else if (_forceMoveId == SIDE_RANDOM)
            draw(RIGHT, LEFT);
        else if (_forceMoveId == LENGTH_RANDOM)
            draw(PUSH, PULL);
    }

    int destination(const MGChrParam& target) const {
        const bool isEnemy = target.IsEnemy();
        // A panel also counts as free if its unit is dead or can itself be moved by force; only a
        // living unit that withstands this blocks the way.
        auto isFree = [&](int panel) {
            auto* unit = Battle().BattleInfo.getFieldChrParam(Battle().StageInfo.getCharaID(panel, isEnemy), isEnemy);
            return !unit || unit->IsDead() || unit->checkStatusErrorEffect(STATUSERROR_EFFECT::FORCED_MOVE);
        };
        int panel = target.FieldNumber();
        // Rows hold three panels: for panel 7 the row starts at 7 - 1 = 6. PUSH from panel 1 tries
        // 4, then 7, and stops before the first that is not free.
        const int rowStart = panel - panel % 3;
        switch (_forceMoveId) {
        case PUSH:
            while (panel < 6 && isFree(panel + 3)) panel += 3;
            return panel;
        case PULL:
            while (panel >= 3 && isFree(panel - 3)) panel -= 3;
            return panel;
        // Sideways only the outer panel is checked, not the middle one: LEFT from 3 goes to 5
        // without a look at 4.
        case RIGHT: return isFree(rowStart) ? rowStart : panel;
        case LEFT: return isFree(rowStart + 2) ? rowStart + 2 : panel;
        default: return panel;
        }
    }

    void move(MGChrParam& target, int panel) {
        auto& battle = Battle();
        const float turn = _forceMoveId == RIGHT ? 90.f : _forceMoveId == LEFT ? -90.f : 0.f;
        target.playEffect(_forceMoveId == PULL ? "RES_ID_EF1006" : "RES_ID_EF1005", turn);
        // The unit changes its panel first, since the positions, flags and colours refreshed below
        // follow from it.
        battle.BattleInfo.moveCharacter(target.DeckID(), target.IsEnemy(), panel);
        battle.BattleInfo.updateRenderObjectPosition(target.IsEnemy());
        battle.StageInfo.UpdateFieldRideFlg();
        battle.View().InitPanelColor();
    }

    FORCE_MOVE_TYPE _forceMoveId;
};

static const Skill::Effect<Entity> kind(SKILL_EFFECT_DIV::CODE0074_FORCE_MOVE);

} // namespace SkillCode0074
