"""Pictures and sounds that somebody has as files."""
import hashlib
import re

import cairo

LARGEST = 4096              # pixels, of a texture's side
OTHERS = set(".jpg .jpeg .gif .webp .bmp .tif .tiff .psd .svg .mp3 .wav .flac .m4a .aac .opus .mid".split())


def files(found, ending, signs):
    """{name: file} of those with this ending. Their names have only these signs, as all others of their kind."""
    found, held = sorted(found), {}
    if others := [file for file in found if file.suffix.lower() in OTHERS]:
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
    """A PNG file, with two pixels a unit. `drawn` is the size of the picture whose place it takes, if there is one."""

    def __init__(self, file, drawn):
        self.file, self.drawn = file, drawn

    def text(self):
        return hashlib.sha256(self.file.read_bytes()).hexdigest()

    def save(self, path):
        try:
            read = cairo.ImageSurface.create_from_png(self.file)
        except cairo.Error:
            raise ValueError(f"{told(self.file)} can't be read as a PNG file") from None
        size = read.get_width(), read.get_height()
        if size != (self.drawn or size) or max(size) > LARGEST:
            wanted = "{} x {}, as the drawn one has".format(*self.drawn) if self.drawn else f"{LARGEST} at most"
            raise ValueError(f"{told(self.file)} has {size[0]} x {size[1]} pixels, not {wanted}")
        pixels = cairo.ImageSurface(cairo.Format.ARGB32, *size)  # whatever form the file has: some have 16 bits a colour
        pen = cairo.Context(pixels)
        pen.set_source_surface(read)
        pen.paint()
        pixels.write_to_png(path)
