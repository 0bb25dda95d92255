#include "core/ui/tq_ui_page_common_movie_viewer.hpp"
#include "engine/screen.hpp"
#include "engine/ui/pointer.hpp"
#include "library/sheet.hpp"
#include "library/started.hpp"
#include "logged.hpp"
#include "test_manager.hpp"
#include <gtest/gtest.h>

namespace {

class MovieObject_Test : public TQMovieObjectBase {
public:
    std::string MovieName() const override { return "MOVIE_TEST"; }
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
  2 Spark_START
  4 Spark_END
  5 End
  5 stop)");
    auto movie = client.world.root().create("Movie")->add<MovieObject_Test>();
    std::string told;
    movie->OnInitMovieAsObservable().subscribe(movie, [&] {
        told += "init ";
        movie->switchTexture("Test/rep_1", "RES_ID_OTHER");
        movie->switchTexture("Test/rep_2", "RES_ID_OTHER");
        movie->switchTexture("Test/rep_1", "RES_ID_NOWHERE");
    });
    movie->OnPlayMovieAsObservable().subscribe(movie, [&] { told += "play "; });
    movie->OnMovieEventEnterFrameAsObservable().subscribe(
        movie, [&](engine::MovieClip* root) { told += std::to_string(root->currentFrame()); });
    movie->OnEndEventAsObservable().subscribe(movie, [&] { told += " end"; });
    client.world.step(0.1);
    movie->ready();
    client.world.step(0.1);
    EXPECT_EQ(told, "init ") << "the pictures wait for the end of the start-up";
    client.open();
    ASSERT_TRUE(client.stepUntil([&] { return told.ends_with("end"); }));
    EXPECT_EQ(told, "init play 01234 end");
    EXPECT_EQ(log.count("RES_ID_NOWHERE"), 1);
    EXPECT_EQ(log.count("画像置換できません srcName=Test/rep_2\nキャッシュファイル一覧:\nTest/rep_1\n"), 1);
}

TEST_F(MovieObjects, AViewerWhoseMovieIsMissingComesAndGoes) {
    client.open();
    auto pages = client.world.root().create("place")->add<Manager>();
    auto sender = std::make_shared<TQUIPageCommon_MovieViewer::Sender>();
    bool shown = false;
    sender->_onMovieViewerInitEnd = [&](TQUIPageCommon_MovieViewer& page) {
        EXPECT_THROW(page.GetLFWObject<MovieObject_Other>(), std::runtime_error);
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
    TestScreen screen(Sheet::width, Sheet::height);
    Sheet sheet("title");
    Logged log;
    auto movie = screen.make("Page\n  + UIPanel\n  movie pos=-320,568,0\n    + MoviePlayer movie=MOVIE_TITLE")
                     ->below<engine::MoviePlayer>();
    int ends = 0;
    movie->event("End").subscribe(movie, [&] { ++ends; });
    screen.frames(1);
    for (std::string pattern : {"0", "1"}) {
        movie->clip("_root").playFrom("title_" + pattern);
        for (int i = 0; i < 5; ++i) screen.frames(i == 4 ? 90 : 20), sheet.add(screen.shot());
        EXPECT_FALSE(movie->clip("_root").playing()) << "it waits for the player";
        movie->clip("_root").playFrom("LoadFin_" + pattern);
        for (int i = 0; i < 3; ++i) screen.frames(12), sheet.add(screen.shot());
        screen.frames(20);
        EXPECT_EQ(ends, pattern == "0" ? 1 : 2);
    }
    EXPECT_TRUE(movie->replace("movie_Title/movie_Title_rep_1", engine::assets::texture("back-home")));
    EXPECT_EQ(log.lines, std::vector<std::string>());
}
