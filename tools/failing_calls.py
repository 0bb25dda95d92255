#!/usr/bin/env python3
"""failing_calls.py BUILD [PROGRAM[:FILTER]...]: runs these tests with each of the game's calls failing at first, both
undone and done but cut off. The player tries again (tests/support/failing_call.hpp), so they must still pass.

    tools/failing_calls.py build/play shop 'home:Presents.*'

Without names it runs all that play the game, and ends in a table: for each endpoint that the client can call, how the game
goes on after a failure, and a test that passed though the call failed in both ways. It fails when one has no such test.

JOBS: how many run at a time (1).
"""
import collections
import concurrent.futures
import fnmatch
import os
import pathlib
import re
import subprocess
import sys
import tempfile

PLAYING = ["title", "home", "formation", "quest", "versus", "social", "maker", "shop", "other", "views", "ui", "battle_view",
           "journeys:-Monkeys*:*/Monkeys*:Rounds*"]

# What a test can't bear to fail, and why. The failures that it orders itself count all the same.
ADVICE, BANNER, REFRESH, ALL = "user/getTodayRecommend", "follow/getCurrentBattleList", "common/getGlobalInfo", "*"
SPARED = {
    # It fails these itself, and counts the questions or the tries.
    "*FailingServer.*": ALL,
    "FailingTown.EachLostAnswer*": ALL,
    "UnitPages.TheThirdFailure*": ALL,
    "UnitPages.AThousand*": ALL,
    "Shopper.AFailedCallIsLogged*": ALL,
    "GameScreens.LeavingTheFormation*": REFRESH,
    "Navigation.RecoveredPoints*": f"{REFRESH} user/recoveryAp",
    # No question follows this failure: he presses the button again.
    "Takeover.*": "takeover/getCode",
    "Settings.ATakeoverCode*": "takeover/getCode",
    "TwitterLink.TheNextDevice*": "takeover/getCode",
    "*WholeGame.*": "takeover/getCode",
    "Debug.ARunningBattle*": "battle/getBattleInfo",
    # It reads what the game does without when the call fails.
    "Dialogs.TheChosenNavigator*": ADVICE,
    "Ways.FromTheDaysAdvice": ADVICE,
    "Draw.TheNavigatorsAdvice*": ADVICE,
    "Exchange.HeStatesHisAge*": ADVICE,
    "Settings.WithoutTheMainSwitch*": "notice/getPushInfo",
    "Missions.WhatHeDoes*": BANNER,
    "Gyms.WhoWasLetInMeanwhile*": REFRESH,
    # It looks at a moment that passes while the call fails: a line, a search, the tutorial's last step, the last answer.
    "Presents.AFirstEvening*": REFRESH,
    "Presents.WhatTheyBring*": "user/mainPage",
    "PopUps.TheCodeThatANewPlayer*": REFRESH,
    "FirstNight.*": REFRESH,
    "FirstNight.KilledInEachStep*": "tutorial/manageProgress",
    "FreeBattles.NearbyOneRefuses*": "pvp/joinWait",
    "FreeBattles.AChallengeAccepted*": ALL,
    "Matching.AResidentComes*": f"{REFRESH} pvp/joinWait battle/getBattleInfo",
    "Matching.WhosePhone*": f"{REFRESH} pvp/joinWait battle/getBattleInfo",
    "Matching.ABattleThatGoesAstray*": REFRESH,
    # It needs a win, and the time that passes changes his luck.
    "Playing.AResidentsStage*": REFRESH,
    # Three games share one town, and so its record.
    "ThreeClients.*": ALL,
}

# `calls`: what befell each endpoint, in the words of tests/support/failing_call.hpp.
Run = collections.namedtuple("Run", "passed said calls")


def callable_endpoints():
    """A call names the record that it wants, so the client can call only those whose results its sources name."""
    sources = "".join(file.read_text() for file in pathlib.Path("src").rglob("[!.]*.?pp") if file.parent.name != "records")
    listed = re.findall(r'"appli/(\S+)\.json", (\w+::result)', pathlib.Path("src/core/records/endpoints.def").read_text())
    return {endpoint for endpoint, result in listed if result in sources} - {"pvp/partyWait"}  # no page has a use for it


def tests_of(build, wanted):
    name, _, pattern = wanted.partition(":")
    program = f"{build}/test_{name}"
    listed = subprocess.check_output([program, "--gtest_list_tests", f"--gtest_filter={pattern or '*'}"], text=True)
    tests = []
    for line in listed.splitlines()[1:]:
        if line.startswith(" "):
            tests.append((program, suite + line.split()[0]))
        else:
            suite = line.split()[0]
    if not tests:
        sys.exit(f"there is no test {wanted}")
    return tests


def run(program, name, failing):
    with tempfile.NamedTemporaryFile("r") as notes:
        paths = " ".join(f"/appli/{endpoint}.json" for endpoint in failing)
        ended = subprocess.run([program, "--gtest_brief=1", f"--gtest_filter={name}"],
                               env=os.environ | {"CALLS_TO": notes.name, "FAILING_CALLS": paths},
                               stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True, errors="replace")
        calls = collections.defaultdict(set)
        for endpoint, what in re.findall(r"appli/(\S+)\.json#\d+ (\w+)", notes.read()):
            calls[endpoint].add(what)
    return Run(ended.returncode == 0, ended.stdout, calls)


def where(ran, what):
    return {endpoint for endpoint, befell in ran.calls.items() if what in befell}


def failing_in(name, endpoints):
    spared = " ".join(calls for tests, calls in SPARED.items() if fnmatch.fnmatch(name, tests)).split()
    return set() if ALL in spared else endpoints - set(spared)


def tell(name, ran):
    print("passed" if ran.passed else "FAILED", name)
    for what in "asked", "repeated", "dropped":
        if calls := where(ran, what):
            print(f"  {what}:", *sorted(calls))
    print("" if ran.passed else re.sub(".*error: エラー発生.*\n.*\n", "", ran.said), end="", flush=True)


def tabulate(endpoints, passed):
    """A line for each endpoint. True when each has a test."""
    wanting = 0
    for endpoint in sorted(endpoints):
        befell = {name: ran.calls[endpoint] for name, ran in passed.items() if endpoint in ran.calls}
        both = [name for name, what in befell.items() if {"undone", "cut"} <= what]
        ways = sorted({"asked", "repeated", "dropped"} & set().union(*befell.values()))
        proof = f"{both[0]} ({len(both)})" if both else "NEVER FAILS IN BOTH WAYS" if befell else "NEVER CALLED"
        print(f"{endpoint:36} {', '.join(ways):24} {proof}")
        wanting += not both
    print(f"{len(endpoints) - wanting} of {len(endpoints)} endpoints fail in both ways in a test that passes")
    return not wanting


def main(build, *wanted):
    endpoints = callable_endpoints()
    tests = [test for some in wanted or PLAYING for test in tests_of(build, some)]
    passed, failed = {}, 0
    with concurrent.futures.ThreadPoolExecutor(int(os.environ.get("JOBS", 1))) as pool:
        runs = pool.map(lambda test: run(*test, failing_in(test[1], endpoints)), tests)
        for (_, name), ran in zip(tests, runs):
            if ran.calls or not ran.passed:
                tell(name, ran)
            if ran.calls and ran.passed:
                passed[name] = ran
            failed += not ran.passed
    print(f"{len(passed)} tests passed, {failed} failed")
    covered = any(where(ran, "cut") for ran in passed.values()) if wanted else tabulate(endpoints, passed)
    sys.exit(bool(failed) or not covered)


if __name__ == "__main__":
    main(*sys.argv[1:])
