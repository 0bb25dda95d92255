"""The town's tables: checks their words, and hands them to the server.

A line "#: COLUMN=KIND, COLUMN=KIND" in a table's head says what the words of these columns must be:

  goods           goods or units with their amounts: "gem 50, ram 1"
  unit            units; numbers, marks and the words behind "|" are passed over: "unit|boss"
  deck, rule      a name of decks.txt or versus-rules.txt
  item            field items of items.tsv
  emblem          parts of emblems.tsv, each with its colour if it has several
  tally           what the town counts of a player: tally(player, "win")
  back, effect …  the options of that row of maker-options.tsv
  place, symbol, box   what has pictures of these kinds in content/pictures/names.txt
  number          numbers alone
  TABLE           keys, the first cells, of that table

Behind a "|" stands what else is right: a word, or another of these. "COLUMN:=" is about what stands before the colons.
"COLUMN, COLUMN=KIND" is about both.
A line "#! COLUMN COLUMN=N" names those that are never empty, or have N words.
"""
import json
import re

import talks
from world import HERE as WORLD, TOWN, rows

SERVER = TOWN.parents[1] / "server" / "town"
NAMES = TOWN.parent / "pictures" / "names.txt"

# Cells that are more than a list of words.
FORMS = [("gyms", "takes", r"(all|won-\d+) \d+|-|"), ("posts", "hour", r"-?\d*"), ("quest-stages", "takes", r"\S+ \d+( shop)?|-|"),
         ("posts", "board", r"world|(unit|gym|user|quest) \S+"), ("notices", "when", r"week|\d+d|\d+:00"),
         ("quest-stages", "missions", r"-?|((^|; *)(clear|whole|first|catch|turns \d+|hero \w+): *[\w-]+( \d+)?)+;?"),
         ("quest-stages", "rules", r"(?!.*\b(rule|lent|only|limit|seconds)(,|$)).*"),
         ("versus-titles", "earned by", r"(wins \S+|(?!wins )\S+) \d+"),
         *((name, "days", r"\d+(-\d+)?|-|") for name in ("home-banners", "quest-maps", "versus-events"))]


def words(cell):
    """Those that name something: no marks, "hp=5", 「texts」, or what stands before a colon."""
    return [word for word in re.split(r"[ ,;]+", re.sub(r"[^;]*:|「.*?」", " ", cell)) if not re.fullmatch(r"[-./]?|\w+=\d+", word)]


def named(row, column):
    """The words of a row's cell; for "COLUMN:" those before its colons."""
    if column.endswith(":"):
        return words(" ".join(re.findall("([^:;]*):", row[column[:-1]])))
    return words(row[column])


def tallied():
    """The words that the server gives to `tally`."""
    calls = (call for file in SERVER.rglob("[!.]*.cpp") for call in re.findall(r"\btally\([^;]*", file.read_text(encoding="utf-8")))
    return {word for call in calls for word in re.findall(r'"([a-z-]+)"', call)}


def needed(world):
    """The lines that the server counts on: (table, column, word)."""
    code = "".join(file.read_text(encoding="utf-8") for file in SERVER.rglob("[!.]*.[ch]pp"))
    for name, key in re.findall(r'\btable\("([\w-]+)"\)\["([^"]+)"\]', code):
        yield name, "", key
    for name, call in {"folk": r'\bresidentId\(', "versus-events": r'\bEvent\(', "home-presents": r'\bsend\([^,;]*, ',
                       "home-missions": r'\bisCleared\([^,;]*, ', "home-advice": r'\bspeakOf\(to, ',
                       "home-navigators": r'\bnavigators\(\)\[',
                       "goods": r'(?:\bGood\{|\bitem\(|\bamountOf\([^,;]*, )'}.items():
        for key in re.findall(call + '"([^"]+)"', code):
            yield name, "", key
    for area in "shop", "versus":    # each has texts of its own: words("rules")
        code = "".join(file.read_text(encoding="utf-8") for file in SERVER.rglob(f"{area}/[!.]*.cpp"))
        for call in re.findall(r"(?<![.>\w])words(\((?:[^()]|\([^()]*\))*\))", code):
            yield from ((f"{area}-words", "", key) for key in re.findall('"([a-z][^"{]*)"', call))
    for art, unit in world.units.items():
        yield "secrets", "art", art
        yield "experience", "", str(unit["RARE_RANK"] // 10)
        if art not in world.hero_codes:
            yield "growth", "art", art
    stages = [row["stage"] for row in rows(TOWN / "quest-stages.tsv")]
    for stage in stages:
        yield "quest-maps", "map", stage[:-2]
        if stage < "900000":
            yield "quest-waves", "stage", stage
    for row in rows(TOWN / "quest-maps.tsv"):
        if row["map"] not in [stage[:-2] for stage in stages]:
            yield "quest-stages", "stage", row["map"] + "01"
    for name, column, keys in [("shop-boxes", "week", "1, 2, 3, 4"), ("versus-strengths", "", "1, 2, 3, 4, 5"),
                               ("goods", "", "scroll-stone, scroll-scissors, scroll-paper"),
                               ("emblems", "", "no-side, no-header, no-footer, no-frame"),
                               ("shop-words", "", "short, sold out, owned, long pass, ended, no money, age 1, age 2, age 3"),
                               ("shop-words", "", "tab ticket, tab medal, tab other"),
                               ("versus-words", "", "reported, reported-title, reported-again, reported-again-title")]:
        yield from ((name, column, key) for key in keys.split(", "))


def pictures_named():
    """By content/pictures/names.txt."""
    return set(re.findall(r"^(\S+) ", NAMES.read_text(encoding="utf-8"), re.MULTILINE))


def pictured(tables):
    """Wares, goods and emblem parts, with the names by which the client asks for their pictures. A skin has its own by itself."""
    yield from ((row, f"I{row['picture'].removeprefix('goods-')}_icon") for row in tables["shop-wares"] if words(row["picture"]))
    yield from ((row, f"I{(words(row['code']) or [row['good']])[0]}_icon") for row in tables["goods"] if row["kind"] != "skin")
    yield from ((row, f"I{int(row['code']) + colour}{ending}") for row in tables["emblems"] for colour in range(int(row["colours"]))
                for ending in ("", "_icon"))


def vocabulary(world, tables):
    """{kind: its words}, for the lines "#:"."""
    known = {name: {next(iter(row.values())) for row in table} for name, table in tables.items()}
    parts = {row["part"] + colour for row in tables["emblems"] for colour in ["", *(f"-{n}" for n in "1234" if row["colours"] == "4")]}
    known |= {"unit": set(world.units), "emblem": parts, "deck": set(world.decks), "rule": {rule["SKILL_NAME"] for rule in world.rules},
              "item": set(world.values), "tally": tallied(), "goods": known["goods"] | set(world.units) | {f"emblem-{part}" for part in parts}}
    known |= {kind: {row["option"] for row in tables["maker-options"] if row["row"] == kind} for kind in known["maker-options"]}
    for kind, form in {"place": "I(.+)_battle", "symbol": "(.+)_myroom_pvp", "box": "Ibox-(.+)_box"}.items():
        known[kind] = {found[1] for name in pictures_named() if (found := re.fullmatch(form, name))}
    return known


def check_heads(name, table, known, strict):
    """Holds a table to the lines "#!" and "#:" of its head. A number is no word of the `strict` kinds."""
    head = (TOWN / f"{name}.tsv").read_text(encoding="utf-8")
    for column, many in re.findall(r"(\w+)=?(\d*)", "".join(re.findall("^#!.*", head, re.MULTILINE))):
        for row in table:
            count = len(words(row[column]))
            if not count or many and count != int(many):
                raise row.wrong(f"'{column}' " + (f"needs {many} words" if many else "is empty"))
    pairs = (pair for line in re.findall("^#:(.*)", head, re.MULTILINE) for pair in re.findall("([^=]+)=([^,]+),?", line))
    for column, kinds in ((column.strip(), kinds) for columns, kinds in pairs for column in columns.split(",")):
        kind, *others = kinds.split("|")
        right = {kind, *others}.union(*(known.get(each, []) for each in (kind, *others)))
        for row in table:
            if kind == "goods" and re.search(r"(^|[,;:]) *\d| \d+ +(?!shop\b)\w", row[column]):
                raise row.wrong(f"'{row[column]}' in '{column}': an amount stands behind its good, and ends it")
            for word in named(row, column):
                if word not in right and not (word.isdigit() and kind not in strict):
                    raise row.wrong(f"'{word}' in '{column}' is no word of {kinds}")


def check_codes(name, table):
    seen = set()
    for row in table:
        codes = {"code", "id"} & set(row)
        for column in codes:
            if row[column] in ("", "-") and name != "goods":
                raise row.wrong(f"the line has no {column}")
            if not re.fullmatch(r"\d+|-|", row[column]):
                raise row.wrong(f"'{row[column]}' is no {column}")
        if codes or name in ("home-missions", "quest-maps", "quest-stages", "shop-boxes"):
            keys = {next(iter(row.values())), *(row[column] for column in codes | {"week"} & set(row))} - {"", "-"}
            if twice := seen & keys:
                raise row.wrong(f"another line has '{min(twice)}', too")
            seen |= keys


def check(world):
    tables = {file.stem: rows(file) for file in sorted(TOWN.glob("[!.]*.tsv"))}
    known = vocabulary(world, tables)
    for name, table in tables.items():
        check_heads(name, table, known, strict=tables.keys() - {"goods"} | known["maker-options"])
        check_codes(name, table)
    for name, column, form in FORMS:
        for row in tables[name]:
            if not re.fullmatch(form, row[column]):
                raise row.wrong(f"'{row[column]}' in '{column}' can't be read")
    for row in tables["goods"]:
        unit, _, mark = row["more"].partition(" ")
        if row["kind"] in ("mini", "skin") and (unit not in world.units or mark.isdigit() != (row["kind"] == "skin")):
            raise row.wrong(f"'{row['more']}' in 'more' isn't what a {row['kind']} needs")
        if row["kind"] in ("bundle", "capture") and not words(row["code"]):
            raise row.wrong(f"a {row['kind']} needs a code of its own")
        if row["kind"] == "capture" and not row["more"].isdigit():
            raise row.wrong("a bottle needs its ease in 'more'")
    pictures = pictures_named()
    for row, name in pictured(tables):
        if name not in pictures:
            raise row.wrong(f"content/pictures/names.txt has no {name}")
    for row in tables["quest-stages"]:
        if "catch" in named(row, "missions:") and not words(row["target"]):
            raise row.wrong("'catch' needs a target")
    for row in tables["mastery"][1:]:
        if not words(row["counts"]):
            raise row.wrong("a task needs what it 'counts'")
    for row in tables["shop-boxes"]:
        if words(row["week"]) and not words(row["pickups"]):
            raise row.wrong("a week's box needs pickups")
    for row in tables["quest-waves"]:
        panels = re.findall(r"(?:^|,) *\S+ ([0-8])\b", row["field"])
        if len(set(panels)) <= row["field"].count(","):
            raise row.wrong(f"in 'field', '{row['field']}', each needs a panel of his own, 0 to 8")
    for name, column, word in needed(world):
        if word not in ({row[column] for row in tables[name]} if column else known[name]):
            raise ValueError(f"content/town/{name}.tsv: there is no line with the {column or 'key'} '{word}'")


def build(built, world):
    check(world)
    built.text("server/world.json", json.dumps(world.records(), ensure_ascii=False))
    built.text("server/talks.json", json.dumps(talks.records(world), ensure_ascii=False))
    for folder, files in {"": TOWN.glob("[!.]*.t[sx][vt]"), "world/": WORLD.glob("[!.]*.tsv"),
                          "texts/": [TOWN.parent / "texts" / "greetings.tsv"]}.items():
        for file in files:
            built.copy(f"server/town/{folder}{file.name}", file)
