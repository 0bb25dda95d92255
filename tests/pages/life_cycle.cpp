/*
 * Drives a single page through its states and compares the hooks that ran with the expected text.
 * The probe appends each hook's name to a string, and can make requests at the moment it enters a
 * state, or throw from a chosen hook. The tests set these up after adding the probe and before the
 * first frame, then step the world and read the string. Timing matters as much as order, because
 * the same request has another effect in another state.
 */
#include "engine/world.hpp"
#include "pages/tq_ui_object_base.hpp"
#include "support/logged.hpp"
#include <gtest/gtest.h>
#include <map>

using STATE = TQUIObjectBase::STATE;

namespace {

/// Writes down which hooks run.
class Probe : public TQUIObjectBase {
public:
    std::string ran, throwing;
    std::map<STATE, std::string> asks; ///< requests that it gets as soon as it is in that state: s, h, r, c
    bool partBusy = false;
    void setPartBusy(bool on) { partBusy = on, UpdateBusy(); }

private:
    // The name is written before the throw, so a hook that fails still shows up in the text.
    void note(const std::string& hook) {
        ran += hook + " ";
        if (hook == throwing) throw std::runtime_error("a fault");
    }
    // Subscribes before the base class starts, so that whatever state the base moves to in its own
    // onStart() already finds the requests in place.
    void onStart() override {
        State().subscribe(this, [this](STATE s) {
            for (char c : asks[s])
                c == 's' ? ShowRequest() : c == 'h' ? HideRequest() : c == 'r' ? ResumeRequest() : CloseRequest();
            // Each entry serves once. In "covered and back" the page enters IDLE a second time
            // after its resume, and an "h" that was still there would hide it again.
            asks.erase(s);
        });
        TQUIObjectBase::onStart();
    }
    // The probe's flag only adds to what the base finds busy. Whoever changes it while the page
    // runs goes through setPartBusy(), which has the state worked out again by UpdateBusy().
    bool CheckBusyState() override { return partBusy || TQUIObjectBase::CheckBusyState(); }
    // The bar is written one frame after the name. "Show | ShowEnd " therefore proves that ShowEnd
    // waited for the routine to finish, while "Show ShowEnd | " would mean that it didn't.
    Routine routine(const char* name) {
        note(name);
        co_await nextFrame();
        ran += "| ";
    }
    Routine UIInit() override { return routine("Init"); }
    void UIInitEnd() override { note("InitEnd"); }
    void OnShowStart() override { note("ShowStart"); }
    Routine ShowUI() override { return routine("Show"); }
    void OnShowEnd() override { note("ShowEnd"); }
    void OnStateIdle() override { note("Idle"); }
    bool OnStateIdle_OtherPageOpenCheck() override { return note("Check"), false; }
    void OnHideStart() override { note("HideStart"); }
    Routine HideUI() override { return routine("Hide"); }
    void OnHideEnd() override { note("HideEnd"); }
    void OnResumeStart() override { note("ResumeStart"); }
    Routine ResumeUI() override { return routine("Resume"); }
    void OnResumeEnd() override { note("ResumeEnd"); }
    void OnCloseStart() override { note("CloseStart"); }
    Routine CloseUI() override { return routine("Close"); }
    void OnCloseEnd() override { note("CloseEnd"); }
};
} // namespace
COMPONENT(Probe)
namespace {

struct LifeCycle : testing::Test {
    engine::World world;
    // Made for each test, even for those that add probes of their own. Its name is what the log
    // puts before a fault, as in "PAGE.UIInit: a fault".
    Probe* page = world.root().create("PAGE")->add<Probe>();
    void frames(int n) {
        while (n--) world.step(0.1);
    }
};

// Pieces of the expected text, each ending in a space so that they can be joined. The cases write
// a bare "Idle " in place of idle where a request arrives on entering IDLE, because the check is
// then left out.
const std::string init = "Init | InitEnd ", show = "ShowStart Show | ShowEnd ", idle = "Idle Check ",
                  hide = "HideStart Hide | HideEnd ", resume = "ResumeStart Resume | ResumeEnd ",
                  closing = "CloseStart Close | CloseEnd ";

} // namespace

TEST_F(LifeCycle, HooksRunInTheOrderOfTheContract) {
    // The row "covered" reads: asked to show in NONE and to hide in IDLE, the page runs "Init |
    // InitEnd ShowStart Show | ShowEnd Idle HideStart Hide | HideEnd " and rests in IDLE_HIDE.
    struct {
        const char* situation;
        std::map<STATE, std::string> asks;
        std::string hooks;
        STATE last;
    } cases[] = {
        {"nobody shows it", {}, init, STATE::SHOW_TRG_WAIT},
        {"shown", {{STATE::NONE, "s"}}, init + show + idle, STATE::IDLE},
        {"covered", {{STATE::NONE, "s"}, {STATE::IDLE, "h"}}, init + show + "Idle " + hide, STATE::IDLE_HIDE},
        {"covered and back",
         {{STATE::NONE, "s"}, {STATE::IDLE, "h"}, {STATE::IDLE_HIDE, "r"}},
         init + show + "Idle " + hide + resume + idle,
         STATE::IDLE},
        {"closed", {{STATE::NONE, "s"}, {STATE::IDLE, "c"}}, init + show + "Idle " + closing, STATE::DESTROY},
        {"closed before it was shown: it shows first, without its idle check",
         {{STATE::INIT, "c"}, {STATE::SHOW_TRG_WAIT, "s"}},
         init + show + "Idle " + closing,
         STATE::DESTROY},
        {"close wins over hide",
         {{STATE::NONE, "s"}, {STATE::IDLE, "hc"}},
         init + show + "Idle " + closing,
         STATE::DESTROY},
        {"close wins over resume",
         {{STATE::NONE, "s"}, {STATE::IDLE, "h"}, {STATE::IDLE_HIDE, "rc"}},
         init + show + "Idle " + hide + closing,
         STATE::DESTROY},
        {"resumed while it still hides",
         {{STATE::NONE, "s"}, {STATE::IDLE, "h"}, {STATE::HIDE, "r"}},
         init + show + "Idle " + hide + resume + idle,
         STATE::IDLE},
        {"a hide asked for during a resume is lost, a close isn't",
         {{STATE::NONE, "s"}, {STATE::IDLE, "h"}, {STATE::IDLE_HIDE, "r"}, {STATE::RESUME, "h"}},
         init + show + "Idle " + hide + resume + idle,
         STATE::IDLE},
        {"closed during a resume",
         {{STATE::NONE, "s"}, {STATE::IDLE, "h"}, {STATE::IDLE_HIDE, "r"}, {STATE::RESUME, "c"}},
         init + show + "Idle " + hide + resume + "Idle " + closing,
         STATE::DESTROY},
    };
    for (auto& c : cases) {
        Probe* p = world.root().create(c.situation)->add<Probe>();
        p->asks = c.asks;
        frames(20);
        EXPECT_EQ(p->ran, c.hooks) << c.situation;
        EXPECT_EQ(p->State().get(), c.last) << c.situation;
    }
}

TEST_F(LifeCycle, AFaultyHookIsLoggedAndTheLifeGoesOn) {
    auto names = [](std::string hooks) { // a routine that throws doesn't come to its mark
        // Takes the marks out of both texts, since only the routine that throws lacks its own:
        // "Show | ShowEnd " becomes "Show ShowEnd ".
        for (std::size_t at; (at = hooks.find("| ")) != hooks.npos;) hooks.erase(at, 2);
        return hooks;
    };
    // Init is left out because a fault there ends the page's life, which the next test covers.
    for (const char* hook : {"InitEnd", "ShowStart", "Show", "ShowEnd", "Idle", "Check", "HideStart", "Hide", "HideEnd",
                             "ResumeStart", "Resume", "ResumeEnd", "CloseStart", "Close", "CloseEnd"}) {
        Logged log;
        Probe* p = world.root().create("FAULTY")->add<Probe>();
        p->asks = {{STATE::NONE, "s"}, {STATE::IDLE, "h"}, {STATE::IDLE_HIDE, "r"}};
        p->throwing = hook;
        frames(20);
        // The close comes from outside, since the entry for IDLE is used up by the hide when the
        // page is idle for the second time.
        p->CloseRequest();
        frames(5);
        EXPECT_EQ(names(p->ran), names(init + show + "Idle " + hide + resume + idle + closing)) << hook;
        EXPECT_GE(log.count("a fault"), 1) << hook;
    }
}

TEST_F(LifeCycle, AFailedInitialisationEndsIt) {
    Logged log;
    page->throwing = "Init";
    page->ShowRequest();
    frames(5);
    // There is no bar, as the throw comes before the routine waits for its frame, and no later
    // hook, although a show was asked for.
    EXPECT_EQ(page->ran, "Init ");
    EXPECT_TRUE(page->IsInitFailed() && page->IsDeleteWait() && page->IsBusy());
    EXPECT_EQ(log.count("PAGE.UIInit: a fault"), 1);
}

TEST_F(LifeCycle, ItIsBusyFromTheRequestAndTheIdleCheckWaitsUntilItIsFree) {
    page->asks = {{STATE::NONE, "s"}};
    page->partBusy = true;
    frames(10);
    EXPECT_EQ(page->ran, init + show + "Idle ");
    page->setPartBusy(false);
    // No frame lies between these lines, so the check runs within setPartBusy(false) itself.
    EXPECT_EQ(page->ran, init + show + "Idle Check ");
    page->setPartBusy(true), page->setPartBusy(false);
    EXPECT_EQ(page->ran, init + show + "Idle Check ") << "once for each time it becomes idle";

    EXPECT_FALSE(page->IsBusy());
    page->HideRequest();
    EXPECT_TRUE(page->IsBusy()) << "at once, or a second finger still presses it";
}
