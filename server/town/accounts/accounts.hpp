#pragma once
#include <string>

namespace town {

/// What is said to a device whose account isn't known, or not by its password.
inline constexpr const char* strangerTitle = "ログインできません";
inline constexpr const char* strangerMessage = "このデータはほかの端末へ引き継がれたか、\nこの町にありません。";

/// A secret that is easy to read out and to type.
std::string secret(std::size_t length);
/// The device that has his old password is out from now on.
std::string newPassword(int player);

} // namespace town
