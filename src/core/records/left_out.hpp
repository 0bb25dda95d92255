#pragma once
#include "core/records/bind.hpp"

namespace records {

/// A list that the server leaves out reads as an empty one. For the few where the two mean different things, this
/// completes the record that was just filled from `map`, so that nobody else has to tell them apart.
void fillLeftOut(void* record, const Record&, const Json& map);

} // namespace records
