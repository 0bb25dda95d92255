"""Seals files with a password, as src/engine/io/sealed.hpp tells. OpenSSL is asked itself: Python has no such cipher."""
import ctypes
import ctypes.util
import hashlib
import os


def seal(data, password):
    ssl = ctypes.CDLL(ctypes.util.find_library("crypto"))
    for name in ("EVP_CIPHER_CTX_new", "EVP_aes_256_gcm"):
        getattr(ssl, name).restype = ctypes.c_void_p
    salt, nonce = os.urandom(16), os.urandom(12)
    key = hashlib.pbkdf2_hmac("sha256", password.encode(), salt, 100_000)
    cipher, size = ctypes.c_void_p(ssl.EVP_CIPHER_CTX_new()), ctypes.c_int()
    body, tag = ctypes.create_string_buffer(len(data) + 16), ctypes.create_string_buffer(16)
    done = (ssl.EVP_EncryptInit_ex(cipher, ctypes.c_void_p(ssl.EVP_aes_256_gcm()), None, key, nonce)
            and ssl.EVP_EncryptUpdate(cipher, body, ctypes.byref(size), data, len(data))
            and ssl.EVP_EncryptFinal_ex(cipher, ctypes.byref(body, len(data)), ctypes.byref(size))
            and ssl.EVP_CIPHER_CTX_ctrl(cipher, 0x10, 16, tag))                            # 0x10: gives the tag
    ssl.EVP_CIPHER_CTX_free(cipher)
    if not done:
        raise ValueError("OpenSSL can't seal")
    return b"SEALED1\n" + salt + nonce + body.raw[:len(data)] + tag.raw
