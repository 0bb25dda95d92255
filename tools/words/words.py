#!/usr/bin/env python3
"""Makes C++ of the fixed texts: words.py words.tsv OUT

Writes OUT/word_names.def (only when a name came or went, as all code depends on it) and OUT/word_texts.def.
"""
import pathlib
import re
import sys

source, out = pathlib.Path(sys.argv[1]), pathlib.Path(sys.argv[2])
names, texts = [], []
for number, line in enumerate(source.read_text(encoding="utf-8").split("\n"), 1):
    if not line:
        continue
    name, tab, text = line.partition("\t")
    if not tab or not re.fullmatch(r"[A-Z][A-Z0-9_]*", name) or re.search(r"\\[^nt]", text):
        sys.exit(f"{source}:{number}: a NAME, a tab and its text are needed; in it \\n and \\t")
    names.append(f"WORD({name})\n")
    texts.append('WORD({}, "{}")\n'.format(name, text.replace('"', '\\"')))

out.mkdir(exist_ok=True)
(out / "word_texts.def").write_text("".join(texts), encoding="utf-8")
if not (out / "word_names.def").exists() or (out / "word_names.def").read_text() != "".join(names):
    (out / "word_names.def").write_text("".join(names))
