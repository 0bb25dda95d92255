"""Which pictures lie together and what the game calls them: reads content/pictures/names.txt, draws and packs."""
import fcntl
import fnmatch
import math
import re
import shutil
import unicodedata

import atlas
import paper
import ready
from tables import resource


class Atlases:
    """{atlas: {name: picture}}, with the large ones, each by itself, under "textures"."""

    def __init__(self, values):
        """`values` has what stands for {unit} and the like."""
        self.studio, self.all, self.stage, self.drafted = paper.Studio(), {}, set(), []
        self.studio.units = values["unit"]
        self.drawn = list(self.studio.names())
        for number, line in enumerate((paper.ART / "names.txt").read_text(encoding="utf-8").splitlines(), 1):
            if line[:1] == "=":
                name, *more = line[1:].split()
                held = self.all.setdefault(name, {})
                self.stage |= {name} if "stage" in more else set()
            elif line[:1] not in ("", "#"):
                key = re.search(r"{(\w+)}", line)
                if key and key[1] not in values:
                    raise ValueError(f"content/pictures/names.txt:{number}: {key[0]} stands for nothing")
                for said in [line.replace(key[0], value) for value in values[key[1]]] if key else [line]:
                    held.update(self.read(said))

    def read(self, line):
        if text := re.fullmatch(r'(\S+) "(.+)" (\d+)x(\d+)', line):
            if text[1] in self.drawn:
                return {text[1]: text[1]}
            return {text[1]: self.stand_in(text[1], text[2], int(text[3]), int(text[4]))}
        if "*" in line:
            return {name: name for name in fnmatch.filter(self.drawn, line)}
        name, picture = (line.split() * 2)[:2]
        return {name: picture}

    def find(self, name):
        """Where a picture lies: its component, and how that names it. One that no atlas holds goes into that of the pages."""
        name = self.all["textures"].get(name, name)
        if name in self.all["textures"].values():
            return "UITexture", {"texture": name}
        atlas = next((atlas for atlas, held in self.all.items() if name in held or name == "white"), "PageAtlas")
        if atlas == "PageAtlas":
            if name not in self.drawn:
                raise paper.Unreadable(f"no picture is named {name}")
            self.all.setdefault(atlas, {})[name] = name
        return "UISprite", {"atlas": atlas, "sprite": name}

    def stand_in(self, name, text, width, height):
        """A sheet of paper with its name on it, for what nobody has drawn yet. Returns the picture's name."""
        self.drafted.append(f"names.txt: {name} is a stand-in")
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
        self.studio.pictures[f"stand-in-{name}"] = f"{width}x{height}", {"edge": ".8"}, art
        return f"stand-in-{name}"

    def draw(self, pictures, folder):
        """Draws these in a folder that other builds may share."""
        paper.SCALE = 2
        folder.mkdir(parents=True, exist_ok=True)
        with open(folder / ".lock", "w") as lock:
            fcntl.flock(lock, fcntl.LOCK_EX)
            paper.draw(self.studio, pictures, folder)

    def build(self, built, folder):
        """Draws all pictures in this folder, packs them, and returns their rows of the resource table."""
        self.draw(["t-white", *(picture for held in self.all.values() for picture in held.values())], folder)
        rows = []
        for file in {folder / f"{picture}.png" for picture in self.all["textures"].values()}:
            built.make(f"resources/textures/{file.name}", file.stat().st_mtime_ns,
                       lambda path, file=file: ready.write(shutil.copyfile(file, path)))
        for name, picture in self.all["textures"].items():
            rows.append(resource(name, f"textures/{picture}.png"))
        for name, held in self.all.items():
            if name == "textures":
                continue
            path = f"atlases/{name}.atlas"
            drawn = [((folder / f"{picture}.png").stat().st_mtime_ns, self.studio.option(picture, "slice")) for picture in held.values()]
            built.make(f"resources/{path}", (held, drawn), lambda path, held=held: with_ready(atlas.pack(path, held, folder, self.studio)))
            widgets = name + "_Atlas" if name in self.stage else name
            rows += [resource(widgets, path), *(resource(sprite, pack=widgets, kind=1) for sprite in held)]
            if name in self.stage:
                rows += [resource(name, path), *(resource(sprite, pack=name, kind=2, id=f"Engine_Sprite_{sprite}") for sprite in held)]
        return rows


def with_ready(textures):
    return textures + [form for texture in textures for form in ready.write(texture)]


def wide(text):
    """How many signs wide: a kana counts one, a letter a half."""
    return sum(1 if unicodedata.east_asian_width(sign) in "WF" else .58 for sign in text)
