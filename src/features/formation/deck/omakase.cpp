#include "features/formation/deck/omakase.hpp"
#include "core/util/whole_of.hpp"
#include "features/formation/deck/deck_texts.hpp"
#include <algorithm>
#include <cmath>

static constexpr float RARE_POINT_PER_LEVEL_BONUS = 0.45f, RARE_POINT_PER_COST_BONUS = 0.6f;
static constexpr int MAX_ATTRIBUTE_CODE = 3, roundsByAttribute = 4;

int RarePoint(const ParsedData_ServantStatic& servant, const ParsedData_ServantStatic& hero) {
    // One rounding a statement: it decides between servants that are nearly as good.
    const float level = float(servant.LEVEL() - 1) * RARE_POINT_PER_LEVEL_BONUS;
    const float saving = float(servant.COST() - servant.GetAffinityCost(&hero)) * RARE_POINT_PER_COST_BONUS;
    const float points = float(servant.RARE()) / 10 + (level + saving);
    return wholeOf(std::ceil(points * 1000));
}

std::vector<Ref<ParsedData_ServantUniq>> SetOmakaseFormation(const List<ParsedData_ServantUniq>& owned,
                                                             const ParsedData_ServantStatic& hero) {
    auto candidates = owned.items();
    std::ranges::stable_sort(candidates, std::greater(),
                             [&](auto& servant) { return std::pair(RarePoint(*servant, hero), servant->COST()); });

    std::vector<Ref<ParsedData_ServantUniq>> picked;
    int remaining = hero.COST(), attribute = hero.ATTRIBUTE();
    for (int round = 0; !candidates.empty() && picked.size() < MAX_FORMATION_COUNT; ++round) {
        std::erase_if(candidates, [&](auto& servant) { return servant->GetAffinityCost(&hero) > remaining; });
        attribute = attribute % MAX_ATTRIBUTE_CODE + 1;
        const auto taken = std::ranges::find_if(
            candidates, [&](auto& servant) { return round >= roundsByAttribute || servant->ATTRIBUTE() == attribute; });
        if (taken == candidates.end()) continue;
        remaining -= (*taken)->GetAffinityCost(&hero);
        picked.push_back(*taken);
        candidates.erase(taken);
    }
    return picked;
}
