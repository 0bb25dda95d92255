#!/usr/bin/python3
"""Packs the pictures that the pages here show: pictures.py ATLAS PICTURES, where PICTURES is the folder of drawn ones."""
import fcntl
import pathlib
import re
import sys

HERE = pathlib.Path(__file__).resolve().parent
sys.path.insert(0, str(HERE.parents[2] / "tools/content"))
import atlas
import paper

out, drawn = map(pathlib.Path, sys.argv[1:])
texts = [file.read_text() for ending in ("tpl", "movie") for file in HERE.glob(f"[!.]*.{ending}")]
names = sorted({name for text in texts for name in re.findall(r"(?:atlas=pages sprite=| pages/)(\S+)", text)} - {"white"})
paper.SCALE = 2
studio = paper.Studio()
drawn.mkdir(parents=True, exist_ok=True)
with open(drawn / ".lock", "w") as lock:
    fcntl.flock(lock, fcntl.LOCK_EX)
    paper.draw(studio, ["t-white", *names], drawn)
atlas.pack(out, {name: name for name in names}, drawn, studio)
