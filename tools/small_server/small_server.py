#!/usr/bin/env python3
"""The smallest server that the game comes home on: an example for whoever writes a real one. It keeps to what docs/server.md
tells, "On the wire".

    tools/small_server/small_server.py 9000 &
    XDG_DATA_HOME=~/small XDG_CACHE_HOME=~/small/cache build/play/mirvek -town=http://127.0.0.1:9000

A new player begins the tutorial; whoever starts the game once more is past it. The server prints each call that it hears,
with the names of the call's own fields, and gives those that it doesn't know an empty result. Its players live as long as it
does. Talks and downloads come from the folder that the build has made for a server.
"""
import functools
import http.server
import json
import pathlib
import secrets
import sys
import urllib.parse

from text_cipher import TextCipher

PROJECT = pathlib.Path(__file__).resolve().parents[2]
KEYS = json.loads((PROJECT / "content/settings/Secrets.json").read_text())
BUILT = PROJECT / (sys.argv[2] if len(sys.argv) > 2 else "build/play/content/server")
TALKS = json.loads((BUILT / "talks.json").read_text())["scripts"]
NEVER = "9999-12-31 23:59:59"
IN_EACH_CALL = {"uid", "pass", "token", "version", "db_version", "os_div", "request_id"}
STRANGER = {}

cipher = TextCipher(KEYS["SHARED_KEY"], KEYS["SHARED_IV"])
register_codes = set()                 # sealed keys: who sends one back has the ciphers, and so is a client
players = {}                           # by their ids, as they come in a form


def get_register_key(player, form):
    key = secrets.token_hex(8)
    register_codes.add(cipher.seal(key))
    return {"REGISTER_KEY": key}


def register(player, form):
    if form["register_code"] not in register_codes:
        return {}
    register_codes.remove(form["register_code"])
    number = len(players) + 1
    players[str(number)] = {"USER_ID": number, "USER_NAME": form["user_name"], "PASSWORD": secrets.token_hex(16)}
    return players[str(number)]


def check_session(player, form):
    if player is STRANGER:
        return {"SessionStatus": 4, "ErrorInfo": {"errorTitle": "認証エラー", "errorMessage": "このアカウントは登録されていません。"}}
    # The client's own settings. With these he has played the tutorial, and is told no code for another device.
    return {"SessionInfo": player | {"CTX": cipher.seal("TUTORIAL_STEP:990\tFIRST_MIGRATION:0\t")}}


def global_info(player, form):
    return {"globalInfo": {"USER_NAME": player.get("USER_NAME"), "GEM": 4321}}


def home(player, form):
    return {"MenuInfo": {"PvPCellInfo": {"USER_RATING": 1777, "RATING_RANK": "S"}}}


def wares(player, form):
    def ware(code, name, picture, gems):
        return {"SHOP_ITEM_CODE": code, "SHOP_DIV_CODE": 3, "ITEM_NAME": name, "FILE_PATH": picture, "END_DATE": NEVER,
                "TICKET_ITEM_NAME": "ジェム", "TICKET_AMOUNT": gems, "OWNER_TICKET_AMOUNT": 4321, "IS_ENABLE": 1}
    return {"GEM": 4321, "shopItem": [ware(1, "くじ引き券", "ticket-draw", 5), ware(2, "石の巻物", "scroll-stone", 7)]}


def talk(player, form):
    return {"talkList": [{"talk_data": TALKS.get(form["talk_code1"], "")}]}


ANSWERS = {
    "user/getRegisterKey": get_register_key,
    "user/registerUser": register,
    "session/check": check_session,
    "common/getGlobalInfo": global_info,
    "common/getTalkData": talk,
    "user/mainPage": home,
    "shop/getList": wares,
}


class SmallServer(http.server.SimpleHTTPRequestHandler):
    protocol_version = "HTTP/1.1"

    def do_POST(self):
        body = self.rfile.read(int(self.headers["Content-Length"])).decode()
        path = urllib.parse.urlsplit(self.path).path
        if not path.startswith("/appli/"):    # analytics and other services, which the settings look for here
            return self.send_error(404)
        form = dict(urllib.parse.parse_qsl(body, keep_blank_values=True))
        call = path.removeprefix("/appli/").removesuffix(".json")
        print(call, *(form.keys() - IN_EACH_CALL), "" if call in ANSWERS else "(unknown)", flush=True)

        player = players.get(form["uid"], STRANGER)
        if player.get("PASSWORD") != form["pass"]:
            player = STRANGER
        result = ANSWERS[call](player, form) if call in ANSWERS else {}
        answer = json.dumps({"header": {"authFlg": 1}, "result": result}).encode()
        self.send_response(200)
        self.send_header("Content-Type", "application/json")
        self.send_header("Content-Length", str(len(answer)))
        self.end_headers()
        self.wfile.write(answer)

    def log_message(self, *_):
        """Not the addresses: they tell the account."""


if __name__ == "__main__":
    handler = functools.partial(SmallServer, directory=BUILT)
    with http.server.ThreadingHTTPServer(("127.0.0.1", int(sys.argv[1])), handler) as server:
        print(f"http://127.0.0.1:{server.server_port}/", flush=True)
        server.serve_forever()
