"""failing_calls.py BUILD PROGRAM[:FILTER]...: runs these tests once to hear their calls, and then again for each call,
with just that one failing: undone, and done but cut off. The player tries again (tests/support/failing_call.hpp), so
the test must still pass.

    tools/failing_calls.py build/play shop 'home:Presents.*'

EACH: in how many tests an endpoint is failed at most (3), the quickest first. JOBS: how many run at a time (1).
"""
import collections
import concurrent.futures
import os
import subprocess
import sys
import tempfile
import time

ORDERS = ["status=500", "cut"]
# `Player::registers` makes these itself, and doesn't try again; tests/journeys/failing_server.cpp fails the game's own.
SKIPPED = {"/appli/user/getRegisterKey.json", "/appli/user/registerUser.json"}
HEADLESS = {"SDL_VIDEODRIVER": "offscreen", "SDL_AUDIODRIVER": "dummy", "LP_NUM_THREADS": "1"}

Run = collections.namedtuple("Run", "passed said calls told seconds")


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


def run(test, aim=None):
    program, name = test
    with tempfile.NamedTemporaryFile("r") as notes:
        settings = HEADLESS | {"CALLS_TO": notes.name} | ({"FAILING_CALL": aim} if aim else {})
        began = time.monotonic()
        ended = subprocess.run([program, "--gtest_brief=1", f"--gtest_filter={name}"], env=os.environ | settings,
                               stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True, errors="replace")
        lines = notes.read().splitlines()
    return Run(ended.returncode == 0, ended.stdout, [line for line in lines if line.startswith("/appli/")],
               any(line.startswith("told ") for line in lines), time.monotonic() - began)


def aims(runs, each):
    """The first and the last call of an endpoint in each test. Every endpoint has its turn before any has another."""
    turns = collections.Counter()
    found = []
    for test, heard in sorted(runs, key=lambda both: both[1].seconds):
        for path, count in collections.Counter(heard.calls).items():
            if heard.passed and path not in SKIPPED and turns[path] < each:
                turns[path] += 1
                found += [(turns[path], test, f"{path} {nth} {order}") for nth in {1, count} for order in ORDERS]
    return [(test, aim) for _, test, aim in sorted(found)]


def main(build, *wanted):
    tests = [test for some in wanted for test in tests_of(build, some)]
    with concurrent.futures.ThreadPoolExecutor(int(os.environ.get("JOBS", 1))) as pool:
        runs = list(zip(tests, pool.map(run, tests)))
        faults = [test for test, heard in runs if not heard.passed]
        print("called:", *sorted({path for _, heard in runs for path in heard.calls}))
        print(*(f"FAILS ANYWAY {name}\n" for _, name in faults), end="", flush=True)
        aimed = aims(runs, int(os.environ.get("EACH", 3)))
        for (test, aim), ran in zip(aimed, pool.map(lambda both: run(*both), aimed)):
            print("told  " if ran.passed and ran.told else "unsaid" if ran.passed else "FAILED", test[1], aim, flush=True)
            if not ran.passed:
                print(ran.said)
                faults.append(test)
    sys.exit(bool(faults) or not aimed)


if __name__ == "__main__":
    main(*sys.argv[1:])
