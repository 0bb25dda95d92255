#pragma once
#include <string>
#include <string_view>

namespace engine {

/// A password's hold on bytes: who hasn't got it can't read them, nor change them unnoticed. Making one takes some
/// hundredths of a second, so that passwords can't be guessed quickly; keep it for the next time.
///
/// Sealed bytes are "SEALED1\n", a salt of 16 bytes, a nonce of 12, the bytes under AES-256-GCM, and its tag of 16. The
/// key is PBKDF2 of password and salt, 100,000 rounds of HMAC-SHA-256.
class Seal {
public:
    /// For new bytes.
    explicit Seal(std::string_view password);
    /// For those that were sealed before. Throws `std::runtime_error` for others.
    Seal(std::string_view password, std::string_view sealed);

    static bool isOn(std::string_view bytes);

    std::string close(std::string_view plain) const;
    /// Throws `std::runtime_error` when the password was another, or a byte has changed.
    std::string open(std::string_view sealed) const;

private:
    void makeKey(std::string_view password);
    std::string _salt, _key;
};

} // namespace engine
