"""Writes a picture at half its size, as the graphics card takes it: docs/drawing.md tells the form."""
import ctypes

from atlas import Sheet, cairo

BILINEAR, LEVEL = 4, 12     # at exactly a half: the mean of four pixels; how hard they are packed
zstd = ctypes.CDLL("libzstd.so.1")
zstd.ZSTD_compress.restype = zstd.ZSTD_compressBound.restype = ctypes.c_size_t
cairo.cairo_get_source.restype = ctypes.c_void_p


def halved(sheet):
    """Its pixels: red, green, blue and alpha, premultiplied."""
    width, height = sheet.width // 2, sheet.height // 2
    small = ctypes.c_void_p(cairo.cairo_image_surface_create(0, width, height))
    pen = ctypes.c_void_p(cairo.cairo_create(small))
    cairo.cairo_scale(pen, *map(ctypes.c_double, (.5, .5)))
    cairo.cairo_set_source_surface(pen, sheet.surface, *map(ctypes.c_double, (0, 0)))
    cairo.cairo_pattern_set_filter(ctypes.c_void_p(cairo.cairo_get_source(pen)), BILINEAR)
    cairo.cairo_paint(pen)
    cairo.cairo_destroy(pen)
    pixels = bytearray(ctypes.string_at(cairo.cairo_image_surface_get_data(small), width * height * 4))
    cairo.cairo_surface_destroy(small)
    pixels[0::4], pixels[2::4] = pixels[2::4], pixels[0::4]
    return bytes(pixels)


def packed(data):
    room = ctypes.create_string_buffer(zstd.ZSTD_compressBound(ctypes.c_size_t(len(data))))
    size = zstd.ZSTD_compress(room, ctypes.c_size_t(len(room)), data, ctypes.c_size_t(len(data)), LEVEL)
    return room.raw[:size]


def write(picture):
    """Writes the half of this PNG file near it, and returns its path."""
    sheet = Sheet(picture, trim=False)
    pixels = halved(sheet)
    cairo.cairo_surface_destroy(sheet.surface)
    solid = not pixels[3::4].strip(b"\xff")
    path = picture.parent / "half" / f"{picture.stem}.half"
    path.parent.mkdir(exist_ok=True)
    path.unlink(missing_ok=True)                                 # others may share it
    path.write_bytes(f"{sheet.width} {sheet.height} {int(solid)}\n".encode() + packed(pixels))
    return path
