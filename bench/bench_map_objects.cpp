/*
 * Compares the frame time of a board with 1,000 objects, a tenth of them trees that count down,
 * with that of an empty board plus a bare loop over 100 deadlines. Each run loads its board and
 * lets it settle before the timing starts. Afterwards it checks on one tree that no countdown has
 * ended.
 */
#include <benchmark/benchmark.h>

#include "../tests/map/board_scene.h"
#include "promises.h"

namespace {

constexpr int kSide = 35, kObjects = 1000, kCounting = 100;
constexpr int kStill[] = {10101, 10201, 10401, 20102, 50101};
constexpr int kTree = 20202;

void Prepare(int objects) {
    static BoardScene scene;
    Debug::Enabled = false;
    TestMap map = TestMap::Lawn(kSide, kSide);
    for (int i = 0; i < objects; ++i) {
        const Point cell(i / kSide, i % kSide);
        // 1000 / 100 = 10, so each tenth object is a tree, beginning with cell (0, 0), which
        // `Frames` checks at the end. Object 37 lies in cell (1, 2) and is `kStill[2]`.
        if (i % (kObjects / kCounting) != 0) {
            map.With(cell, kStill[i % std::size(kStill)]);
            continue;
        }
        MapObjectGameData emptyTree(kTree);
        emptyTree.x = cell.x, emptyTree.y = cell.y;
        emptyTree.tap_max_mount = 3;
        emptyTree.tap_recharge_time = 2'000'000;  // so that no countdown ends during the benchmark
        map.With(cell, kTree).With(emptyTree);
    }
    BoardScene::Load(map);
    BoardScene::RunSeconds(30);  // until all objects have appeared and their idle animations run at different times
}

void Frames(benchmark::State& state, int objects) {
    Prepare(objects);
    for (auto _ : state) RunFrame();
    if (objects > 0 && BoardScene::At(0, 0)->ClickOutPutCurrentMount() != 0)
        state.SkipWithError("the countdowns ended");
}
BENCHMARK_CAPTURE(Frames, EmptyBoard, 0)->Iterations(50'000);
BENCHMARK_CAPTURE(Frames, FullBoard, kObjects)->Iterations(50'000);

void LoopOverDeadlines(benchmark::State& state) {
    std::vector<std::int64_t> deadlines(kCounting, 1'000'000);
    std::int64_t now = 1;
    for (auto _ : state) {
        // Makes the compiler assume that `now` may have changed, so it cannot work out the
        // comparisons in advance. In fact no deadline is reached, and `due` stays 0.
        benchmark::DoNotOptimize(now);
        int due = 0;
        for (const std::int64_t deadline : deadlines) due += deadline <= now;
        benchmark::DoNotOptimize(due);
    }
}
BENCHMARK(LoopOverDeadlines);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a frame of 1,000 objects, 100 counting down, against the empty board and 100 deadlines",
            results.Milliseconds("Frames/FullBoard") /
                (results.Milliseconds("Frames/EmptyBoard") + results.Milliseconds("LoopOverDeadlines")),
            3, "x");
}
