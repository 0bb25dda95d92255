#include "engine/io/crash_trace.hpp"
#include <csignal>
#include <execinfo.h>
#include <initializer_list>
#include <string_view>
#include <unistd.h>

namespace engine {

static void trace(int signal) {
    constexpr std::string_view head = "error: a crash. Its calls, the innermost first:\n";
    [[maybe_unused]] const auto written = write(STDERR_FILENO, head.data(), head.size());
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
