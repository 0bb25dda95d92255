"""Writes a picture as the graphics card takes it, at half its size or whole: docs/drawing.md tells the form."""
import fnmatch

import cairo
import zstandard

from atlas import Sheet

# What is shown up to the title. Whole ones take much room: the others are decoded while the player waits anyway.
FIRST = "CommonUIAtlas TexCommonUIAtlas back-boot board logo title-*".split()
LEVEL = 12                  # how hard they are packed
PIECE = 512 * 1024


def shrunk(sheet, by):
    """Its pixels: red, green, blue and alpha, premultiplied."""
    width, height = sheet.width // by, sheet.height // by
    small = cairo.ImageSurface(cairo.Format.ARGB32, width, height)
    pen = cairo.Context(small)
    pen.scale(1 / by, 1 / by)
    pen.set_source_surface(sheet.surface)
    pen.get_source().set_filter(cairo.Filter.BILINEAR)           # at exactly a half: the mean of four pixels
    pen.paint()
    pixels = bytearray(small.get_data())
    pixels[0::4], pixels[2::4] = pixels[2::4], pixels[0::4]
    return bytes(pixels)


def packed(pixels):
    """In pieces, so that whoever unpacks them needs little memory."""
    return b"".join(zstandard.compress(pixels[at:at + PIECE], LEVEL) for at in range(0, len(pixels), PIECE))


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
    return paths
