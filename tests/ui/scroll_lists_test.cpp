/*
 * Checks scrolling lists, from the bare cell pool up to whole templates on a test screen, by
 * comparing which item stands at which place. ScrollCellGenerator shows a long list through a few
 * cells and gives a cell that has left the view to an item that enters; ScrollCellAnimator takes
 * over such a generator and moves its cells in and out. The ScrollLists tests set the root's
 * position themselves and step the world, while those of ScrollTemplate drag a pointer and let
 * frames pass before they look.
 */
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_view.hpp"
#include "support/screen.hpp"
#include "ui/lists/scroll_cell_animator.hpp"
#include "ui/lists/ui_scroll_page_root.hpp"
#include "ui/lists/ui_template_scroll_grid_base.hpp"
#include "ui/lists/ui_template_scroll_view_generator.hpp"
#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Quest {
    int number = 0;
};

// Keeps the very pointer it was given, so GetValue tells which item the pool has put into this
// cell. The label is optional: a template without one still keeps its quest.
class QuestCell : public Component, public IScrollableCell {
public:
    void SetValue(const ScrollItem& item) override {
        _quest = item.as<Quest>();
        if (auto label = object()->below<UILabel>()) label->setText(std::to_string(_quest->number) + "番目の勝負");
    }
    ScrollItem GetValue() const override { return _quest; }
    Object* GetTransform() override { return object(); }

private:
    std::shared_ptr<Quest> _quest;
};

// Numbers each quest by its index, so the number read from a cell is also its place in the list.
List<Quest> quests(int count) {
    List<Quest> all;
    for (int i = 0; i < count; ++i) all.add().number = i;
    return all;
}

} // namespace
// Templates ask for the component by this name, as in "+ QuestCell".
COMPONENT(QuestCell)

namespace {

struct ScrollLists : testing::Test {
    World world;
    Object& root = *world.root().create("root");
    Template cell{"Cell\n  + QuestCell\n", "cell"};

    /// "number@x,y" of each cell, in the pool's order.
    static std::string seen(const ScrollCellGenerator& list) {
        // Positions are relative to the root, so scrolling alone changes none of them; a cell
        // reads differently only when it has been given another item or place.
        std::string all;
        for (auto c : list.CellList()) {
            Vec3 at = c->GetTransform()->position();
            all += std::to_string(c->GetValue().as<Quest>()->number) + "@" + std::to_string(int(at.x)) + "," +
                   std::to_string(int(at.y)) + " ";
        }
        return all;
    }
    void scrollTo(float y) {
        // Moving the root up by y brings row y / 100 to the top. The step is needed because the
        // list follows the root only as the world runs.
        root.setPosition({0, y, 0});
        world.step(0.1);
    }
};

} // namespace

TEST_F(ScrollLists, CellsThatLeaveShowWhatEnters) {
    auto items = quests(10);
    // With three columns, item i stands in column i % 3 and row i / 3: item 4 lies at 100,-100.
    ScrollCellGenerator list(6, cell.root(), items, root, {.cellScale = {100, 100}, .columnLimit = 3});
    EXPECT_EQ(seen(list), "0@0,0 1@100,0 2@200,0 3@0,-100 4@100,-100 5@200,-100 ");
    auto bounds = root.find("widget");
    // Ten items in columns of three need four rows, hence 300 by 400. The cells' middles run from
    // 0 to 200 and from 0 to -300, which puts the centre at 100,-150.
    EXPECT_EQ(bounds->get<UIWidget>()->size(), (Vec2{300, 400}));
    EXPECT_EQ(bounds->position(), (Vec3{100, -150, 0}));
    scrollTo(99);
    // At 99 row 0 is still partly in view, so its cells must not be reused yet.
    EXPECT_TRUE(seen(list).starts_with("0@0,0 "));
    scrollTo(100);
    // Items 6 to 8 take the three cells of row 0 where those stand in the pool, so the pool's
    // order is no longer that of the items.
    EXPECT_EQ(seen(list), "6@0,-200 7@100,-200 8@200,-200 3@0,-100 4@100,-100 5@200,-100 ");
    scrollTo(300);
    // Row 3 holds item 9 alone. It takes the first free cell, and cells that no item needs keep
    // what they showed.
    EXPECT_EQ(seen(list), "9@0,-300 7@100,-200 8@200,-200 3@0,-100 4@100,-100 5@200,-100 ")
        << "the rest stay as they are";
    scrollTo(-50);
    // A position before the start counts as the start, so no negative row is asked for.
    EXPECT_EQ(seen(list), "0@0,0 1@100,0 2@200,0 3@0,-100 4@100,-100 5@200,-100 ");

    auto other = std::make_shared<Quest>(Quest{77});
    // The change reaches both the list the caller holds and the cell on show, with no step in
    // between. An index equal to the item count already throws.
    list.UpdateData(other, 1);
    EXPECT_EQ(items[1], other);
    EXPECT_NE(seen(list).find("77@100,0"), std::string::npos);
    EXPECT_THROW(list.UpdateData(other, 10), std::out_of_range);
    list.Dispose();
    EXPECT_TRUE(root.children().empty());
}

TEST_F(ScrollLists, AnItemThatStandsTwiceTakesOneCell) {
    auto items = quests(4);
    // Both places now hold the same pointer, not two equal quests.
    items[3] = items[2];
    ScrollCellGenerator list(2, cell.root(), items, root, {.cellScale = {100, 100}});
    scrollTo(200);
    // Items 2 and 3 are due, but they are one object. The first of its places gets the cell, and
    // the other cell stays with item 1 instead of showing the quest again.
    EXPECT_EQ(seen(list), "2@0,-200 1@0,-100 ");
}

TEST_F(ScrollLists, CellsComeInOneAfterAnotherAndTakeTheListWithThem) {
    std::string told;
    auto motion = [&](const char* what) {
        return [&told, what](IScrollableCell& c) {
            // The deferred part runs when the animator starts this cell's motion, so the text
            // records the order of starting and not that of building the motions.
            return defer([&told, what, &c] {
                told += what + std::to_string(c.GetValue().as<Quest>()->number) + " ";
                return after(0.2);
            });
        };
    };
    // Cells enter by rising number and leave by rising negated number, so the last item goes out
    // first.
    ScrollCellAnimator animator(
        std::make_unique<ScrollCellGenerator>(3, cell.root(), quests(3), root,
                                              ScrollCellGenerator::Layout{.cellScale = {100, 100}}),
        {}, [](IScrollableCell& c) { return float(c.GetValue().as<Quest>()->number); },
        [](IScrollableCell& c) { return float(-c.GetValue().as<Quest>()->number); }, motion("in"), motion("out"),
        [&] { told += "opened "; }, [&] { told += "closed "; }, 0.1f);
    animator.Open();
    // Eight steps make 0.4 seconds: all three motions have begun, yet "opened" must wait until the
    // last one has ended.
    for (int i = 0; i < 8; ++i) world.step(0.05);
    EXPECT_EQ(told, "in0 in1 in2 ");
    for (int i = 0; i < 4; ++i) world.step(0.05);
    EXPECT_EQ(animator.State(), ScrollCellAnimator::STATE::IDLE);
    animator.Close();
    for (int i = 0; i < 12; ++i) world.step(0.05);
    EXPECT_EQ(told, "in0 in1 in2 opened out2 out1 out0 closed ");
    EXPECT_TRUE(root.children().empty());
    EXPECT_FALSE(animator.Generator());
}

TEST_F(ScrollLists, WhoHearsOfTheEndMayDestroyTheAnimatorAndWhatIsClosedStaysSo) {
    // Declared before it is made because the closing callback resets it. The animator must
    // therefore not use its own members once that callback has run.
    std::unique_ptr<ScrollCellAnimator> animator;
    int opened = 0;
    auto order = [](IScrollableCell&) { return 0.f; };
    auto motion = [](IScrollableCell&) { return after(0.1); };
    animator = std::make_unique<ScrollCellAnimator>(
        std::make_unique<ScrollCellGenerator>(2, cell.root(), quests(2), root,
                                              ScrollCellGenerator::Layout{.cellScale = {100, 100}}),
        nullptr, order, order, [&](IScrollableCell& c) { return ++opened, motion(c); }, motion, nullptr,
        [&] { animator.reset(); });
    // Closing begins before any opening. The Open that follows must start no motion, which the
    // count of zero shows.
    animator->Close(), animator->Open();
    for (int i = 0; i < 10; ++i) world.step(0.05);
    EXPECT_FALSE(animator);
    EXPECT_EQ(opened, 0);
}

TEST_F(ScrollLists, APageSlidesIntoViewAndTheOthersHide) {
    Object* book = Template(R"(
Book
  + UIScrollPageRoot scrollTarget=@strip scrollObjectList=@a,@b,@c tweenTime=0.4 easeType=linear
  strip
    a
    b pos=600,0,0
    c pos=1200,0,0
)",
                            "book")
                       .make(root);
    auto pages = book->get<UIScrollPageRoot>();
    // Steps 0.1 seconds a frame, then gives the strip's rounded x and the names of the pages that
    // are active.
    auto after = [&](int frames) {
        while (frames--) world.step(0.1);
        std::string seen = std::to_string(std::lround(book->find("strip")->position().x)) + " ";
        for (auto& page : book->find("strip")->children()) seen += page->active() ? page->name : "";
        return seen;
    };
    EXPECT_EQ(after(7), "0 a");
    // Indexes are clamped to the pages there are: 9 becomes 2 here, and -3 becomes 0 below.
    pages->DisplayPageIndex(9);
    EXPECT_EQ(pages->DisplayPageIndex(), 2);
    // While the strip is moving all pages are active; the others are hidden only at the end of the
    // slide.
    EXPECT_EQ(after(1), "-600 abc");
    pages->DisplayPageIndex(1); // on the way: the first slide hides nothing any more
    EXPECT_EQ(after(7), "-600 b");
    pages->DisplayPageIndex(-3);
    EXPECT_EQ(after(7), "0 a");
}

TEST(ScrollTemplate, BeginsWithTheFirstItemWhicheverWayItGrows) {
    const Template cell("Cell\n  + QuestCell\n  + UIWidget size=100,100\n", "cell");
    const struct {
        const char* fields;
        Vec2 first, drag;
    } cases[] = {{"_mainPivot=leftOrBottom", {0, -140}, {0, -200}},
                 {"_arrangement=horizontal", {140, 0}, {200, 0}},
                 {"_arrangement=horizontal _mainPivot=leftOrBottom _colmnLimit=0", {-140, 0}, {-200, 0}}};
    for (auto& [fields, first, drag] : cases) {
        TestScreen screen;
        auto list = screen
                        .make(std::string("Page\n + UIPanel\n list\n  + UIWidget size=400,400\n") +
                              "  + UITemplate_ScrollViewGenerator _momentumAmount=0 " + fields)
                        ->below<UITemplate_ScrollViewGenerator>();
        list->SetUp(cell, quests(20));
        // Gives -1,-1 for an item that no cell shows.
        auto placeOf = [&](int number) {
            for (auto c : list->ScrollCellGenerator()->CellList())
                if (Vec3 at = c->GetTransform()->worldPosition(); c->GetValue().as<Quest>()->number == number)
                    return Vec2{std::round(at.x), std::round(at.y)};
            return Vec2{-1, -1};
        };
        screen.frames(2);
        // Half of the 400 wide view less half a cell is 150; the first item stands 10 further in,
        // at 140, on the side where the list begins.
        EXPECT_EQ(placeOf(0), first) << fields;
        screen.drag({}, drag), screen.pointer.release(), screen.frames(2);
        // A drag of 200 is two cells of 100, so item 2 must rest exactly where item 0 was. Without
        // momentum nothing carries the list further.
        EXPECT_EQ(placeOf(2), first) << fields;
        EXPECT_NE(placeOf(5), (Vec2{-1, -1})) << fields;
    }
}

TEST(ScrollTemplate, AGridRestsWithACardInTheMiddle) {
    TestScreen screen;
    auto grid = screen
                    .make(R"(
Page
  + UIPanel
  cards
    + UIWidget size=600,300
    + UITemplate_ScrollGridBase _movement=horizontal _clipMode=soft _gridSize=500,300 _scrollPivot=0,0.5 _isCenterOn=true _centerOn_NextPageThreshold=60
)")
                    ->below<UITemplate_ScrollGridBase>();
    auto cards = grid->Setup(Template("Card\n  + UIWidget size=480,280\n", "card"), 4);
    ASSERT_EQ(cards.size(), 4u);
    auto centring = grid->object()->below<UICenterOnChild>();
    // Waits for the grid to settle, then gives the index of the centred card. An object that is
    // none of the cards would give 4.
    auto rests = [&] {
        screen.frames(40);
        EXPECT_NEAR(centring->centeredObject()->worldPosition().x, 0, 0.01);
        return std::ranges::find(cards, Handle(centring->centeredObject())) - cards.begin();
    };
    // The pointer stays down for ten frames after its move, so it is at rest when it lets go.
    auto push = [&](float way) { screen.drag({}, {way, 0}), screen.frames(10), screen.pointer.release(); };
    EXPECT_EQ(rests(), 0);
    // The threshold is 60: a push of 40 falls back to the same card, and one of 90 goes on to the
    // next, though that is far less than half of the 500 wide step.
    push(-40);
    EXPECT_EQ(rests(), 0);
    push(-90);
    EXPECT_EQ(rests(), 1);
    centring->centerOn(cards[3].get(), true);
    EXPECT_EQ(rests(), 3);
    grid->ResetPosition();
    EXPECT_EQ(rests(), 0);
}

TEST(ScrollTemplate, FillsItsWidgetAndScrollsThroughAllItems) {
    TestScreen screen;
    Object* page = screen.make(R"(
Page
  + UIPanel depth=3
  sheet
    + UISprite atlas=CommonUIAtlas sprite=panel-plain size=640,440
  list
    + UIWidget size=600,400
    + UITemplate_ScrollViewGenerator _cellSize=560,100
)");
    Template cell(R"(
QuestCell
  + QuestCell
  + UISprite atlas=CommonUIAtlas sprite=CommonUI_btn_04 size=540,92
  + UIButton
  label pos=0,6,0
    + UILabel fontSize=25 outlineWidth=5
)",
                  "cell");
    SpritePair bar{assets::atlas("CommonUIAtlas"), "scroll-thumb"}, track{bar.Atlas, "scroll-track"};
    auto list = page->find("list")->get<UITemplate_ScrollViewGenerator>();
    list->SetUp(cell, quests(50), &bar, &track);
    // Four rows of 100 fill the height of 400, and a fifth cell covers the row that is partly in
    // view while scrolling.
    EXPECT_EQ(list->ScrollCellGenerator()->CellList().size(), 5u);
    EXPECT_EQ(list->ScrollViewObject()->position(), (Vec3{0, 140, 0}));
    // One above the page's own panel, whose depth is 3.
    EXPECT_EQ(list->ScrollViewObject()->get<UIPanel>()->depth(), 4);
    screen.frames(2);
    EXPECT_EQ(list->ScrollViewObject()->position(), (Vec3{0, 140, 0}));
    screen.shot(), screen.keep("scroll-list");
    // Even at 190 a drag, thirty of them make 5700, more than the whole way of 4620. The frames
    // after the loop let the list come to rest at its end.
    for (int i = 0; i < 30; ++i) screen.drag({0, -150}, {0, 190}, 3), screen.pointer.release(), screen.frames(3);
    screen.frames(60);
    screen.shot(), screen.keep("scroll-list-end");
    std::vector<int> shown;
    for (auto c : list->ScrollCellGenerator()->CellList()) shown.push_back(c->GetValue().as<Quest>()->number);
    // Cells are reused out of order, so the numbers are sorted before comparing.
    std::ranges::sort(shown);
    EXPECT_EQ(shown, (std::vector{45, 46, 47, 48, 49}));
    // Of 50 rows 46 lie beyond the four in view. At 4760 the last item, 4900 down the list, stands
    // at -140, mirroring the first item's 140 at the start.
    EXPECT_NEAR(list->ScrollViewObject()->position().y, 140 + 46 * 100 + 20, 0.01);
    // A second SetUp replaces the first list, and the pool is no larger than the two items need.
    list->SetUp(cell, quests(2));
    screen.frames(2);
    EXPECT_EQ(list->ScrollCellGenerator()->CellList().size(), 2u);
}
