#!/usr/bin/env python3
"""house_style.py [FILE...]: each C++ file is laid out as clang-format does it, and includes what it uses. The build
itself notices no missing include, since it compiles the common headers once for all files.

    tools/house_style.py $(git diff --name-only main)

Without names it looks at all files, which takes some minutes.
"""
import concurrent.futures
import functools
import json
import os
import pathlib
import re
import shlex
import subprocess
import sys
import tempfile

ROOMS = ["src", "server", "tests"]

# What a file reaches by its own includes may be compiled once for many all the same, which saves most of the time: the
# first of these that it reaches.
WIDE = ["server/town/frame/area.hpp", "tests/support/player.hpp", "src/battle/flow/battle_context.hpp",
        "src/resources/loading/tq_resource_manager.hpp", "src/engine/stream.hpp", "src/engine/object.hpp",
        "src/core/records/record.hpp"]


@functools.cache
def includes(path):
    """The project's headers that a file names."""
    names = re.findall(r'^#include "(.*)"', pathlib.Path(path).read_text(encoding="utf-8"), re.MULTILINE)
    places = [os.path.dirname(path), *ROOMS]
    return {found for name in names for place in places if os.path.exists(found := f"{place}/{name}")}


@functools.cache
def reached(path):
    found, todo = set(), {path}
    while todo:
        todo = {header for file in todo for header in includes(file)} - found
        found |= todo
    return found


def wide(path):
    return next((header for header in WIDE if header in reached(path) and path not in reached(header)), None)


def compiler():
    """With the options of all files: no two need different ones."""
    files = json.loads(pathlib.Path("build/play/compile_commands.json").read_text(encoding="utf-8"))
    commands = " ".join(file["command"] for file in files)
    words = re.findall(r'(?:-isystem )?(?:\\.|"[^"]*"|[^\s\\])+', commands)
    options = [word for word in words if word.startswith(("-isystem ", "-I", "-D"))]
    return ["clang++-19", "-std=c++20", "-w", *shlex.split(" ".join(dict.fromkeys(options)))]


def all_compile(files):
    command = compiler()
    with tempfile.TemporaryDirectory() as folder, concurrent.futures.ThreadPoolExecutor(os.cpu_count()) as pool:
        def compiles(file, kind, *options):
            return subprocess.run([*command, *options, "-include", file, "-x", kind, os.devnull]).returncode == 0

        def compiled(header):
            return f"{folder}/{os.path.basename(header)}.pch"

        def precompile(header):
            return compiles(header, "c++-header", "-fpch-instantiate-templates", "-o", compiled(header))

        def check(file):
            header = wide(file)
            return compiles(file, "c++", "-fsyntax-only", *(["-include-pch", compiled(header)] if header else []))

        return all([*pool.map(precompile, {wide(file) for file in files} - {None})]) & all([*pool.map(check, files)])


def main(files):
    os.chdir(pathlib.Path(__file__).resolve().parents[1])
    subprocess.run(["tools/setup", "play"], env=os.environ | {"TARGETS": "words"}, check=True)
    files = files or [str(file) for top in [*ROOMS, "bench", "tools"] for file in pathlib.Path(top).rglob("[!.]*")]
    files = [file for file in files if file.endswith((".cpp", ".hpp")) and os.path.exists(file)]
    if not files:
        return
    formatted = subprocess.run(["clang-format-19", "--dry-run", "-Werror", *files]).returncode == 0
    sys.exit(not all_compile(files) or not formatted)


if __name__ == "__main__":
    main(sys.argv[1:])
