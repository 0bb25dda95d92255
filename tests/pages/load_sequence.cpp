/*
 * Runs a row of web calls against a scripted server and checks what was loaded, which dialogs the
 * player saw and how the sequence ended for the code that waits for it. Each step appends its name
 * once its result has arrived, and run() turns the outcome into a word. The dialogs take their
 * answers from ScriptedDialog::script, so a test sets that and the server's replies before it
 * calls run().
 */
#include "core/records/all.hpp"
#include "pages/calls/load_sequence_handler.hpp"
#include "pages/calls/web_api_call_handler.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "support/logged.hpp"
#include "support/online.hpp"
#include <gmock/gmock.h>

namespace {

using Tickets = API_user_getTicketList::result;
using GachaList = API_gacha_getList::result;

/// Notes which screen is asked for.
struct AskedScreen : TQUISystemManager {
    static void describe(Describe<AskedScreen>) {}
    inline static std::string name;
    void OnScreenChageExecute(const std::string& screen) override { name = screen; }
};

struct LoadSequence : testing::Test {
    LoadSequence() {
        // The name is static and would otherwise carry over from the test before.
        AskedScreen::name.clear();
        Object* top = online.world.root().create("top");
        top->add<Tested<TQUIContentManager>>();
        top->add<AskedScreen>();
        online.server.always("made");
    }
    template <class R> auto step(std::string name) {
        // Captures by copy, because the handler is used after step() has returned and its name is
        // gone.
        return std::make_shared<WebAPICallHandler<R>>([=, this](const Ref<R>& result) {
            if (!result) throw std::runtime_error("no result");
            loaded += name;
        });
    }
    /// How it ended for whoever waits.
    std::string run(LoadSequenceHandler sequence) {
        // Stays empty until the routine has ended, which is what the wait below looks for. A
        // sequence that doesn't end in time returns "", which matches no expected word.
        std::string end;
        online.client->run([&]() -> Routine {
            try {
                end = co_await sequence.AsObservable() ? "done" : "nothing";
            } catch (const Declined&) {
                end = "declined";
            }
        });
        online.within(20, [&] { return !end.empty(); });
        EXPECT_EQ(online.client->LoadingCount(), 0);
        return end;
    }
    Logged log;
    Online online;
    std::string loaded;
};

} // namespace
COMPONENT(AskedScreen)

TEST_F(LoadSequence, RunsOneStepAfterTheOtherAndAsksWhenOneFails) {
    // The null step in the middle has to be passed over without holding up the one after it.
    auto both = [&] {
        return LoadSequenceHandler({step<Tickets>("tickets "), nullptr, step<GachaList>("gacha ")},
                                   [&] { loaded += "all "; });
    };
    ScriptedDialog::script = "y";
    online.server.next("made\nmade cut");
    EXPECT_EQ(run(both()), "done");
    // Each name appears once, so the retry doesn't repeat a step that has already loaded.
    EXPECT_EQ(loaded, "tickets gacha all ");
    EXPECT_EQ(ScriptedDialog::shown, "通信エラーが発生しました。リトライしますか？|");

    // The player would rather go back: nothing after the failed step happens, and whoever waits is told.
    ScriptedDialog::script = "ny", ScriptedDialog::shown.clear(), loaded.clear();
    online.server.next("made cut");
    EXPECT_EQ(run(both()), "declined");
    EXPECT_EQ(loaded, "");
    EXPECT_EQ(ScriptedDialog::shown, "通信エラーが発生しました。リトライしますか？|タイトルに戻ります|");
    EXPECT_EQ(AskedScreen::name, "RES_ID_UISCREENTITLE");
}

TEST_F(LoadSequence, APageThatCantUseItsResultGoesBackToTheTitle) {
    ScriptedDialog::script = "y";
    // Here the call itself succeeds and the page's own code throws. The step behind it must not
    // run either, so loaded stays empty.
    auto broken = std::make_shared<WebAPICallHandler<GachaList>>([](auto&) { throw std::runtime_error("no list"); });
    EXPECT_EQ(run(LoadSequenceHandler({broken, step<Tickets>("tickets ")})), "declined");
    // The line break after the first sentence tells this message from the retry question, which
    // goes on in the same line.
    EXPECT_THAT(ScriptedDialog::shown, testing::StartsWith("通信エラーが発生しました。\n通信環境を"));
    EXPECT_EQ(AskedScreen::name, "RES_ID_UISCREENTITLE");
    EXPECT_EQ(loaded, "");
}
