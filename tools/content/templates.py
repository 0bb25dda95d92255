#!/usr/bin/python3
"""Makes templates of the pages in content/templates, and completes them: docs/content.md tells how a page is written.

  templates.py CLASSES FILE       prints those of another page file
"""
import json
import pathlib
import re
import sys

sys.path.append(str(pathlib.Path(__file__).resolve().parents[1] / "words"))
import paper
from pictures import Atlases, wide
from tables import resource
from words import WORD, read as read_words

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "content" / "templates"
PAGE = 640, 1136
PLACE = re.compile(r"[-<>*\d.]+(,[-+<>*\d.]+){1,3}")
BUTTON = re.compile(r"_?btn?(_|[A-Z\d])|.*Button$")


class Wrong(ValueError):
    """Something in a page that can't be read."""


class Line:
    """A line of a page, and those below it."""

    def __init__(self, where, words, depth=-1):
        self.where, self.words, self.depth, self.below = where, words, depth, []


def spoken(word, texts):
    """A word of a page as it stands, or the fixed text that it names: ANSWER_YES, text=ANSWER_YES."""
    key, is_, name = word.rpartition("=")
    return f'{key}{is_}"{texts[name]}"' if name in texts else word


def read(file):
    """The templates ("=") and looks ("~") of a page file, each with its lines."""
    heads, above, texts = [], [], read_words()[0]
    for number, text in enumerate(file.read_text(encoding="utf-8").splitlines(), 1):
        words = [spoken(word, texts) for word in WORD.findall(text)]
        if not words or words[0] == "#":
            continue
        line = Line(f"{file.name}:{number}", words, len(text) - len(text.lstrip(" ")))
        if words[0] in ("=", "~"):
            heads.append(line)
            line.depth, above = -1, [line]
            continue
        while above and above[-1].depth >= line.depth:
            above.pop()
        if not above:
            raise Wrong(f"{line.where}: stands below no template")
        above[-1].below.append(line)
        above.append(line)
    return heads


def pair(word):
    """key=value, or key="value"."""
    key, _, value = word.partition("=")
    return key, value[1:-1] if value[:1] == '"' else value


def fill(word, given):
    """A word of a look with what the page gives in place of {key} or {key:else}; none when it gives nothing."""
    for whole, key, other in re.findall(r"({(\w+)(:[^{}]*)?})", word):
        if key not in given and not other:
            return None
        word = word.replace(whole, str(given.get(key, other[1:])))
    return word


def filled(line, given):
    """The same line with what the page gives. The records below that need more are left out."""
    made = Line(line.where, [fill(word, given) for word in line.words], line.depth)
    made.below = [below for below in (filled(below, given) for below in line.below) if None not in below.words]
    return made


def colour(value):
    """A colour of the palette, with its shades, and "/40" when 40 % opaque, as the client reads it."""
    name, _, share = value.partition("/")
    if name.rstrip("+-") not in paper.PALETTE:
        return value
    return paper.Picture(None, "", {}).tone(name) + (f"{round(int(share) * 2.55):02x}" if share else "")


def in_space(given):
    """at=x,y,z places a widget in space: from what holds it, y up."""
    return given.get("at", "").count(",") == 2


def lead(given, width):
    """Where a button's icon stands: right before its text, or at its edge when code writes that or room is short."""
    before = wide(given.get("text", "")) * float(given.get("font", 25)) / 2 + 10
    return "<38" if "label" in given or not given.get("text") or before > width / 2 - 38 else f"{-before:.0f}"


class Frame:
    """What places count from: the upper left corner of a page, or the middle of the widget that a look dresses."""

    def __init__(self, left, top, width, height, middle=False):
        self.corner, self.size, self.middle = (left, top), (width, height), middle

    def at(self, word, axis):
        """"24" counts from here, "<24" and ">24" from the left and right, or from the upper and lower edge."""
        start, length = self.corner[axis], self.size[axis]
        if word[0] == ">":
            return start + length - float(word[1:])
        return start + float(word.lstrip("<")) + (length / 2 if self.middle and word[0] != "<" else 0)

    def box(self, words, size=(0, 0)):
        """The middle and the size of a box. "*" is the whole width or height, "*-24" is 24 less."""
        x, y = (self.at(word, axis) for axis, word in enumerate(words[:2]))
        if len(words) == 4:
            size = [self.size[axis] + float(word[1:] or 0) if word[0] == "*" else float(word) for axis, word in enumerate(words[2:])]
        return (x, y, *size) if self.middle else (x + size[0] / 2, y + size[1] / 2, *size)


class Widget:
    """An object of a template: the middle and the size of its box, its components and what it holds."""

    def __init__(self, name, box):
        self.name, self.box, self.shown, self.pose = name, box, True, ""
        self.parts, self.records, self.fields, self.below = {}, {}, [], []

    def all(self):
        yield self
        for widget in self.below:
            yield from widget.all()

    def path(self, to):
        """What finds a widget below this one: its name, behind that of a holder where an earlier one is named alike."""
        if next(widget for widget in self.all() if widget.name == to.name) is to:
            return to.name
        holder = next(widget for widget in self.below if to in widget.all())
        return f"{holder.name}/{holder.path(to)}"


class Pages:
    """The templates of all pages: {name: text}. `classes` has the fields of each component, {name: type}; `find` gives the
    place of a picture: its component, and how that names it. `sounds` are those that there are, if pages are to name no
    others. `drafted` names what nobody has arranged or worded by hand."""

    def __init__(self, classes, find, *files, sounds=None):
        self.classes, self.find, self.sounds = classes, find, sounds
        self.japanese = dict(line.split("\t") for line in (FOLDER / "names.tsv").read_text(encoding="utf-8").splitlines())
        self.looks, self.kinds, self.templates, self.drafted = {}, {}, {}, []
        looks = read(FOLDER / "look.page") if files else []
        heads = looks + [head for file in files or sorted(FOLDER.glob("[!.]*.page")) for head in read(file)]
        for head in heads:
            if head.words[0] == "~":
                given = dict(map(pair, head.words[2:]))
                head.size = [float(side) for side in given.get("size", "0,0").split(",")]
                head.flow = [float(side) for side in given["flow"].split(",")] if "flow" in given else head.size
                if head.words[1] in self.looks and self.looks[head.words[1]].where != head.where:
                    raise Wrong(f"{head.where}: {self.looks[head.words[1]].where} has a look of this name already")
                self.looks[head.words[1]] = head
                self.kinds |= {kind: head.words[1] for kind in given.get("for", "").split(",") if kind}
        places = {}
        for head in heads:
            if head.words[0] == "=":
                if (first := places.setdefault(head.words[1].lower(), head.where)) != head.where:
                    raise Wrong(f"{head.where}: {first} has a template of this name already")
                self.templates[head.words[1]] = self.template(head)

    def template(self, head):
        """= NAME [WIDTHxHEIGHT] [LOOK] ["title"] [key=value …]"""
        name, size, words = head.words[1].rpartition("/")[2], PAGE, head.words[2:]
        if words and re.fullmatch(r"\d+x\d+", words[0]):
            size = tuple(map(int, words.pop(0).split("x")))
        _, look, _, given = self.options(words, head)
        look = look or ("sheet" if "text" in given else "page" if size == PAGE else None)
        dressed = look and any(self.looks[look].size)            # by the look of a widget, whose size it may take
        size = self.looks[look].size if dressed and size == PAGE else size
        root, frame = Widget(name, (size[0] / 2, size[1] / 2, *size)), Frame(0, 0, *size)
        self.root = root
        self.own, self.later, self.host = head.below, [], root   # the page's lines, those without a place, what holds them
        if name in self.classes:
            self.component(root, name, {}, head)
        given = {"name": name, **given}
        if dressed:
            self.draw(self.looks[look].below, root, Frame(0, 0, *size, True), {"size": "{:g},{:g}".format(*size), **given})
        own = dressed or not look
        self.draw(head.below if own else self.looks[look].below, root, frame, given, own)
        self.complete(root)
        self.arrange(frame)
        for widget in root.all():
            for component in widget.parts:
                self.refer(root, widget, component)
        text = "\n".join(self.text(root, root, "")) + "\n"
        for sound in re.findall(r"RES_ID_((?:BGM|SE)_\w*[^\W_])\b", text) if self.sounds else []:
            if sound.upper() not in self.sounds:
                raise Wrong(f"{head.where}: there is no sound {sound}")
        return text

    # ---- lines ----------------------------------------------------------------------------------------------------
    def draw(self, lines, parent, frame, given, own=False):
        """Makes what these lines say below `parent`. `own`: they are the page's, and may leave their places to us."""
        for line in lines:
            if line.words[0] == "...":                           # here a look holds what it dresses
                self.host = parent
                self.draw(self.own, parent, frame, {}, True)
                continue
            words = [fill(word, given) for word in line.words if word[0] not in "?!"]
            if None in words or any((word[0] == "?") != (word[1:] in given) for word in line.words if word[0] in "?!"):
                continue
            if words[0] == "+":                                  # a page's class is its root's, also where a look holds its lines
                self.component(self.root if own and words[1].startswith("UIPage") else parent, words[1], dict(map(pair, words[2:])), filled(line, given))
                continue
            place, look, fields, more = self.options(words[1:], line)
            if words[0] == "&":                                  # the lines of a look, placed as one
                self.draw(self.looks[look].below, parent, Frame(*frame.box(place or ["0", "0"])[:2], *frame.size), {**given, **more})
            elif own and not place and not line.below and not in_space(more):
                self.later.append(line)
            else:
                self.widget(words[0], place, look, fields, more, line, parent, frame, given)

    def options(self, words, line):
        """What stands behind a name: its place, its look, the fields that refer to it, and key=value."""
        place, look, fields, more = None, None, [], {}
        for word in words:
            if word[0] == '"':
                more["text"] = word[1:-1]
            elif "=" in word:
                more.update([pair(word)])
            elif PLACE.fullmatch(word):
                place = word.split(",")
            elif word in self.looks:
                look = word
            elif word[0] == "_":
                fields.append(word)
            else:
                raise Wrong(f"{line.where}: what is {word}?")
        return place, look, fields, more

    def widget(self, name, place, look, fields, given, line, parent, frame, outer={}):
        picture, name = name[0] == "@", name.lstrip("@")
        holds = any(below.words[0] != "+" for below in line.below)
        look = look or (None if picture or holds else "no" if BUTTON.match(name) else "text" if "text" in given else None)
        box = frame.box(place, self.looks[look].size if look else (0, 0)) if place else (*parent.box[:2], 0, 0)
        made = Widget(given.pop("name", name), box)
        made.shown, made.fields = given.pop("active", "") != "false", fields
        made.pose = "".join(f" {key}={given.pop(key)}" for key in ("rot", "scale") if key in given)
        if in_space(given):
            made.pose = f" pos={given.pop('at')}{made.pose}"
            made.box = box = (*box[:2], *map(float, given.get("size", "0,0").split(",")))
        parent.below.append(made)
        x, y, width, height = box
        given |= {"size": f"{width:g},{height:g}", "name": name}
        if picture:
            kind, fields = self.find(name)
            self.component(made, kind, {**fields, **{key: given[key] for key in given if key != "name" and (key != "size" or width)}}, line)
        elif look:
            wordless = BUTTON.match(name) and "text" not in given
            if wordless:
                given["text"] = self.translate(name)
            given["lead"] = lead(given, width)
            self.draw(self.looks[look].below, made, Frame(x - width / 2, y - height / 2, width, height, True), given)
            if wordless and any(widget.parts.get("UILabel", {}).get("text") == given["text"] for widget in made.all()):
                self.drafted.append(f"{line.where}: {name} has no text of its own")
        self.draw(line.below, made, frame, outer)

    def component(self, widget, name, fields, line):
        """Adds a component, or writes into the one that is there."""
        if name not in self.classes:
            raise Wrong(f"{line.where}: there is no component {name}")
        fields = {key: value for key, value in fields.items() if (key, value) != ("size", "0,0")}
        if fields.get("sprite") and "atlas" not in fields:
            fields = {**fields, **self.find(fields["sprite"])[1]}
        for key in fields.keys() - self.classes[name].keys():
            raise Wrong(f"{line.where}: {name} has no field {key}")
        widget.parts.setdefault(name, {}).update({key: colour(value) if re.search("olor$|^outline$", key) else value for key, value in fields.items()})
        widget.records.setdefault(name, []).extend(line.below if line.words[0] == "+" else [])

    # ---- what nobody wrote down ------------------------------------------------------------------------------------
    def translate(self, name):
        """A name of the code as a player may read it."""
        words = re.findall(r"[A-Z]+(?![a-z])|[A-Z]?[a-z]+|\d+", re.sub(r"^_|^btn?(?=_|[A-Z\d])|Button$", "", name))
        return "".join(self.japanese.get(word.lower(), word) for word in words if self.japanese.get(word.lower()) != "-") or name

    def complete(self, root):
        """A widget for each field that refers to one and that nothing on the page is named for."""
        there = {name for widget in root.all() for name in (widget.name, *widget.fields)} | {line.words[0] for line in self.later}
        for widget in root.all():
            for component, given in widget.parts.items():
                for field, kind in self.classes[component].items():
                    if field not in given and field not in there and kind in self.kinds and kind not in widget.parts:
                        self.later.append(Line(component, [field, self.kinds[kind], f'"{self.translate(field)}"']))

    def arrange(self, frame):
        """Finds places for what has none: buttons in rows at the foot, the rest from the top down."""
        left, top, foot = (66, 180, 1000) if frame.size == PAGE else (8, 8, frame.size[1] - 8)
        width, buttons = frame.size[0] - 2 * left, [line for line in self.later if BUTTON.match(line.words[0])]
        for line in self.later:
            self.drafted.append(f"{line.where}: {line.words[0]} has no place of its own")
            _, look, fields, more = self.options(line.words[1:], line)
            if line in buttons:
                row, column = divmod(buttons.index(line), 2)
                alone = column == 0 and line is buttons[-1]
                place = left + column * (width + 16) / 2, foot - 96 * ((len(buttons) + 1) // 2 - row), width if alone else (width - 16) / 2, 88
                look = look or ("ok" if line is buttons[-1] else "no")
            else:
                look = look or ("text" if "text" in more else None)
                w, h = self.looks[look].flow if look else (0, 0)
                place, top = (left, top, min(w or width, width), h), top + h + 8
            self.widget(line.words[0], [f"{number:g}" for number in place], look, fields, more, line, self.host, frame)

    def refer(self, root, widget, component):
        """Fields that refer to widgets of the same name: one below their own, before any other."""
        for field, kind in self.classes[component].items():
            if field in widget.parts[component] or not kind:
                continue
            found = next((other for other in (*widget.all(), *root.all()) if field == other.name or field in other.fields), widget if kind in widget.parts else None)
            if found:
                widget.parts[component][field] = "@" + root.path(found)

    # ---- writing ---------------------------------------------------------------------------------------------------
    def text(self, widget, parent, indent):
        def said(key, value):
            return f'{key}="{value}"' if value == "" or re.search(r'[\s"\\]', value) else f"{key}={value}"

        def records(lines, indent):
            for line in lines:
                yield indent + " ".join(line.words)
                yield from records(line.below, indent + "  ")

        x, y = widget.box[0] - parent.box[0], parent.box[1] - widget.box[1]
        yield indent + widget.name + (f" pos={x:g},{y:g},0" if x or y else "") + widget.pose + ("" if widget.shown else " active=false")
        for component, fields in widget.parts.items():
            yield " ".join([f"{indent}  + {component}", *(said(key, str(value)) for key, value in fields.items() if value != "-" or key == "text")])
            yield from records(widget.records.get(component, []), indent + "    ")
        for below in widget.below:
            yield from self.text(below, widget, indent + "  ")


def build(built, classes, atlases, sounds):
    """Makes all templates, and returns their rows of the resource table. What is only drafted is said, and kept in drafts.txt."""
    pages, rows = Pages(classes, atlases.find, sounds=sounds), []
    drafts = "".join(f"{draft}\n" for draft in dict.fromkeys(pages.drafted + atlases.drafted))
    built.root.mkdir(parents=True, exist_ok=True)
    (built.root / "drafts.txt").write_text(drafts, encoding="utf-8")
    print(drafts, end="")
    for name, text in pages.templates.items():
        path = f"{name if '/' in name else f'templates/{name}'}.tpl"
        built.text(f"resources/{path}", text)
        rows.append(resource(name.rpartition("/")[2], path))
    return rows


if __name__ == "__main__":
    from world import World
    if len(sys.argv) != 3:
        sys.exit(__doc__)
    classes, file = map(pathlib.Path, sys.argv[1:])
    print(*Pages(json.loads(classes.read_text()), Atlases(World().names()).find, file).templates.values(), sep="\n")
