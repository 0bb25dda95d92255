/*
 * Supplies the pages, screens and dialogs of a small game in which buttons can be pressed at will.
 * `outside` decides how long answers take and which of them fail, and `asked` collects what was
 * asked, with a count of outcomes. A click comes in through Page::press and reaches pressed(),
 * which opens pages, starts routines with run() or asks TQUISystemManager for another screen.
 * makeTemplates has to run first, as it ties the names in those requests to the classes here.
 */
#include "core/util/under_way.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_over_frame_base.hpp"
#include "pages/tq_ui_sub_parts_base.hpp"
#include "pages/walk/world.hpp"
#include <gtest/gtest.h>

namespace walk {

Outside outside;
std::vector<std::shared_ptr<Ask>> asked;

std::shared_ptr<Ask> asks(Component* owner, std::string what) {
    return asked.emplace_back(std::make_shared<Ask>(Ask{std::move(what), owner}));
}

// Plays the server: waits some frames, then times out after 3 more seconds, fails, or gives a
// number from 0 to 99. When `well` is set the wait is at most 2 frames instead of 7, and && keeps
// the failures from being drawn at all.
Task<int> answer(std::string what, bool shipped) {
    UnderWay waits;
    bool well = outside.calm || shipped;
    for (int frames = outside.below(well ? 3 : 8); frames > 0; --frames) co_await nextFrame();
    if (!well && outside.happens(outside.never)) {
        co_await seconds(3);
        throw Failed(what + ": time-out");
    }
    if (!well && outside.happens(outside.fail)) throw Failed(what + ": failed");
    co_return outside.below(100);
}

// Each retry runs the lambda anew and so waits for a fresh answer. If the player declines, the
// co_await throws and the caller's routine ends there, unless it catches.
Task<int> call(Handle<TQUIContentBase> page, std::string what) {
    struct Outcome {
        std::shared_ptr<Ask> ask;
        // Counting in the destructor covers each way out: a value, an exception, or a routine
        // destroyed while it waits.
        ~Outcome() { ++ask->outcomes; }
    } outcome{asks(page.get(), what)};
    auto request = engine::stream<int>([what](engine::Out<int> out) -> Routine {
        int got = co_await answer(what);
        // Tested after the wait, so a server that dies meanwhile also fails the request under way.
        if (outside.dead) throw Failed(what + ": the server is gone");
        out(got);
    });
    auto got = co_await IObservableExtensions::DoOnErrorRetryDialog<Failed>(request, "retry " + what);
    co_return *got;
}

// The first press of a name makes its button, which the page hears only once the delegates are
// updated. Later presses find it again.
void Page::press(const std::string& name) {
    Object* button = object()->find(name);
    if (!button) {
        button = object()->create(name);
        button->add<engine::UIButton>();
        updateButtonDelegate();
    }
    auto* pressed = button->get<engine::UIButton>();
    pressed->clicked.next(pressed);
}

namespace {

using System = TQUISystemManager;

/// Waits for the end event of an animation, which may never come.
Routine animation() {
    co_await nextFrame();
    if (outside.happens(0.03)) co_await seconds(2);
}

struct SystemDialog : Page {
    Names buttons() override {
        return name() == "RES_ID_UIMaskDialog_OKDialog" ? Names{"btOk"} : Names{"btOk", "btNo"};
    }
    bool answers() override { return true; }
    Routine ShowUI() override { return animation(); }
    Routine CloseUI() override { return animation(); }
    void pressed(const std::string& button) override {
        GetSenderObject<UIMaskDialogSender>()->Result = button == "btOk";
        Close();
    }
};

struct YesNoDialog : Page {
    Names buttons() override { return {"btOk", "btNo"}; }
    bool answers() override { return true; }
    Routine ShowUI() override { return animation(); }
    Routine CloseUI() override { return animation(); }
    void pressed(const std::string& button) override {
        // Closes before it answers, so a callback that opens another page does so while this
        // dialog is on its way out.
        Close();
        GetSenderObject<YesNoSender>()->Answer(button == "btOk");
    }
};

struct Loads : Page { // covers the others while something loads
    Routine UIInit() override { co_return; }
};

struct Talk : Page { // a tip: its script may be bad
    Routine UIInit() override {
        co_await nextFrame();
        if (name() == "TALK_BAD" || outside.badTalk || outside.happens(0.1)) throw Failed("talk script");
    }
    Names buttons() override { return {"next"}; }
    bool answers() override { return true; }
    void pressed(const std::string&) override { Close(); }
};

// Keeps two records: "dialog" gets its outcome when the dialog goes, "answer" when a button is
// pressed, so closing without a click leaves the second at 0. The lambdas copy what they need, as
// they run after this function has returned.
bool openDialog(TQUIContentBase* from, const std::string& what, std::function<void()> answered = {},
                std::function<void()> gone = {}) {
    auto ask = asks(from, "dialog " + what), clicks = asks(nullptr, "answer " + what);
    auto sender = std::make_shared<YesNoSender>();
    sender->_callback = [=](bool) {
        ++clicks->outcomes;
        if (answered) answered();
    };
    sender->_deleteCallBack = [=] {
        ++ask->outcomes;
        if (gone) gone();
    };
    bool accepted = from->ContentRoot->PageOpenOverFrame("RES_ID_UIPAGECOMMON_YESNODIALOG", {.sender = sender});
    // No dialog will come to call back, so the outcome is counted here.
    if (!accepted) ++ask->outcomes;
    return accepted;
}

struct TitleMain : Page {
    // False from the click on btNext on, so that start() isn't run twice; declining the resume
    // question sets it again.
    bool enabled = true;
    Routine UIInit() override {
        Loading loading;
        co_await call(this, "initialize");
        co_await call(this, "session");
    }
    Names buttons() override { return enabled ? Names{"btNext", "btMenu"} : Names{}; }
    void pressed(const std::string& button) override {
        if (!enabled) return;
        if (button == "btMenu") return void(openDialog(this, "cache"));
        enabled = false;
        run(start());
    }
    Routine start() {
        {
            Loading loading;
            co_await call(this, "global info");
        }
        // 0 asks first, and a yes then leads to HOME as 3 does; 1 leads to REGIST and 2 to GYM.
        int way = outside.below(4);
        if (way == 0) { // an unfinished battle
            auto ask = asks(this, "resume");
            bool yes = co_await question(this, "resume");
            ++ask->outcomes;
            if (!yes) {
                enabled = true;
                co_return;
            }
        }
        co_await whenFree(this);
        System::setScreenChange(way == 1 ? "REGIST" : way == 2 ? "GYM" : "HOME");
    }
};

struct Part : TQUISubPartsBase {
    Routine UIInit() override {
        // Waits 0, 10 or 20 frames, so a part may be ready long after its page. It uses answer()
        // without call(), so a failure brings no retry dialog.
        for (int frames = outside.below(3) * 10; frames > 0; --frames) co_await nextFrame();
        co_await answer("part");
    }
    Routine ShowUI() override { return animation(); }
};

struct Home : Page {
    int tips = 2;
    Routine UIInit() override {
        Loading loading;
        co_await call(this, "main page");
    }
    void OnShowStart() override;
    // Returns whether a page was opened. The count goes down before the opening, so a refused tip
    // is used up too.
    bool OnStateIdle_OtherPageOpenCheck() override {
        if (tips <= 0) return false;
        --tips;
        return ContentRoot->PageOpen(outside.happens(0.05) ? "TALK_BAD" : "TALK", {.stack = true});
    }
    Names buttons() override {
        return {"dialog", "page", "swap",    "load", "loadpage", "gym",   "formation",
                "regist", "back", "passage", "cost", "alone",    "follow"};
    }
    // The last branch takes what isn't handled above: "formation" has no test of its own, and a
    // new button without a branch would lead to FORMATION as well.
    void pressed(const std::string& button) override {
        auto opens = [this](bool stack) { return ContentRoot->PageOpen("HOME2", {.stack = stack}); };
        if (button == "dialog")
            openDialog(this, "question");
        else if (button == "page" || button == "alone")
            opens(button == "page");
        else if (button == "swap")
            ContentRoot->SwapPage("HOME2");
        else if (button == "back")
            ContentRoot->BackPage();
        else if (button == "cost")
            run(costOver());
        else if (button == "load" || button == "loadpage")
            run(load(button == "loadpage"));
        else if (button == "follow") { // the dialog is followed by a page that replaces all
            Handle<Home> me(this);
            auto next = [me] { me->ContentRoot->PageOpen("HOME2", {.stack = outside.below(2) == 1}); };
            // Either the answer leads on, while the dialog is closing, or its end does, which can
            // also come without a click.
            outside.below(2) ? openDialog(this, "follow", next) : openDialog(this, "follow", {}, next);
        } else
            System::setScreenChange(button == "gym"       ? "GYM"
                                    : button == "regist"  ? "REGIST"
                                    : button == "passage" ? "PASSAGE"
                                                          : "FORMATION");
    }
    /// As many pages do: when the manager is idle, open a dialog, and count on it.
    Routine costOver() {
        co_await whenIdle(ContentRoot);
        // Another page may have come during the wait. Nothing is awaited between this check and
        // the opening, so the idle manager has to accept the dialog.
        if (ContentRoot->IsCurrent(*this)) EXPECT_TRUE(openDialog(this, "cost over"));
    }
    Routine load(bool behindPage) {
        Loading loading;
        if (!behindPage) {
            co_await call(this, "list");
            co_return;
        }
        // The stream may still run when this page has gone, so it holds a handle and not `this`.
        Handle<TQUIContentBase> me(this);
        co_await IObservableExtensions::ToLoadSequence(engine::stream<int>([me](engine::Out<int> out) -> Routine {
                                                           int got = co_await call(me, "list");
                                                           if (outside.happens(0.1)) throw Failed("callback");
                                                           // A value up to 10 ends the stream without sending
                                                           // anything: 10 is dropped, 11 is sent. The load
                                                           // sequence has to end in both cases.
                                                           if (got > 10) out(got);
                                                       }),
                                                       ContentRoot);
    }
};

/// A page without buttons that goes on by itself as soon as it is idle: tutorial steps, the opening movie.
struct Passage : Page {
    // run() starts next() without waiting for it, and false says that no page was opened here.
    bool OnStateIdle_OtherPageOpenCheck() override { return run(next()), false; }
    Routine next() {
        co_await whenIdle(ContentRoot);
        System::setScreenChange("HOME", {.isForceSamePage = true});
    }
};

struct Downloader : Component {
    int left = 3;
};
struct TipsSender : TQUIContentBase::SenderBase {
    Handle<Downloader> downloader;
};

/// Tips while packages are downloaded.
struct BootTips : Page {
    Handle<Downloader> downloader;
    bool complete = false, isPressed = false;
    // An empty handle counts as loaded, so the tips don't wait for a downloader that has gone with
    // its page.
    bool loaded() const { return !downloader || !downloader->left; }
    Routine UIInit() override {
        // Must come before the routines are run, because loaded() would take the empty handle for
        // a finished download.
        downloader = GetSenderObject<TipsSender>()->downloader;
        run(talk());
        run(end());
        co_await nextFrame();
    }
    Routine talk() { co_await call(this, "start download"); }
    Routine end() {
        co_await until([this] { return loaded() && complete; });
        co_await whenFree(this);
        Close();
    }
    Names buttons() override { return loaded() ? Names{"NextButton"} : Names{"talk"}; }
    bool answers() override { return true; }
    void pressed(const std::string& button) override {
        if (button != "NextButton" || isPressed) return;
        isPressed = true;
        run(endDownload());
    }
    Routine endDownload() {
        Loading loading;
        // An answer up to 20 means not finished yet: 20 leaves `complete` false, 21 sets it.
        // Clearing isPressed then lets NextButton be pressed again.
        complete = co_await call(this, "end download") > 20;
        isPressed = false;
    }
};

struct RegistMain : Page {
    int step = 0;
    Handle<Downloader> downloader;
    Routine UIInit() override;
    Routine download() {
        // Three rounds from left = 3. A package is counted after its answer, so the tips can't
        // take the download for done while one is under way.
        while (downloader->left) {
            co_await call(this, "package");
            --downloader->left;
        }
    }
    // Goes one step further whenever the manager asks, even if the opening is refused: 0 dialog, 1
    // talk with the download running beside it, 2 name, 3 tips, and from 4 on the way to HOME.
    bool OnStateIdle_OtherPageOpenCheck() override {
        auto opens = [this](const char* id, Ref<SenderBase> sender = {}) {
            return ContentRoot->PageOpen(id, {.stack = true, .sender = sender});
        };
        switch (step++) {
        case 0: return openDialog(this, "download");
        case 1: return run(download()), opens("TALK");
        case 2: return opens("NAME");
        case 3: {
            auto sender = std::make_shared<TipsSender>();
            sender->downloader = downloader;
            return opens("TIPS", sender);
        }
        default: return run(next()), false;
        }
    }
    Routine next() {
        co_await whenIdle(ContentRoot);
        System::setScreenChange("HOME", {.isForceSamePage = true});
    }
};

struct NameEntry : Page {
    // Set by the first btConfirm and not cleared, so the name is sent once however often the
    // button is pressed.
    bool sends = false;
    Names buttons() override { return {"btConfirm", "btTitle"}; }
    bool answers() override { return true; }
    void pressed(const std::string& button) override {
        if (button == "btTitle") {
            if (!outside.below(4)) backToTitle();
        } else if (!std::exchange(sends, true))
            run(send());
    }
    Routine send() {
        {
            Loading loading;
            co_await call(this, "regist");
        }
        co_await whenFree(this);
        Close();
    }
};

struct PlainScreen : TQUIScreenBase {};

struct GymScreen : TQUIScreenBase {
    Routine UIInit() override {
        int got;
        {
            Loading loading;
            got = co_await call(this, "gym detail");
        }
        // Run and not awaited: refused() waits for a page, which can't come before UIInit goes on.
        // With 7 the gym is refused over MYPAGE; with 40 HOME2 opens and nothing is refused.
        if (got < 20) run(refused());
        setPageTarget(got % 2 ? "MYPAGE" : "HOME2");
        co_await TQUIScreenBase::UIInit();
    }
    /// An error code: told as soon as the page is up.
    Routine refused() {
        auto& pages = CacheStackManager();
        co_await until([this, &pages] { return !IsBusy() && pages.IsStateIdle() && pages.CurrentPage(); });
        co_await question(pages.CurrentPage(), "no gym");
        // A request made while another is waiting would be dropped, so HOME is asked for once
        // there is none.
        co_await until([] { return !System::IsExecOpenReqest(); });
        System::setScreenChange("HOME");
    }
};

// Calls the server while closing, so a retry dialog can come up for a screen already on its way
// out. The base closes after the answer.
struct FormationScreen : TQUIScreenBase {
    Routine CloseUI() override {
        Loading loading;
        co_await call(this, "main deck");
        co_await TQUIScreenBase::CloseUI();
    }
};

struct FramePage : TQUIOverFrameBase {
    Routine UIInit() override {
        co_await nextFrame();
        if (!outside.calm && outside.happens(0.01)) throw Failed("frame");
    }
    void UIButtonClicked(engine::UIButton&) override {}
};

/// A page with a fault of its own, which its name tells.
struct Bad : Page {
    // Throws where the page's name says so: BAD_HIDE fails in HideUI and passes the other steps.
    void at(const char* where) {
        if (name() == std::string("BAD_") + where) throw Failed(std::string("fault in ") + where);
    }
    Routine step(const char* where) {
        co_await nextFrame();
        at(where);
        // Waits for an idle manager from within its own opening, which can't end before this wait
        // does.
        if (where == std::string("INIT") && name() == "BAD_SELFWAIT") co_await whenIdle(ContentRoot);
        if (where == std::string("SHOW") && name() == "BAD_NEVER") co_await until([] { return false; });
    }
    Routine UIInit() override { return step("INIT"); }
    Routine ShowUI() override { return step("SHOW"); }
    Routine HideUI() override { return step("HIDE"); }
    Routine ResumeUI() override { return step("RESUME"); }
    Routine CloseUI() override { return step("CLOSE"); }
    void OnStateIdle() override { at("IDLE"); }
    void OnShowStart() override { at("SHOWSTART"); }
    Names buttons() override { return {"back", "dialog"}; }
    void pressed(const std::string& button) override {
        if (button == "dialog")
            openDialog(this, "bad");
        else if (!ContentRoot->BackPage())
            System::setScreenChange("HOME");
    }
};

// For a template that can be made but carries no page.
struct NoPage : Component {};

} // namespace
} // namespace walk

using namespace walk;
COMPONENT(SystemDialog)
COMPONENT(YesNoDialog)
COMPONENT(Loads)
COMPONENT(Talk)
COMPONENT(TitleMain)
COMPONENT(Part)
COMPONENT(Home)
COMPONENT(Passage)
COMPONENT(Downloader)
COMPONENT(BootTips)
COMPONENT(RegistMain)
COMPONENT(NameEntry)
COMPONENT(PlainScreen)
COMPONENT(GymScreen)
COMPONENT(FormationScreen)
COMPONENT(FramePage)
COMPONENT(Bad)
COMPONENT(NoPage)

static TestTemplates* made;

// Defined down here because it needs `made`, so makeTemplates must have run before a Home is
// shown. A part is added in one of two cases.
void Home::OnShowStart() {
    if (outside.below(2)) AddSubParts(*made->find("PART"), *object())->ShowRequest();
}
Routine RegistMain::UIInit() {
    downloader = object()->add<Downloader>();
    co_await nextFrame();
}

void walk::makeTemplates(TestTemplates& all) {
    made = &all;
    // `page` begins with a blank because it is appended straight to the class name, as in
    // "PlainScreen _defaultPageResourceID=TITLE_MAIN".
    const std::string bare = "TestedManager + ", framed = "TestedOverFrameManager _overFramePageResourceID=FRAME + ",
                      page = " _defaultPageResourceID=";
    all.add("RES_ID_UISCREENTITLE", bare + "PlainScreen" + page + "TITLE_MAIN");
    all.add("REGIST", bare + "PlainScreen" + page + "REGIST_MAIN");
    all.add("PASSAGE", bare + "PlainScreen" + page + "PASSAGE_MAIN");
    all.add("HOME", framed + "PlainScreen" + page + "MYPAGE");
    all.add("GYM", framed + "GymScreen" + page + "MYPAGE");
    all.add("FORMATION", framed + "FormationScreen" + page + "HOME2");
    const std::pair<const char*, const char*> pages[] = {
        {"TITLE_MAIN", "TitleMain"},
        {"MYPAGE", "Home"},
        {"HOME2", "Home"},
        {"REGIST_MAIN", "RegistMain"},
        {"PASSAGE_MAIN", "Passage"},
        {"NAME", "NameEntry"},
        {"TIPS", "BootTips"},
        {"TALK", "Talk"},
        {"TALK_BAD", "Talk"},
        {"FRAME", "FramePage"},
        {"PART", "Part"},
        {"EMPTY", "NoPage"},
        {"RES_ID_UIPAGECOMMON_YESNODIALOG", "YesNoDialog"},
        {"RES_ID_UIPAGECOMMON_LOADSEQUENCE", "Loads"},
        {"RES_ID_UIMaskDialog_OKDialog", "SystemDialog"},
        {"RES_ID_UIMaskDialog_YesNoDialog", "SystemDialog"},
    };
    for (auto& [id, component] : pages) all.add(id, component);
    // The first seven match a step that Bad passes to at(). SELFWAIT and NEVER match none and are
    // picked out by name in step().
    for (const char* fault : {"INIT", "SHOW", "HIDE", "RESUME", "CLOSE", "IDLE", "SHOWSTART", "SELFWAIT", "NEVER"})
        all.add(std::string("BAD_") + fault, "Bad");
}
