#!/usr/bin/env python3
"""odd_answers.py BUILD PROGRAM[:FILTER]...: gives each call of these tests, at each page that makes it, an empty answer
and absurd ones. The player must be able to go on (tests/support/odd_answer.hpp).

    tools/odd_answers.py build/play shop 'home:Presents.*'

It tells of each fault, and leaves what he saw in build/shots/answers/: ENDPOINT@PAGE.WAY-1.png, to be looked at.
ONLY: a regular expression for those names. JOBS: how many run at a time (1).
"""
import collections
import concurrent.futures
import glob
import os
import re
import subprocess
import sys

from failing_calls import tests_of

FOLDER = "build/shots/answers"
PATIENCE = 300  # seconds for one run

# The nth request for a path in a test. The least is the best to spoil: its answer isn't meagre, and it comes soon.
Call = collections.namedtuple("Call", "meagre frame program test path nth")


def play(program, test, name, **settings):
    """What a run has noted: lists of texts, by their lines' first words."""
    notes = f"{FOLDER}/{name}"
    for old in glob.glob(glob.escape(notes) + "[-.]*"):
        os.remove(old)
    with open(notes + ".txt", "a+", errors="replace") as lines:
        try:
            ended = subprocess.run([program, f"--gtest_filter={test}"], timeout=PATIENCE, text=True, errors="replace",
                                   env=os.environ | settings | {"ODD_NOTES": notes},
                                   stdout=subprocess.DEVNULL, stderr=subprocess.PIPE)
            if ended.returncode < 0 or "Sanitizer" in ended.stderr:
                print(f"fault crash {ended.returncode}", ended.stderr[-3000:], file=lines)
        except subprocess.TimeoutExpired:
            print("fault hangs", file=lines)
        lines.seek(0)
        noted = collections.defaultdict(list)
        for line in lines:
            word, _, text = line.rstrip("\n").partition(" ")
            noted[word].append(text)
    return noted


def survey(pool, tests):
    """For each endpoint and page the best call, and for each endpoint the ways to spoil it."""
    calls, ways = {}, collections.defaultdict(dict)
    surveys = pool.map(lambda test: play(*test, "calls/" + test[1].replace("/", "_")), tests)
    for test, noted in zip(tests, surveys):
        for path, way in map(str.split, noted["spoilable"]):
            ways["/" + path][way] = "spoilt=" + way
        for path, nth, page, frame, size in map(str.split, noted["call"]):
            if endpoint := re.fullmatch(r"/appli/(\w+)/(\w+)\.json", path):
                name = "{}_{}@{}".format(*endpoint.groups(), page)
                call = Call(-min(int(size).bit_length(), 10), int(frame), *test, path, nth)
                calls[name] = min(call, calls.get(name, call))
    return calls, ways


def faults_of(name, call, order):
    def attempt(name, **settings):
        noted = play(call.program, call.test, name, ODD_ANSWER=f"{call.path} {call.nth} {order}", **settings)
        return noted["fault"] or ([] if noted["sound"] else ["the call didn't come"]), noted["stored"]

    faults, stored = attempt(name)
    return faults or (attempt(name + "_restart", ODD_RESTART="1")[0] if stored else [])


def answer(pool, calls, ways):
    """True when all went well."""
    cases = [(f"{name}.{way}", call, order) for name, call in sorted(calls.items())
             for way, order in ({"empty": "result={}"} | ways[call.path]).items()
             if re.search(os.environ.get("ONLY", ""), f"{name}.{way}")]
    failed = 0
    for (name, call, _), faults in zip(cases, pool.map(lambda case: faults_of(*case), cases)):
        if faults:
            print("FAILED", name, f"in {call.test}:", *faults, flush=True)
            failed += 1
    met = {call for _, call, _ in cases}
    print(f"{len({call.path for call in met})} endpoints, {len(met)} with their pages, {len(cases)} answers, {failed} failed")
    return cases and not failed


def main(build, *wanted):
    os.makedirs(FOLDER + "/calls", exist_ok=True)
    tests = [test for some in wanted for test in tests_of(build, some)]
    with concurrent.futures.ThreadPoolExecutor(int(os.environ.get("JOBS", 1))) as pool:
        sys.exit(not answer(pool, *survey(pool, tests)))


if __name__ == "__main__":
    main(*sys.argv[1:])
