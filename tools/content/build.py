#!/usr/bin/python3
"""Makes what the client reads of the sources in content/. docs/content.md tells the forms of both.

  build.py OUT PICTURES CLASSES       writes OUT, and draws pictures in the folder PICTURES, which several builds may share.
                                      CLASSES has the fields of all components, as the program `classes` prints them
"""
import json
import pathlib
import sys

import minis
import movies
import packages
import paper
import pictures
import settings
import sounds
import tables
import talks
import templates
from built import Built
from world import World

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "content"


def ship_fonts(built):
    """Texts look the same on every machine, so their fonts travel with them, and with those all licences that have to."""
    lines = []
    for line in (CONTENT / "fonts.txt").read_text(encoding="utf-8").splitlines():
        if line[:11] == "#: licence ":
            file = pathlib.Path(line[11:])
            built.copy(f"resources/licences/{file.parent.name}.txt", file)
        elif line[:1] not in ("#", ""):
            chain, path, *rest = line.split()
            file = pathlib.Path(path)
            built.copy(f"resources/fonts/{file.name}", file)
            lines.append(" ".join([chain, f"fonts/{file.name}", *rest]) + "\n")
    built.text("resources/fonts.txt", "".join(lines))


def build(out, folder, classes):
    world = World()
    built, atlases = Built(out, "resources", "streaming"), pictures.Atlases(world.names())
    heard = sounds.build(built, CONTENT / "sounds")
    rows = templates.build(built, json.loads(classes.read_text()), atlases, {row["RESOURCE_NAME"] for row in heard})
    rows += talks.build(built, atlases)
    rows += atlases.build(built, folder)
    rows += minis.build(built, atlases, folder, world.names())
    rows += heard
    rows += movies.build(built, CONTENT / "movies")
    for file in sorted(CONTENT.glob("texts/[!.]*.[tj]*[ntv]")):
        built.copy(f"resources/texts/{file.name}", file)
        rows.append(tables.resource(file.stem, f"texts/{file.name}"))
    for file in CONTENT.glob("motions/[!.]*.motion"):
        built.copy(f"resources/motions/{file.name}", file)
    shipped = settings.all()
    for name, values in shipped.items():
        built.text(f"resources/Settings/{name}.json", json.dumps(values, ensure_ascii=False, indent=1))
    ship_fonts(built)

    version = {"AppVer": shipped["TQGameSettings"]["BundleVersion"],
               "DBVer": tables.build(built, "streaming", rows, [], world, settings.password(shipped))}
    built.text("streaming/version.json", json.dumps([version], indent=1))
    built.finish()
    packages.build(out, built.made, rows, world, version)


if __name__ == "__main__":
    if len(sys.argv) != 4:
        sys.exit(__doc__)
    try:
        build(*map(pathlib.Path, sys.argv[1:]))
    except (paper.Unreadable, ValueError, OSError) as error:
        sys.exit(f"content: {error}")
