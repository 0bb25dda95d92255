"""Lays pictures on few textures, and writes the table that names them: docs/drawing.md tells its form."""
import cairo

import paper

SIDE, GAP = 2048, 4     # of a texture; the clear pixels round a picture


class Sheet:
    """A PNG file's pixels, and the box in them that isn't clear."""

    def __init__(self, path, trim):
        try:
            self.surface = cairo.ImageSurface.create_from_png(path)
        except cairo.Error:
            raise OSError(f"can't read {path}") from None
        self.width, self.height = self.surface.get_width(), self.surface.get_height()
        self.box = self.filled() if trim else (0, 0, self.width, self.height)

    def filled(self):
        stride, pixels = self.surface.get_stride(), bytes(self.surface.get_data())
        rows = [pixels[at:at + self.width * 4] for at in range(0, len(pixels), stride)]
        used = [y for y, row in enumerate(rows) if row.strip(b"\0")]
        if not used:
            return 0, 0, self.width, self.height
        left = min(len(rows[y]) - len(rows[y].lstrip(b"\0")) for y in used) // 4
        right = max(len(rows[y].rstrip(b"\0")) + 3 for y in used) // 4
        return left, used[0], right - left, used[-1] + 1 - used[0]


def up(pixels):
    """The next multiple of 4: the smaller sizes of a texture keep whole pixels."""
    return (pixels + 3) // 4 * 4


def lay(sheets):
    """Finds each box a place, the highest first, as far up as it fits: [(x, y, sheet)] for each texture."""
    textures, outline = [[]], [(GAP, GAP)]                       # the foot of what lies there: (from x on, y)
    for sheet in sorted(sheets, key=lambda sheet: (-sheet.box[3], -sheet.box[2], sheet.names)):
        width, height = up(sheet.box[2] + GAP), up(sheet.box[3] + GAP)

        def foot(x):
            """Where the box's foot comes to lie when it stands at x."""
            ends = [end for end, _ in outline[1:]] + [SIDE]
            return max(y for (start, y), end in zip(outline, ends) if start < x + width and end > x) + height

        places = [(foot(x), x) for x, _ in outline if x + width <= SIDE]
        if min(places)[0] > SIDE:
            textures.append([])
            outline[:], places = [(GAP, GAP)], [(GAP + height, GAP)]
        low, x = min(places)
        textures[-1].append((x, low - height, sheet))
        after = [y for start, y in outline if start <= x + width][-1]
        outline[:] = sorted({start: y for start, y in [*(step for step in outline if not x <= step[0] < x + width),
                                                       (x, low), (x + width, after)]}.items())
    return textures


def paint(placed, path):
    """Writes a texture."""
    width = max(up(x + sheet.box[2] + GAP) for x, _, sheet in placed)
    height = max(up(y + sheet.box[3] + GAP) for _, y, sheet in placed)
    texture = cairo.ImageSurface(cairo.Format.ARGB32, width, height)
    pen = cairo.Context(texture)
    for x, y, sheet in placed:
        left, top, w, h = sheet.box
        pen.set_source_surface(sheet.surface, x - left, y - top)
        pen.rectangle(x, y, w, h)
        pen.fill()
    texture.write_to_png(path)


def pack(path, pictures, folder, studio):
    """Writes the atlas `path` of {name: picture}, all drawn in this folder. Returns its textures."""
    names = {}
    for name, picture in {"white": "t-white", **pictures}.items():
        names.setdefault(picture, []).append(name)
    sheets = []
    for picture, called in names.items():
        sides = studio.option(picture, "slice")
        sheet = Sheet(folder / f"{picture}.png", not sides)
        if max(sheet.box[2:]) > SIDE - 2 * GAP:
            raise ValueError(f"{picture} is too large for an atlas: names.txt lists what lies alone under \"= textures\"")
        sheet.names, sheet.slice = called, f" slice={sides}" if sides else ""
        sheets.append(sheet)
    lines, files, scale = [], [], paper.SCALE
    for i, placed in enumerate(lay(sheets)):
        file = path.with_name(f"{path.stem}{f'-{i + 1}' if i else ''}.png")
        paint(placed, file)
        files.append(file)
        lines.append(f"texture {file.name} {scale:g}")
        for x, y, sheet in placed:
            left, top, width, height = sheet.box
            cut = [side / scale for side in (left, sheet.width - left - width, top, sheet.height - top - height)]
            more = sheet.slice + (f" cut={','.join(f'{side:g}' for side in cut)}" if any(cut) else "")
            if "white" in sheet.names:                             # its middle: nothing clear shines in
                x, y, width, height, more = x + 4, y + 4, width - 8, height - 8, " full"
            lines += [f"{name} {x} {y} {width} {height}{more}" for name in sheet.names]
    path.write_text("\n".join(lines) + "\n", encoding="utf-8")
    return files
