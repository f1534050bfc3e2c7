// Measures what has to be fast. A name says what was measured, with the target in brackets; figures are CPU time, so
// that a busy machine changes little.
//   bench [--benchmark_filter=REGEX]
#include <benchmark/benchmark.h>

#include <cstdio>
#include <cstdlib>
#include <vector>

namespace {

class Report : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            if (run.error_occurred)
                std::printf("%-66s %s\n", run.run_name.function_name.c_str(), run.error_message.c_str());
            if (run.error_occurred) continue;
            const bool isManual = run.run_name.time_type == "manual_time";
            std::printf("%-66s %10.4g %s\n", run.run_name.function_name.c_str(),
                        isManual ? run.GetAdjustedRealTime() : run.GetAdjustedCPUTime(),
                        benchmark::GetTimeUnitString(run.time_unit));
            for (const auto& [name, counter] : run.counters)
                std::printf("    %-62s %10.4g\n", name.c_str(), counter.value);
        }
        std::fflush(stdout);
    }
};

}  // namespace

int main(int count, char** arguments) {
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);  // Ctrl+C ends it
    std::vector<char*> all(arguments, arguments + count);
    char quick[] = "--benchmark_min_time=0.2";
    all.insert(all.begin() + 1, quick);  // what is given on the command line comes later and counts
    count = int(all.size());
    benchmark::Initialize(&count, all.data());
    if (benchmark::ReportUnrecognizedArguments(count, all.data())) return 1;
    Report report;
    benchmark::RunSpecifiedBenchmarks(&report);
}
