/*
 * Chains Rijndael256 blocks in CBC manner, with key and starting block from Secrets, and derives
 * keyed digests and file names from other secrets. Encryption ends in Base64; DecryptRJ256 undoes
 * that, lets DecryptRJ256Bytes reverse the chain, then strips the zero filling.
 */
#include "core/cipher/tq_encrypt.hpp"
#include "core/cipher/digest.hpp"
#include "core/cipher/rijndael.hpp"
#include "core/settings/secrets.hpp"
#include <algorithm>
#include <stdexcept>

namespace {

using Block = Rijndael256::Block;

// Takes at most 32 bytes; what a shorter text leaves open stays zero, which is how the last block
// gets its filling.
Block blockOf(std::string_view bytes) {
    Block b{};
    std::ranges::copy(bytes, b.begin());
    return b;
}
void add(Block& b, const Block& other) {
    for (std::size_t i = 0; i < b.size(); ++i) b[i] ^= other[i];
}

} // namespace

std::string TQEncrypt::EncryptRJ256(std::string_view text) {
    const Secrets& secrets = Secrets::Get();
    const Rijndael256 cipher(secrets.SHARED_KEY);
    Block chained = blockOf(secrets.SHARED_IV);
    std::string bytes;
    for (std::size_t at = 0; at < text.size(); at += Rijndael256::size) {
        // Here chained still holds the previous encrypted block, or the IV at first. A text of 33
        // bytes makes two blocks, thus 88 Base64 characters.
        add(chained, blockOf(text.substr(at, Rijndael256::size)));
        cipher.encrypt(chained);
        bytes.append(chained.begin(), chained.end());
    }
    return digest::toBase64(bytes);
}

std::string TQEncrypt::DecryptRJ256Bytes(std::string_view bytes) {
    if (bytes.size() % Rijndael256::size) throw std::invalid_argument("not whole blocks");
    const Secrets& secrets = Secrets::Get();
    const Rijndael256 cipher(secrets.SHARED_KEY);
    Block before = blockOf(secrets.SHARED_IV);
    std::string plain;
    for (std::size_t at = 0; at < bytes.size(); at += Rijndael256::size) {
        const Block here = blockOf(bytes.substr(at, Rijndael256::size));
        // Decrypting works in place, and the next round needs this block still encrypted.
        Block b = here;
        cipher.decrypt(b);
        add(b, before);
        plain.append(b.begin(), b.end());
        before = here;
    }
    return plain;
}

std::string TQEncrypt::DecryptRJ256(std::string_view base64) {
    std::string text = DecryptRJ256Bytes(digest::fromBase64(base64));
    // For nothing but zeros the search gives npos, and adding 1 wraps to 0: an empty text. Zeros
    // that ended the original text are lost too.
    text.resize(text.find_last_not_of('\0') + 1);
    return text;
}

std::string TQEncrypt::sha256(std::string_view text) {
    return digest::hmacSha256(Secrets::Get().SHA256_PRIVATE_KEY, text);
}

std::string TQEncrypt::xorConvert(std::string bytes, unsigned char key) {
    // A second pass with the same key restores the bytes.
    for (char& b : bytes) b ^= char(key);
    return bytes;
}

std::string TQCryptographyManager::makeEncryptedFileName(std::string_view text) {
    return "TQR" + digest::md5(Secrets::Get().fileNamePassword + std::string(text));
}
