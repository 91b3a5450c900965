/*
 * Measures one step of the timer manager with 10,000 open timers, against a bare loop that
 * compares as many deadlines with the current time. In both, ten timers are due in each iteration.
 */
#include <benchmark/benchmark.h>

#include <vector>

#include "core/time/timer_mgr.h"
#include "engine/base/clock.h"
#include "engine/scene/object.h"
#include "promises.h"

namespace {
constexpr int kTimers = 10'000, kDue = 10;

void SweepTimers(benchmark::State& state) {
    ClockControl::UseFixedStep(0.001, 0);
    TimerMgr& manager = SceneObject::Create("timers").Add<TimerMgr>();
    int called = 0;
    // These timers stay open throughout. Near a million, a float still has steps of 1/16, so each
    // one gets its own delay.
    for (int i = 0; i < kTimers - kDue; ++i) TimerMgr::OpenOneTimerWithSecond(1e6f + static_cast<float>(i));
    for (auto _ : state) {
        state.PauseTiming();
        for (int i = 0; i < kDue; ++i) TimerMgr::OpenOneTimerWithMillisecond(1, [&called] { ++called; });
        // The timers above wait for one millisecond, and the clock jumps by 0.001 seconds, so they
        // become due just before the timed step.
        ClockControl::Jump(0.001);
        state.ResumeTiming();
        manager.Step(0);
    }
    if (called != state.iterations() * kDue) state.SkipWithError("timers were lost");
}

void LoopOverDeadlines(benchmark::State& state) {
    std::vector<std::int64_t> deadlines(kTimers, 1'000'000);
    for (int i = 0; i < kDue; ++i) deadlines[i * (kTimers / kDue)] = 0;
    std::int64_t now = 1;
    for (auto _ : state) {
        state.PauseTiming();
        // The compiler must assume that the time changed here. Otherwise it could count once and
        // reuse the result in all iterations.
        benchmark::DoNotOptimize(now);
        state.ResumeTiming();
        int due = 0;
        for (const std::int64_t deadline : deadlines) due += deadline <= now;
        benchmark::DoNotOptimize(due);
    }
}
BENCHMARK(SweepTimers);
BENCHMARK(LoopOverDeadlines);
}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("10,000 open timers of which 10 are due, against a loop over their deadlines",
            results.Ratio("SweepTimers", "LoopOverDeadlines"), 3, "x");
}
