#pragma once
#include "core/word_list.hpp"
#include <string>

/// Speeds are held in tenths: 125 reads "12.5".
inline std::string speedText(int tenths) { return formatText("{0}.{1}", tenths / 10, tenths % 10); }
