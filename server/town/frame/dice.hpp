#pragma once
#include <iterator>

// The town's chance. A test seeds it with the set-up "dice N". Secrets are never made of it.
namespace town {

/// From 0 to `count - 1`, each as likely.
int roll(int count);
inline bool chance(int percent) { return roll(100) < percent; }
/// For a battle: above 0.
inline int newSeed() { return 1 + roll(0x7ffffffe); }
/// One of these, which mustn't be none.
template <class Range> auto pick(const Range& among) { return *std::next(among.begin(), roll(int(among.size()))); }

} // namespace town
