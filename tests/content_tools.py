#!/usr/bin/env python3
"""What builds the content, where it would go wrong in silence."""
import json
import pathlib
import sys
import tempfile
import unittest

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parents[1] / "tools" / "content"))
import settings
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

    def test_an_operators_addresses_reach_the_client_that_downloads(self):
        for file in settings.FOLDER.glob("*.json"):
            (self.root / file.name).write_bytes(file.read_bytes())

        def enter(**changes):
            game = settings.read("TQGameSettings") | changes
            (self.root / "TQGameSettings.json").write_text(json.dumps(game))
            return lambda: settings.all(with_packages=True, folder=self.root)["TQGameSettings"]

        db = ["https://play.example/db/", "", "", ""]
        own = dict(currentEnvironment="PRODUCTION", dbURL=db, versionInfoJsonURL=["https://play.example/list", "", "", ""],
                   apiBaseURL=["https://play.example/", "", "", ""], officialSiteURL="https://play.example/site/",
                   androidStoreURL="")
        ship = enter(**own)
        self.assertEqual(ship()["dbURL"], db[:3] + ["http://127.0.0.1:8010/db/"])
        self.assertTrue(ship()["enableAssetBundle"])
        for changes, told in [({"currentEnvironment": "production"}, "'production' is none of PRODUCTION"),
                              ({"dbURL": ["https://play.example/db", "", "", ""]}, "in dbURL needs a slash"),
                              ({"versionInfoJsonURL": ["", "", "", ""]}, "versionInfoJsonURL is empty for PRODUCTION"),
                              ({"apiBaseURL": ["http://play.example/", "", "", ""]}, "only over HTTPS"),
                              ({"officialSiteURL": "http://127.0.0.1:8010/site/"}, "leads players to their own machine")]:
            with self.assertRaisesRegex(ValueError, f"settings/TQGameSettings.json: .*{told}"):
                enter(**own | changes)()
        (self.root / "Secrets.json").write_text('{"SHARED_KEY": "a",}')
        with self.assertRaisesRegex(ValueError, "settings/Secrets.json: .*line 1 column"):
            ship()


if __name__ == "__main__":
    unittest.main()
