"""Which pictures lie together and what the game calls them: reads content/pictures/names.txt."""
import fnmatch
import math
import re
import unicodedata

import paper


def expand(line, values):
    """"I{unit}_icon {unit}-icon", once for each unit."""
    key = re.search(r"{(\w+)}", line)
    return [line.replace(key[0], value) for value in values[key[1]]] if key else [line]


def read(values, studio):
    """{atlas: {name: picture}}, with the textures under "textures", and the atlases that the stage has too."""
    atlases, stage = {}, set()
    drawn = list(studio.names())
    for line in (paper.ART / "names.txt").read_text(encoding="utf-8").splitlines():
        if not line or line[0] == "#":
            continue
        if line[0] == "=":
            atlas, *more = line[1:].split()
            held = atlases.setdefault(atlas, {})
            stage |= {atlas} if "stage" in more else set()
            continue
        for said in expand(line, values):
            if text := re.fullmatch(r'(\S+) "(.+)" (\d+)x(\d+)', said):
                held[text[1]] = stand_in(studio, text[1], text[2], int(text[3]), int(text[4]))
            elif "*" in said:
                held |= {name: name for name in fnmatch.filter(drawn, said)}
            else:
                name, picture = (said.split() * 2)[:2]
                held[name] = picture
    return atlases, stage


def wide(text):
    """How many signs wide: a kana counts one, a letter a half."""
    return sum(1 if unicodedata.east_asian_width(sign) in "WF" else .58 for sign in text)


def stand_in(studio, name, text, width, height):
    """A sheet of paper with its name on it, for what nobody has drawn yet. Returns the picture's name."""
    many = max(1, round(math.sqrt(wide(text) * height / width / 1.3)))    # lines, as equal as they can be
    lines, corner = [""], min(width, height) / 8
    for sign in text:
        if wide(lines[-1]) >= wide(text) / many - .3 and len(lines) < many:
            lines.append("")
        lines[-1] += sign
    size = min(34, (width - 20) / max(map(wide, lines)), (height - 16) / many / 1.15)
    first = height / 2 - (many - 1) * size * .575 + size * .36 - 1
    art = [f"cream # 3,3,{width - 8},{height - 9},{-corner:.1f}",
           f".bone # 7,7,{width - 16},{height - 17},{-corner:.1f} / # 8.5,8.5,{width - 19},{height - 20},{1 - corner:.1f}"]
    art += [f".dusk t {width / 2 - 1},{first + i * size * 1.15:.1f},{size:.1f},middle {line}" for i, line in enumerate(lines)]
    studio.pictures[f"stand-in-{name}"] = f"{width}x{height}", {"edge": ".8"}, art
    return f"stand-in-{name}"
