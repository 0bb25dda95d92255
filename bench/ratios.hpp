#pragma once
#include <benchmark/benchmark.h>
#include <cstdio>
#include <initializer_list>
#include <map>
#include <string>

/// A promise: one benchmark takes at most so many times as long as another of the same run.
struct Ratio {
    const char* what;
    std::string costs, compared;
    double limit;
};

/// Runs all benchmarks, mixed and repeated, and says of each promise whether it holds. The quickest run of each counts:
/// whatever else the machine does only slows it.
inline int keepsRatios(int count, char** arguments, std::initializer_list<Ratio> ratios) {
    struct Reporter : benchmark::ConsoleReporter {
        void ReportRuns(const std::vector<Run>& runs) override {
            for (auto& run : runs) {
                if (run.run_type != Run::RT_Iteration) continue;
                double time = run.GetAdjustedCPUTime();
                auto [best, isNew] = quickest.try_emplace(run.run_name.function_name, time);
                if (time < best->second) best->second = time;
            }
        }
        std::map<std::string, double> quickest;
    } reporter;

    std::vector<char*> all(arguments, arguments + count);
    std::string options[] = {"--benchmark_enable_random_interleaving=true", "--benchmark_repetitions=15",
                             "--benchmark_min_time=0.02"};
    for (auto& option : options) all.insert(all.begin() + 1, option.data());
    count = int(all.size());
    benchmark::Initialize(&count, all.data());
    benchmark::RunSpecifiedBenchmarks(&reporter);

    for (auto& [name, time] : reporter.quickest) std::printf("%-40s %12.0f ns\n", name.c_str(), time);
    bool allHold = true;
    for (auto& r : ratios) {
        double costs = reporter.quickest[r.costs], compared = reporter.quickest[r.compared];
        if (!costs || !compared) continue; // a filter left it out
        bool holds = costs <= compared * r.limit;
        allHold &= holds;
        std::printf("%s: %.2f times, at most %.1f: %s\n", r.what, costs / compared, r.limit, holds ? "holds" : "FAILS");
    }
    return allHold ? 0 : 1;
}
