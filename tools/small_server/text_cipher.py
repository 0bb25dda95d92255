"""The cipher of the game's texts: Rijndael with blocks and keys of 32 bytes, each block mixed with the one before it (CBC),
the last filled up with zeros, all of it in Base64. AES is the same with smaller blocks, and no substitute."""
import base64

SIZE, ROUNDS = 32, 14
TURNS = 0, 1, 3, 4    # how far each row of a block turns


def times(a, b):
    """A product in the field of 256 elements that the cipher counts in."""
    product = 0
    while b:
        product ^= a if b & 1 else 0
        a, b = a << 1 ^ (0x11B if a & 0x80 else 0), b >> 1
    return product


def substitutes():
    box, byte, inverse = [0x63] * 256, 1, 1
    for _ in range(255):
        byte, inverse = times(byte, 3), times(inverse, 0xF6)
        for turn in range(5):
            box[byte] ^= (inverse << turn | inverse >> 8 - turn) & 0xFF
    return box


SUBSTITUTE = substitutes()


def mixed(a, b):
    return [x ^ y for x, y in zip(a, b)]


class TextCipher:
    def __init__(self, key, vector):
        self._first = vector.encode()
        columns, constant = [list(key.encode()[i:i + 4]) for i in range(0, SIZE, 4)], 1
        while len(columns) < (ROUNDS + 1) * 8:
            last = columns[-1]
            if len(columns) % 8 == 0:
                last = [SUBSTITUTE[byte] for byte in last[1:] + last[:1]]
                last[0] ^= constant
                constant = times(constant, 2)
            elif len(columns) % 8 == 4:
                last = [SUBSTITUTE[byte] for byte in last]
            columns.append(mixed(columns[-8], last))
        self._keys = [sum(columns[i:i + 8], []) for i in range(0, len(columns), 8)]

    def seal(self, text):
        plain, block, sealed = text.encode(), self._first, b""
        for at in range(0, len(plain), SIZE):
            block = self._encrypt(mixed(block, plain[at:at + SIZE].ljust(SIZE, b"\0")))
            sealed += bytes(block)
        return base64.b64encode(sealed).decode()

    def _encrypt(self, block):
        block = mixed(block, self._keys[0])
        for key in self._keys[1:]:
            block = [SUBSTITUTE[block[(column + TURNS[row]) % 8 * 4 + row]] for column in range(8) for row in range(4)]
            if key is not self._keys[-1]:
                block = [times(a, 2) ^ times(b, 3) ^ c ^ d for at in range(0, SIZE, 4)
                         for a, b, c, d in (block[at + row:at + 4] + block[at:at + row] for row in range(4))]
            block = mixed(block, key)
        return block
