#pragma once
#include <string>
#include <string_view>

/// Scheme, host and port, as they are written; empty for what is no address.
std::string_view originOf(std::string_view url);

/// Host and path, or the path alone of a file: what a log may say of an address, whatever secrets that has.
std::string placeOf(std::string_view url);

/// May a password be sent there? Only over HTTPS, or to this machine.
bool isConfidential(std::string_view url);
