#pragma once
#include "core/records/bind.hpp"

/// Puts absurd values in place of some of a result's own: absent records, empty and long lists, negative and huge
/// numbers, unknown codes and pictures. Each still fits its field. The seed says which, and how many.
void spoil(Json& result, const records::Record&, unsigned seed);
