#pragma once
#include "support/player.hpp"

/// The screen that is there, or on its way.
inline TQUIContentBase& currentScreen() { return *TQUISystemManager::Instance()->CacheStackManager().CurrentPage(); }
/// The manager of its pages.
inline TQUIContentManager& currentPages() { return *currentScreen().get<TQUIContentManager>(); }
