#include <benchmark/benchmark.h>

#include "../tests/map/board_scene.h"

// A frame with 1,000 objects on the board, 100 of them counting down, costs at most three times as much as a frame of
// the empty board together with a flat loop over 100 deadlines.

namespace {

constexpr int kSide = 35, kObjects = 1000, kCounting = 100;
constexpr int kStill = 10701, kWilting = 10301;

void LoadBoard(int objects) {
    static BoardScene scene;
    TestMap map = TestMap::Lawn(kSide, kSide);
    for (int i = 0; i < objects; ++i) map.With({i % kSide, i / kSide}, i < kCounting ? kWilting : kStill);
    ClockControl::UseFixedStep(BoardScene::kFrameSeconds, BoardScene::kStart);
    BoardScene::Load(map);
    BoardScene::RunSeconds(3);
    // So that no life ends while it is measured.
    ClockControl::UseFixedStep(1e-5, BoardScene::kStart);
}

void EmptyBoardAndDeadlines(benchmark::State& state) {
    LoadBoard(0);
    std::vector<std::int64_t> deadlines(kCounting, BoardScene::kStart * 2);
    for (auto _ : state) {
        RunFrame();
        const std::int64_t now = TimerMgr::MServerTimestampLong();
        for (const std::int64_t& deadline : deadlines) benchmark::DoNotOptimize(deadline <= now);
    }
}
BENCHMARK(EmptyBoardAndDeadlines);

void FullBoard(benchmark::State& state) {
    LoadBoard(kObjects);
    for (auto _ : state) RunFrame();
    if (!TimerMgr::IsTimerOpen(BoardScene::At(0, 0)->SurvivalTimer())) state.SkipWithError("nothing counts down");
}
BENCHMARK(FullBoard);

}  // namespace

BENCHMARK_MAIN();
