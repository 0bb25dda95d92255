#pragma once
#include "core/records/common.hpp"

/// The orders of a list of users, as its sort button goes through them.
enum class MIRVEK_SORT_TYPE { RATE_HIGH, RATE_LOW, FOLLOW_NEW, FOLLOW_OLD };

MIRVEK_SORT_TYPE nextSort(MIRVEK_SORT_TYPE);
const char* sortText(MIRVEK_SORT_TYPE);
/// A date that can't be read is older than any other.
void sortUsers(const List<API_common::userInfo>&, MIRVEK_SORT_TYPE);
