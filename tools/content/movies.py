"""Makes the movies of content/movies. Besides what the engine reads, a source may say:

  use scraps.part side=own      the lines of another file there, with "own" wherever they say {side}
  for guardian carp crane       in a file with {guardian} in its name: it is one movie for each of them
"""
import re

from tables import resource


def lines(file, given):
    text = file.read_text(encoding="utf-8")
    for key, value in given.items():
        text = text.replace(f"{{{key}}}", value)
    for line in text.splitlines():
        word, *more = line.split() or [""]
        if word == "use":
            yield from lines(file.with_name(more[0]), dict(pair.split("=") for pair in more[1:]))
        elif word != "for":
            yield line


def build(built, folder):
    """Returns their rows of the resource table."""
    rows = []
    for file in sorted(folder.glob("[!.]*.movie")):
        several = re.search(r"^for (\w+) (.+)", file.read_text(encoding="utf-8"), re.MULTILINE)
        for given in [{several[1]: value} for value in several[2].split()] if several else [{}]:
            name = file.stem.format(**given)
            built.text(f"resources/movies/{name}.movie", "\n".join(lines(file, given)) + "\n")
            rows.append(resource(name, f"movies/{name}.movie"))
    return rows
