/*
 * Puts OpenSSL's one-call digests, HMAC and Base64 behind functions that take bytes and return
 * strings. The helpers made and keyed return raw digest bytes, which the public functions pass
 * through hex, except hmacSha1, which hands them out unchanged. A digest that OpenSSL can't
 * compute ends in an exception.
 */
#include "core/cipher/digest.hpp"
#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <stdexcept>

namespace {

const unsigned char* raw(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* raw(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

std::string hex(std::string_view bytes) {
    std::string text;
    // Unsigned, so that the byte 0xff prints as ff and not as a negative number.
    for (unsigned char byte : bytes) fmt::format_to(std::back_inserter(text), "{:02x}", byte);
    return text;
}

std::string made(const EVP_MD* kind, std::string_view bytes) {
    unsigned char out[EVP_MAX_MD_SIZE];
    unsigned count = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), out, &count, kind, nullptr)) throw std::runtime_error("no digest");
    return {out, out + count};
}

std::string keyed(const EVP_MD* kind, std::string_view key, std::string_view bytes) {
    unsigned char out[EVP_MAX_MD_SIZE];
    unsigned count = 0;
    if (!HMAC(kind, key.data(), int(key.size()), raw(bytes), bytes.size(), out, &count))
        throw std::runtime_error("no digest");
    return {out, out + count};
}

} // namespace

std::string digest::md5(std::string_view bytes) { return hex(made(EVP_md5(), bytes)); }
std::string digest::sha256(std::string_view bytes) { return hex(made(EVP_sha256(), bytes)); }
std::string digest::hmacSha256(std::string_view key, std::string_view bytes) {
    return hex(keyed(EVP_sha256(), key, bytes));
}
std::string digest::hmacSha1(std::string_view key, std::string_view bytes) { return keyed(EVP_sha1(), key, bytes); }

std::string digest::toBase64(std::string_view bytes) {
    // 4 bytes become 8 characters, so 9 are made here and the resize cuts the last.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, 0); // OpenSSL ends it with a zero
    text.resize(std::size_t(EVP_EncodeBlock(raw(text), raw(bytes), int(bytes.size()))));
    return text;
}

std::string digest::fromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3, 0);
    // OpenSSL answers -1 for bad input and otherwise counts 3 bytes for each 4 characters, padding
    // included.
    if (text.size() % 4 || EVP_DecodeBlock(raw(bytes), raw(text), int(text.size())) != int(bytes.size()))
        throw std::invalid_argument("not Base64");
    // Padding was decoded as zero bytes: TQ== gave 3, and the last two go here.
    for (int pad = 0; pad < 2 && text.ends_with('='); ++pad) text.remove_suffix(1), bytes.pop_back();
    return bytes;
}
