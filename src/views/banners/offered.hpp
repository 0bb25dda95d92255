#pragma once
#include <string>

// The server names screens and pages freely. It may lead only to those that exist, and that players are meant to see;
// any other leaves a line in the log.

bool isOfferedScreen(const std::string& resID);
bool isOfferedPage(const std::string& resID);
