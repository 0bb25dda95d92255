"""Sounds: for each a template with its player, and the clip that this plays."""
import pathlib
import re
import subprocess
import sys

import own
import tables

KIT = pathlib.Path(__file__).resolve().parents[1] / "sound"
sys.path.append(str(KIT))
import score


def kind(name):
    return "BGM" if name.startswith("BGM_") else "VOICE" if name.startswith("SE_VOICE_") else "SE"


def rendered(folder):
    """The table of the sounds in this folder, once those that aren't as written are rendered anew."""
    if score.stale(folder):
        subprocess.run(["/usr/bin/python3", "-B", KIT / "sound.py", folder], check=True)   # the one that has Debian's numpy
    return score.read_table(folder)


def recorded(folder):
    """{name: file} of the recordings."""
    files = own.files(folder.glob("[!.]*"), ".ogg", "A-Z 0-9 _ -")
    for file in files.values():
        data = file.read_bytes()
        if b"\x01vorbis" not in data[:64]:                       # others, such as Opus, have the same ending
            raise ValueError(f"sounds/{file.name} isn't an Ogg Vorbis file")
        if not any(samples_before(data, page.start()) > 0 for page in re.finditer(b"OggS", data)):
            raise ValueError(f"sounds/{file.name} is cut off before its sound begins")
    return files


def samples_before(data, page):
    """How many of an Ogg file's samples have been heard at the end of this page: none in its head."""
    return int.from_bytes(data[page + 6:page + 14], "little", signed=True)


def build(built, folder):
    """The rows of all sounds in `folder`: the written ones, and recordings, which take the place of a written one of their
    name. Its `names.txt` has those that code calls by another name."""
    recordings = recorded(folder)
    loops = {name: kind(name) == "BGM" for name in recordings}
    loops |= {name: row["plays"] == "loop" for name, row in rendered(folder / "ogg").items()}
    files = {name: name for name in sorted(loops)}
    lines = (folder / "names.txt").read_text(encoding="utf-8").splitlines()
    for number, line in enumerate(lines, 1):
        if line[:1] in ("#", ""):
            continue
        name, _, file = line.partition(" ")
        alike = [one for one in loops if one.startswith(file[:-1])] if file[-1:] == "*" else []
        if not alike and file not in loops:
            raise ValueError(f"content/sounds/names.txt:{number}: there is no sound '{file}'")
        files |= {name[:-1] + one[len(file) - 1:]: one for one in alike} or {name: file}
    files |= {name: name for name in recordings}
    rows = []
    for name, file in files.items():
        built.text(f"resources/sounds/{name}.tpl", f"{name}\n  + AudioSource loops={str(loops[file]).lower()}\n  + TQAudioPlayer _type={kind(name)}\n")
        rows += [tables.resource(name, f"sounds/{name}.tpl"), tables.resource(f"{name}_SOUNDDATA", f"sounds/{file}.ogg")]
    for file in set(files.values()):
        built.copy(f"resources/sounds/{file}.ogg", recordings.get(file, folder / "ogg" / f"{file}.ogg"))
    return rows
