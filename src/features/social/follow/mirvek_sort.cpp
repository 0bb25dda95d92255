/*
 * Steps through the sort orders of a user list, gives the button's text for each, and sorts the
 * records in place.
 */
#include "features/social/follow/mirvek_sort.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include <algorithm>

// Indexed by `MIRVEK_SORT_TYPE`; its length also sets where `nextSort` wraps: FOLLOW_OLD is 3, and
// (3 + 1) % 4 is RATE_HIGH again.
static const char* const texts[] = {WORD_LIST::MIRVEK_UI_RATE_DESCENDING_ORDER,
                                    WORD_LIST::MIRVEK_UI_RATE_ASCENDING_ORDER, WORD_LIST::MIRVEK_UI_RATE_FOLLOW_NEW,
                                    WORD_LIST::MIRVEK_UI_RATE_FOLLOW_OLD};

MIRVEK_SORT_TYPE nextSort(MIRVEK_SORT_TYPE sort) { return MIRVEK_SORT_TYPE((int(sort) + 1) % std::size(texts)); }

const char* sortText(MIRVEK_SORT_TYPE sort) { return texts[int(sort)]; }

void sortUsers(const List<API_common::userInfo>& users, MIRVEK_SORT_TYPE sort) {
    using enum MIRVEK_SORT_TYPE;
    // Stable, so users with equal keys keep the order they came in.
    std::ranges::stable_sort(users.items(), {}, [sort](const Ref<API_common::userInfo>& user) {
        const auto date = engine::Date::read(user->FOLLOW_DATE);
        const double key = sort == RATE_HIGH || sort == RATE_LOW ? user->PVP_RATIO : date ? date->utcTime() : 0;
        // The sort is ascending, so a negated key puts the highest first: 1500 and 1200 become
        // -1500 and -1200.
        return sort == RATE_HIGH || sort == FOLLOW_NEW ? -key : key;
    });
}
