#pragma once
#include "core/records/bind.hpp"

/// A record in which every field has a value of its own and every list two elements.
Json madeValues(const records::Record&);
