"""What a client can download: packages, their tables and the version list. docs/content.md tells their form."""
import fnmatch
import hashlib
import json
import os
import pathlib
import sqlite3
import zlib

import settings
import tables
import town
from built import Built

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "content"
PROJECTS = {"main": 1, "sub": 2}


def read(rows):
    """The packages of content/packages.txt, {project: {name: package}}. Rows of the resource table learn in which they lie."""
    projects, all_, patterns = {project: {} for project in PROJECTS}, {}, []
    for line in (CONTENT / "packages.txt").read_text(encoding="utf-8").splitlines():
        if line[:1] == "=":
            name, project, *more = line[1:].split()
            needs = [word[6:] for word in more if word.startswith("needs=")]
            package = all_[name] = projects[project][name] = {
                "needs": [other for need in needs for other in (*all_[need]["needs"], need)], "files": {},
                "row": {"BUNDLE_NAME": name, "BUNDLE_ID": name, "PARENT_BUNDLE": PROJECTS[project], "SUB_FOLDER": "",
                        "IS_PRELOAD": int("preload" in more), "LOAD_MODE": 1}}
        elif line[:1] not in ("", "#"):
            patterns += [(word, package) for word in line.split()]

    files = {}
    for row in rows:
        files.setdefault(row["RESOURCE_PATH"], []).append(row)
    for path, shown in files.items():
        places = [next((package for word, package in patterns if fnmatch.fnmatchcase(row["RESOURCE_NAME"], word)), None)
                  for row in shown]
        if not path or None in places:                           # it ships anyway
            continue
        # One entry for all rows that show the file: who loads it by another name finds it loaded.
        name = min((row["RESOURCE_NAME"] for row in shown), key=len)
        places[0]["files"][name + path[path.rindex("."):]] = path
        for row in shown:
            row["BUNDLE_NAME"], row["RESOURCE_NAME"] = places[0]["row"]["BUNDLE_NAME"], name
    return projects


def archive(path, entries):
    """An SQLite archive of these entries, {name: bytes}. The same entries make the same file."""
    path.unlink(missing_ok=True)
    file = sqlite3.connect(path)
    file.execute("CREATE TABLE sqlar(name TEXT PRIMARY KEY, mode INT, mtime INT, sz INT, data BLOB)")
    for name, data in entries.items():
        packed = zlib.compress(data)
        file.execute("INSERT INTO sqlar VALUES (?, 33188, 0, ?, ?)", (name, len(data), min(data, packed, key=len)))
    file.commit()
    file.close()


def write(path, packages, out, made):
    """Writes a project's packages, and its manifest as `path`."""
    known = {}
    for name, package in packages.items():
        entries = {}
        for entry, file in package["files"].items():
            entries[entry] = (out / "resources" / file).read_bytes()
            for other in made[f"resources/{file}"][1:]:          # an atlas's textures
                if "/ready/" not in other:                       # they would make the download longer
                    entries[pathlib.Path(other).name] = (out / other).read_bytes()
        archive(path.with_name(name), entries)
        known[name] = {"hash": hashlib.sha256(path.with_name(name).read_bytes()).hexdigest(), "needs": package["needs"]}
    archive(path, {"AssetBundleManifest.json": json.dumps(known, indent=1).encode()})
    return [path.with_name(name) for name in packages]


def link(file, path):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.unlink(missing_ok=True)
    os.link(file, path)
    return path


def build(out, made, rows, world, version):
    """Makes what the local game server hands out, and a client that ships without it. `made` tells from what each file of
    the whole client was made."""
    built, rows = Built(out, "server", "client"), [dict(row) for row in rows]
    projects = read(rows)
    for project, packages in projects.items():
        sources = {name: [package["needs"], [(entry, made[f"resources/{path}"]) for entry, path in package["files"].items()]]
                   for name, package in packages.items()}
        signature = f"{project}-{tables.digest(sources)}"
        version["MainProjBundleSigneture" if project == "main" else "ResProjBundleSigneture"] = signature
        built.make(f"server/packages/{signature}/Android/{project}BundleHeaderFile", sources,
                   lambda path, packages=packages: write(path, packages, out, made))
    packed = [package for packages in projects.values() for package in packages.values()]
    shipped = settings.all(with_packages=True)
    version["DBVer"] = tables.build(built, "server/db/{}", rows, [package["row"] for package in packed], world,
                                    settings.password(shipped))
    built.text("server/version.json", json.dumps([version], indent=1))
    town.build(built, world)

    gone = {f"resources/{path}" for package in packed for path in package["files"].values()}
    for name, (source, *others) in made.items():
        if name.startswith("resources/") and "/Settings/" not in name and name not in gone:
            built.make(f"client/{name}", source, lambda path, files=(name, *others): [link(out / file, out / "client" / file) for file in files])
    for name, values in shipped.items():
        built.text(f"client/resources/Settings/{name}.json", json.dumps(values, ensure_ascii=False, indent=1))
    built.finish()
