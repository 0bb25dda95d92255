#include "engine/ui/event_listener.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_bar.hpp"
#include "engine/ui/table.hpp"
#include "support/screen.hpp"
#include <gtest/gtest.h>

// What places other widgets, and which of them a touch finds. Boxes of plain colours tell where each is seen.

using namespace engine;

namespace {

constexpr unsigned red = 0xff0000, green = 0x00ff00, blue = 0x0000ff, dark = 0;

struct Layout : testing::Test {
    TestScreen screen;
    /// The name of the object that a tap there clicks.
    std::string tap(Vec2 at) {
        std::string clicked;
        Scope listening(&screen.pointer);
        for (auto listener : screen.world.root().all<UIEventListener>())
            listener->click.subscribe(&listening, [&, listener] { clicked = listener->name(); });
        screen.tap(at);
        return clicked;
    }
    unsigned seen(float x, float y) { return screen.shot(), screen.at(x, y); }
};

} // namespace

TEST_F(Layout, ATableMakesRoomForARowThatATouchOpens) {
    auto page = screen.make(R"(Page
  + UIPanel
  + UITable columns=2 padding=5,10 sorted=true
  c
    + UISprite atlas=pages sprite=white size=100,50 color=#0000ff
    + UIEventListener
  b
    + UISprite atlas=pages sprite=white size=40,20 color=#00ff00 pivot=0,0
  a
    + UISprite atlas=pages sprite=white size=200,80 color=#ff0000
    + UIEventListener
    more pos=0,-90,0 active=false
      + UISprite atlas=pages sprite=white size=200,100 color=#ff0000
)");
    auto table = page->get<UITable>();
    int placed = 0;
    table->repositioned.subscribe(page, [&] { ++placed; });
    page->find("a")->get<UIEventListener>()->click.subscribe(
        page, [&] { page->find("more")->setActive(true), table->repositionLater(), table->repositionLater(); });

    EXPECT_EQ(seen(6, -11), red) << "by their names, from the upper left";
    EXPECT_EQ(seen(209, -20), dark);
    EXPECT_EQ(seen(216, -29), green) << "a column is as wide as its widest";
    EXPECT_EQ(tap({50, -130}), "c") << "a row as high as its highest";

    EXPECT_EQ(tap({50, -50}), "a");
    EXPECT_EQ(seen(50, -189), red);
    EXPECT_EQ(seen(50, -200), dark);
    EXPECT_EQ(seen(50, -211), blue);
    EXPECT_EQ(tap({50, -230}), "c");
    EXPECT_EQ(placed, 2);
}

TEST_F(Layout, AGridClosesTheGapOfACellThatATouchRemoves) {
    auto page = screen.make("Page\n  + UIPanel\n  + UIGrid cell=100,100 perLine=2 pivot=0.5,1");
    for (std::string color : {"ff0000", "00ff00", "0000ff"}) {
        auto cell =
            Template(color + "\n  + UISprite atlas=pages sprite=white size=90,90 color=#" + color, "cell").make(*page);
        cell->add<UIEventListener>()->click.subscribe(page,
                                                      [=] { cell->destroy(), page->get<UIGrid>()->reposition(); });
    }
    EXPECT_EQ(seen(-50, -100), blue);
    screen.tap({-50, 0});
    EXPECT_EQ(seen(-50, 0), green);
    EXPECT_EQ(seen(50, 0), blue);
    EXPECT_EQ(seen(-50, -100), dark);
}

TEST_F(Layout, AListIsDraggedFromBesideItAndItsBarFollows) {
    auto page = screen.make(R"(Page
  + UIPanel
  beside pos=-200,0,0
    + UIWidget size=100,400
    + UIDragScrollView view=@list
  bar pos=200,0,0
    + UIWidget size=20,400
    + UIScrollBar foreground=@thumb fill=down
    thumb
      + UISprite atlas=pages sprite=white size=20,400 color=#0000ff
  list
    + UIPanel clipSize=200,400
    + UIScrollView verticalBar=@bar momentum=0
    first
      + UISprite atlas=pages sprite=white size=200,400 color=#ff0000
    second pos=0,-400,0
      + UISprite atlas=pages sprite=white size=200,400 color=#00ff00
)");
    auto bar = page->find("bar")->get<UIScrollBar>();
    std::vector<float> told;
    bar->changed.subscribe(page, [&] { told.push_back(bar->value()); });
    EXPECT_EQ(seen(0, -190), red);
    EXPECT_EQ(seen(200, 10), blue) << "half of the list is seen";
    EXPECT_EQ(seen(200, -10), dark);

    screen.drag({-200, -100}, {-200, 100}), screen.pointer.release(), screen.frames(2);
    EXPECT_EQ(seen(0, 10), red);
    EXPECT_EQ(seen(0, -10), green);
    EXPECT_EQ(seen(200, 110), dark);
    EXPECT_EQ(seen(200, -90), blue);

    screen.tap({200, -190});
    EXPECT_EQ(seen(0, 190), green);
    EXPECT_EQ(told, std::vector{1.f}) << "it tells only what the player did to the bar itself";
}

TEST_F(Layout, AListEndsAtTheSamePlaceWhateverTurnsInIt) {
    auto page = screen.make(R"(Page
  list
    + UIPanel clipSize=200,200
    + UIScrollView axes=horizontal
    cells
      + UISprite atlas=pages sprite=white size=600,200
    rays pos=-200,0,0
      + UISprite atlas=pages sprite=white size=200,200
)");
    auto list = page->find("list");
    for (float turn : {0, 30, 90}) {
        page->find("rays")->setRotation({0, 0, turn});
        screen.pointer.move({0, 0}), screen.pointer.scroll(9), screen.frames(90);
        EXPECT_NEAR(std::abs(list->position().x), 200, 1) << turn;
    }
}

TEST_F(Layout, PanelsAreTouchedInTheOrderInWhichTheyAreSeen) {
    auto page = screen.make(R"(Page
  red active=false
    + UIPanel
    + UISprite atlas=pages sprite=white size=100,100 color=#ff0000 depth=5
    + UIEventListener
  green
    + UIPanel
    + UISprite atlas=pages sprite=white size=100,100 color=#00ff00
    + UIEventListener
)");
    auto onTop = [&](const char* name, unsigned color, const char* why) {
        EXPECT_EQ(seen(0, 0), color) << why;
        EXPECT_EQ(tap({0, 0}), name) << why;
    };
    Object *first = page->find("red"), *second = page->find("green");
    screen.shot(), first->setActive(true);
    onTop("green", green, "the later in the tree, whichever was shown first and whatever the widgets' depths");
    first->setParent(*page);
    onTop("red", red, "it is the later now");
    second->setParent(*first);
    onTop("green", green, "a child lies on its parent");
    first->get<UIPanel>()->setDepth(1);
    onTop("red", red, "depth goes before the tree");
    second->setParent(*page), first->setScale({0, 0, 1});
    onTop("green", green, "what has shrunk to nothing takes no touch");
}

TEST_F(Layout, ATouchOnALabelFindsItsLink) {
    auto page = screen.make("Page pos=-100,50,0\n  + UIPanel\n  + UIEventListener\n"
                            "  + UILabel align=left fontSize=40 text=■[url=help][00ff00]■[-][/url]");
    std::string link;
    page->get<UIEventListener>()->click.subscribe(
        page, [&] { link += page->get<UILabel>()->linkAt(screen.pointer.position()) + ";"; });
    screen.tap({-80, 50}), screen.tap({-40, 50});
    EXPECT_EQ(link, ";help;");
    EXPECT_EQ(seen(-40, 50), green);
}
