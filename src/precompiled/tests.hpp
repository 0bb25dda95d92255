// What tests read in nearly every file.
#include "game.hpp"

#define GTEST_HAS_PTHREAD 1 // as its package tells each file
#include <filesystem>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>
