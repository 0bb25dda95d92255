/*
 * Exercises streams that push values, an end or an error to handlers bound to an owner. listen()
 * turns what arrives into text, so one string shows values and end in their order. Many streams
 * tell inside the subscribing call, while those tied to time go on with step(). A subscription
 * lasts until its stream ends or fails, end() is called or its owner is destroyed, so a returned
 * Subscription may be dropped without stopping it.
 */
#include "told.hpp"

using namespace engine;

struct Streams : WorldTest {
    Actor* a = owner();

    static void say(int v) { tell(std::to_string(v)); }
    /// Tells all that comes out of it.
    template <class T> Subscription listen(const Observable<T>& o, Owner* owner = nullptr) {
        return o.subscribe(
            owner ? owner : a, [](const T& v) { tell(text(v)); },
            [](const Error& e) {
                try {
                    std::rethrow_exception(e);
                } catch (const std::exception& x) {
                    tell(x.what());
                }
            },
            [] { tell("end"); });
    }
    static std::string text(int v) { return std::to_string(v); }
    // Rounds to whole milliseconds. Without the half, a value a hair below 20 would be cut to
    // 19ms.
    static std::string text(double v) { return std::to_string(int(v * 1000 + 0.5)) + "ms"; }
    static std::string text(Unit) { return "now"; }
    static std::string text(const std::string& v) { return v; }
    template <class... V> static std::string text(const std::tuple<V...>& v) {
        std::string all;
        // Puts a + behind each part, and the next line cuts off the last one, so (1, 2) gives 1+2.
        std::apply([&](auto&... one) { ((all += text(one) + "+"), ...); }, v);
        return all.substr(0, all.size() - 1);
    }
    template <class V> static std::string text(const std::vector<V>& v) {
        std::string all = "[";
        // The comma after the last element stays, hence "[1,2,3,]" in the expected strings.
        for (const V& one : v) all += text(one) + ",";
        return all + "]";
    }
};

TEST_F(Streams, HandlersMaySubscribeEndTellAndThrow) {
    Actor* b = owner(1);
    Subject<int> s;
    Subscription never;
    s.subscribe(a, [&](int v) {
        tell("a" + text(v));
        if (v != 1) return;
        never.end();
        s.subscribe(a, [](int v) { tell("new" + text(v)); });
        s.next(2);
    });
    never = s.subscribe(a, [] { tell("never"); });
    s.subscribe(b, [&](int v) {
        if (v == 1) throw std::runtime_error("a fault");
        tell("b" + text(v));
    });
    // Value 2 is sent in the midst of value 1 and is heard first, by the new handler too. Back in
    // value 1, never has been ended, b throws into the log, and the new handler is passed over,
    // since it came after that value began.
    s.next(1);
    EXPECT_EQ(heard(), "a1 a2 b2 new2");
    EXPECT_EQ(logged.count("a fault"), 1);
    s.next(3);
    EXPECT_EQ(heard(), "a3 b3 new3") << "a fault in one value ends nothing";
    b->acts = {}, b->object()->destroy(), heard();
    s.next(4);
    EXPECT_EQ(heard(), "a4 new4");
    // Destroys the owner of the running handler, which still runs to its end. Its heard() drops
    // a5, new5 and the destruction.
    s.subscribe(a, [&] { a->object()->destroy(), heard(), tell("last"); });
    s.subscribe(a, [] { tell("never"); });
    s.next(5), s.next(6);
    EXPECT_EQ(heard(), "last");
}

TEST_F(Streams, AHandlerForErrorsHearsItsOwn) {
    Subject<int> s;
    s.subscribe(
        a, [](int v) { tell(text(6 / v)), v == 3 ? throw std::runtime_error("three") : 0; },
        [](const Error&) { tell("failed"); }, [] { tell("never"); });
    // 6/1 tells 6. 6/3 tells 2 and then throws, which goes to the error handler instead of the log
    // and ends this subscription, so the last value isn't heard.
    s.next(1), s.next(3), s.next(2);
    EXPECT_EQ(heard(), "6 2 failed");
    EXPECT_TRUE(logged.lines.empty());
    // The subject itself fails just now, and keeps the error for listeners who come later.
    s.fail(std::make_exception_ptr(std::runtime_error("late")));
    listen(s);
    EXPECT_EQ(heard(), "late");
}

TEST_F(Streams, AValueTellsItselfAndWhatDiffers) {
    ReactiveProperty<int> hp = 1;
    hp.subscribe(a, [&](int v) {
        if (v == 2) hp = 3;
    });
    hp.subscribe(a, say);
    // Setting 1 again tells nothing. Setting 2 makes the first handler set 3, which reaches say at
    // once, and the outdated 2 is then skipped.
    hp = 1, hp = 2;
    EXPECT_EQ(heard(), "1 3") << "later ones hear only the newest";
    hp.tell();
    EXPECT_EQ(heard(), "3");

    auto loaded = std::make_unique<Once<int>>();
    // Keeps hold of the told value, so it can still be heard after loaded is gone.
    Observable<int> other = *loaded;
    listen(other);
    loaded->tell(7), loaded->tell(8);
    EXPECT_EQ(heard(), "7 end");
    loaded.reset();
    listen(other);
    EXPECT_EQ(heard(), "7 end") << "whoever comes late hears it too";
}

TEST_F(Streams, OperatorsDoWhatTheySay) {
    Subject<int> s, t;
    auto numbers = [](std::vector<int> all) {
        std::vector<Observable<int>> list;
        for (int n : all) list.push_back(just(n));
        return chain(list);
    };
    auto odd = [](int v) { return v % 2 == 1; };
    auto plus = [](int a, int b) { return a + b; };
    // The cases run without a step, so they show what arrives inside the subscribing call.
    // takeWhile ends at the 4 and doesn't reach the odd 5. all takes the last value of each
    // stream, and 0 for one without: 2, 0, 3. merge stops at the error, before the 2. zip pairs 1
    // with a and then waits, because repeat begins again a frame later.
    struct Case {
        const char* what;
        std::function<Subscription()> listens;
        std::string told;
    } cases[] = {
        {"map", [&] { return listen(numbers({1, 2}).map([](int v) { return v * 10; })); }, "10 20 end"},
        {"filter", [&] { return listen(numbers({1, 2, 3}).filter(odd)); }, "1 3 end"},
        {"distinct", [&] { return listen(numbers({1, 1, 2, 1}).distinct()); }, "1 2 1 end"},
        {"pairwise", [&] { return listen(numbers({1, 2, 3}).pairwise()); }, "1+2 2+3 end"},
        {"scan", [&] { return listen(numbers({1, 2, 3}).scan(0, plus)); }, "1 3 6 end"},
        {"flatMap", [&] { return listen(numbers({1, 2}).flatMap([](int v) { return just(v).startWith(0); })); },
         "0 1 0 2 end"},
        {"take", [&] { return listen(numbers({1, 2, 3}).take(2)); }, "1 2 end"},
        {"take 0", [&] { return listen(s.take(0)); }, "end"},
        {"takeWhile", [&] { return listen(numbers({1, 3, 4, 5}).takeWhile(odd)); }, "1 3 end"},
        {"skip", [&] { return listen(numbers({1, 2, 3}).skip(1)); }, "2 3 end"},
        {"last", [&] { return listen(numbers({1, 2, 3}).last()); }, "3 end"},
        {"collect", [&] { return listen(numbers({1, 2, 3}).collect()); }, "[1,2,3,] end"},
        {"then", [&] { return listen(just(1).then(just(2))); }, "1 2 end"},
        {"all", [&] { return listen(all<int>({numbers({1, 2}), nothing<int>(), just(3)})); }, "[2,0,3,] end"},
        {"all of none", [&] { return listen(all<int>({})); }, "[] end"},
        {"merge of none", [&] { return listen(merge<int>({})); }, "end"},
        {"one fails", [&] { return listen(merge<int>({just(1), failure<int>(TimeOut()), just(2)})); }, "1 time-out"},
        {"race", [&] { return listen(race<int>({s, just(1), just(2)})); }, "1 end"},
        {"zip", [&] { return listen(zip(numbers({1, 2, 3}), just(std::string("a")).repeat(1))); }, "1+a"},
        {"recover", [&] { return listen(failure<int>(TimeOut()).recover<TimeOut>([](auto&) { return just(8); })); },
         "8 end"},
        {"not that error", [&] { return listen(failure<int>(TimeOut()).recover<Gone>([](auto&) { return just(8); })); },
         "time-out"},
        {"tap", [&] { return listen(just(1).tap(say).onBegin([] { tell("begin"); }).onDone([] { tell("done"); })); },
         "begin 1 1 done end"},
        {"throws in map", [&] { return listen(just(1).map([](int v) { return v ? throw Gone() : v; })); }, "gone"},
        {"throws in defer", [&] { return listen(defer([]() -> Observable<int> { throw Gone(); })); }, "gone"},
        {"finally",
         [&] {
             Subscription ended = listen(s.finally([] { tell("finally"); }));
             // Ended by the listener, not by the stream: the function given to finally runs in
             // this case too.
             ended.end();
             return ended;
         },
         "finally"},
    };
    for (auto& c : cases) {
        Subscription running = c.listens();
        EXPECT_EQ(heard(), c.told) << c.what;
        running.end();
    }
}

TEST_F(Streams, SeveralGoTogether) {
    Subject<int> x, y, stop;
    combineLatest(x, y).subscribe(a, [](int x, int y) { tell(text(x) + "&" + text(y)); });
    listen(race<int>({x, y}));
    // stop ends the outer stream alone. The inner one made for x = 3 goes on, so y = 6 gives 3 *
    // 100 + 6 even after x = 5.
    listen(x.takeUntil(stop).switchMap([&](int v) { return y.map([v](int w) { return v * 100 + w; }); }));
    // Listens to y before the inner stream for x = 3 does, hence 6 comes before 306.
    listen(y.skipUntil(stop));
    x.next(1), y.next(2);
    EXPECT_EQ(heard(), "1 1&2 102");
    x.next(3), y.next(4);
    EXPECT_EQ(heard(), "3&2 3 3&4 304");
    stop.next(0), x.next(5), y.next(6);
    EXPECT_EQ(heard(), "5&4 5 5&6 6 306") << "the inner stream lasts until it ends itself";
}

TEST_F(Streams, GoByTheFrames) {
    // At half speed 0.1 seconds take two steps, 0.2 take four and 0.05 take one, like 0.1 unscaled
    // seconds.
    world.frames.scale = 0.5;
    std::pair<const char*, Observable<std::string>> cases[] = {
        {"after", after(0.1).map([] { return std::string("0.1"); })},
        {"unscaled", afterUnscaled(0.1).map([] { return std::string("real"); })},
        {"frames", afterFrames(3).map([] { return std::string("3f"); })},
        {"delay", just(std::string("late")).delay(0.2)},
        {"start", just(std::string("begun")).startAfter(0.05)},
    };
    for (auto& c : cases) c.second.subscribe(a, [](const std::string& s) { tell(s); });
    std::vector<std::string> frames;
    for (int i = 0; i < 4; ++i) step(), frames.push_back(heard());
    EXPECT_EQ(frames, (std::vector<std::string>{"real begun", "0.1", "3f", "late"}));
    world.frames.scale = 1;

    Subscription running = listen(everyFrame());
    step(0.1), step(0.02);
    EXPECT_EQ(heard(), "100ms 20ms");
    running.end();
    running = listen(every(0.25, 0).take(3));
    step(0.1, 8);
    EXPECT_EQ(heard(), "0 1 2 end");

    Subject<int> s;
    // 1 passes and begins a pause of 0.5 seconds, in which 2 is dropped. After it 3 passes.
    listen(s.throttle(0.5)), s.next(1), s.next(2), step(0.5), s.next(3), s.done();
    EXPECT_EQ(heard(), "1 3 end");
    Subject<int> touches;
    listen(touches.sample(5));
    // Every fifth frame tells the newest value: 4, then 9. The 11 is held until frame 15, and the
    // end waits behind it though done() comes earlier.
    for (int i = 0; i < 12; ++i) touches.next(i), step();
    EXPECT_EQ(heard(), "4 9");
    touches.done(), step(0.1, 3);
    EXPECT_EQ(heard(), "11 end");

    bool open = true;
    listen(when([&] { return open; }));
    EXPECT_EQ(heard(), "now end") << "inside the call";
    open = false, listen(when([&] { return open; })), step();
    EXPECT_EQ(heard(), "");
    open = true, step(0.1, 2);
    EXPECT_EQ(heard(), "now end");
}

TEST_F(Streams, BeginAnew) {
    int tries = 0;
    // Runs anew for each subscription, so tries counts the attempts. With 0.2 seconds between them
    // they fall at 0, 0.2 and 0.4, and the fourth step brings the 3.
    auto flaky = defer([&] { return ++tries < 3 ? failure<int>(std::runtime_error("no")) : just(tries); });
    listen(flaky.retry(-1, 0.2));
    step(0.1, 3);
    EXPECT_EQ(heard(), "");
    step();
    EXPECT_EQ(heard(), "3 end");
    tries = 0, listen(flaky.retry(1)), step(0.1, 3);
    EXPECT_EQ(heard(), "no");
    listen(just(1).repeat().take(3));
    EXPECT_EQ(heard(), "1") << "one that ends at once waits a frame";
    step(0.1, 2);
    EXPECT_EQ(heard(), "1 1 end");

    Subject<int> s;
    // The value at 0.2 starts the 0.25 seconds anew: 0.2 later they still hold, 0.3 later they
    // have run out.
    listen(s.timeout(0.25)), step(0.1, 2), s.next(1), step(0.1, 2);
    EXPECT_EQ(heard(), "1");
    step();
    EXPECT_EQ(heard(), "time-out");
}

TEST_F(Streams, OneRunIsShared) {
    int runs = 0;
    auto reply = defer([&] { return ++runs, after(0.1).map([] { return 4; }); }).share();
    listen(reply), listen(reply), step();
    EXPECT_EQ(heard(), "4 4 end end");
    EXPECT_EQ(runs, 1);
    // Begins the second run and ends it at once, so the next listener needs a third.
    listen(reply).end();
    listen(reply), step();
    EXPECT_EQ(heard(), "4 end");
    EXPECT_EQ(runs, 3) << "the second run ended with its only listener";
}

TEST_F(Streams, AndRoutinesFitTogether) {
    auto counts = stream<int>([](Out<int> out) -> Routine {
        Local l("counts");
        out(1);
        co_await nextFrame();
        out(2);
        co_await seconds(9);
    });
    // take(2) ends the stream at the second value, and the routine behind it is then destroyed in
    // its wait of nine seconds.
    listen(counts.take(2)), step();
    EXPECT_EQ(heard(), "1 2 end ~counts") << "nobody listens any more";

    auto once = std::make_unique<Subject<int>>();
    a->run([&]() -> Routine {
        // Awaiting a stream gives its last value once it ends, or an empty result if there was
        // none. An error is thrown into the routine.
        auto none = co_await nothing<int>();
        auto last = co_await chain<int>({just(1), just(2)});
        tell(none ? "some" : "none"), say(*last);
        try {
            co_await failure(TimeOut());
        } catch (const TimeOut&) {
            tell("late");
        }
        // The subject is destroyed without a value, which counts as an end, so the routine goes on
        // with an empty result instead of waiting forever.
        tell(co_await *once ? "value" : "nothing came");
    });
    EXPECT_EQ(heard(), "none 2 late");
    once.reset(), step();
    EXPECT_EQ(heard(), "nothing came");

    // The value that it waits for ends the one who waits.
    Subject<int> blow;
    Actor* b = owner(1);
    // Subscribed before b waits, so it runs first and ends b while the value is on its way.
    // heard() drops "~b", which therefore has to come inside destroy().
    blow.subscribe(a, [&] { b->object()->destroy(), heard(); });
    b->run([&]() -> Routine {
        Local l("b");
        co_await blow;
        tell("never");
    });
    blow.next(1), step();
    EXPECT_EQ(heard(), "");
}

TEST_F(Streams, AScopeIsEndedAndBegunAnew) {
    Subject<int> s;
    Scope picture(a);
    // anew() ends what hung on the scope before, so of these two subscriptions just the second is
    // left.
    s.subscribe(picture.anew(), [] { tell("old"); });
    s.subscribe(picture.anew(), [] { tell("new"); });
    s.next(1);
    EXPECT_EQ(heard(), "new");
    a->object()->destroy(), heard();
    // The scope ended with a, so nothing starts on it any more.
    s.subscribe(&picture, [] { tell("never"); });
    s.next(1);
    EXPECT_EQ(heard(), "");
}
