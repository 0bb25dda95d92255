#pragma once
#include <string>
#include <string_view>

/// Digests and encodings as texts that can go anywhere.
namespace digest {

/// In small hexadecimal digits.
std::string md5(std::string_view bytes);
std::string sha256(std::string_view bytes);
std::string hmacSha256(std::string_view key, std::string_view bytes);
/// The 20 bytes themselves.
std::string hmacSha1(std::string_view key, std::string_view bytes);

std::string toBase64(std::string_view bytes);
/// Throws `std::invalid_argument` for what isn't whole Base64.
std::string fromBase64(std::string_view text);

} // namespace digest
