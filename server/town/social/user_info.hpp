#pragma once
#include "core/records/common.hpp"

namespace town {

/// A player as `viewer` sees him. None for nobody.
Ref<API_common::userInfo> userInfo(int viewer, int player);

} // namespace town
