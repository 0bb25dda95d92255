#!/usr/bin/env python3
"""Holds the sources to the design: an include points down. docs/design.md shows the rooms.

A header that only stands by begins with a line that says so; whoever includes it takes that line away.
"""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[1]

STANDS_BY = "// Nothing uses it yet."

LIBRARY = ["engine", "core", "net", "resources", "pages"]
RULES = ["battle/model", "battle/skills", "battle/flow"]
STATE = LIBRARY + RULES + ["app", "services"]
SHOWN = STATE + ["ui", "views"]

# A room, and those that it may include besides itself. Each folder of features/ is a room like "features".
KNOWS = {room: LIBRARY[:i] for i, room in enumerate(LIBRARY)}
KNOWS |= {room: ["engine", "core"] + RULES for room in RULES}
KNOWS |= {"app": STATE, "services": STATE, "ui": STATE, "views": SHOWN, "battle/view": SHOWN, "features": SHOWN}
KNOWS |= {"server": ["engine", "core"] + RULES}

# Who includes upwards, what, and why.
EXCEPTIONS = [
    ("app/tutorial/", ("ui/", "views/stages/"), "the tutorial drives pages, and pages ask it"),
    ("ui/navigation/", ("views/emblem/", "views/banners/"), "the bar above all pages shows the emblem and the banners"),
    ("net/preferences/tq_util_data_recorder.cpp", ("resources/loading/tq_system_manager.hpp",),
     "old entries are moved once the data update has opened their database"),
]


def room_of(path):
    if path.startswith("features/"):
        return "/".join(path.split("/")[:2])
    return next((room for room in KNOWS if path.startswith(room + "/")), None)


def may(path, included):
    own, other = room_of(path), room_of(included)
    knows = KNOWS["features" if own.startswith("features/") else own]
    if "/doors/" in included:  # the way to a feature's pages, open to the whole game
        return "app" in knows
    if other == own:  # but a door shows nothing of what lies behind it
        return not ("/doors/" in path and path.endswith(".hpp"))
    return other in knows or any(path.startswith(who) and included.startswith(what) for who, what, _ in EXCEPTIONS)


def stands_by(header):
    return header.exists() and header.read_text(encoding="utf-8").startswith(STANDS_BY)


def faults():
    for top, base in (("src", ROOT / "src"), ("server", ROOT)):
        for file in sorted((ROOT / top).rglob("[!.]*.[ch]pp")):
            path = file.relative_to(base).as_posix()
            for number, line in enumerate(file.read_text(encoding="utf-8").splitlines(), 1):
                name = re.match(r'#include "(.*)"', line)
                found = name and next((f for f in (file.parent / name[1], ROOT / "src" / name[1]) if f.exists()), None)
                if found and found.stem != file.stem and stands_by(found) and not stands_by(file.with_suffix(".hpp")):
                    yield f"{file.relative_to(ROOT)}:{number}: {name[1]} says that nothing uses it"
                if found and room_of(path):
                    included = found.resolve().relative_to(ROOT).as_posix().removeprefix("src/")
                    if not may(path, included):
                        yield f"{file.relative_to(ROOT)}:{number}: {room_of(path)} may not include {included}"


if __name__ == "__main__":
    sys.exit("\n".join(faults()) or None)
