/*
 * Compares encryption, digests and file names with fixed results. The functions take no key as an
 * argument but read it from the shared Secrets instance, so a test sets the secrets it needs
 * before it calls them.
 */
#include "core/cipher/tq_encrypt.hpp"
#include "support/shipped.hpp"
#include <gtest/gtest.h>

TEST(TQEncrypt, WritesWhatTheServerReads) {
    Shipped shipped;
    Secrets::Instance()->SHARED_KEY = "0123456789abcdef0123456789ABCDEF";
    Secrets::Instance()->SHARED_IV = "FEDCBA9876543210fedcba9876543210";
    // Output grows in blocks of 32 bytes: 5 and 32 characters both give 44 of base64, so a full
    // block gets no extra one, while the 11 kana are 33 bytes in UTF-8 and take two blocks, 88
    // characters.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},
        {"hello", "x+BAgUW2mJJsOpudiO+tuzPpimjtypIg4ipmOWc7XaA="},
        {"abcdefghijklmnopqrstuvwxyz012345", "L8zCIXedZdsmtD4HfHe6EFIRDZvUjFirVuSLdkKDyd4="},
        {"あいうえおかきくけこさ",
         "jsJjVvBnPpCl9QT6hZ8fmeswQHskEwR9Qwl2Ib0bmT1cwbMHAftfJCKE+Lfs4YesvwEBIeLajlqiEk9SZ6bvZw=="},
    };
    for (auto& [plain, cipher] : cases) {
        EXPECT_EQ(TQEncrypt::EncryptRJ256(plain), cipher);
        EXPECT_EQ(TQEncrypt::DecryptRJ256(cipher), plain);
    }
}

TEST(TQEncrypt, RefusesWhatItCantHaveWritten) {
    Shipped shipped;
    // In turn: a missing final =, too little text, no base64, and a blank where the + belongs.
    for (auto text : {"x+BAgUW2mJJsOpudiO+tuzPpimjtypIg4ipmOWc7XaA", "x+BA", "日本語。",
                      "x BAgUW2mJJsOpudiO+tuzPpimjtypIg4ipmOWc7XaA="})
        EXPECT_THROW(TQEncrypt::DecryptRJ256(text), std::invalid_argument) << text;
}

TEST(TQEncrypt, WritesNothingWithoutItsKeys) {
    Shipped shipped;
    Secrets::Instance()->SHARED_KEY = "too short";
    EXPECT_THROW(TQEncrypt::EncryptRJ256("secret"), std::runtime_error);
}

TEST(TQEncrypt, NamesAndDigests) {
    Shipped shipped;
    Secrets::Instance()->SHA256_PRIVATE_KEY = "key";
    Secrets::Instance()->fileNamePassword = "message ";
    // This is HMAC-SHA256 under the private key, not a bare SHA-256 of the text.
    EXPECT_EQ(TQEncrypt::sha256("The quick brown fox jumps over the lazy dog"),
              "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8");
    // The name is TQR followed by the MD5 of password and name together, here of "message digest".
    EXPECT_EQ(TQCryptographyManager::makeEncryptedFileName("digest"), "TQRf96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(TQEncrypt::xorConvert(TQEncrypt::xorConvert("body", 90), 90), "body");
}
