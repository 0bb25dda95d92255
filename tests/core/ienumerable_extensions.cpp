/*
 * Checks sequence operations by collecting their results into vectors. One test sends a counting
 * source through operations that should stop early; others follow exceptions to a handler, or step
 * a world frame by frame to see when an element is acted on.
 */
#include "core/util/ienumerable_extensions.hpp"
#include "engine/world.hpp"
#include <gmock/gmock.h>

using testing::ElementsAre;
using E = TQLib::IEnumerableExtensions;
using Numbers = std::vector<int>;

namespace {

template <class T> std::vector<T> all(const TQLib::Sequence<T>& s) {
    std::vector<T> list;
    for (auto& element : s) list.push_back(element);
    return list;
}

} // namespace

TEST(IEnumerableExtensions, Transforms) {
    const Numbers five{0, 1, 2, 3, 4};
    EXPECT_THAT(all(E::Buffer(five, 2)), ElementsAre(Numbers{0, 1}, Numbers{2, 3}, Numbers{4}));
    EXPECT_THAT(all(E::Buffer(Numbers{1, 2, 3, 4}, 2)), ElementsAre(Numbers{1, 2}, Numbers{3, 4}));
    EXPECT_THAT(all(E::Buffer(five, 0)), ElementsAre(five));
    EXPECT_THROW(all(E::Buffer(five, -1)), std::out_of_range);
    EXPECT_THAT(all(E::Retry(Numbers{1, 2}, 2)), ElementsAre(1, 2, 1, 2));
    EXPECT_THAT(all(E::Retry(Numbers{})), ElementsAre());
    EXPECT_THAT(all(E::Concat(five, {7, 8})), ElementsAre(0, 1, 2, 3, 4, 7, 8));
    EXPECT_THAT(all(E::Concat(std::vector{Numbers{1}, Numbers{}, Numbers{2, 3}})), ElementsAre(1, 2, 3));
    EXPECT_THAT(all(E::Distinct(five, [](int n) { return n % 3; })), ElementsAre(0, 1, 2));
    EXPECT_THAT(all(E::SelectSynthetic(five, [](int n, int i) { return n * i; })).back().SelectItem, 16);
    EXPECT_EQ(all(E::Indexed(std::vector<std::string>{"a", "b"})).at(1).Index, 1);

    // 'c' occurs once and so forms no group; the others come in the order of their first
    // appearance.
    auto groups = all(E::DuplicateGroup(std::string("abacba"), [](char c) { return c; }));
    ASSERT_EQ(groups.size(), 2u);
    EXPECT_EQ(groups[0].Key, 'a');
    EXPECT_THAT(groups[0], ElementsAre('a', 'a', 'a'));
    EXPECT_THAT(groups[1], ElementsAre('b', 'b'));

    SubtractiveRandom random(7);
    auto shuffled = E::Shuffle(five, random);
    auto first = all(shuffled), second = all(shuffled);
    EXPECT_THAT(first, testing::UnorderedElementsAreArray(five));
    EXPECT_NE(first, second) << "each walk draws anew";
}

TEST(IEnumerableExtensions, ReadNoFurtherThanTheyMust) {
    int read = 0;
    // Do runs its action as an element passes, so read tells how far into the source a walk has
    // gone.
    auto counted = E::Do(Numbers{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}, [&](int) { ++read; });
    // A skipped element still has to be read: skipping 2 and taking 3 reads 5. A negative skip
    // counts as 0, and a length of 0 reads nothing, even with a skip of 3.
    const struct {
        int skip, length;
        Numbers taken;
        int read;
    } cases[] = {{2, 3, {2, 3, 4}, 5}, {0, 3, {0, 1, 2}, 3}, {8, 5, {8, 9}, 10}, {-2, 1, {0}, 1}, {3, 0, {}, 0}};
    for (auto& c : cases) {
        read = 0;
        EXPECT_EQ(all(E::SkipTake(counted, c.skip, c.length)), c.taken);
        EXPECT_EQ(read, c.read) << c.skip << " " << c.length;
    }
    read = 0;
    EXPECT_EQ(all(E::WrapedZip(Numbers{1, 2, 3}, counted)).size(), 3u);
    EXPECT_EQ(read, 3);
}

TEST(IEnumerableExtensions, FailuresGoToTheirHandler) {
    int handled = 0, failed = 0;
    auto second = [&](int n) { n == 2 ? throw std::runtime_error("two") : ++handled; };
    EXPECT_THROW(E::ForEach(Numbers{1, 2, 3}, second), std::runtime_error);
    E::ForEach(Numbers{1, 2, 3}, second, [&](const engine::Error&) { ++failed; });
    // Both calls handle 1 and end at 2. The handler is told of the failure, but the walk doesn't
    // go on to 3.
    EXPECT_EQ(handled, 2);
    EXPECT_EQ(failed, 1);
    EXPECT_THROW((E::Do(Numbers{1}, {})), std::invalid_argument);
}

TEST(IEnumerableExtensions, OneElementAFrame) {
    engine::World world;
    std::string shown;
    auto typing =
        E::ForEachAsync(&world.root(), std::string("abc"), [&](char c) { shown += c; }, [&] { shown += "."; });
    // The first letter is shown within the call itself, and the closing action takes a frame of
    // its own after the last letter.
    for (auto now : {"a", "ab", "abc", "abc."}) {
        EXPECT_EQ(shown, now);
        world.step(0.1);
    }
    auto cut = E::ForEachAsync(&world.root(), std::string("xyz"), [&](char c) { shown += c; });
    cut.end();
    // x was shown at once; after end() this step no longer reaches y.
    world.step(0.1);
    EXPECT_EQ(shown, "abc.x");
}
