/*
 * Works out what a servant costs under a given hero, from the kins they share, and writes that
 * cost with its mark.
 */
#include "features/social/follow/other_user_deck.hpp"
#include "core/word_list.hpp"

OtherUserDeckCharacterInfo::OtherUserDeckCharacterInfo(Ref<API_common::charaInfo> servant,
                                                       const API_common::charaInfo& hero)
    : record(std::move(servant)) {
    for (int type : {record->UNIT_TYPE_1, record->UNIT_TYPE_2, record->UNIT_TYPE_3}) {
        // An unused slot must not match a hero's field that is 0 as well.
        if (type == 0) continue;
        if (type == hero.FINE_AFFINITY_1) {
            // Each matching kin takes off its share: with 3 for the great one and 1 for a good
            // one, a servant of cost 10 who has both costs 6.
            CostCorrection -= hero.FINE_AFFINITY_COST_1;
            affinity = Affinity::Great;
        } else if (type == hero.AFFINITY_1 || type == hero.AFFINITY_2) {
            CostCorrection -= hero.AFFINITY_COST_1;
            // `max` keeps an earlier Great, whichever slot it came from.
            affinity = std::max(affinity, Affinity::Good);
        }
    }
}

std::string OtherUserDeckCharacterInfo::CostText() const {
    constexpr const char* forms[] = {"{0}", "[ff8c8c]{0} ◯[-]", "[ffb400]{0} ◎[-]"};
    return formatText(forms[int(affinity)], Cost());
}
