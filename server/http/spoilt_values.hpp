#pragma once
#include "core/records/bind.hpp"

/// The ways in which a result is spoilt throughout. Each leaves the rest sound, so that a page gets as far as it can.
/// - lacking: within its records and lists, each record is absent and each list empty
/// - negative, huge: each amount
/// - unknown: each code, picture and date
/// - refused: its error code is one that nobody knows
constexpr const char* waysToSpoil[] = {"lacking", "negative", "huge", "unknown", "refused"};

/// Puts absurd values in place of a result's own. Each still fits its field. `how` is one of the ways above, or else a
/// seed: then they are of all kinds, here and there, with long lists and texts among them.
void spoil(Json& result, const records::Record&, const std::string& how);
