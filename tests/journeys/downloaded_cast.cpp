#include "engine/ui/sprite.hpp"
#include "engine/ui/texture.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/minis/mini_chara_manager_base.hpp"
#include "resources/minis/sprite_figure.hpp"
#include "support/current_pages.hpp"
#include "support/logged.hpp"
#include "support/traveller.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include <gmock/gmock.h>

// Speakers and mini characters on a client that has them only as packages. build/shots/downloaded-….png shows them.

namespace {

struct DownloadedCast : testing::Test {
    /// Until the line has been typed.
    bool talks() {
        auto sender = std::make_shared<UIPageTalk_AppTalk::Sender>(
            R"({"talkData": {"10": {"text": "ただいま。", "bg_image": "back-shop", "bgm": "BGM_TALK_TENSE",
                "chara1_image": "Ifumi_story", "chara1_emotion": "smile", "chara1_position": "R",
                "chara2_image": "Icat_full", "chara2_position": "L"}}})",
            "BACK_PAGE");
        // False at once when the page won't open, and later when the line isn't complete in time.
        return currentPages().PageOpenOverFrame(UIPageTalk_AppTalk::RES_ID_TIPS, {.sender = sender}) &&
               player.until([&] { return player.text("_talkTextLabel") == "ただいま。"; });
    }
    /// Its figure, when the load has ended.
    SpriteFigure* mini(const std::string& unit) {
        auto* place = engine::Template("mini pos=0,-200,0\n  + UIPanel depth=1500\n  + MiniCharaManagerBase "
                                       "playerCharaRoot=@root\n  root",
                                       "mini")
                          .make(*currentPages().CurrentPage()->object());
        auto* manager = place->get<MiniCharaManagerBase>();
        manager->loadMiniChara("puppet", unit);
        // A load that doesn't end in time gives null instead of a half-made figure.
        return player.until([&] { return !manager->IsLoading(); }) ? SpriteFigure::Find(*place) : nullptr;
    }

    Player player{"/content/client"};
};

} // namespace

TEST_F(DownloadedCast, PlaysFromWhatTheTitleHasFetched) {
    player.registers();
    ASSERT_TRUE(Traveller(player).goesHome());
    player.screen.canvas.setScreen({640, 1136}); // he made it tiny
    player.plays(1), player.screen.shot();
    player.server.at("");
    // It starts only now, so that lines logged on the way home don't count against the scenes.
    Logged logged;

    auto* figure = mini("kagura");
    ASSERT_TRUE(figure);
    EXPECT_EQ(figure->sheet(0)->name(), "Ikagura_tex");
    EXPECT_EQ(figure->playing(), figure->indexOf("idl"));
    player.look("downloaded-mini");

    ASSERT_TRUE(talks());
    player.plays(2), player.look("downloaded-talk");
    for (auto part : {"_characterSprite", "_emotionSprite", "_characterTexture"}) EXPECT_TRUE(player.finds(part));
    EXPECT_EQ(player.screen.world.find("_backgoundTexture")->get<UITexture>()->texture()->name(), "back-shop");
    // The talk names its music without the RES_ID_ prefix, and the manager reports it with the
    // prefix.
    ASSERT_EQ(TQAudioManager::GetCurrentBGMResID(), "RES_ID_BGM_TALK_TENSE");
    EXPECT_TRUE(TQAudioManager::GetCurrentBGMPlayer()->CachedAudioSource()->playing());
    EXPECT_THAT(logged.lines, testing::IsEmpty());
    // A path heard here would mean that a package was fetched for the scene, not before it.
    for (auto package : {"minis", "speakers", "places", "music"})
        EXPECT_THAT(player.server.heard(), testing::Not(testing::HasSubstr(player.server.pathOf(package))));
}

TEST_F(DownloadedCast, IsLeftOutWhileItsPackagesFail) {
    ASSERT_TRUE(player.waitsFor("UIPageTitle_Main"));
    // Each order hits only the first request for its package, so the 404 is over when the scenes
    // ask a second time.
    player.server.at(player.server.pathOf("speakers") + " 1 status=404\n" + player.server.pathOf("minis") +
                     " 1 status=404");

    auto* figure = mini("kagura");
    ASSERT_TRUE(figure);
    EXPECT_NE(figure->sheet(0)->name(), "Ikagura_tex");
    ASSERT_TRUE(talks());
    EXPECT_FALSE(player.finds("_characterSprite"));
    EXPECT_TRUE(player.finds("_characterTexture"));
    // The comma drops the tap's result: he taps on until the title page is back, however many
    // touches the talk needs.
    ASSERT_TRUE(player.until([&] { return player.tap("btTapArea"), player.sees("UIPageTitle_Main"); }));

    EXPECT_EQ(mini("kagura")->sheet(0)->name(), "Ikagura_tex") << "its package comes when it is wanted again";
    ASSERT_TRUE(talks());
    EXPECT_TRUE(player.finds("_characterSprite"));
}
