#pragma once
#include <string>
#include <string_view>

/// The text cipher that the server shares, and what stands beside it. Keys come from `Secrets`: all throw
/// `std::runtime_error` when those are missing.
struct TQEncrypt {
    /// Base64 of the text in UTF-8, zeros filling its last block of 32 bytes.
    static std::string EncryptRJ256(std::string_view text);
    /// The text again, without the zeros. Throws `std::invalid_argument` for what this cipher can't have written.
    static std::string DecryptRJ256(std::string_view base64);
    /// The same for bytes: as many as came in, the zeros among them.
    static std::string DecryptRJ256Bytes(std::string_view bytes);

    /// A digest that only holders of the key can make, in 64 small hexadecimal digits.
    static std::string sha256(std::string_view text);

    static std::string xorConvert(std::string bytes, unsigned char key);
};

struct TQCryptographyManager {
    /// "TQR" and 32 digits: a file name that tells nothing.
    static std::string makeEncryptedFileName(std::string_view text);
};
