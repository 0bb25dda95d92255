/*
 * Checks when routines go on, what ends them and where their errors go. run() starts a routine on
 * an owner, inside the call, and step() resumes it after its waits. It ends early through stop()
 * or with its owner, and its locals are then destroyed. Local tells its name with a ~ when that
 * happens, which makes the end visible in the expected strings.
 */
#include "told.hpp"

using namespace engine;

struct Routines : WorldTest {
    /// An owner of its own, in the place of a unit that others wait for.
    struct Unit : Owner {
        explicit Unit(World& w) : world(w) {}
        Frames& frames() override { return world.frames; }
        // A Routine owes no value, so whoever awaits it simply goes on when the unit is destroyed.
        Routine attack() {
            Local l("attack");
            co_await seconds(9);
        }
        // Owes a number, so whoever awaits it gets Gone if the unit is destroyed first.
        Task<int> damage() {
            co_await seconds(9);
            co_return 1;
        }
        World& world;
    };
};

TEST_F(Routines, WaitsTakeTheFramesThatTheySay) {
    Actor* a = owner();
    bool open = false;
    auto waits = [&](auto name, auto make) {
        // name is read from the closure after the wait, so run() has to keep the closure as long
        // as the routine lasts.
        a->run([=]() -> Routine {
            co_await make();
            tell(name);
        });
    };
    waits("frame", [] { return nextFrame(); });
    waits("none", [] { return seconds(0); });
    waits("0.3s", [] { return seconds(0.3); });
    waits("real0.3s", [] { return unscaledSeconds(0.3); });
    waits("open", [&] { return until([&] { return open; }); });
    waits("timer", [] { return after(0.2); });
    EXPECT_EQ(heard(), "none");
    // At half speed a step of 0.1 adds 0.05 scaled seconds: 0.3 takes six steps, but three in real
    // time, and the timer of 0.2 fires in the fourth.
    world.frames.scale = 0.5;
    std::string frames[5];
    for (auto& frame : frames) step(), frame = heard();
    open = true, step();
    EXPECT_EQ(frames[0], "frame");
    EXPECT_EQ(frames[1], "");
    EXPECT_EQ(frames[2], "real0.3s");
    EXPECT_EQ(frames[4], "timer") << "told after the routines of frame 4, so it goes on in frame 5";
    EXPECT_EQ(heard(), "0.3s open");
}

TEST_F(Routines, TheOuterOneGoesOnInTheSameStep) {
    Actor* a = owner();
    struct Part {
        static Task<int> number(int n) {
            if (n) co_await nextFrame();
            co_return n;
        }
    };
    a->run([]() -> Routine {
        int sum = 0;
        for (int i = 0; i < 100'000; ++i) sum += co_await Part::number(0); // no stack is eaten
        // Each of these two waits one frame. The outer routine asks for the second in the same
        // step that ends the first, so the sum 3 is told in step two.
        sum += co_await Part::number(1);
        sum += co_await Part::number(2);
        tell(std::to_string(sum));
    });
    step();
    EXPECT_EQ(heard(), "");
    step();
    EXPECT_EQ(heard(), "3");
}

TEST_F(Routines, EndWithTheirOwner) {
    Actor* a = owner();
    auto inner = [](bool) -> Routine { // takes a value: `inner` itself is gone when it runs
        Local l("inner");
        co_await seconds(100);
    };
    Running running = a->run([=]() -> Routine {
        Local l("outer");
        co_await inner(true);
        tell("never");
    });
    step();
    EXPECT_TRUE(running);
    heard(), a->object()->destroy();
    EXPECT_EQ(heard(), "destroy0 ~inner ~outer");
    EXPECT_FALSE(running);
    // No step may come before this, because the memory of a lasts just until the frame ends.
    a->run([]() -> Routine {
        tell("never");
        co_return;
    });
    EXPECT_EQ(heard(), "") << "nothing starts on what is gone";
}

TEST_F(Routines, EndFromWithin) {
    struct {
        const char* what;
        std::function<void(Actor*, Running&)> act;
    } cases[] = {
        {"itself", [](Actor*, Running& self) { self.stop(); }},
        {"its owner", [](Actor* a, Running&) { a->acts = {}, a->object()->destroy(); }},
    };
    for (auto& c : cases) {
        Actor* a = owner();
        Running self;
        self = a->run([&]() -> Routine {
            Local l("local");
            co_await nextFrame();
            heard();
            c.act(a, self);
            // Drops what the hooks told during the act, so that "on ~local" is left.
            heard();
            tell("on"); // up to the next wait
            co_await nextFrame();
            tell("never");
        });
        step();
        EXPECT_EQ(heard(), "on ~local") << c.what;
        EXPECT_FALSE(self) << c.what;

        // The same inside the test of a wait.
        a = owner();
        // The first test happens inside run(), before self holds the new routine, so the act waits
        // for the second test.
        bool asked = false;
        self = a->run([&]() -> Routine {
            Local l("local");
            co_await until([&] {
                if (asked) heard(), c.act(a, self), heard();
                asked = true;
                return false;
            });
        });
        step();
        EXPECT_EQ(heard(), "~local") << c.what;
    }
}

TEST_F(Routines, AwaitingWhatIsDestroyedGoesOn) {
    Actor* a = owner();
    auto unit = std::make_unique<Unit>(world);
    a->run([&]() -> Routine {
        co_await unit->attack();
        tell("on");
    });
    a->run([&]() -> Routine {
        try {
            co_await unit->damage();
        } catch (const Gone&) {
            tell("no damage");
        }
    });
    step(), heard();
    // The locals go inside this call, but those who await go on in the next step.
    unit.reset();
    EXPECT_EQ(heard(), "~attack");
    step();
    EXPECT_EQ(heard(), "on no damage");

    // A part that destroys itself while its page awaits it.
    Actor* part = owner(1);
    struct Own {
        static Routine work(Actor& self) {
            co_await nextFrame();
            self.object()->destroy();
        }
    };
    a->run([&]() -> Routine {
        co_await Own::work(*part);
        tell("page");
    });
    step(0.1, 2);
    EXPECT_TRUE(heard().ends_with("page"));
}

TEST_F(Routines, AnErrorReachesWhoeverAwaitsOrTheLog) {
    Actor* a = owner();
    // The lambda gets itself as a parameter, since it can't name itself. With depth 1 the fault
    // rises in the second frame, through one level of awaiting.
    auto fails = [](int depth, auto& self) -> Routine {
        co_await nextFrame();
        if (!depth) throw std::runtime_error("a fault");
        co_await self(depth - 1, self);
    };
    a->run([&]() -> Routine {
        try {
            co_await fails(1, fails);
        } catch (const std::exception& e) {
            tell(e.what());
        }
    });
    a->run(fails(1, fails));
    // An empty handle throws at the first test, inside run(), so the log has the error without a
    // step.
    Handle<Actor> none;
    a->run([&]() -> Routine { co_await until([&] { return none->number == 1; }); });
    EXPECT_EQ(logged.count("gone"), 1);
    Actor* b = owner(1);
    a->run([other = Handle<Actor>(b)]() -> Routine {
        try {
            co_await until([=] { return other->number == 7; });
        } catch (const Gone&) {
            tell("missed");
        }
    });
    b->object()->destroy();
    step(0.1, 2);
    EXPECT_EQ(heard(), "destroy1 missed a fault");
    EXPECT_EQ(logged.count("a fault"), 1);
}

TEST_F(Routines, WhatTheirLocalsStartAtTheEndRuns) {
    Actor *a = owner(), *b = owner(1);
    struct AtEnd {
        Actor* starts;
        ~AtEnd() {
            // Runs while the routine of a is being torn down, so starting another must work even
            // then. It goes to b, as nothing starts on an owner that is gone.
            starts->run([]() -> Routine {
                tell("new");
                co_await nextFrame();
                tell("later");
            });
        }
    };
    a->run([=]() -> Routine {
        AtEnd end{b};
        co_await seconds(9);
    });
    a->object()->destroy();
    step();
    EXPECT_EQ(heard(), "destroy0 new later");
}

TEST_F(Routines, CanBeAwaitedWhileTheyRun) {
    Actor* a = owner();
    Running side = a->run([]() -> Routine { co_await seconds(0.2), tell("side"); });
    // Goes on in the same step that ends the side routine: 0.2 seconds are two steps, and both
    // lines are told by then.
    a->run([=]() -> Routine { co_await Running(side), tell("waited"); });
    step(0.1, 2);
    EXPECT_EQ(heard(), "side waited");
}
