#pragma once
#include "core/records/common.hpp"
#include "town/frame/tables.hpp"

// What comes by itself each day at 10:00: the merchant's free ticket, the supplies of his grade, the pass's box.
namespace town {

/// His row of versus-grades.tsv.
const Row& gradeOf(int player);

/// All grades with their supplies, and which is his.
Ref<API_common::deliveryInfo> deliveryInfo(int player);

} // namespace town
