"""The folders that the build writes."""
import hashlib
import json
import pathlib
import shutil
from concurrent.futures import ThreadPoolExecutor

# Those that turn a source into bytes. The others hand over what they have made as the source itself.
MAKERS = "atlas", "minis", "own", "packages", "paper", "pictures", "ready", "sealing", "sounds", "tables"
TOOLS = hashlib.sha256(b"".join(pathlib.Path(__file__).with_name(f"{name}.py").read_bytes() for name in MAKERS)).hexdigest()


class Built:
    """Folders below `root`. What is made from the same as before stays; what nobody makes any more goes."""

    def __init__(self, root, *folders):
        self.root, self.folders, self.jobs = root, folders, []
        self.record = root / f".{folders[0]}.json"
        self.before = json.loads(self.record.read_text()) if self.record.exists() else {}
        self.made = {}                                           # {file: what it was made from, others made with it}

    def make(self, name, source, write):
        """Calls `write` with the file's path, unless it was made from the same. It returns other files that it wrote."""
        source = hashlib.sha256(repr((TOOLS, source)).encode()).hexdigest()
        before, *others = self.before.get(name, [None])
        if before == source and all((self.root / file).exists() for file in [name, *others]):
            self.made[name] = [before, *others]
        else:
            self.jobs.append((name, source, write))

    def copy(self, name, file):
        self.make(name, (str(file), file.stat().st_mtime_ns), lambda path: shutil.copyfile(file, path) and None)

    def text(self, name, text):
        self.make(name, text, lambda path: path.write_text(text, encoding="utf-8") and None)

    def finish(self):
        """Does the work."""
        def run(job):
            name, source, write = job
            path = self.root / name
            path.parent.mkdir(parents=True, exist_ok=True)
            path.unlink(missing_ok=True)                         # others may share it
            try:
                others = write(path) or []
            except OSError as error:                             # its own words name no file when the disk is full
                raise ValueError(f"{name} can't be made: {error}") from None
            self.made[name] = [source, *(str(other.relative_to(self.root)) for other in others)]

        if self.jobs:
            self.note()                                          # whoever breaks this off finds them unmade
        with ThreadPoolExecutor() as crew:
            list(crew.map(run, self.jobs))
        kept = {file for name, (_, *others) in self.made.items() for file in (name, *others)}
        for file in (file for folder in self.folders for file in (self.root / folder).rglob("*")):
            if file.is_file() and str(file.relative_to(self.root)) not in kept:
                file.unlink()
        self.note()

    def note(self):
        beside = self.record.with_suffix(".new")
        beside.write_text(json.dumps(self.made))
        beside.replace(self.record)
