#pragma once
#include "features/formation/formation_info.hpp"

class TQUIContentBase;

/// Asks for what the top page will need, while the screen still changes.
void prefetchFormation();

/// Fetches heroes and units, and leaves all in the store of these pages. A failure asks the player; none during
/// maintenance.
Task<Ref<FormationInfo>> loadFormation(Handle<TQUIContentManager>);

/// Fetches them anew for a page that has them already: the next `loadFormation` takes what came. It throws, as
/// `IfItFails::Throw` does, and the old ones stay. What comes when he has gone on from that page is dropped: he may be
/// changing a deck of the old ones.
Routine refreshFormation(Handle<TQUIContentBase> page);
