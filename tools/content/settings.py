"""The settings of content/settings/, as a client ships with them. What is wrong with one is told by its file's name.

  settings.py FOLDER        stops when a client with the settings in FOLDER can't download what it ships without
"""
import json
import pathlib
import re
import sys

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "content" / "settings"
ENVIRONMENTS = "PRODUCTION", "STAGING", "SANDBOX", "LOCAL"
FOLDERS = "apiBaseURL", "apiLongPollingURL", "dbURL", "assetBundleMainProjectURL"    # addresses that others are added to


def read(name, folder=FOLDER):
    try:
        return json.loads((folder / f"{name}.json").read_text(encoding="utf-8"))
    except ValueError as error:
        raise ValueError(f"settings/{name}.json: {str(error).split(' (char')[0]}") from None


def merged(own, change):
    """`own` with what `change` names. In a list only what isn't empty counts."""
    if isinstance(own, list) and isinstance(change, list):
        return [new or old for old, new in zip(own, change)]
    return own | {name: merged(own.get(name), value) for name, value in change.items()} if isinstance(own, dict) else change


def is_here(address):
    return re.match(r"http://(127\.0\.0\.1|localhost|\[::1\])[:/]", address) is not None


def check(game):
    """Refuses addresses with which no game can start, or that lead its players astray."""
    def need(holds, what):
        if not holds:
            raise ValueError(f"settings/TQGameSettings.json: {what}")
    chosen = game["currentEnvironment"]
    need(chosen in ENVIRONMENTS, f"currentEnvironment '{chosen}' is none of {', '.join(ENVIRONMENTS)}")
    for name in FOLDERS:
        for address in game[name]:
            need(not address or address.endswith("/"), f"'{address}' in {name} needs a slash at its end")
    need(game["versionInfoJsonURL"][ENVIRONMENTS.index(chosen)],
         f"versionInfoJsonURL is empty for {chosen}. \"version.json\" is the list that ships with the client")
    servers = {name: game[name][ENVIRONMENTS.index(chosen)] for name in ("apiBaseURL", "apiLongPollingURL")}
    for name, server in servers.items():
        need(server.startswith("https://") or is_here(server),
             f"{name} is '{server}' for {chosen}. Each call carries the password, so the game asks only over HTTPS")
    others = {name: game[name] for name in ("officialSiteURL", "androidStoreURL")}
    for name, address in (servers | others).items():
        need(is_here(servers["apiBaseURL"]) or not is_here(address),
             f"{name} leads players to their own machine: enter yours")


def password(shipped):
    """With which databases are sealed; none when they lie open."""
    return shipped["TQGameSettings"]["dbEncrypt"] and shipped["Secrets"]["dbSecurityPass"]


def all(with_packages=False, folder=FOLDER):
    """{name: settings}: those of a client that has all with it, or of one that downloads packages."""
    found = {file.stem: read(file.stem, folder) for file in sorted(folder.glob("[A-Z]*.json"))}
    if with_packages:
        found = merged(found, read("packages", folder))
    check(found["TQGameSettings"])
    return found


def check_downloads(folder):
    """Refuses a client that doesn't know where to fetch what it ships without. One with all in it needs none of this."""
    game = read("TQGameSettings", folder)
    chosen = game["currentEnvironment"]
    at = ENVIRONMENTS.index(chosen)
    for name in "versionInfoJsonURL", "dbURL", "assetBundleMainProjectURL":
        address = game[name][at]
        if not re.match("https?://", address) or is_here(address) and not is_here(game["apiBaseURL"][at]):
            raise ValueError(f"settings/packages.json: {name} is '{address}' for {chosen}. The client downloads from there")


if __name__ == "__main__":
    try:
        check_downloads(pathlib.Path(sys.argv[1]))
    except ValueError as error:
        sys.exit(str(error))
