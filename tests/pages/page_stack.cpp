/*
 * Opens, swaps and closes pages through a content manager and checks the order of their hooks, the
 * pages that are left, and what their openers are told. Pages made from the templates "A" to "D"
 * write to one shared text, while "BROKEN", "STUCK" and "EMPTY" fail in different ways. A change
 * takes several frames, so the tests make a request, step the world, and then look. Most requests
 * are refused while a change runs, and much of what is checked here is how the manager gets back
 * to idle.
 */
#include "core/util/under_way.hpp"
#include "engine/ui/button.hpp"
#include "engine/world.hpp"
#include "pages/tq_ui_fader_object_base.hpp"
#include "pages/tq_ui_sub_parts_base.hpp"
#include "support/logged.hpp"
#include "support/test_manager.hpp"
#include <gtest/gtest.h>

using STATE = TQUIObjectBase::STATE;
using END = TQUIContentBase::SenderBase::END;

namespace {

/// Writes down which hooks run, on all pages.
class Traced : public TQUIPageBase {
public:
    // Static, so that the hooks of several pages stand in one order: "B.Init A.Hide B.Show ".
    // open() clears it, which leaves only what the tested change does.
    inline static std::string ran;

private:
    void note(const char* hook) { ran += name() + "." + hook + " "; }
    Routine UIInit() override {
        note("Init");
        // The template's name selects the behaviour: BROKEN fails at once, STUCK waits for
        // something that never becomes true, and the rest are ready a frame later.
        if (name() == "BROKEN") throw std::runtime_error("nothing to show");
        if (name() == "STUCK") co_await until([] { return false; });
        co_await nextFrame();
    }
    void OnShowStart() override { note("Show"); }
    bool OnStateIdle_OtherPageOpenCheck() override { return note("Check"), false; }
    void OnHideStart() override { note("Hide"); }
    void OnResumeStart() override { note("Resume"); }
    void OnCloseStart() override { note("Close"); }
    void UIOnDelete() override { note("Delete"); }
    void UIButtonClicked(engine::UIButton&) override { note("Click"); }
};

// Has no page in it, so an object made from the EMPTY template gives the manager nothing to show.
struct Nothing : Component {};

/// A part that is busy until it is told otherwise.
struct SlowPart : TQUISubPartsBase {
    bool done = false;
    Routine UIInit() override {
        co_await until([this] { return done; });
    }
};

// Stands in for a fader whose motion ends only when the test says so. While it moves, exactly one
// of fills() and clears() holds; once it is idle, neither does.
struct SlowFader : TQUIFaderObjectBase {
    void end() { _faderIsIdle = true; }
    bool fills() const { return !_faderIsIdle && _faderModeFill; }
    bool clears() const { return !_faderIsIdle && !_faderModeFill; }
};

using Manager = Tested<TQUIContentManager>;

} // namespace
COMPONENT(Traced)
COMPONENT(Nothing)
COMPONENT(SlowPart)
COMPONENT(SlowFader)
namespace {

struct PageStack : testing::Test {
    // The order of these members matters: pages is created inside world, and templates, to which
    // the manager is given a pointer, is destroyed after world.
    TestTemplates templates;
    engine::World world;
    Logged log;
    Manager* pages = world.root().create("place")->add<Manager>();

    PageStack() {
        Manager::templates = &templates;
        for (const char* id : {"A", "B", "C", "D", "BROKEN", "STUCK"}) templates.add(id, "Traced");
        templates.add("EMPTY", "Nothing"), templates.add("PART", "SlowPart");
    }
    void frames(int n) {
        while (n--) world.step(0.1);
    }
    /// Opens these one above the other.
    void open(std::string ids) {
        // One letter is one page, so "AB" puts B above A. Eight frames let each opening finish
        // before the next, which would be refused otherwise; an empty text opens nothing.
        for (char id : ids) {
            EXPECT_TRUE(pages->PageOpen({id}, {.stack = true}));
            frames(8);
        }
        Traced::ran.clear();
    }
    // Null if there is no such object, or if it holds no page.
    TQUIContentManager::Page page(const std::string& name) {
        Object* o = pages->object()->find(name);
        return o ? o->get<TQUIContentBase>() : nullptr;
    }
    /// The pages that are there, the lowest first.
    std::string there() {
        // Sorted by depth, with a thousand to each layer: A at 1000 and B at 2000 give "A1 B2 ".
        // Two pages at the same depth would share an entry, as in "AB1 ". Every child of the place
        // must hold a page, because the result of get() is used unchecked.
        std::map<int, std::string> byLayer;
        for (auto& o : pages->object()->children()) byLayer[o->get<TQUIContentBase>()->PanelDepthOffset()] += o->name;
        std::string all;
        for (auto& [layer, names] : byLayer) all += names + std::to_string(layer / 1000) + " ";
        return all;
    }
};

} // namespace

TEST_F(PageStack, ChangesRunTheHooksInTheirOrder) {
    // In each row that opens a page, the new one initialises before any old one hides or closes.
    // Without stack, PageOpen() closes all the pages below, and deletes them from the top down:
    // for "AB" and C, first B, then A.
    struct {
        const char* opened;
        std::function<void(Manager&)> change;
        const char *hooks, *there;
    } cases[] = {
        {"", [](auto& m) { m.PageOpen("A"); }, "A.Init A.Show A.Check ", "A1 "},
        {"A", [](auto& m) { m.PageOpen("B", {.stack = true}); }, "B.Init A.Hide B.Show B.Check ", "A1 B2 "},
        {"AB", [](auto& m) { m.PageOpen("C"); }, "C.Init C.Show A.Close B.Close C.Check B.Delete A.Delete ", "C1 "},
        {"AB", [](auto& m) { m.SwapPage("C"); }, "C.Init C.Show B.Close C.Check B.Delete ", "A1 C2 "},
        {"AB", [](auto& m) { m.BackPage(); }, "A.Resume B.Close A.Check B.Delete ", "A1 "},
        {"ABC", [](auto& m) { m.BackPageAll(); }, "A.Resume B.Close C.Close A.Check C.Delete B.Delete ", "A1 "},
        {"AB", [](auto& m) { m.ClosePage(); }, "A.Resume B.Close A.Check B.Delete ", "A1 "},
        {"A", [](auto& m) { m.ClosePage(); }, "A.Close A.Delete ", ""},
    };
    for (auto& c : cases) {
        // Each row gets a place of its own, so no page or unfinished change is left over from the
        // row before.
        pages->object()->destroy();
        pages = world.root().create("place")->add<Manager>();
        open(c.opened);
        int changes = pages->getPageCount();
        c.change(*pages);
        // Not idle from the call on, before any frame has run.
        EXPECT_FALSE(pages->IsStateIdle());
        frames(10);
        EXPECT_EQ(Traced::ran, c.hooks) << c.opened;
        EXPECT_EQ(there(), c.there) << c.opened;
        EXPECT_TRUE(pages->IsStateIdle());
        // The count goes up by one for a change, not for a page: BackPageAll() closes both B and C
        // and still adds one, and so does closing the last page.
        EXPECT_EQ(pages->getPageCount(), changes + 1);
    }
}

TEST_F(PageStack, WhatIsAskedInEachState) {
    using Ask = std::function<bool(Manager&, TQUIContentBase&)>;
    // closeIt says true by itself, so for Close() the row really tests which pages are left.
    const Ask openC = [](auto& m, auto&) { return m.PageOpen("C", {.stack = true}); },
              back = [](auto& m, auto&) { return m.BackPage(); },
              closeIt = [](auto&, auto& page) { return page.Close(), true; };
    struct {
        STATE state; ///< of B, opened above A
        const char* request;
        Ask ask;
        bool accepted;
        // D shows up in the rows where it was opened above B to make B hide. Closing B underneath
        // leaves D in its layer, as in "A1 D3 ".
        const char* there;
    } cases[] = {
        {STATE::INIT, "open", openC, false, "A1 B2 "},     {STATE::INIT, "back", back, false, "A1 B2 "},
        {STATE::INIT, "Close()", closeIt, true, "A1 "},    {STATE::SHOW, "open", openC, false, "A1 B2 "},
        {STATE::SHOW, "Close()", closeIt, true, "A1 "},    {STATE::IDLE, "open", openC, true, "A1 B2 C3 "},
        {STATE::IDLE, "back", back, true, "A1 "},          {STATE::IDLE, "Close()", closeIt, true, "A1 "},
        {STATE::HIDE, "open", openC, false, "A1 B2 D3 "},  {STATE::HIDE, "back", back, false, "A1 B2 D3 "},
        {STATE::HIDE, "Close()", closeIt, true, "A1 D3 "}, {STATE::IDLE_HIDE, "Close()", closeIt, true, "A1 D3 "},
        {STATE::RESUME, "open", openC, false, "A1 B2 "},   {STATE::RESUME, "Close()", closeIt, true, "A1 "},
        {STATE::CLOSE, "Close()", closeIt, true, "A1 "},
    };
    for (auto& c : cases) {
        pages->object()->destroy();
        pages = world.root().create("place")->add<Manager>();
        open("A");
        pages->PageOpen("B", {.stack = true});
        // The comparisons rely on the order of the STATE values, with HIDE, IDLE_HIDE and RESUME
        // between IDLE and CLOSE. For RESUME, B becomes idle in 8 frames, D covers it in 8 more,
        // and BackPage() then brings B back.
        if (c.state > STATE::IDLE) frames(8);
        if (c.state == STATE::CLOSE) pages->BackPage();
        if (c.state > STATE::IDLE && c.state < STATE::CLOSE) pages->PageOpen("D", {.stack = true});
        if (c.state == STATE::RESUME) frames(8), pages->BackPage();
        // Steps one frame at a time, since some states last so briefly that a fixed number of
        // frames could run past them.
        for (int i = 0; i < 10 && !(page("B") && page("B")->State() == c.state); ++i) frames(1);
        // Has to stop the test, because the page is used without a check in the next line.
        ASSERT_TRUE(page("B") && page("B")->State() == c.state) << c.request << int(c.state);
        EXPECT_EQ(c.ask(*pages, *page("B")), c.accepted) << c.request << " in state " << int(c.state);
        frames(15);
        EXPECT_EQ(there(), c.there) << c.request << " in state " << int(c.state);
        EXPECT_TRUE(pages->IsStateIdle());
    }
}

namespace {

/// Counts what it is told.
struct Ear : TQUIContentBase::SenderBase {
    int told = 0;
    // Runs inside OnEnd(), which lets a test make requests at the very moment of the news.
    std::function<void()> then;
    void OnEnd(END) override {
        ++told;
        if (then) then();
    }
};

} // namespace

TEST_F(PageStack, AnAcceptedOpeningAlwaysEndsAndItsOpenerHearsOfItOnce) {
    // Three kinds of ending: the page never came, it came and was destroyed, or it is still there
    // and its opener has heard nothing.
    struct {
        const char *situation, *id;
        int destroyedAfter; ///< frames; 0: never
        END end;
        const char* there;
    } cases[] = {
        {"no such row", "UNKNOWN", 0, END::NEVER_CAME, "A1 "},
        {"a template that is no page", "EMPTY", 0, END::NEVER_CAME, "A1 "},
        {"its UIInit throws", "BROKEN", 0, END::NEVER_CAME, "A1 "},
        {"destroyed while it initialises", "B", 1, END::DESTROYED, "A1 "},
        {"destroyed while it is shown", "B", 3, END::DESTROYED, "A1 "},
        {"destroyed later", "B", 10, END::DESTROYED, "A1 "},
        {"all is well", "B", 0, END::NONE, "A1 B2 "},
    };
    for (auto& c : cases) {
        pages->object()->destroy();
        pages = world.root().create("place")->add<Manager>();
        open("A");
        auto ear = std::make_shared<Ear>();
        int changes = pages->getPageCount();
        // Even an unknown id is accepted. The failure reaches the opener later through its sender,
        // not through the result of this call.
        EXPECT_TRUE(pages->PageOpen(c.id, {.stack = true, .sender = ear}));
        EXPECT_EQ(ear->told, 0) << "not before the call has returned";
        if (c.destroyedAfter) {
            frames(c.destroyedAfter);
            page("B")->object()->destroy();
        }
        frames(20);
        EXPECT_EQ(ear->End(), c.end) << c.situation;
        // Compares a count with a truth value: exactly 1 if the page has ended, 0 if it hasn't.
        EXPECT_EQ(ear->told, c.end != END::NONE) << c.situation;
        EXPECT_EQ(there(), c.there) << c.situation;
        EXPECT_TRUE(pages->IsStateIdle() && pages->getPageCount() > changes) << c.situation;
        EXPECT_TRUE(pages->PageOpen("C")) << c.situation;
        frames(10);
        EXPECT_EQ(there(), "C1 ") << c.situation;
        // Opening C closes everything else. In the last row that is when B ends and is told of; in
        // the others the count must stay at 1.
        EXPECT_EQ(ear->told, 1) << c.situation;
    }
}

TEST_F(PageStack, WhatIsToldOfADeletionMayOpenPages) {
    open("A");
    auto ear = std::make_shared<Ear>();
    ear->then = [this] { EXPECT_TRUE(pages->PageOpen("C", {.stack = true})); };
    pages->PageOpen("B", {.stack = true, .sender = ear});
    frames(10);
    page("B")->Close();
    frames(20);
    EXPECT_EQ(there(), "A1 C2 ");

    pages->PageOpen("B", {.stack = true, .sender = ear});
    // The same ear serves both openings, so its count reaches 2. That also proves that this
    // function ran, and with it the refusal that it checks.
    ear->then = [this] { EXPECT_FALSE(pages->PageOpen("C", {.stack = true})) << "this place is going"; };
    frames(1);
    pages->object()->destroy();
    EXPECT_EQ(ear->told, 2);
}

TEST_F(PageStack, OnlyThePageInFrontTakesClicksAndOnlyOnce) {
    open("AB");
    auto press = [this](const char* id) {
        Object* button = page(id)->object()->find("btOk");
        if (!button) {
            (button = page(id)->object()->create("btOk"))->add<engine::UIButton>();
            // Connecting twice must not make one press count as two clicks.
            page(id)->updateButtonDelegate(), page(id)->updateButtonDelegate();
        }
        auto* b = button->get<engine::UIButton>();
        // Sends the click straight to the button, without any touch on the screen, so it is up to
        // the page to turn it down.
        b->clicked.next(b);
    };
    press("A"), press("B");
    EXPECT_EQ(Traced::ran, "B.Click ");
    page("B")->Close(), press("B"); // a second finger, in the same frame
    EXPECT_EQ(Traced::ran, "B.Click ");
    frames(10);
    press("A");
    EXPECT_TRUE(Traced::ran.ends_with("A.Click "));
}

TEST_F(PageStack, APageIsBusyAsLongAsOneOfItsPartsIs) {
    open("A");
    auto* a = dynamic_cast<Traced*>(page("A").get());
    Handle<SlowPart> parts[2];
    // Both parts get the number 7, under which the page shows them and asks whether they are busy;
    // 8 has no parts and so isn't busy.
    for (auto& p : parts) p = dynamic_cast<SlowPart*>(a->AddSubParts(*templates.find("PART"), *a->object(), 7));
    a->SubShowRequest(7);
    frames(5);
    EXPECT_TRUE(a->IsBusy() && a->IsSubPageBusy(7) && !a->IsSubPageBusy(8));
    EXPECT_FALSE(pages->IsStateIdle() || pages->PageOpen("B"));
    parts[0]->done = true;
    frames(5);
    EXPECT_TRUE(a->IsBusy());
    // No frame follows before the check, so the page must be free as soon as its last busy part is
    // gone.
    parts[1]->object()->destroy(); // by whatever code
    EXPECT_FALSE(a->IsBusy());
    // Reaches the remaining part although that was added as 7.
    a->SubCloseRequest(-1);
    frames(5);
    EXPECT_FALSE(parts[0] || a->IsBusy());
}

TEST_F(PageStack, AFaderCoversTheChangeWhichEndsWithIt) {
    open("A");
    auto* fader = pages->object()->add<SlowFader>();
    pages->AddFader(fader);
    pages->PageOpen("B");
    frames(10);
    // However many frames pass, the change waits for the fader: A stays, and B isn't even created
    // until the screen is covered.
    EXPECT_TRUE(fader->fills() && page("A") && !page("B"));
    fader->end();
    frames(10);
    EXPECT_TRUE(fader->clears() && !page("A") && !page("B")->IsBusy());
    EXPECT_FALSE(pages->IsStateIdle()) << "it still clears";

    EXPECT_TRUE(pages->PageOpen("C", {.stack = true, .faderID = -1})) << "but the page may go on";
    frames(10);
    EXPECT_FALSE(pages->IsStateIdle()) << "the first change still runs";
    // This one end() leaves the manager idle, so the change to C waits for no fader motion of its
    // own.
    fader->end();
    frames(2);
    EXPECT_TRUE(pages->IsStateIdle());

    pages->PageOpen("A");
    // Nobody calls end() from here on. The change to A has to finish although the fader was
    // switched off, and then switched on again but disabled.
    fader->object()->setActive(false); // it stands still, and would never end
    fader->object()->setActive(true), fader->setEnabled(false);
    frames(100);
    EXPECT_EQ(there(), "A1 ");
}

TEST_F(PageStack, AChangeThatStandsStillIsCutUnlessItWaitsForTheOutside) {
    open("A");
    auto ear = std::make_shared<Ear>();
    pages->PageOpen("STUCK", {.stack = true, .sender = ear});
    {
        // While this object lives, the time a change stands still isn't held against it, so STUCK
        // survives 200 frames. The block ends its life, and the limit then falls between 95 and
        // 115 frames, which is 9.5 to 11.5 in the world's time at 0.1 a frame.
        UnderWay call;
        frames(200);
        EXPECT_TRUE(page("STUCK"));
    }
    frames(95);
    EXPECT_TRUE(page("STUCK"));
    frames(20);
    EXPECT_EQ(there(), "A1 ");
    EXPECT_EQ(ear->told, 1);
    EXPECT_EQ(log.count("is stuck, so this page is destroyed (STUCK)"), 1);
}
