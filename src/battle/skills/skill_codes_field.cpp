// Effects on the panels: items and paint.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef::SKILL;
using enum SKILL_EFFECT_DIV;

namespace {

// Drops item PARAM_1 on a field up to PARAM_2 times. Without such an item it ends early, with no
// text and no pause.
class DigItem : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList) override {
        auto& stage = Battle().StageInfo;
        const auto item = stage.GetDropItemInfo(_info->PARAM_1);
        if (!item) co_return;
        Owner().CreateText(DetailText::getSkillDetailStrWard(CODE0072_DIG_ITEM));
        // A PARAM_3 above 0 switches to the other side: for a player unit, false != true gives the
        // enemy field.
        const bool isEnemyField = Owner().IsEnemy() != (_info->PARAM_3 > 0);
        // The condition does the work: it ends at the count or at the first drop that fails.
        for (int i = 0; i < _info->PARAM_2 && stage.DropFieldItem(item, isEnemyField); ++i) {
        }
        co_await Battle().WaitTime(0.4);
    }
};

/// Paints free panels of its owner's field, or clears free ones of the other.
class ChangeFloor : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList) override {
        auto& stage = Battle().StageInfo;
        const bool isPaint = PANEL_PAINT_TYPE(_info->PARAM_1) == PANEL_PAINT_TYPE::PAINT;
        // For a player unit, painting gives false == true, its own field; clearing gives false ==
        // false, the enemy's.
        const bool isEnemyField = Owner().IsEnemy() == isPaint;
        Owner().playEffect("RES_ID_EF2016");
        Panels left = stage.getRaidPanelList(!isPaint, isEnemyField), chosen;
        for (int i = 0; i < _info->PARAM_2 && !left.empty(); ++i) {
            // Removing each drawn panel prevents repeats. If 4 are wanted and 3 are left, the loop
            // ends with 3.
            const int panel = left[Battle().NetworkRandom.GetRangeNumber(0, left.size())];
            left.remove(panel);
            chosen.add(panel);
        }
        // Each side has its own argument, and the side not concerned gets an empty set.
        stage.updateFieldRideEvenOnceFlg(isEnemyField ? Panels() : chosen, isEnemyField ? chosen : Panels(), !isPaint);
        stage.UpdateFieldRideFlg();
        Battle().View().InitPanelColor();
        co_await Battle().WaitTime(0.4);
    }
};

const Skill::Effect<DigItem> digItem(CODE0072_DIG_ITEM);
const Skill::Effect<ChangeFloor> changeFloor(CODE0073_CHANGE_FLOOR);

} // namespace
