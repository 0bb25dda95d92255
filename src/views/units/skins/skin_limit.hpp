#pragma once
#include "core/records/common.hpp"
#include "views/goods/sale_end.hpp"

/// Until when a skin is on sale, with `between` behind the day. Empty for one without an end.
inline std::string skinLimitText(const API_common::skinInfo& skin, std::string_view between) {
    const auto end = saleEnd(skin.END_DATE);
    if (!end) return {};
    return "[EEA902FF]" + end->text("yyyy年M月d日") + std::string(between) + end->text("HH:mmまで") + "[-]";
}
