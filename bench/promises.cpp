/*
 * Prints benchmark figures in a fixed layout and collects them from Google Benchmark. Constructing
 * `Results` runs the benchmarks at once; its reporter files the numbers of each repetition under
 * the benchmark's name and the counter's name, and later lookups reduce them to a median. A lookup
 * that finds nothing gives NaN, which passes on through ratios and divisions.
 */
#include "promises.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <random>

namespace {

std::string Written(double number, const std::string& unit) {
    char digits[32];
    std::snprintf(digits, sizeof digits, number < 1000 ? "%.3g" : "%.0f", number);
    return digits + (unit.empty() ? "" : " " + unit);
}

void PrintLine(const char* verdict, const std::string& figure, const std::string& limit, const std::string& words) {
    std::printf("\npromise: %-8s %12s %9s  %s\n", verdict, figure.c_str(), limit.c_str(), words.c_str());
    std::fflush(stdout);
}

}  // namespace

void Promise(const std::string& words, double figure, double limit, const std::string& unit) {
    // A comparison with NaN is false, so a failed measurement counts as not held.
    PrintLine(figure <= limit ? "held" : "NOT HELD", Written(figure, unit), Written(limit, unit), words);
}

void Figure(const std::string& words, double figure, const std::string& unit) {
    PrintLine("", Written(figure, unit), "", words);
}

// Takes a copy because it sorts. An even number of values gives the upper of the two middle ones:
// 3 for {1, 2, 3, 4}.
double Median(std::vector<double> values) {
    if (values.empty()) return NAN;
    std::ranges::sort(values);
    return values[values.size() / 2];
}

double Slowness() {
    constexpr int kTexts = 4000;
    constexpr double kUsualMilliseconds = 1;
    std::vector<double> times;
    for (int i = 0; i < 9; ++i) {
        times.push_back(Milliseconds([] {
            // The fixed seed gives the same texts in each round, so only the speed of the computer
            // varies.
            std::mt19937 random(1);
            std::map<std::string, int> texts;
            for (int k = 0; k < kTexts; ++k)
                ++texts["a text that is too long for the stack " + std::to_string(random())];
            benchmark::DoNotOptimize(texts);
        }));
    }
    return Median(times) / kUsualMilliseconds;
}

class Results::Reporter : public benchmark::ConsoleReporter {
public:
    explicit Reporter(Results& results) : ConsoleReporter(OO_None), results(results) {}

    void ReportRuns(const std::vector<Run>& runs) override {
        // With repetitions, the library also reports aggregates such as the mean. They must not
        // mix with the single runs.
        if (runs.empty() || runs.front().run_type != Run::RT_Iteration) return;
        ConsoleReporter::ReportRuns(runs);
        for (const Run& run : runs) {
            if (run.cpu_accumulated_time > 0) Keep(run);  // skip failed runs, which have no time
        }
    }

private:
    void Keep(const Run& run) {
        const benchmark::BenchmarkName& parts = run.run_name;
        const std::string name = parts.function_name + (parts.args.empty() ? "" : "/" + parts.args);
        // The library counts seconds over all iterations: 0.2 s for 100 iterations is kept as 2
        // ms. Repetitions share a name, so their times gather in one list.
        results.figures[{name, kTime}].push_back(run.cpu_accumulated_time * 1e3 / static_cast<double>(run.iterations));
        for (const auto& [counter, figure] : run.counters) results.figures[{name, counter}].push_back(figure.value);
    }

    Results& results;
};

Results::Results(int count, char** words) {
    char repetitions[] = "--benchmark_repetitions=3", length[] = "--benchmark_min_time=0.1";
    std::vector<char*> all = {words[0], repetitions, length};
    // The caller's words come after the defaults, so that a repeated flag overrides them.
    all.insert(all.end(), words + 1, words + count);
    count = static_cast<int>(all.size());
    benchmark::Initialize(&count, all.data());
    Reporter reporter(*this);
    benchmark::RunSpecifiedBenchmarks(&reporter);
}

double Results::Counter(const std::string& benchmark, const std::string& counter) const {
    const auto found = figures.find({benchmark, counter});
    return found == figures.end() ? NAN : Median(found->second);
}
