#!/usr/bin/python3
"""What builds the content, where it would go wrong in silence."""
import json
import os
import pathlib
import re
import shutil
import sys
import tempfile
import unittest
from contextlib import nullcontext
from unittest import mock

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1] / "tools" / "content"))
import cairo
import paper
import settings
import sounds
import town
import world
from built import Built


class BrokenOff(Exception):
    pass


class ContentTools(unittest.TestCase):
    def setUp(self):
        self.folder = tempfile.TemporaryDirectory()
        self.root = pathlib.Path(self.folder.name)
        self.addCleanup(self.folder.cleanup)

    def test_what_a_broken_off_build_made_is_made_anew_from_what_was_taken_back(self):
        def build(text, breaks_off=False):
            built = Built(self.root, "out")
            built.text("out/title", text)
            if breaks_off:
                def stop(path):
                    raise BrokenOff
                built.make("out/later", text, stop)
            built.finish()

        build("first")
        with self.assertRaises(BrokenOff):
            build("tried", breaks_off=True)
        build("first")
        self.assertEqual((self.root / "out/title").read_text(), "first")

    def test_pictures_are_as_the_files_say_now(self):
        art, out = self.root / "art", self.root / "out"
        art.mkdir()
        patch = mock.patch.object(paper, "SCALE", 2)
        patch.start()
        self.addCleanup(patch.stop)

        def write(colour):
            (art / "some.art").write_text(f"= sign 8x8\n.{colour} # 0,0,8,8\n= card 8x8\n@sign 0,0,8,8\n")

        def card(studio=None):
            paper.draw(studio or paper.Studio(art), ["card"], out)
            return bytes(cairo.ImageSurface.create_from_png(out / "card.png").get_data())

        write("red")
        reading = paper.Studio(art)
        write("green")                                           # somebody saves it while the build draws
        self.assertNotEqual(card(reading), drawn := card())

        own = art / "sign.png"
        cairo.ImageSurface(cairo.Format.ARGB32, 16, 16).write_to_png(own)
        os.utime(own, (0, 0))                                    # an old one, copied with its date
        self.assertEqual(card(), bytes(16 * 16 * 4))
        cairo.ImageSurface(cairo.Format.ARGB32, 8, 8).write_to_png(own)
        with self.assertRaisesRegex(ValueError, "sign.png has 8 x 8 pixels, not 16 x 16"):
            card()
        (art / ".#sign.png").symlink_to("an editor's lock")
        own.write_text("GIF89a")
        with self.assertRaisesRegex(ValueError, "sign.png can't be read"):
            card()
        (art / "more").mkdir()
        (art / "more/sign.PNG").touch()
        with self.assertRaisesRegex(ValueError, "more/sign.PNG and art/sign.png have the same name"):
            card()
        (art / "more/sign.PNG").unlink()
        own.rename(art / "sign.jpg")
        with self.assertRaisesRegex(ValueError, "art/sign.jpg: the game takes .png files alone"):
            card()
        (art / "sign.jpg").rename(art / "Sign.PNG")
        with self.assertRaisesRegex(ValueError, "Sign.PNG: its name may have only a-z"):
            card()
        (art / "Sign.PNG").unlink()
        self.assertEqual(card(), drawn)
        cairo.ImageSurface(cairo.Format.ARGB32, 8, 8).write_to_png(art / "lamp-full.png")
        studio = paper.Studio(art)
        studio.units = "lamp",
        with self.assertRaisesRegex(ValueError, "lamp-full.png has 8 x 8 pixels, not 880 x 1000"):
            paper.draw(studio, ["lamp-full"], out)
        (art / "some.art").write_text("= card 8x8 slice=2\n")
        with self.assertRaisesRegex(paper.Unreadable, "there is no card.png"):
            card()

    def test_a_recording_is_the_sound_of_its_name(self):
        head, heard = "OggS\0\2" + "\0" * 8 + "\x01vorbis", "OggS\0\0\1" + "\0" * 7
        written = {"BGM_HOME": {"plays": "loop"}, "BGM_WIN": {"plays": "once"}, "SE_HERO_BLOW": {"plays": "once"}}
        files = {"names.txt": "SE_SKIN_* SE_HERO_*", **{f"ogg/{name}.ogg": "written" for name in written},
                 **{f"{name}.ogg": head + heard for name in ("BGM_WIN", "BGM_NEW", "SE_SKIN_BLOW")}}
        (self.root / "ogg").mkdir()
        for file, text in files.items():
            (self.root / file).write_text(text)

        def build():
            built = Built(self.root, "resources")
            with mock.patch.object(sounds, "rendered", lambda folder: written):
                rows = sounds.build(built, self.root)
            built.finish()
            sound = {row["RESOURCE_NAME"]: self.root / "resources" / row["RESOURCE_PATH"] for row in rows}
            return {name: (sound[f"{name}_SOUNDDATA"].read_text() != "written", "loops=true" in sound[name].read_text())
                    for name in sound if not name.endswith("_SOUNDDATA")}

        self.assertEqual(build(), {"BGM_HOME": (False, True), "BGM_WIN": (True, False), "BGM_NEW": (True, True),
                                   "SE_HERO_BLOW": (False, False), "SE_SKIN_BLOW": (True, False)})
        for text, told in [("OggS OpusHead", "isn't an Ogg Vorbis file"), (head, "is cut off before its sound begins")]:
            (self.root / "SE_HERO_BLOW.ogg").write_text(text)
            with self.assertRaisesRegex(ValueError, f"SE_HERO_BLOW.ogg {told}"):
                build()

    def test_an_operators_addresses_reach_the_client_that_downloads(self):
        here, db = "http://127.0.0.1:8010/db/", ["https://play.example/db/", "", "", ""]
        (self.root / "packages.json").write_text(json.dumps(
            {"TQGameSettings": {"enableAssetBundle": True, "dbURL": ["", "", "", here]}}))

        def enter(**game):
            (self.root / "TQGameSettings.json").write_text(json.dumps(game))
            return lambda: settings.all(with_packages=True, folder=self.root)["TQGameSettings"]

        own = dict(currentEnvironment="PRODUCTION", dbURL=db, versionInfoJsonURL=["https://play.example/list", "", "", ""],
                   apiBaseURL=["https://play.example/", "", "", ""],
                   apiLongPollingURL=["https://play.example/", "", "", ""], officialSiteURL="https://play.example/site/",
                   androidStoreURL="", assetBundleMainProjectURL=["", "", "", ""])
        ship = enter(**own)
        self.assertEqual(ship()["dbURL"], db[:3] + [here])
        self.assertTrue(ship()["enableAssetBundle"])
        for changes, told in [({"currentEnvironment": "production"}, "'production' is none of PRODUCTION"),
                              ({"dbURL": ["https://play.example/db", "", "", ""]}, "in dbURL needs a slash"),
                              ({"versionInfoJsonURL": ["", "", "", ""]}, "versionInfoJsonURL is empty for PRODUCTION"),
                              ({"apiBaseURL": ["http://play.example/", "", "", ""]}, "only over HTTPS"),
                              ({"apiLongPollingURL": ["", "", "", ""]}, "apiLongPollingURL is ''"),
                              ({"apiLongPollingURL": ["http://127.0.0.1:8010/", "", "", ""]}, "apiLongPollingURL leads"),
                              ({"officialSiteURL": "http://127.0.0.1:8010/site/"}, "leads players to their own machine")]:
            with self.assertRaisesRegex(ValueError, f"settings/TQGameSettings.json: .*{told}"):
                enter(**own | changes)()

        shipped = self.root / "shipped"
        shipped.mkdir()
        for server, lacks in [("https://play.example/", False), ("http://127.0.0.1:8010/", True), ("", True)]:
            game = enter(**own | {"assetBundleMainProjectURL": [server, "", "", ""]})()
            (shipped / "TQGameSettings.json").write_text(json.dumps(game))
            with self.subTest(server), self.assertRaisesRegex(ValueError, "assetBundleMain") if lacks else nullcontext():
                settings.check_downloads(shipped)

        (self.root / "Secrets.json").write_text('{"SHARED_KEY": "a",}')
        with self.assertRaisesRegex(ValueError, "settings/Secrets.json: .*line 1 column"):
            ship()

    def test_a_table_that_the_town_could_not_live_with_is_refused(self):
        for folder in ("town", "world"):
            shutil.copytree(world.HERE.parent / folder, self.root / folder, symlinks=True)
        for part, name, value in [(town, "TOWN", "town"), (town, "WORLD", "world"), (world, "TOWN", "town"), (world, "HERE", "world")]:
            patch = mock.patch.object(part, name, self.root / value)
            patch.start()
            self.addCleanup(patch.stop)
        town.check(world.World())

        free = 1 + max(int(row["code"]) for row in world.rows(world.HERE / "units.tsv") if row["code"] != "-")
        for file, line, changed, told in [
                ("world/units.tsv", "ram\t1009", f"ram\t{free}", "a new line has the next free one"),  # ram's place is another's now
                ("world/units.tsv", "ram\t1009", f"new\t{free}\t1\t2\t9\t2\t1.5\t0\t物\nram\t1009", "there is no 'new'"),
                ("town/growth.tsv", "ram\t.*\n", "", "no line with the art 'ram'"),
                ("town/home-presents.tsv", "late\t.*\n", "", "no line with the key 'late'"),
                ("town/home-missions.tsv", "day-versus\t.*\n", "", "no line with the key 'day-versus'"),
                ("world/units.tsv", "ram\t1009\t\\d", "ram\t1009\t4", "no line with the key '4'"),  # its steps of release
                ("town/shop-wares.tsv", "pass-30\t2", "pass-30\t1", "another line has '1', too"),
                ("town/shop-wares.tsv", "\tgem \\d+\t", "\t\t", "'price' is empty"),
                ("town/shop-wares.tsv", "\tgem \\d+\t", "\t0\t", "an amount stands behind its good"),
                ("town/mastery.tsv", r"(\d); ticket", r"\1 ticket", "an amount stands behind its good, and ends it"),
                ("town/versus-events.tsv", "moon\t2001", "moon\t2OO1", "'2OO1' is no code"),
                ("town/goods.tsv", "\tram 2\t", "\tram\t", "isn't what a skin needs"),
                ("town/quest-waves.tsv", "100101\t.*\n", "", "no line with the stage '100101'"),
                ("town/quest-maps.tsv", "1001\t", "1099\t1\t-\tkiln\tvalley\n1001\t", "no line with the stage '109901'"),
                ("town/quest-waves.tsv", r"\tall\t(\S+) \d", r"\tall\t\1", "a panel of his own"),
                ("town/quest-waves.tsv", r"\tall\t(\S+) (\d), (\S+) \d", r"\tall\t\1 \2, \3 \2", "a panel of his own"),
                ("town/quest-stages.tsv", r"tanuki(.*?)turns \d+", r"-\1catch", "'catch' needs a target"),
                ("town/growth.tsv", "\nram\t", "\nram\thp ", "'steps' needs 4 words"),
                ("town/quest-stages.tsv", r"turns (\d+:)", r"turn \1", "'turn' in 'missions:'"),
                ("town/quest-stages.tsv", "whole: [^;]*;", "whole:;", "'missions' can't be read"),  # no reward
                ("town/posts.tsv", "unit ram", "unit", "'unit' in 'board' can't be read"),
                ("town/mastery.tsv", "\twins\t", "\t-\t", "needs what it 'counts'"),
                ("town/quest-waves.tsv", "\thero\t", "\theros\t", "'heros' in 'win'"),
                ("town/shop-words.tsv", "sold out\t.*\n", "", "no line with the key 'sold out'"),
                ("town/mastery.tsv", "wins\t", "wins\tO", r"mastery.tsv:\d+: 'O\d+' in 'need'"),
                ("town/maker-options.tsv", "drops\t0.*\n", "", "'none' in 'drops'"),
                ("town/versus-titles.tsv", r"wins moon \d+", "wins moon", "'wins moon' in 'earned by' can't be read"),
                ("town/emblems.tsv", "fan\tcentre", "new\tcentre\t60201990\t-\t1\nfan\tcentre", "names.txt has no I60201990"),
                ("world/units.tsv", "ram\t1009\t\\d", "ram\t1009\tO", "units.tsv:\\d+ isn't right: .*'O'"),
                ("world/skills.txt", "REGIST_DEATH", "REGIST_DETH", "skills.txt:\\d+ isn't right: 'REGIST_DETH'"),
                ("world/skills.txt", "(NUMBNESS.*) TURN_END", r"\1 TURN_START", "an ailment lasts until TURN_END"),
                ("world/skills.txt", "\tRECOVERY 1 > TARGET", "RECOVERY 1 > TARGET", "is no unit, and what a skill does begins with a tab"),
                ("world/decks.txt", r"\t(\w+) (\d), (\w+) \d", r"\t\1 \2, \3 \2", r"decks.txt:\d+ isn't right: .* a panel of his own"),
                ("town/quest-waves.tsv", "\tkind\n", "\tkind\r\n", r"'kind\\r' begins or ends with a blank")]:  # a Windows line end
            right = (self.root / file).read_text()
            wrong = re.sub(line, changed, right, count=1)
            self.assertNotEqual(wrong, right, f"{file} has no line like {line!r}")
            (self.root / file).write_text(wrong)
            with self.subTest(changed), self.assertRaisesRegex(ValueError, told):
                town.check(world.World())
            (self.root / file).write_text(right)


if __name__ == "__main__":
    unittest.main()
