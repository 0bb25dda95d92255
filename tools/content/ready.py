"""Writes a picture as the graphics card takes it, at half its size or whole: docs/drawing.md tells the form."""
import ctypes
import fnmatch

from atlas import Sheet, cairo

# What is shown up to the title. Whole ones take much room: the others are decoded while the player waits anyway.
FIRST = "CommonUIAtlas TexCommonUIAtlas back-boot board logo title-*".split()
BILINEAR, LEVEL = 4, 12     # at exactly a half: the mean of four pixels; how hard they are packed
PIECE = 512 * 1024
zstd = ctypes.CDLL("libzstd.so.1")
zstd.ZSTD_compress.restype = zstd.ZSTD_compressBound.restype = ctypes.c_size_t
cairo.cairo_get_source.restype = ctypes.c_void_p


def shrunk(sheet, by):
    """Its pixels: red, green, blue and alpha, premultiplied."""
    width, height = sheet.width // by, sheet.height // by
    small = ctypes.c_void_p(cairo.cairo_image_surface_create(0, width, height))
    pen = ctypes.c_void_p(cairo.cairo_create(small))
    cairo.cairo_scale(pen, *map(ctypes.c_double, (1 / by, 1 / by)))
    cairo.cairo_set_source_surface(pen, sheet.surface, *map(ctypes.c_double, (0, 0)))
    cairo.cairo_pattern_set_filter(ctypes.c_void_p(cairo.cairo_get_source(pen)), BILINEAR)
    cairo.cairo_paint(pen)
    cairo.cairo_destroy(pen)
    pixels = bytearray(ctypes.string_at(cairo.cairo_image_surface_get_data(small), width * height * 4))
    cairo.cairo_surface_destroy(small)
    pixels[0::4], pixels[2::4] = pixels[2::4], pixels[0::4]
    return bytes(pixels)


def packed(pixels):
    """In pieces, so that whoever unpacks them needs little memory."""
    return b"".join(frame(pixels[at:at + PIECE]) for at in range(0, len(pixels), PIECE))


def frame(data):
    room = ctypes.create_string_buffer(zstd.ZSTD_compressBound(ctypes.c_size_t(len(data))))
    size = zstd.ZSTD_compress(room, ctypes.c_size_t(len(room)), data, ctypes.c_size_t(len(data)), LEVEL)
    return room.raw[:size]


def write(picture):
    """Writes the ready forms of this PNG file near it, and returns their paths."""
    sheet, paths = Sheet(picture, trim=False), []
    forms = {"half": 2} | ({"whole": 1} if any(fnmatch.fnmatchcase(picture.stem, name) for name in FIRST) else {})
    for form, by in forms.items():
        pixels = shrunk(sheet, by)
        solid = not pixels[3::4].strip(b"\xff")
        path = picture.parent / "ready" / f"{picture.stem}.{form}"
        path.parent.mkdir(exist_ok=True)
        path.unlink(missing_ok=True)                             # others may share it
        path.write_bytes(f"{sheet.width} {sheet.height} {int(solid)}\n".encode() + packed(pixels))
        paths.append(path)
    cairo.cairo_surface_destroy(sheet.surface)
    return paths
