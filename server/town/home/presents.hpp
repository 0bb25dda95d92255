#pragma once
#include "core/records/user.hpp"
#include "town/frame/tables.hpp"
#include "town/shop/items.hpp"

namespace town {

/// A present of this row of home-presents.tsv with these goods, as the client shows one that is still to come.
Ref<API_user_mainPage::presentInfo> describePresent(const Row& kind, const Goods&);

} // namespace town
