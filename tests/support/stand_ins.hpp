#pragma once
#include "support/player.hpp"
#include <initializer_list>
#include <map>

/// Starts the player's game anew with empty pages of these names, in place of the real ones where there are any. A
/// screen among them opens "UIPageStandIn". `files`: more resources, each a name and a file that the client has.
void standIn(Player&, std::initializer_list<std::string> names, std::map<std::string, std::string> files = {});

/// The screen that is there, or on its way.
inline TQUIContentBase& currentScreen() { return *TQUISystemManager::Instance()->CacheStackManager().CurrentPage(); }
/// The manager of its pages.
inline TQUIContentManager& currentPages() { return *currentScreen().get<TQUIContentManager>(); }
