#!/usr/bin/env python3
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
import sounds
import tables
import talks
import templates
from built import Built
from world import World

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "content"


def build(out, folder, classes):
    built, world, atlases = Built(out, "resources", "streaming"), World(), pictures.Atlases(World().names())
    rows = templates.build(built, json.loads(classes.read_text()), atlases)
    rows += talks.build(built, atlases)
    rows += atlases.build(built, folder)
    rows += minis.build(built, atlases, folder, world.names())
    rows += sounds.build(built, CONTENT / "sounds")
    rows += movies.build(built, CONTENT / "movies")
    for file in sorted(CONTENT.glob("texts/*.[tj]*")):
        built.copy(f"resources/texts/{file.name}", file)
        rows.append(tables.resource(file.stem, f"texts/{file.name}"))
    for folder, files in {"Settings/": "settings/[A-Z]*.json", "motions/": "motions/*.motion", "": "fonts.txt"}.items():
        for file in CONTENT.glob(files):
            built.copy(f"resources/{folder}{file.name}", file)

    settings = json.loads((CONTENT / "settings" / "TQGameSettings.json").read_text(encoding="utf-8"))
    version = {"AppVer": settings["BundleVersion"], "DBVer": tables.build(built, "streaming", rows, [], world)}
    built.text("streaming/version.json", json.dumps([version], indent=1))
    built.finish()
    packages.build(out, built.made, rows, world, version)


if __name__ == "__main__":
    if len(sys.argv) != 4:
        sys.exit(__doc__)
    try:
        build(*map(pathlib.Path, sys.argv[1:]))
    except (paper.Unreadable, ValueError) as error:
        sys.exit(f"content: {error}")
