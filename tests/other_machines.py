#!/usr/bin/python3
"""What builds and checks the project, on machines unlike a developer's."""
import contextlib
import json
import os
import pathlib
import shutil
import subprocess
import sys
import tempfile
import unittest

TOOLS = pathlib.Path(__file__).resolve().parents[1] / "tools"
sys.path.insert(0, str(TOOLS))
import house_style


class OtherMachines(unittest.TestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.root = pathlib.Path(folder.name)
        self.addCleanup(folder.cleanup)

    def test_what_is_missing_is_installed_in_every_language(self):
        (self.root / "tools").mkdir()
        shutil.copy(TOOLS / "setup", self.root / "tools")
        (self.root / "tools/packages.txt").write_text("# packages\ndpkg  # is there\nno-such-package  # isn't\n")
        for name, does in [("id", "echo 1000"), ("sudo", 'exec env -i PATH="$PATH" "$@"'),
                           ("apt-get", 'echo "$DEBIAN_FRONTEND" "$@" >>"$0.told"')]:
            (self.root / name).write_text(f"#!/bin/sh\n{does}\n")
            (self.root / name).chmod(0o755)
        path = f"{self.root}:{os.environ['PATH']}"
        japanese = {"LC_ALL": "C.UTF-8", "LANGUAGE": "ja"}  # which needs no locale to be installed
        subprocess.run([self.root / "tools/setup"], env=os.environ | japanese | {"PATH": path}, check=True, stdout=subprocess.DEVNULL)
        self.assertEqual((self.root / "apt-get.told").read_text(),
                         " update\nnoninteractive install -y --no-install-recommends no-such-package\n")

    def test_a_folder_has_blanks_in_its_name(self):
        built = self.root / "build/play"
        built.mkdir(parents=True)
        (built / "compile_commands.json").write_text(json.dumps(
            [{"command": r'clang++ -DSOURCE_DIR=\".\" -I"/our games/src" -isystem /usr/include/SDL2 -c "/our games/src/main.cpp"'}]))
        with contextlib.chdir(self.root):
            self.assertEqual(house_style.compiler()[3:],
                             ['-DSOURCE_DIR="."', "-I/our games/src", "-isystem", "/usr/include/SDL2"])


if __name__ == "__main__":
    unittest.main()
