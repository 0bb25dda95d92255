#!/usr/bin/env python3
"""Makes what the client reads of the sources in content/. docs/content.md tells the forms of both.

  build.py OUT PICTURES [CLASSES]       writes OUT, and draws pictures in the folder PICTURES, which several builds may share.
                                        CLASSES has the fields of all components, as the program `classes` prints them
"""
import fcntl
import hashlib
import json
import os
import pathlib
import shutil
import sys
from concurrent.futures import ThreadPoolExecutor

import atlas
import packages
import paper
import pictures
import tables
import templates
from world import World

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "content"
TOOLS = hashlib.sha256(b"".join(file.read_bytes() for file in sorted(pathlib.Path(__file__).parent.glob("*.py")))).hexdigest()


class Built:
    """Folders that are written. What is made from the same as before stays; what nobody makes any more goes."""

    def __init__(self, root, *folders):
        self.root, self.folders, self.jobs, self.now = root, folders, [], {}
        self.record = root / f".{folders[0]}.json"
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
        kept = {file for name, (_, *others) in self.now.items() for file in (name, *others)}
        for file in (file for folder in self.folders for file in (self.root / folder).rglob("*")):
            if file.is_file() and str(file.relative_to(self.root)) not in kept:
                file.unlink()
        self.record.write_text(json.dumps(self.now))


def resource(name, path="", pack="", kind=0, id=None):
    """A row of the resource table."""
    return {"RES_ID": "RES_ID_" + (id or name).upper(), "RESOURCE_NAME": name, "RESOURCE_PATH": path, "BUNDLE_NAME": "",
            "IS_FORCE_BUNDLE": 0, "PACK_NAME": pack.upper(), "PACK_TYPE": kind}


def build_pages(built, atlases, studio, classes):
    """Completes all pages. Pictures that they name and no atlas holds get one of their own."""
    more = atlases.setdefault("PageAtlas", {})
    drawn = set(studio.names())

    def find(name):
        if name in atlases["textures"].values():
            return "UITexture", {"texture": name}
        for held, names in atlases.items():
            if name in names:
                return "UISprite", {"atlas": held, "sprite": name}
        if name == "white":
            return "UISprite", {"atlas": next(iter(atlases)), "sprite": name}
        if name not in drawn:
            raise paper.Unreadable(f"no picture {name}")
        more[name] = name
        return "UISprite", {"atlas": "PageAtlas", "sprite": name}

    pages, rows = templates.Pages(classes, find), []
    for name, text in pages.templates.items():
        path = f"{name if '/' in name else f'templates/{name}'}.tpl"
        built.text(f"resources/{path}", text)
        rows.append(resource(name.rpartition("/")[2], path))
    if pages.waiting:
        print("content: no class yet is named", ", ".join(sorted(pages.waiting)))
    return rows


def build_pictures(built, atlases, stage, studio, folder):
    """Draws all pictures and packs them."""
    rows = []
    folder.mkdir(parents=True, exist_ok=True)
    with open(folder / ".lock", "w") as lock:
        fcntl.flock(lock, fcntl.LOCK_EX)
        paper.draw(studio, ["t-white", *(picture for held in atlases.values() for picture in held.values())], folder)
    for name, picture in atlases["textures"].items():
        built.copy(f"resources/textures/{picture}.png", folder / f"{picture}.png")
        rows.append(resource(name, f"textures/{picture}.png"))
    for name, held in atlases.items():
        if name == "textures" or not held:
            continue
        path = f"atlases/{name}.atlas"
        drawn = [(folder / f"{picture}.png").stat().st_mtime_ns for picture in held.values()]
        built.make(f"resources/{path}", (held, drawn), lambda path, held=held: atlas.pack(path, held, folder, studio))
        widgets = name + "_Atlas" if name in stage else name
        rows += [resource(widgets, path), *(resource(sprite, pack=widgets, kind=1) for sprite in held)]
        if name in stage:
            rows += [resource(name, path), *(resource(sprite, pack=name, kind=2, id=f"Engine_Sprite_{sprite}") for sprite in held)]
    return rows


def build_databases(built, folder, rows, packed, world):
    """Writes the databases and returns their version."""
    databases = {"main_resource_info": {"RES_ID_INFO_MST": rows, "BUNDLE_INFO_MST": packed}, "applidata": world.tables(),
                 "userdata": {}, "watched_battle_id": {}}
    version = tables.digest(databases)
    for name, held in databases.items():
        built.make(f"{folder.format(version)}/{name}", (held, tables.COLUMNS[name]),
                   lambda path, name=name, held=held: tables.write(path, name, held))
    return version


def build_server(out, rows, world, version):
    """What the local server hands out: packages and their tables, the world's records; and a client that ships without them."""
    built, rows = Built(out, "server", "client"), [dict(row) for row in rows]
    made = json.loads((out / ".resources.json").read_text())
    projects, signatures = {"main": {}, "sub": {}}, {}
    for name, package in packages.read(CONTENT / "packages.txt", rows).items():
        projects["main" if package["row"]["PARENT_BUNDLE"] == 1 else "sub"][name] = package
    for project, held in projects.items():
        sources = {name: [(entry, made[f"resources/{path}"]) for entry, path in package["files"].items()] for name, package in held.items()}
        signatures[project] = f"{project}-{tables.digest(sources)}"
        folder = f"server/packages/{signatures[project]}/Android"

        def write(path, held=held):
            for name, package in held.items():
                files = {}
                for entry, file in package["files"].items():
                    files[entry] = (out / "resources" / file).read_bytes()
                    for other in made[f"resources/{file}"][1:]:  # an atlas's textures
                        files[pathlib.Path(other).name] = (out / other).read_bytes()
                packages.write(path.with_name(name), files)
            packages.write(path, packages.manifest(held, path.parent))
            return [path.with_name(name) for name in held]

        built.make(f"{folder}/{project}BundleHeaderFile", (sources, [package["needs"] for package in held.values()]), write)
    packed = [package["row"] for held in projects.values() for package in held.values()]
    version["DBVer"] = build_databases(built, "server/db/{}", rows, packed, world)
    version |= {"MainProjBundleSigneture": signatures["main"], "ResProjBundleSigneture": signatures["sub"]}
    built.text("server/version.json", json.dumps([version], indent=1))
    built.text("server/world.json", json.dumps(world.records(), ensure_ascii=False))

    left = {path for held in projects.values() for package in held.values() for path in package["files"].values()}
    left -= {row["RESOURCE_PATH"] for row in rows if not row["BUNDLE_NAME"]}  # others show the same file
    for name, (source, *others) in made.items():
        if name.startswith("resources/") and "/Settings/" not in name and name.removeprefix("resources/") not in left:
            built.make(f"client/{name}", source, lambda path, files=(name, *others): [link(out / file, out / "client" / file) for file in files])
    for name, changes in json.loads((CONTENT / "settings" / "packages.json").read_text(encoding="utf-8")).items():
        settings = json.loads((CONTENT / "settings" / f"{name}.json").read_text(encoding="utf-8"))
        built.text(f"client/resources/Settings/{name}.json", json.dumps(settings | changes, ensure_ascii=False, indent=1))
    built.finish()


def link(file, path):
    path.unlink(missing_ok=True)
    os.link(file, path)
    return path


def build(out, folder, classes=None):
    paper.SCALE = 2
    built, world, studio = Built(out, "resources", "streaming"), World(), paper.Studio()
    atlases, stage = pictures.read(world.names(), studio)
    rows = build_pages(built, atlases, studio, json.loads(classes.read_text())) if classes else []
    rows += build_pictures(built, atlases, stage, studio, folder)
    for file in sorted((CONTENT / "sounds" / "ogg").glob("*.ogg")):
        built.copy(f"resources/sounds/{file.name}", file)
        rows.append(resource(file.stem, f"sounds/{file.name}"))
    for file in sorted((CONTENT / "texts").glob("*.[tj]*")):
        built.copy(f"resources/texts/{file.name}", file)
        rows.append(resource(file.stem, f"texts/{file.name}"))
    for file in (CONTENT / "settings").glob("[A-Z]*.json"):
        built.copy(f"resources/Settings/{file.name}", file)
    settings = json.loads((CONTENT / "settings" / "TQGameSettings.json").read_text(encoding="utf-8"))
    version = {"AppVer": settings["BundleVersion"], "DBVer": build_databases(built, "streaming", rows, [], world),
               "MainProjBundleSigneture": "", "ResProjBundleSigneture": ""}
    built.text("streaming/version.json", json.dumps([version], indent=1))
    built.finish()
    build_server(out, rows, world, version)


if __name__ == "__main__":
    if len(sys.argv) not in (3, 4):
        sys.exit(__doc__)
    try:
        build(*map(pathlib.Path, sys.argv[1:]))
    except (paper.Unreadable, ValueError) as error:
        sys.exit(f"content: {error}")
