#pragma once
#include <string>

namespace town {

/// A secret that is easy to read out and to type.
std::string secret(std::size_t length);
/// The device that has his old password is out from now on.
std::string newPassword(int player);

} // namespace town
