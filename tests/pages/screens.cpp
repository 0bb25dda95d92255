/*
 * Checks how requests for screens are carried out by managers on two levels: the outer one holds a
 * screen, and the screen carries a manager for its own pages. A request names a template and takes
 * effect over the following frames, so a test asks, steps the world and compares there(), for
 * example with "SHOP PAGE". No screen comes until ready() ends the start-up. If a screen, its page
 * or its frame can't be made, the title comes instead.
 */
#include "engine/ui/button.hpp"
#include "pages/tq_ui_over_frame_base.hpp"
#include "pages/tq_ui_screen_base.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "support/logged.hpp"
#include "support/started.hpp"
#include "support/test_manager.hpp"
#include <gtest/gtest.h>

namespace {

struct TestScreen : TQUIScreenBase {};

struct PlainPage : TQUIPageBase {
    inline static int clicks = 0;
    bool fails = false;
    Routine UIInit() override { co_await nextFrame(); }
    void UIButtonClicked(engine::UIButton&) override { ++clicks; }
};

struct TestFrame : TQUIOverFrameBase {
    int clicks = 0;
    Routine UIInit() override {
        co_await nextFrame();
        // The object bears the name of its template, so one class serves as FRAME and as the frame
        // whose opening fails.
        if (name() == "BROKEN_FRAME") throw std::runtime_error("no frame");
    }
    void UIButtonClicked(engine::UIButton&) override { ++clicks; }
};

struct Screens : testing::Test {
    static constexpr const char* title = "RES_ID_UISCREENTITLE";
    TestTemplates templates;
    engine::World world;
    Logged log;
    Tested<TQUIContentManager>* screens;
    TestSystem* start;

    Screens() {
        Watched::templates = &templates;
        Watched::load = [](std::string) -> Routine { co_await seconds(0.2); };
        // `plain` is a complete template, while `framed` stops at the "=" and gets the frame's ID
        // and the screen added below, as in "FRAME + TestScreen _defaultPageResourceID=PAGE".
        const std::string plain = "TestedManager + TestScreen _defaultPageResourceID=PAGE",
                          framed = "TestedOverFrameManager _overFramePageResourceID=";
        for (const char* id : {title, "HOME", "SHOP", "GYM"}) templates.add(id, plain);
        templates.add("FRAMED", framed + "FRAME + TestScreen _defaultPageResourceID=PAGE");
        templates.add("UNFRAMED", framed + "BROKEN_FRAME + TestScreen _defaultPageResourceID=PAGE");
        templates.add("EMPTY", "TestedManager + TestScreen _defaultPageResourceID=UNKNOWN");
        templates.add("PAGE", "PlainPage"), templates.add("PAGE2", "PlainPage");
        templates.add("FRAME", "TestFrame"), templates.add("BROKEN_FRAME", "TestFrame");
        Object* top = world.root().create("top");
        screens = top->add<Tested<TQUIContentManager>>();
        start = top->add<TestSystem>();
        top->add<TQUISystemManager>()->BootSceneName("HOME");
    }
    ~Screens() { Watched::load = {}; }
    void frames(int n) {
        while (n--) world.step(0.1);
    }
    // Gives up after 50 frames. ASSERT_EQ returns from this function alone, which must therefore
    // be void, and the calling test goes on after a failure here.
    void frameWhere(const std::string& situation) {
        for (int i = 0; i < 50 && there() != situation; ++i) frames(1);
        ASSERT_EQ(there(), situation);
    }
    /// The screen and its page.
    std::string there() {
        auto screen = screens->CurrentPage();
        if (!screen) return "none";
        auto page = screen->get<TQUIContentManager>()->CurrentPage();
        return screen->name() + " " + (page ? page->name() : "none");
    }
    TQUIContentManager& pages() { return *screens->CurrentPage()->get<TQUIContentManager>(); }
};

} // namespace
COMPONENT(TestScreen)
COMPONENT(PlainPage)
COMPONENT(TestFrame)

TEST_F(Screens, BeginOnceTheStartUpHasEnded) {
    frames(10);
    EXPECT_EQ(there(), "none");
    start->ready();
    frames(15);
    EXPECT_EQ(there(), "HOME PAGE");
}

TEST_F(Screens, EveryRequestIsKeptAndTheTitleGoesFirst) {
    using System = TQUISystemManager;
    start->ready();
    // `there` is where a request must lead from HOME. A waiting request keeps out a later one,
    // except for the title, which takes its place. When the last page closes the title comes,
    // unless a request is already waiting.
    struct {
        const char* situation;
        std::function<void()> ask;
        const char* there;
    } cases[] = {
        {"another screen", [] { System::setScreenChange("SHOP"); }, "SHOP PAGE"},
        {"a page of its own", [] { System::setScreenChange("SHOP", {.subPage = "PAGE2"}); }, "SHOP PAGE2"},
        {"the first of two counts", [] { System::setScreenChange("SHOP"), System::setScreenChange("GYM"); },
         "SHOP PAGE"},
        {"the title replaces what was asked for", [] { System::setScreenChange("SHOP"), backToTitle(); },
         "RES_ID_UISCREENTITLE PAGE"},
        {"and isn't replaced", [] { backToTitle(), System::setScreenChange("SHOP"); }, "RES_ID_UISCREENTITLE PAGE"},
        {"asked while the new screen is shown",
         [this] {
             System::setScreenChange("SHOP");
             // SHOP has been made by now and its request is used up, so the one for GYM is kept
             // and follows.
             frameWhere("SHOP none");
             System::setScreenChange("GYM");
         },
         "GYM PAGE"},
        {"asked by the old screen, which is on its way out",
         [this] {
             System::setScreenChange("SHOP");
             // HOME is gone but SHOP isn't there yet. The request for SHOP still holds, so the one
             // for GYM is dropped.
             frameWhere("none");
             System::setScreenChange("GYM");
         },
         "SHOP PAGE"},
        {"no such screen", [] { System::setScreenChange("UNKNOWN"); }, "RES_ID_UISCREENTITLE PAGE"},
        {"a screen whose page can't be made", [] { System::setScreenChange("EMPTY"); }, "RES_ID_UISCREENTITLE PAGE"},
        {"a screen whose frame can't be made", [] { System::setScreenChange("UNFRAMED"); },
         "RES_ID_UISCREENTITLE PAGE"},
        {"the last page closes", [this] { pages().ClosePage(); }, "RES_ID_UISCREENTITLE PAGE"},
        {"the last page closes and leads on", [this] { System::setScreenChange("SHOP"), pages().ClosePage(); },
         "SHOP PAGE"},
    };
    // Each case begins at HOME again. The 60 frames after asking leave time for two changes in a
    // row, such as SHOP and then GYM.
    for (auto& c : cases) {
        System::setScreenChange("HOME");
        frames(30);
        ASSERT_EQ(there(), "HOME PAGE") << "before: " << c.situation;
        c.ask();
        frames(60);
        EXPECT_EQ(there(), c.there) << c.situation;
    }
}

TEST_F(Screens, TheCurrentScreenOpensAgainOnlyByForce) {
    start->ready();
    frames(15);
    auto before = screens->CurrentPage();
    // The name matches HOME in spite of its small letters, and without force the same screen
    // stays.
    TQUISystemManager::setScreenChange("home");
    frames(15);
    EXPECT_EQ(screens->CurrentPage(), before);
    TQUISystemManager::setScreenChange("home", {.isForceSamePage = true});
    frames(15);
    // The old screen was destroyed, which empties the handle. there() couldn't show this, as the
    // new screen bears the same name.
    EXPECT_FALSE(before);
}

TEST_F(Screens, TheFrameLiesAbovePagesAndBelowDialogs) {
    start->ready();
    TQUISystemManager::setScreenChange("FRAMED");
    frames(30);
    auto* frame = world.root().below<TestFrame>();
    frame->object()->create("btMenu")->add<engine::UIButton>();
    frame->updateButtonDelegate();
    auto press = [&] {
        auto* button = frame->object()->find("btMenu")->get<engine::UIButton>();
        int before = frame->clicks;
        button->clicked.next(button);
        return frame->clicks > before;
    };
    auto layers = [&] { return std::pair(pages().CurrentPage()->PanelDepthOffset(), frame->PanelDepthOffset()); };
    EXPECT_EQ(layers(), std::pair(1000, 2000));
    EXPECT_TRUE(press());

    pages().PageOpenOverFrame("PAGE2");
    frames(10);
    EXPECT_EQ(layers(), std::pair(3000, 2000));
    EXPECT_FALSE(press());
    // Holds when at least one of the two is refused. If the first is, && leaves the second
    // untried.
    EXPECT_FALSE(pages().PageOpen("PAGE") && pages().PageOpen("PAGE")) << "a refused opening changes nothing";
    frames(10);
    pages().PageOpenOverFrame("PAGE2"), frames(10);
    // A stacked page lies 1000 above the one it is opened from, here 3000 + 1000, although it is
    // opened by the plain PageOpen.
    pages().PageOpen("PAGE", {.stack = true}), frames(10);
    EXPECT_EQ(layers(), std::pair(4000, 2000)) << "what is opened from there lies above the frame too";
    pages().BackPageAll(), frames(10);
    EXPECT_EQ(layers(), std::pair(1000, 2000));
    EXPECT_TRUE(press());

    TQUISystemManager::setScreenChange("HOME");
    // No frame has passed since the request, so the request itself must have shut off the taps.
    EXPECT_FALSE(press() || pages().CurrentPage()->IsTouchEnable()) << "a tap too many is no tap on what comes";
}
