"""Talks: the figures and faces of those who speak, and the scripts that the local server hands out.

A .talk file of content/talks holds scripts. Each line with a colon is a step; those before it say what changes with it:

  = 30001                    a script, by its scenario id
  back back-forest           the background
  music BGM_TALK_CALM
  do text_field_offset,0,400 a command of the page
  fumi R1 smile fadein       a unit: its place (L, C or R; with a digit, farther behind), its expression, its motion.
                             Place and expression stay until others are named
  fumi: こんばんは。\\n…      who speaks, and what. Without a name, nobody; without a text, the step needs no tap

Those of speakers.tsv stand as pictures/talkers.art draws them, and have all faces of expressions.tsv. Their `features`
name the pieces of their head that a face replaces; `over` is one that lies on the mouth. Any other unit is a still
picture, whatever its expression. All look to the left, and the page turns those round who stand there. Who listens stands
in less light. Nobody chooses in a script: only the navigator asks (navigator.tsv).
"""
import csv
import functools
import json
import pathlib
import re

from tables import resource

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "content" / "talks"
MOTIONS = "jump vibrate fadein fadeout slidein_l slidein_r slideout_l slideout_r".split()
SCALE, FIGURE, FACE = 1.5, (500, 900), (140, 120)    # of the unit's own lines; the sizes of both pictures


@functools.cache
def table(name):
    with open(FOLDER / f"{name}.tsv", encoding="utf-8") as file:
        return list(csv.DictReader(file, delimiter="\t", quoting=csv.QUOTE_NONE))


class Speaker:
    """A row of speakers.tsv. Places count from the upper left of its figure."""

    def __init__(self, art, head, features):
        self.features = dict(pair.split("=") for pair in features.split())
        x, y = map(int, head.split(","))
        self.art, self.image = art, f"I{art}_story"
        self.origin = FIGURE[0] // 2 - 200 * SCALE, 30
        self.middle = round(self.origin[0] + x * SCALE)
        self.face = self.middle - FACE[0] // 2, round(self.origin[1] + (y + 13) * SCALE) - FACE[1] // 2

    def offsets(self):
        """From the figure's middle."""
        x, y = (corner + (face - figure) // 2 for corner, face, figure in zip(self.face, FACE, FIGURE))
        return {"_body_offset_x": self.middle - FIGURE[0] // 2, "_face_offset_x": x, "_face_offset_y": y}

    def changes(self, expression, eyes):
        """Which of its pieces this face replaces, and by what."""
        new = {"eye": eyes, "brows": expression["brows"], "mouth": expression["mouth"], "over": expression["mouth"] and "nothing"}
        return " ".join(f"{piece}={new[feature]}" for feature, piece in self.features.items() if new[feature])

    def draw(self, studio):
        """Its atlas, {sprite: picture}. A face is cut out of the whole figure, so it lies on that without a seam."""
        colours = {key: value for key, value in studio.pictures[self.art][1].items() if key not in ("icon", "face")}

        def picture(name, size, corner, parts="", **more):
            line = f"{self.art}-talk {self.origin[0] - corner[0]},{self.origin[1] - corner[1]} s{SCALE} {parts}"
            studio.pictures[name] = "{}x{}".format(*size), {**colours, "edge": "1.3", "back": "1", **more}, [line]
            return name

        held = {self.image: picture(f"{self.art}-story", FIGURE, (0, 0), whole="1")}
        for row in table("expressions"):
            for frame, eyes in enumerate((row["open"], row["half shut"], row["shut"]), 1):
                held[f"{self.image}_{row['name']}_{frame:02}"] = picture(
                    f"{self.art}-{row['name']}-{eyes or 'open'}", FACE, self.face, self.changes(row, eyes), shape="0,0,{},{},40".format(*FACE))
        return held


def speakers():
    found = {}
    for row in table("speakers"):
        try:
            found[row["art"]] = Speaker(**row)
        except (AttributeError, TypeError, ValueError):
            raise ValueError(f"content/talks/speakers.tsv: '{row['art']}' needs its head's X,Y and its features as NAME=PIECE") from None
    return found


def columns(art):
    """A unit's part of the talk characters' table."""
    speaker = speakers().get(art)
    values = (speaker.offsets()["_body_offset_x"], *speaker.face) if speaker else (0, 0, 0)
    return dict(zip(("CHARA_CENTER_OFFSET_X", "EMOTION_IMAGE_LEFT", "EMOTION_IMAGE_TOP"), values))


def build(built, atlases):
    """Gives each speaker an atlas, writes where their faces lie, and returns that text's row of the resource table."""
    studio = atlases.studio
    studio.changed = max(studio.changed, *(file.stat().st_mtime_ns for file in [pathlib.Path(__file__), *FOLDER.glob("[!.]*.tsv")]))
    for art, speaker in speakers().items():
        try:
            atlases.all[f"TalkAtlas_{art}"] = speaker.draw(studio)
        except KeyError as wrong:
            raise ValueError(f"content/talks/speakers.tsv: '{art}': there is no {wrong}") from None
    path = "texts/talk_emotion_position_info.json"
    built.text(f"resources/{path}", json.dumps({"emotion": {one.image: one.offsets() for one in speakers().values()}}, indent=1))
    return [resource("talk_emotion_position_info", path)]


class Script:
    """A script as it is read, line by line. `names` has each unit's."""

    def __init__(self, names):
        self.names, self.steps, self.step, self.cast = names, {}, {}, {}

    def read(self, line):
        word, _, rest = line.partition(" ")
        if word.endswith(":"):
            self.say(word[:-1], rest)
        elif word == "do":
            self.step["command_all"] = f"{self.step.get('command_all', '')}\n{rest}".strip()
        elif word in ("back", "music"):
            self.step["bg_image" if word == "back" else "bgm"] = rest
        else:
            self.stage(word, rest.split())

    def say(self, art, text):
        last = 10 * len(self.steps)
        if last:
            self.steps[last]["next_step"] = last + 10
        said = {"chara_name": art and self.names[art], "text": text.replace("\\n", "\n")}
        if art in self.cast:
            said["speaker"] = list(self.cast).index(art) + 1
        self.steps[last + 10] = said | self.step
        self.step = {}

    def stage(self, art, words):
        if art not in self.names:
            raise KeyError(art)
        image = speakers()[art].image if art in speakers() else f"I{art}_full"
        unit = self.cast.setdefault(art, {"image": image, "emotion": "normal", "position": "C"})
        number = list(self.cast).index(art) + 1
        for word in words:
            if word in MOTIONS:
                self.step[f"command{number}"] = word
            elif re.fullmatch(r"[LCR]\d?", word):
                unit["position"] = word
            elif any(word == row["name"] for row in table("expressions")):
                unit["emotion"] = word
            else:
                raise KeyError(word)
        self.step |= {f"chara{number}_{key}": value for key, value in unit.items()}


def records(world):
    """For the server: each script's text by its id, and what the navigator says while the client downloads."""
    names, scripts = {unit["FILE_PATH"]: unit["ITEM_NAME"] for unit in world.units.values()}, {}
    for file in sorted(FOLDER.parent.glob("*/[!.]*.talk")):
        script = None
        for number, line in enumerate(file.read_text(encoding="utf-8").splitlines(), 1):
            try:
                if line[:1] == "=":
                    script = scripts[line[1:].strip()] = Script(names)
                elif line[:1] not in ("", "#"):
                    script.read(line)
            except (KeyError, AttributeError):
                raise ValueError(f"{file.name}:{number}: can't read: {line}") from None
    heads = {"TALK_TEXT": "text", "NO_BUTTON_TEXT": "no", "YES_BUTTON_TEXT": "yes", "NO_ANSWER_TEXT": "after no", "YES_ANSWER_TEXT": "after yes"}
    lines = [{"WAITING_TIME_ELAPSED": int(row["seconds"]), "TIPS_CODE": int(row["code"] or 0),
              **{field: row[head].replace("\\n", "\n") for field, head in heads.items()}} for row in table("navigator")]
    return {"scripts": {id: json.dumps({"talkData": script.steps}, ensure_ascii=False) for id, script in scripts.items()},
            "navigator": {"NAVI_NAME": names["fumi"], "NAVI_FILE_PATH": "fumi", "TALK_DATA_LIST": lines}}
