#include "engine/io/crash_trace.hpp"
#include <csignal>
#include <ctime>
#include <execinfo.h>
#include <initializer_list>
#include <unistd.h>

namespace engine {

static std::time_t aheadOfUtc; ///< as the start found it: a crash may not ask for the time zone

static void trace(int signal) {
    char head[] = "00:00:00 error: a crash. Its calls, the innermost first:\n";
    const std::time_t now = std::time(nullptr) + aheadOfUtc;
    char* digit = head;
    for (auto part : {now / 3600 % 24, now / 60 % 60, now % 60}) {
        digit[0] += char(part / 10), digit[1] += char(part % 10);
        digit += 3;
    }
    [[maybe_unused]] const auto written = write(STDERR_FILENO, head, sizeof head - 1);
    constexpr int own = 2; // this one, and the system's that called it
    void* calls[64];
    const int count = backtrace(calls, 64);
    for (int i = own + 1; i < count; ++i) // where each goes on, which may be another line
        calls[i] = static_cast<char*>(calls[i]) - 1;
    backtrace_symbols_fd(calls + own, count - own, STDERR_FILENO);
    raise(signal); // again, now that nobody takes it: also where another process has sent it
}

void traceCrashes() {
    struct sigaction known, ours = {};
    if (sigaction(SIGSEGV, nullptr, &known) || known.sa_handler != SIG_DFL) return; // the sanitizers tell more
    const std::time_t now = std::time(nullptr);
    std::tm here;
    aheadOfUtc = localtime_r(&now, &here)->tm_gmtoff;
    void* call;
    backtrace(&call, 1);        // loads a library, which a crashing program can't
    static char spare[1 << 16]; // calls without end leave no room on the stack
    const stack_t stack = {.ss_sp = spare, .ss_flags = 0, .ss_size = sizeof spare};
    sigaltstack(&stack, nullptr);
    ours.sa_handler = trace;
    ours.sa_flags = SA_ONSTACK | SA_RESETHAND;
    for (int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) sigaction(signal, &ours, nullptr);
}

} // namespace engine
