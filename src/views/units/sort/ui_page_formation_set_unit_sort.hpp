#pragma once
#include "pages/tq_ui_content_base.hpp"
#include "views/units/sort/sort_info.hpp"

/// Lets the player choose how a list of units is sorted and filtered. True: he has, and `info`, which must be the
/// page's own, says how.
Task<bool> chooseSort(Handle<TQUIContentBase> page, SortInfo& info);
