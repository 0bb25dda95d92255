#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace settings {

/// Changes what the settings of this name say, if a test wants a game with others.
extern void (*amend)(const std::string& name, nlohmann::ordered_json&);

} // namespace settings
