#include "engine/io/sealed.hpp"
#include "engine/io/random.hpp"
#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::string_view mark = "SEALED1\n";
constexpr std::size_t saltSize = 16, nonceSize = 12, tagSize = 16, keySize = 32;
constexpr std::size_t head = mark.size() + saltSize;
constexpr int rounds = 100'000;

void must(bool done) {
    if (!done) throw std::runtime_error("its password is another, or it is damaged");
}

unsigned char* raw(std::string& bytes, std::size_t from = 0) {
    return reinterpret_cast<unsigned char*>(bytes.data()) + from;
}
const unsigned char* raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)>;
Cipher begin(const std::string& key, std::string_view nonce, bool closes) {
    Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    must(EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, raw(key), raw(nonce), closes));
    return cipher;
}

} // namespace

Seal::Seal(std::string_view password) : _salt(secureBytes(saltSize)) { makeKey(password); }

Seal::Seal(std::string_view password, std::string_view sealed) {
    must(isOn(sealed));
    _salt = sealed.substr(mark.size(), saltSize);
    makeKey(password);
}

void Seal::makeKey(std::string_view password) {
    _key.resize(keySize);
    must(PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), raw(_salt), int(_salt.size()), rounds, EVP_sha256(),
                           int(keySize), raw(_key)));
}

bool Seal::isOn(std::string_view bytes) {
    return bytes.starts_with(mark) && bytes.size() >= head + nonceSize + tagSize;
}

std::string Seal::close(std::string_view plain) const {
    const std::string nonce = secureBytes(nonceSize);
    std::string body(plain.size(), 0), tag(tagSize, 0);
    int size = 0;
    const Cipher cipher = begin(_key, nonce, true);
    must(EVP_CipherUpdate(cipher.get(), raw(body), &size, raw(plain), int(plain.size())) &&
         EVP_CipherFinal_ex(cipher.get(), raw(body, std::size_t(size)), &size) &&
         EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, int(tagSize), tag.data()));
    return std::string(mark) + _salt + nonce + body + tag;
}

std::string Seal::open(std::string_view sealed) const {
    must(isOn(sealed) && sealed.substr(mark.size(), saltSize) == _salt);
    const auto body = sealed.substr(head + nonceSize, sealed.size() - head - nonceSize - tagSize);
    std::string plain(body.size(), 0), tag(sealed.substr(sealed.size() - tagSize));
    int size = 0;
    const Cipher cipher = begin(_key, sealed.substr(head, nonceSize), false);
    must(EVP_CipherUpdate(cipher.get(), raw(plain), &size, raw(body), int(body.size())) &&
         EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, int(tagSize), tag.data()) &&
         EVP_CipherFinal_ex(cipher.get(), raw(plain, std::size_t(size)), &size) > 0);
    return plain;
}

} // namespace engine
