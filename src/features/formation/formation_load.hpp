#pragma once
#include "features/formation/formation_info.hpp"

/// Asks for what the top page will need, while the screen still changes.
void prefetchFormation();

/// Fetches heroes and units, and leaves all in the store of these pages. A failure asks the player; none during
/// maintenance.
Task<Ref<FormationInfo>> loadFormation(Handle<TQUIContentManager>);

/// Fetches them anew for a page that has them already: the next `loadFormation` takes what came. It throws, as
/// `IfItFails::Throw` does, and the old ones stay.
Routine refreshFormation();
