#include "engine/ui/readable.hpp"
#include "engine/ui/taps.hpp"
#include <gtest/gtest.h>
#include <tuple>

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

TEST(Taps, WhoTapsWhileScreensChangeNeedntPauseUnlessHeDrums) {
    const Shown before(1), rows(5);
    for (auto [taps, page, isMeant] :
         {std::tuple{1, (const Shown*)nullptr, true}, {3, nullptr, false}, {1, &before, false}}) {
        Taps his;
        for (int tap = taps; tap; --tap) his.add(tap != taps, page, 5 - 0.5 * tap);
        his.add(true, &rows, 5.1), his.add(true, &rows, 5.5);
        EXPECT_EQ(his.areMeant(), isMeant) << taps << (page ? " on the page before" : " on what only hides the rows");
    }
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
