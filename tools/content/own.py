"""Pictures and sounds that somebody has as files."""
import hashlib
import re

import cairo

SMALLEST, LARGEST = 2, 4096 # pixels, of a texture's side: a small screen loads the half
OTHERS = set(".jpg .jpeg .gif .webp .bmp .tif .tiff .psd .svg .mp3 .wav .flac .m4a .aac .opus .mid".split())


def files(found, ending, signs):
    """{name: file} of those with this ending. Their names have only these signs, as all others of their kind."""
    found, held = sorted(found), {}
    if others := [file for file in found if file.suffix.lower() in OTHERS and file.with_suffix(ending) not in found]:
        raise ValueError(f"{told(others[0])}: the game takes {ending} files alone")
    for file in found:
        if file.suffix.lower() != ending:
            continue
        if not re.fullmatch(f"[{signs.replace(' ', '')}]+", file.stem):
            raise ValueError(f"{told(file)}: its name may have only {signs}")
        if file.stem in held:
            raise ValueError(f"{told(held[file.stem])} and {told(file)} have the same name")
        held[file.stem] = file
    return held


def told(file):
    return f"{file.parent.name}/{file.name}"


class Picture:
    """A PNG file, with two pixels a unit. `fitting` is the size that it must have, if its place has one."""

    def __init__(self, file, fitting):
        self.file, self.fitting = file, fitting

    def text(self):
        return hashlib.sha256(self.file.read_bytes()).hexdigest() + " {}x{}".format(*self.fitting or "**")

    def save(self, path):
        try:
            read = cairo.ImageSurface.create_from_png(self.file)
        except cairo.Error:
            raise ValueError(f"{told(self.file)} can't be read as a PNG file") from None
        size = read.get_width(), read.get_height()
        if size != (self.fitting or size) or min(size) < SMALLEST or max(size) > LARGEST:
            wanted = "{} x {}, as its place has".format(*self.fitting) if self.fitting else f"{SMALLEST} to {LARGEST} a side"
            raise ValueError(f"{told(self.file)} has {size[0]} x {size[1]} pixels, not {wanted}")
        pixels = cairo.ImageSurface(cairo.Format.ARGB32, *size)  # whatever form the file has: some have 16 bits a colour
        pen = cairo.Context(pixels)
        pen.set_source_surface(read)
        pen.paint()
        pixels.write_to_png(path)
