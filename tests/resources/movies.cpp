/*
 * Checks movies from their script to the events that pages listen to. Several tests ship a small
 * script as MOVIE_TEST, open the client, call ready() and step the world; what the movie tells is
 * gathered in a string, so one comparison checks the events and their order. Scripts count frames
 * from 1, currentFrame() and AddFrameSound() from 0. Other tests play shipped movies on a screen,
 * keep contact sheets of them, and check that they stop, end and take other pictures.
 */
#include "engine/ui/pointer.hpp"
#include "pages/tq_ui_page_common_movie_viewer.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "support/contact_sheet.hpp"
#include "support/logged.hpp"
#include "support/screen.hpp"
#include "support/started.hpp"
#include "support/test_manager.hpp"
#include <gtest/gtest.h>

namespace {

class MovieObject_Test : public TQMovieObjectBase {
public:
    std::string MovieName() const override { return "MOVIE_TEST"; }
    // A movie waits for this flag before it starts to play; the tests raise it by hand to choose
    // the moment.
    void ready() { _isInitEnd = true; }
};

class MovieObject_Other : public MovieObject_Test {};

using Manager = Tested<TQUIContentManager>;

struct MovieObjects : testing::Test {
    Started client;
    Logged log;
    TestTemplates templates;

    MovieObjects() {
        client.world.root().add<engine::Pointer>();
        // This pointer belongs to the class and outlives the fixture, so it is set anew for each
        // test.
        Manager::templates = &templates;
        templates.add("VIEWER", "TQUIPageCommon_MovieViewer movieObject=@VIEWER+MovieObject_Test");
    }
};

} // namespace
COMPONENT(MovieObject_Test)

TEST_F(MovieObjects, StartWhenTheirPicturesHaveCome) {
    engine::Image image(8, 8);
    image.write(client.root + "/sheet.png");
    client.ship("textures/sheet.png", engine::files::read(client.root + "/sheet.png"));
    client.ship("textures/other.png", engine::files::read(client.root + "/sheet.png"));
    client.ship("movies/MOVIE_TEST.movie", R"(
picture Test/rep_1 sheet
clip _root 5
  show sheet Test/rep_1 0,0
  5 End
  5 stop)");
    auto movie = client.world.root().create("Movie")->add<MovieObject_Test>();
    std::string told;
    // Pictures can be exchanged from here on. The first call works. The others name a picture that
    // the movie doesn't have, a resource that isn't there, and one that is a movie, and leave one
    // message each.
    movie->OnInitMovieAsObservable().subscribe(movie, [&] {
        told += "init ";
        movie->switchTexture("Test/rep_1", "RES_ID_OTHER");
        movie->switchTexture("Test/rep_2", "RES_ID_OTHER");
        movie->switchTexture("Test/rep_1", "RES_ID_NOWHERE");
        movie->switchTexture("Test/rep_1", "RES_ID_MOVIE_TEST");
    });
    movie->OnPlayMovieAsObservable().subscribe(movie, [&] { told += "play "; });
    movie->OnMovieEventEnterFrameAsObservable().subscribe(
        movie, [&](engine::MovieClip* root) { told += std::to_string(root->currentFrame()); });
    movie->OnEndEventAsObservable().subscribe(movie, [&] { told += " end"; });
    // The client isn't open yet, so these steps show that init comes without the pictures and play
    // doesn't.
    client.world.step(0.1);
    movie->ready();
    client.world.step(0.1);
    EXPECT_EQ(told, "init ") << "the pictures wait for the end of the start-up";
    client.open();
    ASSERT_TRUE(client.stepUntil([&] { return told.ends_with("end"); }));
    EXPECT_EQ(told, "init play 01234 end");
    EXPECT_EQ(log.count("RES_ID_NOWHERE"), 1);
    EXPECT_EQ(log.count("置換可能な形式ではありません 置換元Name=Test/rep_1"), 1);
    EXPECT_EQ(log.count("画像置換できません srcName=Test/rep_2\nキャッシュファイル一覧:\nTest/rep_1\n"), 1);
}

TEST_F(MovieObjects, PlaySoundsAndParticlesOnTheirFrames) {
    client.system->object()->add<TQAudioManager>();
    // The sounds loop, so none falls silent by itself while the frames are counted.
    for (std::string id : {"SE_WIND", "SE_BELL", "SE_SONG", "SE_LEFT_OUT"}) {
        client.ship(id + ".tpl", id + "\n  + AudioSource loops=true\n  + TQAudioPlayer\n");
        client.ship(id + "_SOUNDDATA.ogg", engine::files::read(SOURCE_DIR "/content/sounds/ogg/SE_UI_WINDOW.ogg"));
    }
    client.ship("movies/MOVIE_TEST.movie", R"(
rate 1
clip _root 6
  2 SE_WIND
  3 Spark_START
  4 SE_WIND_END
  4 SE_SONG
  5 Spark_END
  6 End
  6 stop)");
    client.open();
    // SE_LEFT_OUT is listed but no frame names it, so it is never heard. SE_BELL isn't listed; it
    // is added below for frame 4 counted from 0, which is frame 5 of the script.
    auto movie =
        engine::Template(
            "Movie\n  + MovieObject_Test _particleList=@Spark _soundList=SE_WIND,SE_SONG,SE_LEFT_OUT\n  Spark", "movie")
            .make(client.world.root())
            ->get<MovieObject_Test>();
    movie->AddFrameSound(4, "RES_ID_SE_BELL");
    movie->ready();
    ASSERT_TRUE(client.stepUntil([&] { return movie->IsInitialEnd(); }));
    std::string seen;
    for (int frame = 1; frame <= 6; ++frame) {
        client.stepUntil([] { return false; }, 10); // for the sounds to load
        seen += std::to_string(frame);
        for (auto name : {"SE_WIND", "SE_BELL", "SE_SONG", "SE_LEFT_OUT", "Spark"})
            if (auto there = client.world.find(name); there && there->active()) seen += std::string(" ") + name;
        seen += "; ";
        // At rate 1 a frame lasts one second, and the ten steps above and these 2/3 have to add up
        // to it.
        client.world.step(2. / 3);
    }
    EXPECT_EQ(seen, "1; 2 SE_WIND; 3 SE_WIND Spark; 4 SE_SONG Spark; 5 SE_BELL SE_SONG; 6 SE_BELL SE_SONG; ");
}

TEST_F(MovieObjects, ThatAreBrokenOrLackAPictureStartAndEnd) {
    // The resource has to be there when the client opens; the loop then writes the text of each
    // turn over it.
    client.ship("MOVIE_TEST.movie", "");
    client.open();
    for (auto text : {"clip _root five", "picture sky nowhere\nclip _root 3\n  show sky sky 0,0"}) {
        engine::files::write(client.root + "/content/resources/MOVIE_TEST.movie", text);
        log.lines.clear();
        auto movie = client.world.root().create("Movie")->add<MovieObject_Test>();
        std::string told;
        movie->OnPlayMovieAsObservable().subscribe(movie, [&] { told += "play "; });
        // Neither script names TouchWait or End. A movie that can't be played still tells both, so
        // whoever waits for them goes on.
        movie->event("TouchWait").subscribe(movie, [&] { told += "wait "; });
        movie->OnEndEventAsObservable().subscribe(movie, [&] { told += "end"; });
        movie->ready();
        client.stepUntil([&] { return told.ends_with("end"); });
        EXPECT_EQ(told, "play wait end") << text;
        EXPECT_GE(log.count(text[0] == 'c' ? "MOVIE_TEST.movie:1" : "ロードに失敗しました RES_ID=RES_ID_NOWHERE"), 1)
            << text;
        movie->object()->destroy(), client.world.step(0); // and with it what it has loaded
    }
}

TEST_F(MovieObjects, HearOneTouchInFiveFrames) {
    TestScreen screen;
    client.open();
    auto movie = screen.world.root().create("Movie")->add<MovieObject_Test>();
    int begun = 0, ended = 0;
    movie->OnTouchStartAsObservable().subscribe(movie, [&] { ++begun; });
    movie->OnTouchEndAsObservable().subscribe(movie, [&] { ++ended; });
    movie->ready();
    // The movie lives in the screen's world and the client steps its own, so the condition has to
    // step the screen.
    ASSERT_TRUE(client.stepUntil([&] { return screen.frames(1), movie->IsInitialEnd(); }));
    screen.pointer.press({}), screen.frames(10);
    EXPECT_EQ(std::pair(begun, ended), std::pair(1, 0));
    screen.pointer.release(), screen.frames(10);
    // A touch is heard at most once in five frames: the five taps last ten frames and add two or
    // three to the one before.
    for (int i = 0; i < 5; ++i) screen.tap({});
    screen.frames(10);
    for (int heard : {begun, ended}) EXPECT_TRUE(heard == 3 || heard == 4) << heard << ": five taps in ten frames";
}

TEST_F(MovieObjects, AViewerWhoseMovieIsMissingComesAndGoes) {
    client.open();
    auto pages = client.world.root().create("place")->add<Manager>();
    auto sender = std::make_shared<TQUIPageCommon_MovieViewer::Sender>();
    bool shown = false;
    sender->_onMovieViewerInitEnd = [&](TQUIPageCommon_MovieViewer& page) {
        // The viewer holds a MovieObject_Test, and asking for another type throws instead of
        // giving null.
        EXPECT_THROW(page.GetLFWObject<MovieObject_Other>(), std::runtime_error);
        // After this call the viewer closes by itself, though its movie couldn't be loaded.
        page.GetLFWObject<MovieObject_Test>()->ready();
        page._isReverse = true;
        EXPECT_EQ(page.object()->scale().x, -1);
        shown = true;
    };
    ASSERT_TRUE(pages->PageOpen("VIEWER", {.sender = sender}));
    EXPECT_TRUE(client.stepUntil([&] { return sender->IsEnded(); }));
    EXPECT_TRUE(shown);
    EXPECT_EQ(sender->End(), TQUIContentBase::SenderBase::END::CLOSED);
    EXPECT_GE(log.count("RES_ID_MOVIE_TEST"), 1);
}

// build/shots/title-1.png shows how the title begins, goes on, and ends.
TEST(ShippedMovies, TheTitlePlaysEachOfItsPatterns) {
    TestScreen screen(ContactSheet::width, ContactSheet::height);
    ContactSheet sheet("title");
    Logged log;
    auto movie = screen.make("Page\n  + UIPanel\n  movie pos=-320,568,0\n    + MoviePlayer movie=MOVIE_TITLE")
                     ->below<engine::MoviePlayer>();
    int ends = 0;
    movie->event("End").subscribe(movie, [&] { ++ends; });
    screen.frames(1);
    for (std::string pattern : {"0", "1"}) {
        movie->clip("_root").playFrom("title_" + pattern);
        // Four times 20 frames and then 90 give the pattern time to reach its stop, so the last
        // shot shows it at rest.
        for (int i = 0; i < 5; ++i) screen.frames(i == 4 ? 90 : 20), sheet.add(screen.shot());
        EXPECT_FALSE(movie->clip("_root").playing()) << "it waits for the player";
        // Each pattern leaves through a label of its own and tells End once.
        movie->clip("_root").playFrom("LoadFin_" + pattern);
        for (int i = 0; i < 3; ++i) screen.frames(12), sheet.add(screen.shot());
        screen.frames(20);
        EXPECT_EQ(ends, pattern == "0" ? 1 : 2);
    }
    EXPECT_TRUE(movie->replace("movie_Title/movie_Title_rep_1", engine::assets::texture("back-home")));
    EXPECT_EQ(log.lines, std::vector<std::string>());
}

// build/shots/lanterns-1.png shows clips in a clip: the left one is stopped, and then all get another picture.
TEST(ShippedMovies, ClipsInAClipShowThePictureThatReplacesTheirs) {
    TestScreen screen(ContactSheet::width, ContactSheet::height);
    ContactSheet sheet("lanterns");
    auto movie = screen.make("Page\n  + UIPanel\n  movie scale=2.4,2.4,1\n    + MoviePlayer movie=lanterns")
                     ->below<engine::MoviePlayer>();
    for (int i = 0; i < 4; ++i) sheet.add(screen.shot(0.25));
    movie->clip("_root.left").stopAt(1), movie->clip("_root.right").stopAt(1), movie->clip("_root.middle").stopAt(1);
    // The pixels are copied, as the next shot draws a new picture. A quarter of a second later
    // nothing may have moved, so the change after replace() comes from the new picture alone.
    const auto before = screen.shot(0.25).pixels;
    EXPECT_TRUE(screen.shot(0.25).pixels == before);
    EXPECT_TRUE(movie->replace("lamp", engine::assets::atlas("TexCommonUIAtlas"), "lock"));
    EXPECT_FALSE(screen.shot().pixels == before);
    // The left clip stays stopped, so the sheet shows a still one beside two that play.
    movie->clip("_root.right").play(), movie->clip("_root.middle").play();
    for (int i = 0; i < 4; ++i) sheet.add(screen.shot(0.25));
}

TEST_F(MovieObjects, TheOpeningTaleWaitsWhereItSaysSo) {
    // End stands at frame 6, before the label skip_1 at 30. A tap that jumped to the label would
    // pass it by, so hearing End within 20 steps shows that the movie went on from frame 3.
    client.ship("movies/MOVIE_TUTORIAL.movie", R"(
clip _root 40
  3 TouchWait
  3 stop
  6 End
  30 label skip_1)");
    client.open();
    auto& tale =
        *engine::Template("Tale\n  + MovieObject_Tutorial", "tale").make(client.world.root())->get<TQMovieObjectBase>();
    bool hasPassed = false;
    tale.OnEndEventAsObservable().subscribe(&tale, [&] { hasPassed = true; });
    // Without a touch the movie stays at its stop on frame 3 for all 60 steps.
    EXPECT_FALSE(client.stepUntil([&] { return hasPassed; }, 60));
    auto& finger = *client.world.root().get<engine::Pointer>();
    finger.press({});
    // The step between press and release lets the movie see the finger down.
    client.world.step(0.1);
    finger.release();
    EXPECT_TRUE(client.stepUntil([&] { return hasPassed; }, 20)) << "the tap goes on from there, and skips nothing";
}
