#!/usr/bin/env python3
"""The fixed texts of content/texts/words.tsv.

  words.py OUT      makes C++ of them: OUT/word_names.def (written only when a name came or went, as all code depends on
                    it) and OUT/word_texts.def
  words.py          says where the table isn't true: a text that nobody reads, or that stands in the code or on a page too
"""
import pathlib
import re
import sys

ROOT = pathlib.Path(__file__).resolve().parents[2]
TABLE = ROOT / "content" / "texts" / "words.tsv"
WORD = re.compile(r'(?:[^\s"]|"(?:\\.|[^"\\])*")+')                # of a page: a name, a number, "a text", key="a text"
CHANCE = 3                                                       # texts up to this length may be the same by chance


def read():
    """{name: text}, and the names below the line "#", which nothing shows yet."""
    words, unread, below = {}, set(), False
    for number, line in enumerate(TABLE.read_text(encoding="utf-8").splitlines(), 1):
        if line.startswith("#"):
            below = True
        elif line:
            name, tab, text = line.partition("\t")
            if not tab or not re.fullmatch(r"[A-Z][A-Z0-9_]*", name) or re.search(r"\\[^nt]", text):
                raise ValueError(f"{TABLE}:{number}: a NAME, a tab and its text are needed; in it \\n and \\t")
            words[name] = text
            unread |= {name} if below else set()
    return words, unread


def make(out):
    words, _ = read()
    names = "".join(f"WORD({name})\n" for name in words)
    out.mkdir(exist_ok=True)
    texts = "".join('WORD({}, "{}")\n'.format(name, text.replace('"', '\\"')) for name, text in words.items())
    (out / "word_texts.def").write_text(texts, encoding="utf-8")
    if not (out / "word_names.def").exists() or (out / "word_names.def").read_text() != names:
        (out / "word_names.def").write_text(names)


def literals(code):
    """The texts in C++, each with the place where it begins. Neighbours are one."""
    for found in re.finditer(r'//[^\n]*|\'(?:\\.|[^\'\\])\'|"(?:\\.|[^"\\\n])*"(?:\s*"(?:\\.|[^"\\\n])*")*', code):
        if found[0][0] == '"':
            yield found.start(), "".join(re.findall(r'"((?:\\.|[^"\\\n])*)"', found[0]))


def faults():
    words, unread = read()
    names = {text: name for name, text in words.items() if len(text) > CHANCE}
    seen = set()
    for file in sorted([*(ROOT / "src").rglob("[!.]*.[ch]pp"), *(ROOT / "content" / "templates").rglob("[!.]*.page")]):
        text = file.read_text(encoding="utf-8")
        if file.suffix == ".page":
            seen |= {word.rpartition("=")[2] for word in WORD.findall(text)}
            said = [(found.start(), found[1]) for found in re.finditer(r'"((?:\\.|[^"\\\n])*)"', text)]
        else:
            seen |= set(re.findall(r"WORD_LIST::(\w+)", text))
            said = literals(text)
        for start, literal in said:
            if literal in names:
                yield f"{file.relative_to(ROOT)}:{text.count(chr(10), 0, start) + 1}: \"{literal}\" is {names[literal]}"
    for name in words:
        if (name in seen) == (name in unread):
            yield f"{TABLE.relative_to(ROOT)}: {name} belongs {'above the line #: it is read' if name in seen else 'below the line #: nobody reads it'}"


if __name__ == "__main__":
    if len(sys.argv) > 1:
        make(pathlib.Path(sys.argv[1]))
    else:
        sys.exit("\n".join(faults()) or None)
