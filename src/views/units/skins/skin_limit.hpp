#pragma once
#include "core/records/common.hpp"
#include "engine/io/clock.hpp"

/// Until when a skin is on sale, with `between` behind the day. Empty for one without an end.
inline std::string skinLimitText(const API_common::skinInfo& skin, std::string_view between) {
    constexpr int never = 9999;
    const auto end = engine::Date::read(skin.END_DATE);
    if (!end || end->year == never) return {};
    return "[EEA902FF]" + end->text("yyyy年M月d日") + std::string(between) + end->text("HH:mmまで") + "[-]";
}
