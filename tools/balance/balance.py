#!/usr/bin/python3
"""What the tables of content/town and content/world do to those who play: simulated players live in the town for a
month, and a table says how it went beside what we aim at.

    tools/balance/balance.py [players=12] [days=30] [battles=24000] [jobs=2] [WHAT...]

WHAT: usual, careless, short, pass, busy, long, first, units, decks, strengths; without any, usual, careless, busy, long, first and units.
docs/balance.md tells more.
"""
import collections
import concurrent.futures
import json
import os
import pathlib
import statistics
import subprocess
import sys
import tempfile

HERE = pathlib.Path(__file__).resolve().parent
sys.path.insert(0, str(HERE.parent / "content"))
import town
from built import Built
from world import TOWN, World, rows

PROGRAM = os.environ.get("BALANCE", HERE.parents[1] / "build" / "play" / "balance")
RANKS = [(int(row["from"]), row["name"]) for row in rows(TOWN / "versus-ranks.tsv")]
STAGES = {row["stage"]: row for row in rows(TOWN / "quest-stages.tsv") if row["stage"] < "900000"}

ROADS = {"1002": "1001", "1003": "1001"}  # these maps go on where the one before ends
KINDS = "usual careless short pass busy long first units decks strengths".split()
USUAL_AIMS = "10 or later", "not before 25", "under 3000"
AIMS = {"busy": ("7 or later", "not before 23", "under 6000"), "long": ("", "not before 20", "under 10000")}
SHARES = {"units": "with each unit", "decks": "with each written deck", "strengths": "against each strength of the residents"}


class Life:
    """What one player told."""

    def __init__(self, text):
        self.days, self.ladder, self.trials, self.flow = [], [], [], []
        self.attempts = collections.defaultdict(list)
        for kind, *words in map(str.split, text.splitlines()):
            if kind == "day":
                self.days.append(dict(zip("day servants grown steps heroes lasting gifts draws soul gem star rating".split(), map(int, words))))
            elif kind == "ladder":
                self.ladder.append((int(words[0]), int(words[1]), words[2] == "won", words[3]))
            elif kind == "trial":
                self.trials.append((words[0], words[1] == "won"))
            elif kind == "stage":
                self.attempts[words[0]].append((int(words[1]), words[2] == "won"))
            elif kind == "flow":
                self.flow.append((words[0], int(words[1]), int(words[2]), " ".join(words[3:])))

    def first_day(self, key, amount):
        return next((day["day"] for day in self.days if day[key] >= amount), 99)

    def met_somebody(self, day):
        return self.days[day - 1]["lasting"] > self.days[day - 2]["lasting"]

    def got_on(self, day):
        ranks = [max((least for least, _ in RANKS for seen in self.days[:until] if seen["rating"] >= least), default=0) for until in (day - 1, day)]
        return (self.met_somebody(day) or ranks[1] > ranks[0] or self.days[day - 1]["grown"] > self.days[day - 2]["grown"]
                or any(next((when for when, won in tries if won), 0) == day for tries in self.attempts.values()))


def percent(results):
    results = list(results)
    return 100 * sum(results) / len(results) if results else float("nan")


def spread(numbers):
    numbers = sorted(numbers)
    return f"{statistics.median(numbers):g} ({numbers[0]:g} to {numbers[-1]:g})"


def say(what, is_so, aim):
    print(f"{what:58} {is_so:28} {aim}")


def tell_month(name, lives):
    print(f"\n{name}: {len(lives)} players")
    marks = [n for n in (1, 3, 5, 10, 20, 30) if n <= len(lives[0].days)]
    print("  day       " + "".join(f"{n:>8}" for n in marks))
    for key in "servants grown steps heroes lasting gifts draws soul gem star rating".split():
        print(f"  {key:10}" + "".join(f"{statistics.mean(life.days[n - 1][key] for life in lives):8.0f}" for n in marks))
    last, grown, idle = AIMS.get(name, USUAL_AIMS)
    say("servants after the first evening", spread(life.days[0]["servants"] for life in lives), "at most 22")
    say("day of the last servant", spread(life.first_day("servants", 32) for life in lives), last)
    days = range(2, min(11, len(lives[0].days) + 1))
    for what, is_new in [("unit, disciple or skin", Life.met_somebody), ("one of these, a stage, a rank or a full-grown servant", Life.got_on)]:
        say(f"days 2 to {days[-1]} that bring a new {what}", " ".join(f"{percent(is_new(life, day) for life in lives):.0f}" for day in days),
            "each, in %")
    say("all full-grown on day", spread(life.first_day("grown", 32) for life in lives), grown)
    say("crystals left at the end", spread(life.days[-1]["soul"] for life in lives), idle)


def tell_ladder(lives):
    print("\nranked battles won, by rank")
    for (least, name), (most, _) in zip(RANKS, RANKS[1:] + [(10**9, "")]):
        fought = [won for life in lives for _, rating, won, _ in life.ladder if least <= rating < most]
        say(f"  {name}", f"{percent(fought):.0f} % of {len(fought)}", "45 to 75 %, falling")
    foes = collections.defaultdict(list)
    for life in lives:
        for _, _, won, foe in life.ladder:
            foes[foe].append(won)
    print("  by opponent: " + ", ".join(f"{foe} {percent(won):.0f}/{len(won)}" for foe, won in foes.items()))


def tell_stages(name, lives):
    print(f"\nattempts until a stage's first win, {name}")
    before, road = 0, None
    for stage, row in STAGES.items():
        before, road = before if road == ROADS.get(stage[:4], stage[:4]) else 0, ROADS.get(stage[:4], stage[:4])
        firsts = [next((n for n, (_, won) in enumerate(life.attempts[stage], 1) if won), None) for life in lives]
        won = [n for n in firsts if n]
        stuck = sum(bool(life.attempts[stage]) and not n for life, n in zip(lives, firsts))
        mean = statistics.mean(won) if won else float("nan")
        days = [next(day for day, won in life.attempts[stage] if won) for life, n in zip(lives, firsts) if n]
        say(f"  {stage} level {row['level']}", f"{mean:.1f}, {stuck} never; day {statistics.median(days) if days else 0:g}",
            "at most 3" + ("" if mean >= before - 1 else ", and not so far below the last"))
        before = mean


def tell_flow(lives):
    print("\na month's goods: in, out, and the greatest sources")
    goods = collections.defaultdict(lambda: [0, 0, collections.Counter()])
    for life in lives:
        for good, come, gone, why in life.flow:
            goods[good][0] += come / len(lives)
            goods[good][1] += gone / len(lives)
            goods[good][2][why] += come / len(lives)
    for good, (come, gone, why) in goods.items():
        print(f"  {good:15} {come:7.0f} {gone:7.0f}   " + ", ".join(f"{name} {n:.0f}" for name, n in why.most_common(5) if n))


def tell_first(lives):
    firsts = [life.ladder[0] for life in lives if life.ladder]
    print(f"\nnewcomers: {len(lives)}")
    say("the first ranked battle won", f"{percent(won for _, _, won, _ in firsts):.0f} % of {len(firsts)}", "75 % or more")
    stages = collections.defaultdict(list)
    for life in lives:
        for stage, won in life.trials:
            stages[stage].append(won)
    hardest = max(STAGES, key=lambda stage: int(STAGES[stage]["level"]))
    for stage, won in stages.items():
        say(f"  {stage} level {STAGES[stage]['level']}, with the deck of the first evening", f"{percent(won):.0f} % of {len(won)}",
            "under 40 %" if stage == hardest else "")


def tell_shares(kind, lines, heroes):
    scores = collections.defaultdict(lambda: [0, 0])
    for won, fought, what in lines:
        scores[what][0] += int(won)
        scores[what][1] += int(fought)
    print(f"\nrandom decks, usual against usual: won {SHARES[kind]}")
    for what, (won, fought) in scores.items() if kind == "strengths" else sorted(scores.items(), key=lambda one: -one[1][0] / one[1][1]):
        say(f"  {what}", f"{100 * won / fought:.1f} % of {fought}", "47 to 53 %" if what in heroes else "")


def main(words):
    settings = {"players": 12, "days": 30, "battles": 24000, "jobs": 2}
    kinds = []
    for word in words:
        name, _, value = word.partition("=")
        if name in settings and value:
            settings[name] = int(value)
        elif word in KINDS:
            kinds.append(word)
        else:
            sys.exit(__doc__)
    kinds = kinds or ["usual", "careless", "busy", "long", "first", "units"]
    players, pieces = settings["players"], 8
    world = World()
    heroes = {art for art, unit in world.units.items() if unit["ITEM_DIV_CODE"] == 501}

    with tempfile.TemporaryDirectory() as folder, concurrent.futures.ThreadPoolExecutor(settings["jobs"]) as crew:
        built = Built(pathlib.Path(folder), "server")
        town.build(built, world)
        built.finish()

        def run(*words):
            done = subprocess.run([PROGRAM, folder, *map(str, words)], capture_output=True, text=True)
            if done.returncode:
                sys.exit(f"{' '.join(map(str, words))}: {done.stderr}")
            return done.stdout

        tasks = {}
        for kind in kinds:
            if kind in SHARES:
                count = settings["battles"] // pieces // (1 if kind == "units" else 10)
                tasks[kind] = [crew.submit(run, kind, seed, count) for seed in range(1, pieces + 1)]
            elif kind == "first":
                tasks[kind] = [crew.submit(run, "player", "usual", 100 + seed, 1, 2) for seed in range(3 * players)]
            else:
                tasks[kind] = [crew.submit(run, "player", kind, seed, settings["days"]) for seed in range(1, players + 1)]
        for kind, works in tasks.items():
            told = [work.result() for work in works]
            if kind in SHARES:
                tell_shares(kind, [line.split(" ", 2) for text in told for line in text.splitlines()], heroes)
                continue
            lives = [Life(text) for text in told]
            if kind == "first":
                tell_first(lives)
                continue
            tell_month(kind, lives)
            tell_ladder(lives)
            tell_stages(kind, lives)
            tell_flow(lives)
            sys.stdout.flush()


if __name__ == "__main__":
    try:
        main(sys.argv[1:])
    except ValueError as wrong:
        sys.exit(str(wrong))
