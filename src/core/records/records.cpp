// The tables of all records: each RECORD line is read once more here, this time for its fields' names and places.
#define RECORD_TABLES
#include "core/records/all.hpp"
#include "core/records/kinds.hpp"
