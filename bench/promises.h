#pragma once

#include <ctime>
#include <map>
#include <string>
#include <vector>

/// Prints the line of one promise, for bench/run. It holds when the figure is at most the limit; a figure that could
/// not be measured is not a number, and never holds.
void Promise(const std::string& words, double figure, double limit, const std::string& unit = "");
/// Prints the line of a figure that has no limit.
void Figure(const std::string& words, double figure, const std::string& unit = "");

/// The limit of a ratio where two things are to cost the same; caches and a busy machine account for the rest.
constexpr double kSame = 1.25;

double Median(std::vector<double> values);

/// Processor time of this thread, to which other programs on a busy machine add little.
inline double ThreadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

template <class Work>
double Milliseconds(Work work) {
    const double start = ThreadMilliseconds();
    work();
    return ThreadMilliseconds() - start;
}

/// Runs the benchmarks of the program, three times each unless they say otherwise, and keeps the middle figures.
/// A benchmark is named with its argument: "Board/35".
class Results {
public:
    Results(int count, char** words);

    /// Processor time of one iteration.
    double Milliseconds(const std::string& benchmark) const { return Counter(benchmark, kTime); }
    double Ratio(const std::string& benchmark, const std::string& plain) const {
        return Milliseconds(benchmark) / Milliseconds(plain);
    }
    double Counter(const std::string& benchmark, const std::string& counter) const;

private:
    class Reporter;
    static constexpr const char* kTime = "time";
    std::map<std::pair<std::string, std::string>, std::vector<double>> figures;
};
