#pragma once
#include "engine/affine.hpp"
