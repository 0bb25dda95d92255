#pragma once
#include "features/formation/formation_info.hpp"

/// Asks for what the top page will need, while the screen still changes.
void prefetchFormation();

/// Fetches heroes and units, and leaves all in the store of these pages. A failure asks the player; none during
/// maintenance.
Task<Ref<FormationInfo>> loadFormation(Handle<TQUIContentManager>);

/// All `total` units, in the server's order. Their pages of `getNum` are asked for side by side; after a failure only
/// those that haven't come are asked for again.
Task<List<API_common::charaInfo>> loadUnitList(int total, int getNum);
