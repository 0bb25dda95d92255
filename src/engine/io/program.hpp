#pragma once
#include <string>
#include <vector>

namespace engine {

/// Starts a program of the desktop, and doesn't wait for its end. False when there is none of that name.
///
/// What it writes never reaches the log, since it may repeat what it was given. When it fails or isn't there, the log
/// says what can't be done without it: "a notification can't be shown".
bool startProgram(std::vector<const char*> words, const std::string& loss);

} // namespace engine
