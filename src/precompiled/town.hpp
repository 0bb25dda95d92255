// What nearly every file of the town reads.
#include "records.hpp"

#include "town/frame/area.hpp"
#include <filesystem>
#include <nlohmann/json.hpp>
