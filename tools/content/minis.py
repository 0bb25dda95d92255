"""The mini characters: a sheet and a layout for each unit, and the figures of content/figures that wear them.

A hero is jointed: content/pictures/minis.art has its cells. Any other unit is one cell, "whole": its own picture.
"""
import json
import math
import types

import cairo

import atlas
import paper
from tables import resource

FIGURES = paper.ART.parent / "figures"
# The cells of a jointed character, and the pixels on which each is drawn. Who lacks one shows the next that it has.
CELLS = {"tail": 520, "gear": 440, "legL": 200, "legR": 200, "body": 260, "head": 560, "armL": 300, "armR": 300,
         **dict.fromkeys(("eyes-shut", "eyes-glad", "eyes-hurt", "eyes-angry", "eyes-sad", "eyes-wide", "eyes"), 160),
         **dict.fromkeys(("mouth-open", "mouth-sad", "mouth-o", "mouth"), 80)}
PROP = 270
DOLL = {"a": "cream", "b": "red", "c": "bone", "skin": "#fbeedb", "iris": "dusk"}     # whom a figure shows by itself
WHOLE, GROUND = .46, 190       # the size of a unit's picture on its sheet, and how far below its middle it stands
SAMPLES = {"SampleAvatar/body00101": "fumi", "SampleAvatar/body00102": "kagura"}      # for SpriteAnimAvatarChanger


def cut_out(studio, who, colours, sides):
    """Tells the studio of somebody's cells, and returns {cell: picture}."""
    pictures = {}
    for cell, side in sides.items():
        part = next((part for part in (f"{who}.{cell}", f"mini.{cell}") if part in studio.parts), None)
        if part:
            flat = cell.startswith(("eyes", "mouth", "shadow", "glow"))
            options = {**colours, "edge": ".55", **({} if flat else {"back": "1"})}
            pictures[cell] = f"mini-{who}-{cell}"
            studio.pictures[pictures[cell]] = f"{side // 2}x{side // 2}", options, [f"{part} {side / 4},{side / 4} s.5"]
    return pictures


def centred(file):
    """A cell without the clear pixels round it, but so that its middle stays."""
    sheet = atlas.Sheet(file, True)
    x, y, width, height = sheet.box
    x, y = min(x, sheet.width - x - width) - 2, min(y, sheet.height - y - height) - 2
    if min(x, y) < 0:
        raise ValueError(f"{file.stem} reaches the edge of the pixels on which it is drawn")
    sheet.box = x, y, sheet.width - 2 * x, sheet.height - 2 * y
    return sheet


def standing(file):
    """A unit's picture, made smaller and put on the ground."""
    full = atlas.Sheet(file, True)
    x, y, width, height = (side * WHOLE for side in full.box)
    size = 2 * math.ceil(width / 2) + 4, 2 * math.ceil(max(GROUND, height - GROUND)) + 4
    surface = cairo.ImageSurface(cairo.Format.ARGB32, *size)
    pen = cairo.Context(surface)
    pen.translate((size[0] - width) / 2 - x, size[1] / 2 + GROUND - height - y)
    pen.scale(WHOLE, WHOLE)
    pen.set_source_surface(full.surface)
    pen.paint()
    return types.SimpleNamespace(surface=surface, box=(0, 0, *size))


def lay(files):
    """Where these cells, {cell: file}, lie on their sheet: [(x, y, pixels)]."""
    sheets = []
    for cell, file in files.items():
        sheets.append(standing(file) if cell == "whole" else centred(file))
        sheets[-1].names = cell
    placed, = atlas.lay(sheets)
    return placed


def boxes(files):
    """The same as {cell: (x, y, width, height)}, in the order of `files`."""
    found = {sheet.names: (x, y, *sheet.box[2:]) for x, y, sheet in lay(files)}
    return {cell: found[cell] for cell in files}


def build(built, atlases, folder, names):
    """Makes all of it, and returns its rows of the resource table. `names` has the units and the heroes among them."""
    studio, rows = atlases.studio, []
    sheets = {unit: {"whole": f"{unit}-full"} for unit in names["unit"]}
    for hero in names["hero"]:
        sheets[hero] = cut_out(studio, hero, {key: value for key, value in studio.pictures[hero][1].items()
                                              if key not in paper.VIEWS}, CELLS)
    sheets["doll"] = cut_out(studio, "doll", DOLL, CELLS)
    sheets["props"] = cut_out(studio, "prop", {}, {part[5:]: PROP for part in studio.parts if part.startswith("prop.")})
    atlases.draw([picture for cells in sheets.values() for picture in cells.values()], folder)
    sheets = {who: {cell: folder / f"{picture}.png" for cell, picture in cells.items()} for who, cells in sheets.items()}
    drawn = {who: [(cell, file.stat().st_mtime_ns) for cell, file in files.items()] for who, files in sheets.items()}

    def texture(path, who):
        built.make(f"resources/{path}", drawn[who], lambda path: atlas.paint(lay(sheets[who]), path))

    def figure(text):
        """A figure with the cells of its sheets. Those that the doll lacks are there all the same, without pixels."""
        for line in text.splitlines():
            if not line.startswith("sheet "):
                yield line
                continue
            who = line.split()[1]
            cells = boxes(sheets[who])
            size = (max(atlas.up(box[axis] + box[axis + 2] + atlas.GAP) for box in cells.values()) for axis in (0, 1))
            yield f"sheet mini-{who} {','.join(map(str, size))}"
            for cell in [*CELLS, "whole"] if who == "doll" else cells:
                yield f"cell {cell} {','.join(map(str, cells.get(cell, (0, 0, 0, 0))))}"

    figures = {file.name: file.read_text(encoding="utf-8") for file in sorted(FIGURES.glob("[!.]*.figure"))}
    for name, text in figures.items():
        built.make(f"resources/figures/{name}", (text, drawn["doll"], drawn["props"]),
                   lambda path, text=text: path.write_text("\n".join(figure(text)), encoding="utf-8") and None)
    for who in "doll", "props":
        texture(f"textures/mini-{who}.png", who)

    # A part that a layout doesn't name is hidden: so each names those that show props, without pixels of its own.
    parts = {line.split()[1] for text in figures.values() for line in text.splitlines() if line.startswith("part ")}
    kept = dict.fromkeys(sorted(parts - {*CELLS, "whole"}), (0, 0, 0, 0))

    def character(png, uv, who):
        texture(png, who)
        built.make(f"resources/{uv}", (drawn[who], kept), lambda path: path.write_text(json.dumps({"frames": {
            f"{cell}.png": {"frame": dict(zip("xywh", box))} for cell, box in (boxes(sheets[who]) | kept).items()}})) and None)

    for unit in names["unit"]:
        png, uv = f"minis/I{unit}_tex.png", f"minis/I{unit}_uv.json"
        character(png, uv, unit)
        rows += [resource(f"I{unit}_tex", png), resource(f"I{unit}_uv", uv)]
    for path, who in SAMPLES.items():
        character(f"{path}.png", f"{path}.json", who)
    return rows
