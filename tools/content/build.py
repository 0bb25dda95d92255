#!/usr/bin/env python3
"""Makes what the client reads of the sources in content/. docs/content.md tells the forms of both.

  build.py OUT PICTURES       writes OUT, and draws pictures in the folder PICTURES, which several builds may share
"""
import fcntl
import hashlib
import json
import pathlib
import shutil
import sys
from concurrent.futures import ThreadPoolExecutor

import atlas
import paper
import pictures
import tables
from world import World

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "content"
TOOLS = hashlib.sha256(b"".join(file.read_bytes() for file in sorted(pathlib.Path(__file__).parent.glob("*.py")))).hexdigest()


class Built:
    """The folder that is written. What is made from the same as before stays; what nobody makes any more goes."""

    def __init__(self, root):
        self.root, self.jobs, self.now = root, [], {}
        self.record = root / ".made.json"
        self.before = json.loads(self.record.read_text()) if self.record.exists() else {}

    def make(self, name, source, write):
        """Calls `write` with the file's path, unless it was made from the same. It returns other files that it wrote."""
        source = hashlib.sha256(repr((TOOLS, source)).encode()).hexdigest()
        made, *others = self.before.get(name, [None])
        if made == source and all((self.root / file).exists() for file in [name, *others]):
            self.now[name] = [made, *others]
        else:
            self.jobs.append((name, source, write))

    def copy(self, name, file):
        self.make(name, (str(file), file.stat().st_mtime_ns), lambda path: shutil.copyfile(file, path) and None)

    def text(self, name, text):
        self.make(name, text, lambda path: path.write_text(text, encoding="utf-8") and None)

    def finish(self):
        def run(job):
            name, source, write = job
            path = self.root / name
            path.parent.mkdir(parents=True, exist_ok=True)
            self.now[name] = [source, *(str(other.relative_to(self.root)) for other in write(path) or [])]

        with ThreadPoolExecutor() as crew:
            list(crew.map(run, self.jobs))
        kept = {file for name, (_, *others) in self.now.items() for file in (name, *others)} | {self.record.name}
        for file in self.root.rglob("*"):
            if file.is_file() and str(file.relative_to(self.root)) not in kept:
                file.unlink()
        self.record.write_text(json.dumps(self.now))


def resource(name, path="", pack="", kind=0, id=None):
    """A row of the resource table."""
    return {"RES_ID": "RES_ID_" + (id or name).upper(), "RESOURCE_NAME": name, "RESOURCE_PATH": path, "BUNDLE_NAME": "",
            "IS_FORCE_BUNDLE": 0, "PACK_NAME": pack.upper(), "PACK_TYPE": kind}


def build_pictures(built, world, folder):
    """Draws all pictures and packs them. Returns their rows."""
    studio, rows = paper.Studio(), []
    atlases, stage = pictures.read(world.names(), studio)
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / ".lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        paper.draw(studio, ["t-white", *(picture for held in atlases.values() for picture in held.values())], folder)
    for name, picture in atlases.pop("textures").items():
        built.copy(f"resources/textures/{picture}.png", folder / f"{picture}.png")
        rows.append(resource(name, f"textures/{picture}.png"))
    for name, held in atlases.items():
        path = f"atlases/{name}.atlas"
        drawn = [(folder / f"{picture}.png").stat().st_mtime_ns for picture in held.values()]
        built.make(f"resources/{path}", (held, drawn), lambda path, held=held: atlas.pack(path, held, folder, studio))
        widgets = name + "_Atlas" if name in stage else name
        rows += [resource(widgets, path), *(resource(sprite, pack=widgets, kind=1) for sprite in held)]
        if name in stage:
            rows += [resource(name, path), *(resource(sprite, pack=name, kind=2, id=f"Engine_Sprite_{sprite}") for sprite in held)]
    return rows


def build(out, folder):
    paper.SCALE = 2
    built, world = Built(out), World()
    rows = build_pictures(built, world, folder)
    for file in sorted((CONTENT / "sounds" / "ogg").glob("*.ogg")):
        built.copy(f"resources/sounds/{file.name}", file)
        rows.append(resource(file.stem, f"sounds/{file.name}"))
    for file in sorted((CONTENT / "texts").glob("*.[tj]*")):
        built.copy(f"resources/texts/{file.name}", file)
        rows.append(resource(file.stem, f"texts/{file.name}"))
    for file in (CONTENT / "settings").glob("*.json"):
        built.copy(f"resources/Settings/{file.name}", file)

    databases = {"main_resource_info": {"RES_ID_INFO_MST": rows}, "applidata": world.tables(), "userdata": {}, "watched_battle_id": {}}
    for name, held in databases.items():
        built.make(f"streaming/{name}", (held, tables.COLUMNS[name]), lambda path, name=name, held=held: tables.write(path, name, held))
    settings = json.loads((CONTENT / "settings" / "TQGameSettings.json").read_text(encoding="utf-8"))
    version = {"AppVer": settings["BundleVersion"], "DBVer": tables.digest(databases), "MainProjBundleSigneture": "", "ResProjBundleSigneture": ""}
    built.text("streaming/version.json", json.dumps([version], indent=1))
    built.finish()


if __name__ == "__main__":
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    try:
        build(*map(pathlib.Path, sys.argv[1:]))
    except (paper.Unreadable, ValueError) as error:
        sys.exit(f"content: {error}")
