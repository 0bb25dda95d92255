#pragma once
#include "game/player.hpp"
#include <initializer_list>

/// Starts the player's game anew with empty pages of these names, in place of the real ones where there are any. A
/// screen among them opens "UIPageStandIn".
void standIn(Player&, std::initializer_list<std::string> names);

/// The screen that is there, or on its way.
inline TQUIContentBase& currentScreen() { return *TQUISystemManager::Instance()->CacheStackManager().CurrentPage(); }
/// The manager of its pages.
inline TQUIContentManager& currentPages() { return *currentScreen().get<TQUIContentManager>(); }
