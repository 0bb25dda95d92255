"""Sounds: for each a template with its player, and the clip that this plays."""
import csv

import tables


def kind(name):
    return "BGM" if name.startswith("BGM_") else "VOICE" if name.startswith("SE_VOICE_") else "SE"


def build(built, folder):
    """The rows of all sounds in `folder`. Its `names.txt` has those that code calls by another name."""
    with open(folder / "ogg" / "sounds.tsv", encoding="utf-8") as table:
        loops = {row["id"]: row["plays"] == "loop" for row in csv.DictReader(table, delimiter="\t")}
    files = {name: name for name in sorted(loops)}
    lines = (folder / "names.txt").read_text(encoding="utf-8").splitlines()
    files |= dict(line.split() for line in lines if line[:1] != "#")
    rows = []
    for name, file in files.items():
        built.text(f"resources/sounds/{name}.tpl", f"{name}\n  + AudioSource loops={str(loops[file]).lower()}\n  + TQAudioPlayer _type={kind(name)}\n")
        rows += [tables.resource(name, f"sounds/{name}.tpl"), tables.resource(f"{name}_SOUNDDATA", f"sounds/{file}.ogg")]
    for file in set(files.values()):
        built.copy(f"resources/sounds/{file}.ogg", folder / "ogg" / f"{file}.ogg")
    return rows
