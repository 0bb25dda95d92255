"""Seals files with a password, as src/engine/io/sealed.hpp tells."""
import hashlib
import os

from cryptography.hazmat.primitives.ciphers.aead import AESGCM


def seal(data, password):
    salt, nonce = os.urandom(16), os.urandom(12)
    key = hashlib.pbkdf2_hmac("sha256", password.encode(), salt, 100_000)
    return b"SEALED1\n" + salt + nonce + AESGCM(key).encrypt(nonce, data, None)
