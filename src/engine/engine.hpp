#pragma once
// What game code includes.
#include "engine/describe.hpp"
#include "engine/frames.hpp"
