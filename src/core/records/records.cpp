// The tables of all records: each RECORD line is read once more here, this time for its fields' names and places.
#pragma clang diagnostic ignored "-Winvalid-offsetof" // single inheritance only: the places are right
#define RECORD_TABLES
#include "core/records/kinds.hpp"

#include "core/records/all.hpp"
