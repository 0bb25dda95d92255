#pragma once
#include <string_view>

/// Scheme, host and port, as they are written; empty for what is no address.
std::string_view originOf(std::string_view url);

/// May a password be sent there? Only over HTTPS, or to this machine.
bool isConfidential(std::string_view url);
