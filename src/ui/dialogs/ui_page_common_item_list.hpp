#pragma once

/// The items that the player owns. So far: which of them can be asked for.
struct UIPageCommon_ItemList {
    enum class FilterDiv { All, ExpeditionOnly, PvPOnly, Herose };
};
