#pragma once
#include <exception>
#include <string>

/// What an exception says, and what led to it, in one line for the log: "the packages can't be had: main at
/// data.example: 404 Not Found".
std::string withCauses(const std::exception_ptr&);
