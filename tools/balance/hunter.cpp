#include "hunter.hpp"
#include <algorithm>

namespace {
constexpr int weak = 6; ///< so much life or less: a throw is worth it
}

const MGChrParam* Hunter::prey() const {
    if (!battle->BattleInfo.GetHaveItem()) return nullptr;
    for (const MGChrParam* foe : battle->BattleInfo.Field(true))
        if (foe->IsBoss() && foe->CanHuntFlg() && !foe->IsDead() && (weakensFirst() || foe->HpNow() <= weak))
            return foe;
    return nullptr;
}

int Hunter::damageTo(const MGChrParam& foe, int unit, int panel) const {
    int sum = 0;
    for (const MGChrParam* own : battle->BattleInfo.Field(false)) {
        const bool moves = own->DeckID() == unit;
        const int at = moves ? panel : own->FieldNumber();
        if (own->IsDead() || at % 3 != 2 - foe.FieldNumber() % 3) continue;
        const bool strikesTwice = moves && own->UnitData().FILE_PATH == "tsubame";
        sum += std::max(0, MGChrParam::CalcuDamage(*own, foe, 0)) * (strikesTwice ? 2 : 1);
    }
    return sum;
}

void Hunter::Input(InputData& input) {
    const MGChrParam& foe = *prey();
    if (foe.HpNow() >= weak && weakensFirst()) {
        std::vector<Plan> plans = {{0, -1, damageTo(foe, 0, -1)}};
        for (const MGChrParam* own : battle->BattleInfo.Field(false))
            if (!own->IsDead())
                for (int panel : battle->StageInfo.getMovableFieldIndexList(own->FieldNumber(), false))
                    if (panel != own->FieldNumber())
                        plans.push_back({own->DeckID(), panel, damageTo(foe, own->DeckID(), panel)});
        constexpr int least = 4; // that it should keep
        std::erase_if(plans, [&](auto& plan) { return plan.damage > foe.HpNow() - least; });
        if (!plans.empty()) {
            const Plan best = *std::ranges::max_element(plans, {}, &Plan::damage);
            input._noMove = !best.unit;
            if (best.unit) input._playerId = best.unit, input._playerPanelID = best.panel;
            return;
        }
    }
    // He guesses where it will go, and is right more often than not.
    const bool guessed = _random() % 10 < 6 && input.Id(true) == foe.DeckID();
    input._huntPanel = guessed ? input.PanelID(true) : foe.FieldNumber();
    for (auto& item : battle->Record().captureItemInfo)
        if (item->COUNT > 0) input._huntItemID = item->ITEM_CODE;
}
