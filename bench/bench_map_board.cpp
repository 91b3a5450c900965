/*
 * Loads maps of several sizes and reports load time, memory, idle frames, a change of many cells
 * at once and draw calls. In each process, `Measure` warms up with a tiny map, loads the wanted
 * one frame by frame, lets it idle, changes its cells and finally copies the bare templates for
 * comparison. `MeasureApart` joins several such tries into one set of figures, which the
 * benchmarks turn into counters and `main` compares with limits. The steps of `Measure` build on
 * each other, so their order matters.
 */
#include <benchmark/benchmark.h>

#include <algorithm>

#include "../tests/map/board_scene.h"
#include "allocations.h"
#include "engine/assets/template.h"
#include "own_process.h"
#include "promises.h"
#include "protocol/messages.h"

// Measures each board in its own process, because object pools keep the objects of earlier boards.

namespace {

constexpr int kThings[] = {10101, 10102, 20101, 20102, 20201, 10201};

struct Figures {
    double load, copies, loadFrames, longestLoadFrame, megabytes;
    double longestSteps, longestFrame, frame, allocations, allChanging, drawCalls;
};

/// Returns a map full of land, with an object on every other cell; one third of it is dead land.
TestMap FullBoard(int side) {
    TestMap map = TestMap::Lawn(side, side);
    for (const auto& cell : map.layout->playerDataList) {
        const int number = cell->x * side + cell->y;
        // Halving the number makes the filled cells consecutive, so they take the kinds in turn.
        // With side 35, cell (2, 4) has number 74, and 37 % 6 = 1 picks the second kind.
        if ((cell->x + cell->y) % 2 == 0) cell->entityId = kThings[number / 2 % std::ssize(kThings)];
        // This is an integer division: with side 35 the limit is 23, so the columns from 24 on are
        // dead.
        if (cell->x > side * 2 / 3) cell->purificationLevel = 1;
    }
    return map;
}

double CopyTemplatesOf(const TestMap& map) {
    // Holds one entry for each copy to make, repeats included. All are loaded before the clock
    // starts, so only `Create` is timed.
    std::vector<std::shared_ptr<Template>> all;
    for (const auto& cell : map.layout->playerDataList) {
        if (cell->hasTerrain == 1) all.push_back(ResMgr::Load<Template>("Land"));
        if (cell->hasVegetation != 0) all.push_back(ResMgr::Load<Template>("Turf"));
        if (cell->sealLockId != 0) all.push_back(ResMgr::Load<Template>("SealCloud"));
        if (cell->entityId != 0) all.push_back(ResMgr::Load<Template>(std::to_string(cell->entityId)));
    }
    SceneObject& parent = SceneObject::Create("copies");
    return Milliseconds([&] {
        for (const auto& layout : all) layout->Create(&parent);
    });
}

void MeasureLoad(const TestMap& map, Figures& figures) {
    const std::int64_t before = bytesHeld;
    const auto frame = [&](auto work) {
        const double time = Milliseconds(work);
        // `load` sums the game's steps only; drawing counts towards the longest frame alone.
        figures.load += time;
        const double drawing = Milliseconds(&Renderer::Update);
        if (std::getenv("SHOW_LOAD_FRAMES")) std::fprintf(stderr, "frame: %.0f + %.0f ms\n", time, drawing);
        ++figures.loadFrames;
        figures.longestLoadFrame = std::max(figures.longestLoadFrame, time + drawing);
    };
    ClockControl::UseRealTime();  // loading uses this clock to limit its work per frame
    frame([&] { BoardScene::BeginLoad(map); });
    while (MapMgr::isMapInitializeLoading) frame(&RunFrame);
    // Returns to the fixed step, so that game time in the idle frames does not depend on how fast
    // the machine runs them.
    ClockControl::UseFixedStep(BoardScene::kFrameSeconds, BoardScene::kStart);
    figures.megabytes = static_cast<double>(bytesHeld - before) / 1e6;
}

void MeasureFrames(Figures& figures) {
    constexpr int kFrames = 120;
    BoardScene::LookAt({0, 15});
    // These frames are not measured; they give one-time work after the load a chance to finish.
    for (int i = 0; i < kFrames; ++i) RunFrame(), Renderer::Update();
    const std::int64_t before = allocations;
    for (int i = 0; i < kFrames; ++i) {
        const double steps = Milliseconds(&RunFrame), frame = steps + Milliseconds(&Renderer::Update);
        figures.longestSteps = std::max(figures.longestSteps, steps);
        figures.longestFrame = std::max(figures.longestFrame, frame);
        figures.frame += frame / kFrames;
    }
    figures.allocations = static_cast<double>(allocations - before) / kFrames;
    // The `else if` lets the two states change places in one pass: a cell that is cured here is
    // not turned dead again at once. The frame that follows is part of the measured time.
    figures.allChanging = Milliseconds([] {
        for (const auto& cell : MapMgr::MapGrids()) {
            if (cell->Status() == MapGridState::UnlockButDead) {
                cell->SetStatus(MapGridState::UnlockAndCured);
            } else if (cell->IsCured()) {
                MapMgr::ChangeMapGridStatusToDead(cell->point, 1);
            }
        }
        RunFrame();
        Renderer::Update();
    });
}

/// Takes 400 MB from the system before the measurement, and lets `malloc` keep them, because getting new memory can
/// take longer than loading the board.
void TakeMemory() {
    constexpr std::size_t kPart = 100'000, kParts = 4'000;
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
    // Blocks below 32 MiB then come from the heap. Those that `malloc` maps separately would go
    // back to the system as soon as they are freed.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    std::vector<std::unique_ptr<char[]>> all(kParts);
    // `make_unique` fills the arrays with zeros, so the system must really provide the pages. All
    // parts are freed on return, but the settings above keep the memory in the process for the
    // board.
    for (auto& part : all) part = std::make_unique<char[]>(kPart);
}

/// Measures a square board with `side` cells on each side, or the home map if `side` is 0.
Figures Measure(int side) {
    Figures figures{};
    BoardScene scene;
    Debug::Enabled = false;
    BoardScene::BeginLoad(TestMap::Lawn(11, 11));
    // Draw the loading window now, so that its first frame is not measured.
    Renderer::Update();
    // The 5 x 5 board has 13 filled cells, enough for all six kinds, so their first use is over
    // before the measurement. The home map is preceded by a single lawn cell only, because its
    // figures are about a first load.
    scene.Load(side == 0 ? TestMap::Lawn(1, 1) : FullBoard(5));
    MapMgr::ClearAllMapData();
    Renderer::Update();
    const TestMap map = side == 0 ? TestMap::Named("Map_BaseCamp") : FullBoard(side);
    double slowness = Slowness();
    MeasureLoad(map, figures);
    // Averages the slowness before and after the load. With 1.0 and 1.4, a longest frame of 12 ms
    // is reported as 10 ms. The number of frames is scaled too, because loading limits its work
    // per frame by the clock. `load` stays raw, and the promised ratios divide it by another raw
    // time.
    slowness = (slowness + Slowness()) / 2;
    figures.loadFrames /= slowness;
    figures.longestLoadFrame /= slowness;
    MeasureFrames(figures);
    // Comes last, because nothing here removes the copies, and they would burden the frames
    // measured above.
    figures.copies = CopyTemplatesOf(map);
    return figures;
}

Figures CountDrawCalls() {
    BoardScene scene(BoardScene::kWithPictures);
    Debug::Enabled = false;
    scene.Load(TestMap::Named("Map_BaseCamp"));
    scene.Run(2);
    return {.drawCalls = static_cast<double>(Renderer::LastFrame().drawCalls)};
}

/// Measures a board several times, each time in a process of its own, and returns the figures of the fastest load. Its
/// frames are replaced by the shortest of all tries, because other programs can only make them longer.
Figures MeasureApart(int side, std::size_t tries, bool hasMemory = false) {
    std::vector<Figures> all(tries);
    std::ranges::generate(all, [&] {
        auto measured = InOwnProcess([=] {
            if (hasMemory) TakeMemory();
            return Measure(side);
        });
        return measured.get();
    });
    // Figures not listed below, such as `copies` and `megabytes`, stay those of the fastest load,
    // so `load / copies` compares two times from the same process.
    Figures best = std::ranges::min(all, {}, &Figures::load);
    for (const auto figure : {&Figures::loadFrames, &Figures::longestLoadFrame, &Figures::longestSteps,
                              &Figures::longestFrame, &Figures::frame}) {
        best.*figure = std::ranges::min(all, {}, figure).*figure;
    }
    return best;
}

void Board(benchmark::State& state) {
    Figures f{};
    for (auto _ : state) f = MeasureApart(static_cast<int>(state.range(0)), 3);
    state.counters = {{"loadMs", f.load},
                      {"loadToCopies", f.load / f.copies},
                      {"loadFrames", f.loadFrames},
                      {"longestLoadFrameMs", f.longestLoadFrame},
                      {"megabytes", f.megabytes},
                      {"longestIdleStepsMs", f.longestSteps},
                      {"longestIdleFrameMs", f.longestFrame},
                      {"idleAllocations", f.allocations},
                      {"allCellsChangingMs", f.allChanging}};
}
BENCHMARK(Board)->Arg(35)->Name("FullBoard")->Iterations(1)->Repetitions(1);
BENCHMARK(Board)->Arg(0)->Name("HomeMap")->Iterations(1)->Repetitions(1);

void LargeToUsualBoard(benchmark::State& state) {
    Figures usual{}, large{};
    for (auto _ : state) {
        usual = MeasureApart(35, 5, true);
        large = MeasureApart(100, 5, true);
    }
    // The large board has 10,000 cells against 1,225, about 8.2 times as many, which is the ratio
    // that proportional growth would give.
    state.counters = {{"load", large.load / usual.load},
                      {"memory", large.megabytes / usual.megabytes},
                      {"idleFrame", large.frame / usual.frame}};
}
BENCHMARK(LargeToUsualBoard)->Iterations(1)->Repetitions(1);

void DrawCalls(benchmark::State& state) {
    for (auto _ : state) state.counters["calls"] = InOwnProcess(&CountDrawCalls).get().drawCalls;
}
BENCHMARK(DrawCalls)->Iterations(1)->Repetitions(1);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("loading 35 x 35 full cells, against copying their objects from templates",
            results.Counter("FullBoard/35", "loadToCopies"), 3, "x");
    Promise("longest frame of that load", results.Counter("FullBoard/35", "longestLoadFrameMs"), 16, "ms");
    Promise("longest frame of the home map's first load", results.Counter("HomeMap/0", "longestLoadFrameMs"), 16, "ms");
    Promise("frames of the home map's first load", results.Counter("HomeMap/0", "loadFrames"), 90);
    Promise("the game's steps in the longest of 120 idle frames of the full board",
            results.Counter("FullBoard/35", "longestIdleStepsMs"), 0.5, "ms");
    Promise("the longest of these frames, without rasterising", results.Counter("FullBoard/35", "longestIdleFrameMs"),
            2, "ms");
    Promise("allocations of an idle frame", results.Counter("FullBoard/35", "idleAllocations"), 0);
    Figure("a frame in which all cells change", results.Counter("FullBoard/35", "allCellsChangingMs"), "ms");
    Promise("draw calls of the home map", results.Counter("DrawCalls", "calls"), 99);
    Promise("loading 100 x 100 cells, against 35 x 35", results.Counter("LargeToUsualBoard", "load"), 12, "x");
    Promise("memory of 100 x 100 cells, against 35 x 35", results.Counter("LargeToUsualBoard", "memory"), 9, "x");
    Promise("an idle frame of 100 x 100 cells, against 35 x 35", results.Counter("LargeToUsualBoard", "idleFrame"),
            kSame, "x");
}
