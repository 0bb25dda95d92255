#!/usr/bin/env python3
"""Lets several monkeys out at once, a process each, and sums up what they met.

    tools/monkeys.py build/checked 250000 Failing:1 Failing:2 Failing:3 AbsurdAnswers:4

Each plays so many frames, in the weather and with the seed named. What he printed is in BUILD/monkeys/.
"""
import os
import pathlib
import re
import subprocess
import sys

# The same checks with less book-keeping. For the whole story of a fault, play its seed again without these.
THRIFTY = {"ASAN_OPTIONS": "max_uar_stack_size_log=16:malloc_context_size=4:quarantine_size_mb=64:"
                           "allocator_release_to_os_interval_ms=-1"}


def lets_out(build, frames, monkey):
    weather, seed = monkey.split(":")
    log = build / "monkeys" / f"{weather}-{seed}.log"
    log.parent.mkdir(exist_ok=True)
    settings = {**THRIFTY, **os.environ, "MONKEY_FRAMES": frames, "MONKEY_SEED": seed}
    command = [build / "test_journeys", f"--gtest_filter=Monkeys.*/{weather}"]
    return log, subprocess.Popen(command, env=settings, stdout=log.open("w"), stderr=subprocess.STDOUT)


def main(build, frames, *monkeys):
    played, unseen, is_clean = 0, [], True
    for log, process in [lets_out(pathlib.Path(build), frames, monkey) for monkey in monkeys]:
        failed = process.wait() != 0
        told = log.read_text(errors="replace")
        his_frames = int(["0", *re.findall(r"^(\d+) frames", told, re.M)][-1])
        print(f"{log}: {his_frames} frames, {'FAILED' if failed else 'clean'}")
        played += his_frames
        unseen += [set(names.split()) for names in re.findall(r"^never seen:(.*)", told, re.M)]
        is_clean &= not failed
    print(f"{played} frames in all")
    if unseen:
        print("seen by none:", " ".join(sorted(set.intersection(*unseen))) or "-")
    return 0 if is_clean else 1


if __name__ == "__main__":
    sys.exit(main(*sys.argv[1:]) if len(sys.argv) > 3 else __doc__)
