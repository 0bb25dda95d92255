/*
 * Drives the operators for retrying, polling, loading and repeating with a source that fails a set
 * number of times, while scripted dialogs answer for the player. The fixture acts as the
 * application: openDialog passes a question on to the dialog queue, where ScriptedDialog answers
 * from `script` and notes in `shown` what was asked. World time passes only in frames(). The
 * source and the tests share `runs` and `failures`, so these are set before the source runs.
 */
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "pages/calls/observable_handler.hpp"
#include "pages/tq_ui_page_base.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "support/logged.hpp"
#include "support/scripted_dialog.hpp"
#include "support/started.hpp"
#include <gtest/gtest.h>

namespace {

struct Refused : std::runtime_error {
    using runtime_error::runtime_error;
};

struct AnyPage : TQUIPageBase {
    Routine UIInit() override { co_await nextFrame(); }
    void UIButtonClicked(engine::UIButton&) override {}
};

struct Retry : testing::Test, APIApplication {
    TestTemplates templates;
    engine::World world;
    Logged log;
    Tested<TQUIContentManager>* pages;
    // Built from `world` and `templates`, which must stay declared above it, as members are
    // initialised in order of declaration.
    UIMaskDialogQueue* queue = ScriptedDialog::queue(world.root(), templates);
    int runs = 0, failures = 0; ///< how often the source ran, and fails

    Retry() {
        AppWWWManager::application = this;
        templates.add("RES_ID_UIPAGECOMMON_LOADSEQUENCE", "AnyPage");
        templates.add("PAGE", "AnyPage");
        queue->object()->add<AppWWWManager>();
        Object* top = world.root().create("top");
        pages = top->add<Tested<TQUIContentManager>>();
        top->add<TestSystem>();
        top->add<TQUISystemManager>();
        pages->PageOpen("PAGE");
        frames(5);
    }
    // `application` is static and would outlive the fixture. This body runs before the members go,
    // so the pointer is null while `world` is being destroyed.
    ~Retry() { AppWWWManager::application = nullptr; }
    void frames(int n) {
        while (n--) world.step(0.1);
    }
    bool openDialog(std::shared_ptr<UIMaskDialogSender> sender) override { return queue->openDialog(sender), true; }
    std::string DBVer() override { return ""; }
    void setBaseParam(std::map<std::string, std::string>) override {}
    void Restert() override {}

    /// Fails `failures` times, then tells how often it ran.
    Observable<int> source() {
        return engine::stream<int>([this](engine::Out<int> out) -> Routine {
            co_await nextFrame();
            ++runs;
            // Counts down past zero, so later runs keep succeeding: with failures = 2, runs 1 and
            // 2 throw and run 3 sends 3.
            if (failures-- > 0) throw Refused("no connection");
            out(runs);
        });
    }
    Observable<int> retried() { return IObservableExtensions::DoOnErrorRetryDialog<Refused>(source(), "again?"); }
    bool titleIsWanted() { return TQUISystemManager::requested() == "RES_ID_UISCREENTITLE"; }
};

} // namespace
COMPONENT(AnyPage)

TEST_F(Retry, ThePlayerIsAskedUntilItWorksOrHeDeclines) {
    // Each letter of `answers` goes to one dialog. In "yny" the first y repeats the source, n
    // declines after the second failure, and the last y answers the notice about the title. The
    // declining case stands last, because the loop doesn't take back the request for the title.
    struct {
        int failures;
        const char *answers, *shown;
        int value; ///< 0: `Declined`
    } cases[] = {
        {0, "", "", 1},
        {2, "yy", "again?|again?|", 3},
        {2, "yny", "again?|again?|タイトルに戻ります|", 0},
    };
    for (auto& c : cases) {
        runs = 0, failures = c.failures;
        ScriptedDialog::script = c.answers, ScriptedDialog::shown.clear();
        int value = -1;
        bool declined = false;
        retried().subscribe(
            pages, [&](int v) { value = v; },
            [&](const engine::Error& e) {
                try {
                    std::rethrow_exception(e);
                } catch (const Declined&) {
                    declined = true;
                }
            });
        frames(60);
        EXPECT_EQ(value, c.value ? c.value : -1);
        EXPECT_EQ(declined, !c.value);
        EXPECT_EQ(titleIsWanted(), !c.value);
        EXPECT_EQ(ScriptedDialog::shown, c.shown);
    }
}

TEST_F(Retry, TheTitleComesThoughWhoeverAskedHasGone) {
    failures = 1;
    // One answer for two dialogs: the notice about the title stays open until the test closes it
    // by hand.
    ScriptedDialog::script = "n";
    auto waiting = retried().subscribe(pages);
    for (int i = 0; i < 50 && ScriptedDialog::shown != "again?|タイトルに戻ります|"; ++i) frames(1);
    waiting.end();
    EXPECT_FALSE(titleIsWanted());
    world.root().below<ScriptedDialog>()->Close();
    frames(10);
    EXPECT_TRUE(titleIsWanted());
}

TEST_F(Retry, AQuestionWhoseAskerHasGoneIsNotShown) {
    // Both first runs fail, one for each subscription, so the second question has to wait behind
    // the first dialog.
    failures = 2;
    retried().subscribe(pages); // its dialog stays
    auto second = retried().subscribe(pages);
    frames(10);
    second.end();
    // Closing without an answer counts as declining, so the notice follows. A second "again?" in
    // `shown` would be the question of the ended subscription.
    world.root().below<ScriptedDialog>()->Close();
    frames(20);
    EXPECT_EQ(ScriptedDialog::shown, "again?|タイトルに戻ります|");
}

TEST_F(Retry, ValuesPassThroughWhileTheSourceStaysOpen) {
    Subject<int> open;
    std::string heard;
    auto accepted = IObservableExtensions::ConditionalRetry<int>(open, [](int) { return true; });
    IObservableExtensions::DoOnErrorRetryDialog<Refused>(accepted, "again?").subscribe(pages, [&](int n) {
        heard += std::to_string(n);
    });
    open.next(1), open.next(2);
    EXPECT_EQ(heard, "12");
}

TEST_F(Retry, OtherErrorsPassThrough) {
    failures = 1;
    bool other = false;
    // Refused is a runtime_error and no logic_error, so the operator has to hand it on without
    // asking.
    IObservableExtensions::DoOnErrorRetryDialog<std::logic_error>(source(), "again?")
        .subscribe(pages, [](int) {}, [&](const engine::Error&) { other = true; });
    frames(10);
    EXPECT_TRUE(other);
    EXPECT_EQ(ScriptedDialog::shown, "");
}

TEST_F(Retry, TheLoadingPageGoesHoweverTheLoadEnds) {
    for (int fails : {0, 1}) {
        failures = fails;
        int told = 0;
        IObservableExtensions::ToLoadSequence(source(), pages)
            .subscribe(pages, [&] { ++told; }, [](const engine::Error&) {});
        frames(1);
        EXPECT_FALSE(pages->IsCurrent({"PAGE"}));
        frames(20);
        EXPECT_TRUE(pages->IsCurrent({"PAGE"}) && pages->IsStateIdle());
        // !fails is 1 after a load that worked and 0 after one that failed: the value handler
        // hears of success alone.
        EXPECT_EQ(told, !fails);
    }
}

TEST_F(Retry, PollsUntilTheAnswerIsAccepted) {
    int value = 0;
    double begun = world.frames.time;
    IObservableExtensions::ConditionalRetry(
        source(), [](int run) { return run == 3; }, 1)
        .subscribe(pages, [&](int run) { value = run; });
    for (int i = 0; i < 100 && !value; ++i) frames(1);
    EXPECT_EQ(value, 3);
    // Runs 1 and 2 are rejected and each is followed by a wait of 1 second, which makes 2. The
    // tolerance leaves room for the frames that the runs themselves take.
    EXPECT_NEAR(world.frames.time - begun, 2, 0.7);
}

TEST_F(Retry, RepeatRunsItsSourceAsOftenAsItIsTold) {
    for (const int count : {0, 1, 3}) {
        int runs = 0;
        const auto once = engine::stream<int>([](engine::Out<int> out) -> Routine { co_await nextFrame(), out(0); });
        TQLib::IObservableExtensions::Repeat(once, count).subscribe(pages, [&](int) { ++runs; });
        frames(10);
        EXPECT_EQ(runs, count);
    }
}
