"""Packages that a client can download: which there are, and how they are written. docs/content.md tells their form."""
import fnmatch
import hashlib
import json
import sqlite3
import zlib

PROJECTS = {"main": 1, "sub": 2}


def read(file, rows):
    """The packages of packages.txt: {name: its row of the table, what it needs and the files in it}. Rows of the resource
    table learn in which package they lie."""
    packages = {}
    for line in file.read_text(encoding="utf-8").splitlines():
        if not line or line[0] == "#":
            continue
        if line[0] == "=":
            name, project, *more = line[1:].split()
            needs = [word[6:] for word in more if word.startswith("needs=")]
            packages[name] = package = {
                "row": {"BUNDLE_NAME": name, "BUNDLE_ID": name, "PARENT_BUNDLE": PROJECTS[project], "SUB_FOLDER": "",
                        "IS_PRELOAD": int("preload" in more), "LOAD_MODE": 1},
                "needs": [other for need in needs for other in (*packages[need]["needs"], need)], "files": {}}
            continue
        for row in rows:
            if row["RESOURCE_PATH"] and any(fnmatch.fnmatchcase(row["RESOURCE_NAME"], word) for word in line.split()):
                row["BUNDLE_NAME"] = name
                package["files"][row["RESOURCE_NAME"] + row["RESOURCE_PATH"][row["RESOURCE_PATH"].rindex("."):]] = row["RESOURCE_PATH"]
    return packages


def write(path, entries):
    """An SQLite archive of these entries, {name: bytes}. The same entries make the same file."""
    path.unlink(missing_ok=True)
    archive = sqlite3.connect(path)
    archive.execute("CREATE TABLE sqlar(name TEXT PRIMARY KEY, mode INT, mtime INT, sz INT, data BLOB)")
    for name, data in entries.items():
        packed = zlib.compress(data)
        archive.execute("INSERT INTO sqlar VALUES (?, 33188, 0, ?, ?)", (name, len(data), packed if len(packed) < len(data) else data))
    archive.commit()
    archive.close()


def manifest(packages, folder):
    """What the client must know of a project's packages, which lie in this folder."""
    known = {name: {"hash": hashlib.sha256((folder / name).read_bytes()).hexdigest(), "needs": package["needs"]}
             for name, package in packages.items()}
    return {"AssetBundleManifest.json": json.dumps(known, indent=1).encode()}
