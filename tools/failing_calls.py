"""failing_calls.py BUILD PROGRAM[:FILTER]...: runs these tests with each of their calls failing twice, undone and then
done but cut off. The player tries again (tests/support/failing_call.hpp), so they must still pass.

    tools/failing_calls.py build/play shop 'home:Presents.*'

A test that doesn't is run again without the calls whose failure brought no question, and those are named: the game asks
again by itself, later than the test waits, or the test made the call itself. A test that fails calls of its
own can't be run so. JOBS: how many run at a time (1).
"""
import collections
import concurrent.futures
import os
import re
import subprocess
import sys
import tempfile

# The way in, which tests/journeys/failing_server.cpp fails.
SPARED = {"user/getRegisterKey", "user/registerUser", "system/initialize", "common/getGlobalInfo", "notice/getPushInfo"}
HEADLESS = {"SDL_VIDEODRIVER": "offscreen", "SDL_AUDIODRIVER": "dummy", "LP_NUM_THREADS": "1"}

Run = collections.namedtuple("Run", "passed said called told")


def endpoints(text, before=""):
    return set(re.findall(before + r"appli/(\S+)\.json", text))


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
                               env=os.environ | HEADLESS | {"CALLS_TO": notes.name, "FAILING_CALLS": paths},
                               stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True, errors="replace")
        noted = notes.read()
    return Run(ended.returncode == 0, ended.stdout, endpoints(noted), endpoints(noted, "told /"))


def judge(program, name, failing):
    """The last run of a test, and the calls that it had to be spared."""
    spared = set()
    while True:
        ran = run(program, name, failing - spared)
        unsaid = (ran.called & failing) - ran.told - spared
        if ran.passed or not unsaid:
            return ran, spared
        spared |= unsaid


def main(build, *wanted):
    with open("src/core/records/endpoints.def") as listed:
        failing = endpoints(listed.read()) - SPARED
    tests = [test for some in wanted for test in tests_of(build, some)]
    passed, told = True, False
    with concurrent.futures.ThreadPoolExecutor(int(os.environ.get("JOBS", 1))) as pool:
        for (_, name), (ran, spared) in zip(tests, pool.map(lambda test: judge(*test, failing), tests)):
            print("passed" if ran.passed else "FAILED", name)
            for what, calls in ("told", ran.told), ("unsaid", (ran.called & failing) - ran.told - spared), ("spared", spared):
                if calls:
                    print(f"  {what}:", *sorted(calls))
            print("" if ran.passed else ran.said, end="", flush=True)
            passed &= ran.passed
            told |= bool(ran.told)
    sys.exit(not (passed and told))


if __name__ == "__main__":
    main(*sys.argv[1:])
