#include "features/social/follow/mirvek_sort.hpp"
#include "engine/io/clock.hpp"
#include <algorithm>

static constexpr const char* texts[] = {"レート降順", "レート昇順", "フォロー新順", "フォロー旧順"};

MIRVEK_SORT_TYPE nextSort(MIRVEK_SORT_TYPE sort) { return MIRVEK_SORT_TYPE((int(sort) + 1) % std::size(texts)); }

const char* sortText(MIRVEK_SORT_TYPE sort) { return texts[int(sort)]; }

void sortUsers(const List<API_common::userInfo>& users, MIRVEK_SORT_TYPE sort) {
    using enum MIRVEK_SORT_TYPE;
    std::ranges::stable_sort(users.items(), {}, [sort](const Ref<API_common::userInfo>& user) {
        const auto date = engine::Date::read(user->FOLLOW_DATE);
        const double key = sort == RATE_HIGH || sort == RATE_LOW ? user->PVP_RATIO : date ? date->utcTime() : 0;
        return sort == RATE_HIGH || sort == FOLLOW_NEW ? -key : key;
    });
}
