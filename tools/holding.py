#!/usr/bin/env python3
"""holding.py WORD: the test programs that hold a test whose name matches WORD, as ctest names them: shop/Draw.SixComeOneByOne"""
import pathlib
import re
import sys

TESTS = pathlib.Path(__file__).resolve().parents[1] / "tests"


def program(file):
    """tests/features/shop/draw.cpp stands in test_shop, as CMakeLists.txt has it."""
    folders = file.relative_to(TESTS).parts
    if folders[:2] == ("battle", "view"):
        return "battle_view"
    return folders[1] if folders[0] == "features" else folders[0]


found = set()
for file in TESTS.rglob("[!.]*.cpp"):
    for suite, name in re.findall(r"^TEST\w*\((\w+),\s*(\w+)\)", file.read_text(encoding="utf-8"), re.MULTILINE):
        if re.search(sys.argv[1], f"{program(file)}/{suite}.{name}"):
            found.add("test_" + program(file))
print(*sorted(found))
