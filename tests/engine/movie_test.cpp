#include "engine/play/movie_player.hpp"
#include "engine/play/sprite_animation.hpp"
#include "support/screen.hpp"
#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr double frame = 1 / 30.;

/// A movie whose events are written down as they come.
struct Movies : testing::Test {
    std::string told, lives;
    TestScreen screen;
    MoviePlayer* player =
        screen.make("Page\n  + UIPanel\n  movie pos=-320,568,0\n    + MoviePlayer")->below<MoviePlayer>();

    void show(const char* text) { player->show(std::make_shared<Movie>(Movie::read(text, "test.movie"))); }
    void hear(std::initializer_list<std::string> events) {
        for (auto& name : events) player->event(name).subscribe(player, [this, name] { told += name + " "; });
    }
    std::string after(int frames) {
        told.clear();
        screen.frames(frames, frame);
        return told;
    }
};

} // namespace

TEST_F(Movies, ClipsPlayByThemselvesAndAsTheyAreTold) {
    hear({"Begin", "TouchWait", "End", "Blink"}); // before there is a movie
    show(R"(
clip eye 4
  1 label open
  3 Blink
  3 label shut
clip face 1
  show left eye 0,0
clip _root 10
  show face face 0,0
  1 Begin
  3 TouchWait
  3 stop
  6 label leave
  8 End
  9 play leave)");
    auto& root = player->clip("_root");
    EXPECT_EQ(root.currentFrame(), 0);
    EXPECT_EQ(root.frameOf("leave"), 6);
    EXPECT_LT(root.frameOf("arrive"), 0);
    EXPECT_EQ(after(1), "Begin ");
    EXPECT_EQ(after(5), "Blink TouchWait ") << "the root waits, its clips go on";
    EXPECT_EQ(root.currentFrame(), 2);

    auto& eye = player->clip("_root.face.left");
    eye.stopAt("shut");
    EXPECT_EQ(after(3), "Blink ");
    EXPECT_EQ(eye.currentFrame(), 2);

    root.play();
    EXPECT_EQ(after(1), "");
    EXPECT_EQ(root.currentFrame(), 3);
    root.playFrom("leave");
    EXPECT_EQ(after(4), "End ");
    EXPECT_EQ(after(4), "End ") << "it went on from the label";

    player->pause();
    EXPECT_EQ(after(5), "");
    player->resume();
    root.stopAt(99);
    after(1);
    EXPECT_EQ(root.currentFrame(), 9);
}

TEST_F(Movies, WhatIsMissingHoldsNobodyUp) {
    hear({"Start", "TouchWait", "End"});
    player->show(nullptr);
    EXPECT_EQ(after(3), "Start TouchWait End ") << "all at once, and only once";
    player->clip("_root.bag").playFrom("open");
    player->clip("_root").playFrom("win");
    EXPECT_EQ(after(3), "Start TouchWait End ");

    show("clip _root 5\n 2 Start\n 3 stop\n 4 label out\n 5 End");
    EXPECT_EQ(after(5), "Start TouchWait ") << "its end is still to come";
    player->clip("_root").playFrom("out");
    EXPECT_EQ(after(1), "");
    EXPECT_EQ(after(1), "End TouchWait ");
}

TEST_F(Movies, AnEventMayShowAnotherMovieOrDestroyThisOne) {
    hear({"Late"});
    player->event("Next").subscribe(player, [this] { show("clip _root 2\n 2 Bye"); });
    Handle<Object> page = player->object();
    player->event("Bye").subscribe(player, [page] { page->destroy(); });
    player->life("_root").postLoaded.subscribe(player, [this](MovieClip* c) { lives += std::to_string(c->frames()); });
    player->life("_root").unloaded.subscribe(player, [this] { lives += "-"; });
    show("clip _root 3\n 1 Next\n 1 Late");
    after(4);
    EXPECT_FALSE(page);
    EXPECT_EQ(told, "");
    EXPECT_EQ(lives, "3-2-");
}

TEST_F(Movies, ShowsWhereItsPicturesAreAndWhatReplacesThem) {
    auto paper = [](std::uint8_t red, std::uint8_t green) {
        Image image(40, 20);
        for (std::size_t i = 0; i < image.pixels.size(); i += 4)
            image.pixels[i] = red, image.pixels[i + 1] = green, image.pixels[i + 3] = 255;
        return image;
    };
    paper(255, 0).write(BUILD_DIR "/red-paper.png");
    show(R"(
picture paper red-paper
clip sheet 10
  show paper paper 100,0
clip _root 11
  show sheet sheet 100,100
  sheet position 1:100,100 11:100,300
  sheet rotation 1:0 10:0 11:90
  11 stop)");
    screen.shot(frame);
    EXPECT_EQ(screen.at(-320 + 200, 568 - 100), 0xff0000u);
    screen.shot(frame * 5);
    EXPECT_EQ(screen.at(-320 + 200, 568 - 200), 0xff0000u) << "half-way";
    EXPECT_EQ(screen.at(-320 + 200, 568 - 100), 0u);

    EXPECT_TRUE(player->replace("paper", std::make_shared<Texture>(paper(0, 255))));
    EXPECT_FALSE(player->replace("glass", std::make_shared<Texture>(paper(0, 255))));
    screen.shot(1);
    EXPECT_EQ(screen.at(-320 + 100, 568 - 400), 0x00ff00u) << "turned clockwise";
    EXPECT_EQ(screen.at(-320 + 100, 568 - 408), 0x00ff00u) << "as large as what it replaces";
    EXPECT_EQ(screen.at(-320 + 100, 568 - 413), 0u);
}

TEST_F(Movies, AFigureGoesWhenItsEndSaysSo) {
    Handle<SpriteAnimation> figure = player->object()->add<SpriteAnimation>();
    figure->setMotions({{"wave", 4, 6, 1000}});
    figure->setOnEnd([] { return false; });
    figure->play(figure->indexOf("wave"));
    after(3);
    EXPECT_TRUE(figure) << "what plays for good has no end";
    figure->play(figure->indexOf("wave"), 1);
    after(1);
    EXPECT_FALSE(figure);
}

TEST(Movie, NamesTheLineThatItCantRead) {
    struct {
        const char *text, *what;
    } faults[] = {
        {"rate 30", "x.movie: has no clip _root"},
        {"clip _root\n show a _root", "x.movie:2: can't read 'show a _root'"},
        {"clip a\n show b b\nclip b\n show a a", "x.movie:3: can't read 'clip b'"},
        {"clip _root 5\n 6 End", "x.movie:2: can't read '6 End'"},
        {"clip _root 5\n lamp alpha 1:0", "x.movie:2: can't read 'lamp alpha 1:0'"},
    };
    for (auto& f : faults) try {
            Movie::read(f.text, "x.movie");
            ADD_FAILURE() << f.text;
        } catch (const std::runtime_error& e) {
            EXPECT_STREQ(e.what(), f.what);
        }
}
