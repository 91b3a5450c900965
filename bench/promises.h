#pragma once

#include <chrono>
#include <ctime>
#include <map>
#include <string>
#include <vector>

/// Prints a measured figure for bench/run, and whether it is within the limit. Pass NaN if the measurement failed.
void Promise(const std::string& words, double figure, double limit, const std::string& unit = "");
/// Prints a figure that has no limit.
void Figure(const std::string& words, double figure, const std::string& unit = "");

/// Highest accepted ratio of two durations that should be equal. It is above 1 because measurements vary.
constexpr double kSame = 1.25;

double Median(std::vector<double> values);

/// Returns the processor time of this thread, which other programs on a busy machine hardly affect.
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

/// Measures with the real clock, so it includes waiting for other threads.
template <class Work>
double RealMicroseconds(Work work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
}

/// Measures a fixed piece of work, and returns how much longer it takes than on the idle computer for which the limits
/// in milliseconds were chosen. Divide times by this value, so that the same limits hold on slower and busier
/// computers.
double Slowness();

/// Runs the program's benchmarks, by default three times each, and keeps the medians. The name of a benchmark includes
/// its argument: "FullBoard/35".
class Results {
public:
    Results(int count, char** words);

    /// Returns the processor time of one iteration.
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
