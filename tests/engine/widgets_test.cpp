#include "engine/ui/button.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/drag_drop_item.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/popup_list.hpp"
#include "engine/ui/readable.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/slider.hpp"
#include "engine/ui/toggle.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/ui/wrap_content.hpp"
#include "support/screen.hpp"
#include <gtest/gtest.h>

using namespace engine;

namespace {

/// The class of the page in pages/kit.tpl, which names what it is to hear.
class KitPage : public Component, public UIReadable {
public:
    static void describe(Describe<KitPage> d) {
        d.operation("OnClickOk", &KitPage::OnClickOk).operation("OnToggle", &KitPage::OnToggle);
        d.operation("OnCentered", &KitPage::OnCentered);
    }
    void OnClickOk() { told += "ok "; }
    void OnToggle() { told += UIToggle::current()->value() ? "on " : "off "; }
    void OnCentered() { told += UIEvent<UICenterOnChild>::teller()->centeredObject()->name + " "; }
    double readFrom() const override { return comes; }
    std::string told;
    double comes = 0;
};

class TestItem : public UIDragDropItem {
public:
    std::string told;

protected:
    void onDragDropRelease(Object* surface) override { told = surface ? surface->name : "nothing"; }
};

} // namespace
COMPONENT(KitPage)
COMPONENT(TestItem)

namespace {

struct Kit : testing::Test {
    TestScreen screen;
    Object* page = screen.load("kit").page();
    Pointer& pointer = screen.pointer;

    Kit() {
        auto grid = page->find("rows")->get<UIGrid>();
        for (int i = 1; i <= 20; ++i) {
            Template row("Row" + std::to_string(i) + R"(
  + UISprite atlas=CommonUIAtlas sprite=CommonUI_btn_04 size=470,68
  + UIButton
  label pos=0,4,0
    + UILabel text=")" + std::to_string(i) +
                             "回目の勝負\" fontSize=23 outlineWidth=5\n",
                         "row");
            row.make(*grid->object());
        }
        screen.frames(2);
        heard();
    }
    template <class W> W* find(const char* name) { return page->find(name)->get<W>(); }
    /// What the page was told since the last time.
    std::string heard() { return std::exchange(page->get<KitPage>()->told, {}); }
    Vec2 at(const char* name) {
        Vec3 p = Affine::ofTree(*page->find(name)).at;
        return {p.x, p.y};
    }
};

} // namespace

TEST_F(Kit, AButtonTellsWhomTheTemplateNamesAndWhoAsked) {
    screen.shot(), screen.keep("kit");
    auto ok = find<UIButton>("btOk"), no = find<UIButton>("btNo");
    EXPECT_FALSE(ok->clicked.empty());
    EXPECT_TRUE(no->clicked.empty());
    screen.tap(at("btOk"));
    EXPECT_EQ(heard(), "ok ");

    std::string told;
    no->clicked.subscribe(page, [&](Handle<UIButton> b) { told += b == UIButton::current() ? b->name() + " " : "?"; });
    screen.tap(at("btNo"));
    no->clicked.set(page, [&] { told += "alone "; });
    screen.tap(at("btNo"));
    no->setEnabled(false);
    screen.tap(at("btNo"));
    EXPECT_EQ(told, "btNo alone ");
}

TEST_F(Kit, WhoTapsOnHasntReadWhatHasComeUpThere) {
    const Vec2 ok = at("btOk");
    const struct {
        const char* who;
        std::vector<double> taps; ///< seconds after the page came; the first lies on what was there before
        int count;                ///< clicks that followed the first
    } cases[] = {
        {"taps twice", {-0.2, 0.1}, 0},
        {"taps on", {-0.3, 0.1, 0.5, 0.9, 1.3, 1.7, 2.1, 2.5, 2.9, 3.3}, 0},
        {"taps on slowly, not quite evenly", {-0.4, 0.3, 1, 1.8, 2.5}, 0},
        {"taps on, and then looks", {-0.3, 0.1, 0.5, 1.5, 1.7}, 2},
        {"reads quickly", {-0.4, 0.4}, 1},
        {"taps twice, reads, and taps twice", {-0.3, -0.1, 0.7, 0.9}, 3},
        {"has waited for a slow line, and taps again as the page comes", {-2, 0.2, 0.5}, 0},
        {"has waited for a slow line, and reads", {-2, 0.4, 0.6}, 2},
    };
    for (auto& he : cases) {
        screen.frames(300);
        double now = he.taps.front();
        double& comes = page->get<KitPage>()->comes = 0;
        for (double tap : he.taps) {
            for (; now < tap - 0.001; now += 0.05) {
                if (std::abs(now) < 0.001) comes = screen.world.frames.unscaledTime;
                screen.frames(1, 0.05);
            }
            pointer.press(ok), screen.frames(2, 0.05), pointer.release(), now += 0.1;
        }
        screen.frames(5);
        EXPECT_EQ(heard().size(), 3 + he.count * 3) << he.who;
    }
    page->get<KitPage>()->comes = screen.world.frames.unscaledTime;
    screen.tap(at("btNo")), screen.tap(ok);
    EXPECT_EQ(heard(), "ok ") << "he has gone there since";

    screen.frames(30), screen.tap(ok - Vec2{75, 0});
    EXPECT_EQ(heard(), "ok ");
    page->get<KitPage>()->comes = screen.world.frames.unscaledTime;
    screen.frames(12), screen.tap(ok + Vec2{75, 0});
    EXPECT_EQ(heard(), "") << "his finger wanders, and the button lies below it all the same";

    screen.frames(30);
    for (int taps = 0; taps < 3; ++taps) screen.frames(12), screen.tap(ok - Vec2{0, 60});
    page->get<KitPage>()->comes = screen.world.frames.unscaledTime;
    screen.frames(12), screen.tap(ok);
    EXPECT_EQ(heard(), "") << "it came from beside the button";

    screen.frames(30), pointer.press(ok), screen.frames(27), pointer.release(), screen.frames(1);
    EXPECT_EQ(heard(), "ok ");
    page->get<KitPage>()->comes = screen.world.frames.unscaledTime;
    screen.frames(12), screen.tap(ok);
    EXPECT_EQ(heard(), "") << "he has only just let go";

    screen.frames(30), screen.drag(ok, ok + Vec2{0, 40}), screen.frames(30), pointer.release(), screen.frames(1);
    page->get<KitPage>()->comes = screen.world.frames.unscaledTime;
    screen.frames(12), screen.tap(ok);
    EXPECT_EQ(heard(), "") << "he has only just let go of what he dragged";

    screen.tap(at("btNo"));
    page->get<KitPage>()->comes = screen.world.frames.unscaledTime + 0.2;
    for (int taps = 0; taps < 3; ++taps) screen.tap(ok), screen.frames(10);
    EXPECT_EQ(heard(), "ok ") << "he began while it came up, and needn't pause";

    page->get<KitPage>()->comes = screen.world.frames.unscaledTime;
    screen.tap(ok);
    EXPECT_EQ(find<UISprite>("btOk")->sprite(), "CommonUI_btn_05-disabled") << "it looks off while it is";
    screen.frames(30);
    EXPECT_EQ(find<UISprite>("btOk")->sprite(), find<UIButton>("btOk")->normalSprite());
}

TEST_F(Kit, AButtonSinksWhileItIsHeldAndLiesFlatWhenItIsOff) {
    auto ok = find<UIButton>("btOk");
    auto sprite = find<UISprite>("btOk");
    auto label = ok->object()->find("label");
    pointer.press(at("btOk"));
    screen.frames(1);
    EXPECT_EQ(label->position().y, 1);
    EXPECT_EQ(sprite->sprite(), "CommonUI_btn_05-pressed");
    screen.shot(), screen.keep("kit-pressed");
    pointer.move({at("btOk").x, at("btOk").y - 30});
    screen.frames(5);
    EXPECT_EQ(label->position().y, 6) << "the finger slid away: it won't be a click";
    EXPECT_EQ(sprite->sprite(), ok->normalSprite());
    pointer.release();
    screen.frames(1);
    EXPECT_EQ(heard(), "");
    screen.drag(at("btOk"), at("btOk") + Vec2{20, 12}), pointer.release(), screen.frames(1);
    EXPECT_EQ(heard(), "ok ") << "a hand that shakes hits it all the same";

    Color text = label->get<UILabel>()->color();
    ok->setEnabled(false);
    EXPECT_EQ(sprite->sprite(), "CommonUI_btn_05-disabled");
    EXPECT_NE(label->get<UILabel>()->color(), text);
    ok->setEnabled(true);
    EXPECT_EQ(label->get<UILabel>()->color(), text);

    ok->setState(UIButton::State::Disabled);
    screen.tap(at("btOk"));
    EXPECT_EQ(heard(), "ok ");
    EXPECT_EQ(sprite->sprite(), "CommonUI_btn_05-disabled") << "one that only looks off stays so";
}

TEST_F(Kit, ADoubleClickSwitchesOnce) {
    find<UIButton>("btOk")->setSwitches(true);
    for (auto [name, told] : {std::pair{"btOk", "ok ok "}, {"check", "on off "}}) {
        for (int clicks = 0; clicks < 2; ++clicks, screen.frames(12)) screen.tap(at(name)), screen.tap(at(name));
        EXPECT_EQ(heard(), told);
    }
    for (int clicks = 0; clicks < 5; ++clicks, screen.frames(5)) screen.tap(at("btOk"));
    EXPECT_EQ(heard(), "ok ok ok ") << "who clicks on goes on, if more slowly";
}

TEST_F(Kit, ADoubleClickMeansNothingThatItsFirstHalfHasUncovered) {
    const Vec2 place = at("btOk");
    page->find("btNo")->setPosition(page->find("btOk")->position());
    const auto both = pointer.objectsAt(place);
    int clicks = 0;
    both[0]->get<UIButton>()->clicked.set(page, [&] { both[0]->setActive(false); });
    both[1]->get<UIButton>()->clicked.set(page, [&] { ++clicks; });
    screen.tap(place), screen.frames(6), screen.tap(place + Vec2{20, 12});
    EXPECT_EQ(clicks, 0);
    screen.frames(6), screen.tap(place);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Kit, TogglesTurnAndTheirGroupKeepsOneOn) {
    const auto off = screen.shot().pixels;
    screen.tap(at("check"));
    EXPECT_TRUE(screen.shot().pixels != off);
    screen.frames(12);
    screen.tap(at("check"));
    EXPECT_TRUE(screen.shot().pixels == off);
    EXPECT_EQ(heard(), "on off ");

    auto one = find<UIToggle>("tab1"), two = find<UIToggle>("tab2");
    int changes = 0;
    one->changed.subscribe(page, [&] { ++changes; });
    screen.tap(at("tab2"));
    screen.tap(at("tab2"));
    EXPECT_FALSE(one->value());
    EXPECT_TRUE(two->value());
    EXPECT_EQ(changes, 1);
}

TEST_F(Kit, ASliderGoesWhereItIsTouchedInItsSteps) {
    auto slider = find<UISlider>("slider");
    int changes = 0;
    slider->changed.subscribe(page, [&] { ++changes; });
    screen.drag({at("slider").x + 242 * 0.42f, at("slider").y}, {at("slider").x + 400, at("slider").y}, 4);
    EXPECT_EQ(slider->value(), 1);
    EXPECT_EQ(find<UIWidget>("sliderFill")->size().x, 484);
    EXPECT_EQ(at("sliderKnob").x, 242);
    EXPECT_GE(changes, 2);
    slider->setValue(0.3f);
    EXPECT_FLOAT_EQ(find<UIWidget>("sliderFill")->size().x, 484 * 0.3f);
    EXPECT_FLOAT_EQ(at("sliderFill").x - 484 * 0.15f, -242) << "it stays at the left";

    // A gauge is the same to the eye, and deaf to the finger.
    const Vec2 gauge = at("gaugeFill");
    screen.shot();
    const unsigned empty = screen.at(100, gauge.y);
    EXPECT_NE(screen.at(-100, gauge.y), empty);
    screen.tap({200, gauge.y}), screen.shot();
    EXPECT_EQ(screen.at(100, gauge.y), empty);
    find<UIProgressBar>("gauge")->setValue(0.8f), screen.shot();
    EXPECT_NE(screen.at(100, gauge.y), empty);
}

TEST_F(Kit, TextIsTypedComposedMarkedAndSent) {
    auto input = find<UIInput>("name");
    auto label = find<UILabel>("nameText");
    std::string told;
    input->changed.subscribe(page, [&](Handle<UIInput> i) { told += i->value() + "|"; });
    input->submitted.subscribe(page, [&] { told += "sent"; });
    EXPECT_EQ(label->text(), "名前を入れてください");
    EXPECT_FALSE(pointer.typing);
    screen.tap(at("name"));
    ASSERT_TRUE(pointer.typing);
    EXPECT_EQ(pointer.typing->width, 508);

    pointer.compose("あか", 2);
    screen.frames(1);
    EXPECT_EQ(label->text(), "あか");
    EXPECT_EQ(input->value(), "");
    screen.shot(), screen.keep("kit-composing");
    const float foot = at("name").y - 9, second = at("nameText").x + 26;
    const unsigned paper = screen.at(second, foot);
    pointer.compose("赤い", 1, 1);
    screen.shot(), screen.keep("kit-converting");
    EXPECT_NE(screen.at(second, foot), paper) << "the part that is being converted is marked";
    pointer.compose("", 0), pointer.type("灯り"), pointer.type("守");
    pointer.key(Key::Left), pointer.key(Key::Backspace), pointer.type("x\ny");
    screen.frames(1);
    EXPECT_EQ(input->value(), "灯xy守");
    pointer.key(Key::Home, true);
    screen.frames(1);
    screen.shot(), screen.keep("kit-marked");
    pointer.key(Key::Cut), pointer.key(Key::Enter);
    screen.frames(1);
    EXPECT_EQ(pointer.copied, "灯xy");
    EXPECT_EQ(told, "灯り|灯り守|灯守|灯xy守|守|sent");
    EXPECT_FALSE(pointer.typing);
}

TEST_F(Kit, AnInputTakesWhatItsKindAllowsUpToItsLimit) {
    auto input = find<UIInput>("name");
    auto label = find<UILabel>("nameText");
    input->setValue("一二三四五六七八九十百千万億");
    EXPECT_EQ(input->value(), "一二三四五六七八九十百千");
    input->setLimit(4), input->setKind(UIInput::Kind::Digits);
    input->setValue("ID１２-3 4５6");
    EXPECT_EQ(input->value(), "1234");
    input->setLimit(0), input->setKind(UIInput::Kind::Password);
    input->setValue("秘密");
    EXPECT_EQ(label->text(), "●●");
    input->setKind(UIInput::Kind::Text);
    input->setValue("とても長い名前は、書いているところだけが見える");
    EXPECT_TRUE(label->text().ends_with("だけが見える"));
    EXPECT_LE(label->printedSize().x, 460);
    // What was being composed counts when the player taps the next button.
    input->setValue("");
    screen.tap(at("name"));
    pointer.compose("ゆい", 2);
    screen.tap(at("btOk"));
    EXPECT_EQ(input->value(), "ゆい");
}

TEST_F(Kit, AnInputKeepsItsCaretWhileItFadesAndLetsTheKeyboardGoWhenItIsOff) {
    auto input = find<UIInput>("name");
    screen.tap(at("name"));
    pointer.type("灯守"), pointer.key(Key::Left), screen.frames(1);
    input->setAlpha(0.5f), page->setPosition({0, 100, 0});
    pointer.type("り"), screen.frames(1);
    EXPECT_EQ(input->value(), "灯り守");
    EXPECT_EQ(pointer.typing->y, 420 - 38);
    input->setEnabled(false);
    EXPECT_FALSE(pointer.typing);
}

TEST(Inputs, TabGoesRoundThoseThatCanBeReached) {
    TestScreen screen;
    auto page = screen.make(R"(Page
  + UIPanel
  id pos=0,200,0
    + UIInput size=400,80
  covered pos=0,100,0
    + UIInput size=400,80
  cover pos=0,100,0
    + UITouchArea size=400,80
  hidden active=false
    + UIInput size=400,80
  code pos=0,-100,0
    + UIInput size=400,80
  last pos=0,-200,0
    + UIInput size=400,80
)");
    screen.tap({0, 200});
    for (bool shift : {false, false, false, true}) screen.pointer.key(Key::Tab, shift), screen.pointer.type("x");
    screen.frames(1);
    std::string typed;
    for (auto* input : page->all<UIInput>()) typed += input->value() + "|";
    EXPECT_EQ(typed, "x|||x|xx|");
}

TEST(Inputs, TheLineInWhichThePlayerTypesStaysInView) {
    TestScreen screen;
    auto page = screen.make(R"(Page
  + UIPanel
  input
    + UIInput size=400,120 manyLines=true
    text pos=0,50,0
      + UILabel size=380,0 pivot=0.5,1
)");
    auto* label = page->find("text")->get<UILabel>();
    auto isInView = [&](int character) {
        const Rect caret = label->caretAt(character);
        const float foot = label->object()->position().y + caret.y;
        return foot >= -60 && foot + caret.height <= 60;
    };
    screen.tap({0, 0});
    screen.pointer.type("一\n二\n三\n四\n五\n六\n"), screen.frames(1);
    EXPECT_TRUE(isInView(12) && !isInView(0));
    for (int line = 0; line < 5; ++line) // a finger has no other way up
        for (float y : {50, 30, 10}) screen.tap({0, y});
    EXPECT_TRUE(isInView(0));
    screen.pointer.key(Key::SelectAll), screen.pointer.key(Key::Delete), screen.frames(1);
    EXPECT_EQ(label->object()->position().y, 50);
}

TEST_F(Kit, APopupListOpensOverThePageAndChooses) {
    auto list = find<UIPopupList>("choice");
    int changes = 0;
    list->changed.subscribe(page, [&] { ++changes; });
    Vec2 first = at("choice");
    screen.tap(first);
    screen.shot(), screen.keep("kit-popup");
    screen.tap({first.x, first.y - 32 - 56 * 1.5f});
    EXPECT_EQ(list->value(), "鋏");
    EXPECT_EQ(find<UILabel>("choiceText")->text(), "鋏");
    screen.tap(first);
    screen.tap({first.x, first.y - 400});
    EXPECT_FALSE(page->find("choice")->find("List")) << "a touch beside it closes it";
    EXPECT_EQ(changes, 1);
}

TEST_F(Kit, AListFollowsASwipeThatBeganWithATremble) {
    const Vec2 middle = at("frame");
    const float start = page->find("list")->position().y;
    screen.drag(middle, middle + Vec2{5, 0}, 1), pointer.move(middle + Vec2{5, 100}), screen.frames(1);
    EXPECT_NEAR(page->find("list")->position().y - start, 100, 1);
}

TEST_F(Kit, AListFollowsTheFingerGlidesAndComesBack) {
    auto list = page->find("list");
    int clicks = 0;
    for (auto* row : list->all<UIButton>()) row->clicked.subscribe(page, [&] { ++clicks; });
    Vec2 middle = at("frame");
    float start = list->position().y;
    EXPECT_NEAR(at("Row1").y + 34, middle.y + 150 - 16, 0.01) << "the first row is below the soft edge";

    screen.drag({middle.x, middle.y + 80}, {middle.x, middle.y + 180});
    EXPECT_NEAR(list->position().y - start, 100, 0.01);
    EXPECT_NEAR(list->get<UIPanel>()->clipOffset().y, -(list->position().y - middle.y), 0.01);
    pointer.release(), screen.frames(10);
    float glided = list->position().y;
    EXPECT_GT(glided - start, 200);
    screen.shot(), screen.keep("kit-gliding");
    pointer.press(middle), screen.frames(1), pointer.release(), screen.frames(2);
    EXPECT_LT(list->position().y - glided, 60) << "a touch stops it";
    EXPECT_EQ(clicks, 0);

    screen.drag(middle, {middle.x, middle.y - 900}, 3);
    pointer.release(), screen.frames(90);
    EXPECT_NEAR(list->position().y, start, 0.01) << "beyond its beginning it comes back";
    screen.tap({middle.x, middle.y + 90});
    EXPECT_EQ(clicks, 1);
    for (Vec2 slip : {Vec2{20, 0}, Vec2{0, 20}}) {
        screen.drag({middle.x, middle.y + 90}, Vec2{middle.x, middle.y + 90} + slip);
        pointer.release(), screen.frames(90);
    }
    EXPECT_EQ(clicks, 2) << "a hand that shakes misses a row only where the list goes along";
    screen.drag(at("Row3"), at("Row3") + Vec2{0, 12}), pointer.release(), screen.frames(10);
    screen.tap(at("Row4"));
    EXPECT_EQ(clicks, 4) << "after a click that slipped, the list takes the next one, too";
    screen.drag(middle, {middle.x, middle.y + 120}), pointer.release(), screen.frames(35);
    screen.tap(at("Row8"));
    EXPECT_EQ(clicks, 5) << "nor does one that still creeps take a click away";

    screen.drag({at("bar").x, at("bar").y + 120}, {at("bar").x, at("bar").y - 200}, 4);
    pointer.release(), screen.frames(2);
    EXPECT_NEAR(at("Row20").y - 34, middle.y - 150 + 16, 0.5) << "its bar moves it to its end";
    pointer.move(middle), pointer.scroll(1), screen.frames(40);
    EXPECT_NEAR(at("Row20").y - 34, middle.y - 150 + 16 - 70, 0.5);
}

TEST_F(Kit, AStripWithoutEndRestsWithOneInTheMiddle) {
    Vec2 middle = at("strip");
    auto center = find<UICenterOnChild>("cells");
    EXPECT_EQ(center->centeredObject()->name, "stone");
    int finished = 0;
    center->finished.subscribe(page, [&] { ++finished; });
    for (auto next : {"lamp ", "paper ", "scissors ", "stone ", "lamp "}) {
        screen.drag(middle, {middle.x + 150, middle.y}, 6);
        for (int i = 0; i < 6; ++i) screen.frames(1); // a slow drag, no flick
        pointer.release(), screen.frames(40);
        EXPECT_EQ(heard(), next);
        EXPECT_NEAR(at(center->centeredObject()->name.c_str()).x, middle.x, 0.01);
    }
    EXPECT_EQ(finished, 5);
    screen.drag(middle, {middle.x + 150, middle.y}, 12), pointer.release(), screen.frames(3);
    pointer.press(middle), screen.frames(5), pointer.release(), screen.frames(40);
    EXPECT_NEAR(at("paper").x, middle.x, 0.01) << "stopped on its way, it still comes to rest in the middle";
    center->centerOn(page->find("scissors"), true);
    EXPECT_NEAR(at("scissors").x, middle.x, 0.01);

    heard();
    for (float lines : {-1.f, -0.5f, -0.5f, 1.f}) { // a touchpad tells parts of a line
        pointer.move(middle), pointer.scroll(lines), screen.frames(40);
        EXPECT_NEAR(at(center->centeredObject()->name.c_str()).x, middle.x, 0.01);
    }
    pointer.scrollSideways(-1), screen.frames(40);
    EXPECT_EQ(heard(), "paper lamp paper lamp ") << "the wheel leads from one to the next";

    for (auto gone : {"stone", "scissors"}) page->find(gone)->setActive(false);
    center->get<UIWrapContent>()->reposition(), center->centerOn(page->find("lamp"), true), heard();
    for (float lines : {-1.f, -1.f, 1.f, 1.f}) pointer.scroll(lines), screen.frames(40);
    EXPECT_EQ(heard(), "paper lamp paper lamp ") << "of two, the other lies on both sides";
}

TEST_F(Kit, AnItemIsDraggedOverAllAndDroppedOnWhatLiesBelow) {
    auto listener = page->find("btOk")->add<UIEventListener>();
    std::string told;
    listener->dragOver.subscribe(page, [&](Handle<Object> o) { told += "over " + o->name + " "; });
    listener->drop.subscribe(page, [&](Handle<Object> o) { told += "drop " + o->name; });
    page->find("item1")->getOrAdd<UIEventListener>()->press.subscribe(
        page, [&](bool down) { told += down ? "down " : "up "; });
    Vec2 from = at("item1");
    screen.drag(from, from + Vec2{20, 12}), pointer.release(), screen.frames(1);
    EXPECT_EQ(std::exchange(told, {}) + page->find("item1")->get<TestItem>()->told, "down up ") << "his hand shakes";
    screen.shot();
    const unsigned there = screen.at(from.x, from.y);
    screen.drag(from, at("btOk"));
    EXPECT_NEAR(at("item1").y, at("btOk").y, 0.01);
    screen.shot(), screen.keep("kit-dragged");
    EXPECT_NE(screen.at(from.x, from.y), there) << "it is seen once";
    pointer.release();
    screen.frames(1);
    EXPECT_EQ(std::exchange(told, {}), "down over item1 up drop item1");
    EXPECT_EQ(page->find("item1")->get<TestItem>()->told, "btOk");
    EXPECT_EQ(at("item1"), from);
    EXPECT_EQ(heard(), "");

    page->find("btOk")->setPosition(page->find("item1")->position() + Vec3{180, 0, 0});
    screen.drag(from + Vec2{30, 0}, from + Vec2{100, 0}, 20), pointer.release(), screen.frames(1);
    EXPECT_EQ(told, "down over item1 up drop item1") << "slowly, onto what lies beside it";
}

TEST_F(Kit, GesturesAreToldAsStreams) {
    auto listener = page->find("btNo")->getOrAdd<UIEventListener>();
    Vec2 place = at("btNo");
    std::string told;
    auto note = [&](const char* what) { return [&told, what] { told += std::string(what) + " "; }; };
    listener->click.subscribe(page, note("click"));
    listener->doubleClick.subscribe(page, note("double"));
    listener->longPress.subscribe(page, note("long"));
    listener->hover.subscribe(page, [&](bool on) { told += on ? "in " : "out "; });
    auto hears = [&](const char* what) { EXPECT_EQ(std::exchange(told, {}), what); };
    screen.tap(place), screen.tap(place);
    hears("click click double ");
    pointer.press(place), screen.frames(14), pointer.release(), screen.frames(1);
    hears("click ");
    pointer.press(place), screen.frames(17), pointer.release(), screen.frames(1);
    hears("long ");
    screen.drag(place, {place.x, place.y + 6}, 1), screen.frames(20), pointer.release(), screen.frames(1);
    hears("click "); // it moved too far for a long press, and not far enough for a drag
    listener->drop.subscribe(page, note("drop")), listener->dragStart.subscribe(page, note("drag"));
    screen.frames(10), screen.drag(place, place + Vec2{20, 12}), pointer.release(), screen.frames(1);
    hears("click "); // where things are dropped, they are also lifted: not by a hand that shakes
    screen.drag(place, place + Vec2{40, 12}), pointer.release(), screen.frames(1);
    hears("drag drop ");
    pointer.move({0, 0}), screen.frames(1), pointer.move(place), screen.frames(1), pointer.move({0, 0}),
        screen.frames(1);
    hears("in out ");
}

TEST_F(Kit, WhatLiesAboveTakesTheTouch) {
    auto cover = page->create("UITouchProtectionPanel");
    cover->add<UIPanel>()->setDepth(999);
    cover->create("Collider")->add<UITouchArea>()->setSize({680, 1280});
    screen.tap(at("btOk"));
    EXPECT_EQ(heard(), "");
    cover->setActive(false);
    // A page that opens while the finger is down gets no click that was meant for the one below.
    pointer.press(at("btOk")), screen.frames(1), cover->setActive(true), pointer.release(), screen.frames(1);
    EXPECT_EQ(heard(), "");
    cover->setActive(false);
    screen.tap(at("btOk"));
    EXPECT_EQ(heard(), "ok ");
    EXPECT_EQ(pointer.objectsAt(at("btOk")).front()->name, "btOk");
    // In a long frame both taps of a hasty finger come at once. By the next one the game has answered the first.
    engine::afterFrames(1).subscribe(page, [&] { cover->setActive(true); });
    for (int taps = 0; taps < 2; ++taps) pointer.press(at("btOk")), pointer.release();
    screen.frames(3);
    EXPECT_EQ(heard(), "ok ");
}

TEST_F(Kit, APressWaitsUntilAllHaveSeenTheReleaseBeforeIt) {
    for (auto letGo : {&Pointer::release, &Pointer::cancel}) {
        screen.drag(at("item1"), at("btOk"));
        (pointer.*letGo)(), pointer.press(at("btNo")), screen.frames(1);
        EXPECT_FALSE(pointer.held());
        screen.frames(1);
        EXPECT_TRUE(pointer.held() && pointer.began());
        pointer.release(), screen.frames(1);
    }
}
