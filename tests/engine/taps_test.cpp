#include "engine/ui/readable.hpp"
#include "engine/ui/taps.hpp"
#include <gtest/gtest.h>
#include <utility>

using namespace engine;

namespace {

struct Shown : UIReadable {
    explicit Shown(double from) : from(from) {}
    double readFrom() const override { return from; }
    double from;
};

} // namespace

TEST(Taps, WhoTapsAtARowWhileItsPageComesUpNeedntPause) {
    const Shown page(5), rows(5);
    Taps taps;
    taps.add(false, &page, 4.8); // it covers its rows as long
    EXPECT_FALSE(taps.areMeant());
    taps.add(true, &rows, 5.4);
    EXPECT_TRUE(taps.areMeant());
}

TEST(Taps, WhoTapsOnWhileScreensChangeHasntReadWhatComes) {
    const Shown before(1);
    for (auto [isThere, from] : {std::pair{false, 5.0}, {true, 4.2}}) { // the second one is dark a little longer
        const Shown question(from);
        Taps taps;
        taps.add(false, &before, 3.3), taps.add(isThere, nullptr, 4.5);
        taps.add(true, &question, 5.1), taps.add(true, &question, 5.5);
        EXPECT_FALSE(taps.areMeant()) << from;
    }
}

TEST(Taps, WhoTapsOnceWhileScreensChangeNeedntPause) {
    const Shown rows(5);
    for (bool drums : {false, true}) {
        Taps his;
        if (drums) his.add(false, nullptr, 3.9);
        his.add(drums, nullptr, 4.8), his.add(true, &rows, 5.4);
        EXPECT_EQ(his.areMeant(), !drums);
    }
}

TEST(Taps, WhoReadsOnSlowlyIsntStoppedByTheDark) {
    const Shown story(0), question(5);
    Taps his;
    his.add(false, &story, 4), his.add(true, nullptr, 4.8), his.add(true, &question, 5.6);
    EXPECT_TRUE(his.areMeant());
}

TEST(Taps, WhoTapsAQuestionAwayTwiceClicksNothingBelowIt) {
    const Shown page(1), question(5);
    Taps taps;
    taps.add(false, &question, 6), taps.add(true, &page, 6.3);
    EXPECT_FALSE(taps.areMeant());

    taps.add(false, nullptr, 7), taps.add(true, &page, 7.3);
    EXPECT_TRUE(taps.areMeant()) << "he had only missed the button";
}

TEST(Taps, WhoAnswersAtOnceNeedntPause) {
    const Shown page(1), question(5);
    for (auto [before, isRead] : {std::pair{3.9, true}, {4.3, false}}) {
        Taps taps;
        taps.add(false, &page, before), taps.add(true, &question, 5.1);
        EXPECT_FALSE(taps.areMeant()) << "nobody is so quick";
        taps.add(true, &question, 5.5);
        EXPECT_EQ(taps.areMeant(), isRead) << "else it may be his rhythm";
    }
}
