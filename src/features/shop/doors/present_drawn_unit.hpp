#pragma once

class TQUIContentManager;

/// Goes on with a draw, in place of all pages: to the bottle of the current unit of the `GetCreatureInfo` in their
/// `Stack()`. Past the last one it leads back to the merchant, or in the tutorial to the list of all.
bool presentDrawnUnit(TQUIContentManager&);
