// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "core/mg_random.hpp"
#include "core/tq_debug.hpp"
#include "core/util/sequence.hpp"
#include "core/util/tq_utility.hpp"
#include <algorithm>
#include <limits>
#include <stdexcept>
#include <unordered_set>
#include <vector>

namespace TQLib {

/// Compares elements by a key.
template <class T, class TKey> struct LamdaEqualityComparer {
    std::function<TKey(const T&)> selector;
    bool Equals(const T& x, const T& y) const { return selector(x) == selector(y); }
    std::size_t GetHashCode(const T& x) const { return std::hash<TKey>()(selector(x)); }
};

/// What can be done with any list of elements. `ForEach` runs at once; all others give a `Sequence`, which reads its
/// source only while somebody walks over it. A handler that isn't given throws `std::invalid_argument` with its name.
struct IEnumerableExtensions {
    template <class T> struct IndexedItem {
        T Value;
        int Index;
    };
    template <class TSource, class TSelect> struct SyntheticItem {
        TSource SourceItem;
        TSelect SelectItem;
    };
    template <class TFirst, class TSecond> struct WrapedZipItem {
        TFirst First;
        TSecond Second;
    };
    /// Elements with the same key.
    template <class TKey, class T> struct Group : std::vector<T> {
        TKey Key;
    };
    template <class R> using Element = std::ranges::range_value_t<R>;

    /// Calls `onNext` on each element, then `onCompleted`. Whatever they throw goes to `onError`.
    template <class R> static void ForEach(const R& source, const std::function<void(const Element<R>&)>& onNext = {},
                                           const std::function<void(const engine::Error&)>& onError = TQStubs::Throw,
                                           const std::function<void()>& onCompleted = TQStubs::Nop) {
        try {
            for (auto&& element : source)
                if (onNext) onNext(element);
            onCompleted();
        } catch (...) {
            onError(std::current_exception());
        }
    }
    template <class R> static void ForEach(const R& source, const std::function<void(const Element<R>&)>& onNext,
                                           const std::function<void()>& onCompleted) {
        ForEach(source, onNext, TQStubs::Throw, onCompleted);
    }

    /// One element a frame, the first at once. The stream tells its end a frame after the last.
    template <class R>
    static Observable<engine::Unit> ForEachAsyncCore(const R& source, std::function<void(const Element<R>&)> onNext) {
        return engine::stream<engine::Unit>(
            [source = Sequence(source), onNext](engine::Out<engine::Unit> out) { return Steps(source, onNext, out); });
    }
    template <class R> static Subscription ForEachAsync(engine::Owner* owner, const R& source,
                                                        std::function<void(const Element<R>&)> onNext = {},
                                                        std::function<void()> onCompleted = {}) {
        return ForEachAsyncCore(source, std::move(onNext)).subscribe(owner, [onCompleted] {
            if (onCompleted) onCompleted();
        });
    }
    template <class R> static Subscription ForEachAsync(engine::Owner* owner, const R& source,
                                                        std::function<void(const Element<R>&)> onNext,
                                                        std::function<void(const engine::Error&)> onError,
                                                        std::function<void()> onCompleted = TQStubs::Nop) {
        return ForEachAsyncCore(source, std::move(onNext)).subscribe(owner, [] {}, onError, onCompleted);
    }

    /// The same elements; `onNext` sees each as it passes.
    template <class R> static auto Do(const R& source, std::function<void(const Element<R>&)> onNext) {
        need(bool(onNext), "onNext");
        return SelectEach(source, [onNext](const Element<R>& element, int) { return onNext(element), element; });
    }
    /// For a debug build, which this isn't: the source itself.
    template <class R> static const R& DoOnDebug(const R& source, std::function<void(const Element<R>&)> onNext) {
        need(bool(onNext), "onNext");
        return source;
    }

    /// Lists of `count` elements; the last may be shorter. 0: one list of all.
    template <class R> static auto Buffer(const R& source, int count) {
        using List = std::vector<Element<R>>;
        return Sequence<List>([source = Sequence(source), count] {
            return [walk = source.walk(), count]() mutable -> std::optional<List> {
                if (count < 0) throw std::out_of_range("count");
                List list;
                while (auto element = walk()) {
                    list.push_back(std::move(*element));
                    if (int(list.size()) == count) break;
                }
                return list.empty() ? std::nullopt : std::optional(std::move(list));
            };
        });
    }

    /// What `resultSelector` makes of the elements at the same place, as long as both have one.
    template <class A, class B, class F> static auto Zip(const A& first, const B& second, F resultSelector) {
        using T = std::invoke_result_t<F, Element<A>, Element<B>>;
        return Sequence<T>([first = Sequence(first), second = Sequence(second), resultSelector] {
            return [a = first.walk(), b = second.walk(), resultSelector]() mutable -> std::optional<T> {
                if (auto x = a())
                    if (auto y = b()) return resultSelector(*x, *y);
                return {};
            };
        });
    }
    template <class A, class B> static auto WrapedZip(const A& first, const B& second) {
        return Zip(first, second, [](const Element<A>& a, const Element<B>& b) {
            return WrapedZipItem<Element<A>, Element<B>>{a, b};
        });
    }

    /// At most `length` elements after the first `skipCount`. Reads no further than that.
    template <class R> static auto SkipTake(const R& source, int skipCount, int length) {
        return Sequence<Element<R>>([source = Sequence(source), skipCount, length] {
            return [walk = source.walk(), skip = skipCount, left = length]() mutable -> std::optional<Element<R>> {
                if (left-- <= 0) return {};
                for (; skip > 0; --skip)
                    if (!walk()) return {};
                return walk();
            };
        });
    }

    /// Another order on each walk.
    template <class R> static auto Shuffle(const R& source) { return Shuffle(source, defaultRandom()); }
    /// The generator must live as long as the sequence.
    template <class R> static auto Shuffle(const R& source, SubtractiveRandom& random) {
        return Sequence<Element<R>>([source = Sequence(source), &random] {
            auto all = listOf(source);
            SortByDrawnKeys(all, [&] { return random.Next(); });
            return Sequence(std::move(all)).walk();
        });
    }

    template <class R> static auto Indexed(const R& source) {
        return SelectEach(source, [](const Element<R>& element, int i) { return IndexedItem<Element<R>>{element, i}; });
    }
    /// Each element with what `selector` makes of it, or of it and its place.
    template <class R, class F> static auto SelectSynthetic(const R& source, F selector) {
        return SelectEach(source, [selector](const Element<R>& element, int i) {
            auto selected = [&] {
                if constexpr (std::is_invocable_v<const F&, const Element<R>&, int>)
                    return selector(element, i);
                else
                    return selector(element);
            };
            return SyntheticItem<Element<R>, decltype(selected())>{element, selected()};
        });
    }

    template <class R> static auto Concat(const R& first, const std::vector<Element<R>>& second) {
        return Concat(std::vector{Sequence(first), Sequence(second)});
    }
    /// The elements of each list in turn.
    template <class R> static auto Concat(const R& lists) {
        using T = Element<Element<R>>;
        return Sequence<T>([lists = Sequence(lists)] {
            return [next = lists.walk(), here = typename Sequence<T>::Walk()]() mutable -> std::optional<T> {
                for (;;) {
                    if (here)
                        if (auto element = here()) return element;
                    auto list = next();
                    if (!list) return {};
                    here = Sequence<T>(std::move(*list)).walk();
                }
            };
        });
    }

    /// The first element of each key.
    template <class R, class F> static auto Distinct(const R& source, F selector) {
        using T = Element<R>;
        return Sequence<T>([source = Sequence(source), selector] {
            std::unordered_set<std::decay_t<std::invoke_result_t<F, const T&>>> seen;
            return [walk = source.walk(), selector, seen]() mutable -> std::optional<T> {
                while (auto element = walk())
                    if (seen.insert(selector(*element)).second) return element;
                return {};
            };
        });
    }

    /// The source again and again, `count` times, or until a pass has nothing.
    template <class R> static auto Retry(const R& source, int count = std::numeric_limits<int>::max()) {
        using T = Element<R>;
        return Sequence<T>([source = Sequence(source), count] {
            return [source, left = count, walk = typename Sequence<T>::Walk()]() mutable -> std::optional<T> {
                if (walk)
                    if (auto element = walk()) return element;
                if (left <= 0) return {};
                --left;
                walk = source.walk();
                return walk();
            };
        });
    }

    /// Elements that share a key with others, by that key, in the order in which the keys come first.
    template <class R, class F> static auto DuplicateGroup(const R& source, F keySelector) {
        using G = Group<std::decay_t<std::invoke_result_t<F, const Element<R>&>>, Element<R>>;
        return Sequence<G>([source = Sequence(source), keySelector] {
            std::vector<G> groups;
            for (auto& element : source) {
                auto key = keySelector(element);
                auto known = std::ranges::find(groups, key, &G::Key);
                if (known == groups.end()) known = groups.insert(known, G{{}, key});
                known->push_back(element);
            }
            std::erase_if(groups, [](const G& g) { return g.size() < 2; });
            return Sequence(std::move(groups)).walk();
        });
    }

private:
    static void need(bool given, const char* name) {
        if (!given) throw std::invalid_argument(name);
    }
    static SubtractiveRandom& defaultRandom() {
        static SubtractiveRandom random = TQUtility::GetThreadSafeRandom();
        return random;
    }
    template <class T>
    static Routine Steps(Sequence<T> source, std::function<void(const T&)> onNext, engine::Out<engine::Unit> out) {
        for (auto& element : source) {
            if (onNext) onNext(element);
            co_await nextFrame();
        }
        out({});
    }
    template <class T> static std::vector<T> listOf(const Sequence<T>& source) {
        std::vector<T> list;
        for (auto& element : source) list.push_back(element);
        return list;
    }
    template <class R, class F> static auto SelectEach(const R& source, F make) {
        using T = std::invoke_result_t<F, const Element<R>&, int>;
        return Sequence<T>([source = Sequence(source), make] {
            return [walk = source.walk(), make, i = 0]() mutable -> std::optional<T> {
                auto element = walk();
                return element ? std::optional<T>(make(*element, i++)) : std::nullopt;
            };
        });
    }
};

} // namespace TQLib
