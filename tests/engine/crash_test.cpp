#include "engine/io/crash_trace.hpp"
#include <csignal>
#include <gtest/gtest.h>

#if !__has_feature(address_sanitizer) // it has a trace of its own
static int withoutEnd(int& calls) { return calls < 0 ? 0 : ++calls + withoutEnd(calls); }

TEST(CrashDeathTest, LeavesItsCallsInTheLogAndEndsTheProcessAllTheSame) {
    auto crash = [](auto how) {
        engine::traceCrashes();
        how();
    };
    const char* calls = "[0-2][0-9]:[0-5][0-9]:[0-5][0-9] error: a crash.*innermost first:\n.*test_engine\\(\\+0x";
    EXPECT_EXIT(crash([] { std::raise(SIGABRT); }), testing::KilledBySignal(SIGABRT), calls);
    EXPECT_EXIT(crash([] {
                    int calls = 0;
                    withoutEnd(calls);
                }),
                testing::KilledBySignal(SIGSEGV), calls);
}
#endif
