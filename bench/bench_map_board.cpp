#include <benchmark/benchmark.h>
#include <malloc.h>
#include <sys/wait.h>

#include <ctime>

#include "../tests/map/board_scene.h"
#include "engine/assets/template.h"
#include "protocol/messages.h"

// - Loading 35 x 35 cells costs at most 3 times as much as copying the same objects from their templates, and no frame
//   of it takes more than 16 ms.
// - With nothing happening the game's steps take under 0.5 ms and the frame without rasterising under 2 ms, in tens of
//   draw calls and without an allocation.
// - 100 x 100 cells cost at most 9 times as much to load and to keep, and the same in an idle frame.
// Pools never shrink, so each board is measured in a process of its own. Times are those of the main thread.

static thread_local std::int64_t allocations = 0, bytesHeld = 0;
void* operator new(std::size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    ++allocations, bytesHeld += static_cast<std::int64_t>(malloc_usable_size(memory));
    return memory;
}
void operator delete(void* memory) noexcept {
    bytesHeld -= static_cast<std::int64_t>(malloc_usable_size(memory));
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}

namespace {

constexpr int kThings[] = {10101, 10102, 20101, 20102, 20201, 10201};

struct Figures {
    double load, copies, longestFrame, megabytes;
    double steps, frame, allocations, allChanging, drawCalls;
};

template <class Work>
double Milliseconds(Work work) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double start = now();
    work();
    return now() - start;
}

/// Land all over, an object on every other cell, one third dead.
TestMap FullBoard(int side) {
    TestMap map = TestMap::Lawn(side, side);
    for (const auto& cell : map.layout->playerDataList) {
        const int number = cell->x * side + cell->y;
        if ((cell->x + cell->y) % 2 == 0) cell->entityId = kThings[number / 2 % std::ssize(kThings)];
        if (cell->x > side * 2 / 3) cell->purificationLevel = 1;
    }
    return map;
}

double CopyTemplatesOf(const TestMap& map) {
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
        figures.load += time;
        const double drawing = Milliseconds(&Renderer::Update);
        if (std::getenv("SHOW_LOAD_FRAMES")) std::fprintf(stderr, "frame: %.0f + %.0f ms\n", time, drawing);
        figures.longestFrame = std::max(figures.longestFrame, time + drawing);
    };
    ClockControl::UseRealTime();  // the load paces itself by it
    frame([&] { BoardScene::BeginLoad(map); });
    while (MapMgr::isMapInitializeLoading) frame(&RunFrame);
    ClockControl::UseFixedStep(BoardScene::kFrameSeconds, BoardScene::kStart);
    figures.megabytes = static_cast<double>(bytesHeld - before) / 1e6;
}

void MeasureFrames(Figures& figures) {
    constexpr int kFrames = 120;
    BoardScene::LookAt({0, 15});
    for (int i = 0; i < kFrames; ++i) RunFrame(), Renderer::Update();
    const std::int64_t before = allocations;
    for (int i = 0; i < kFrames; ++i) {
        const double steps = Milliseconds(&RunFrame);
        figures.steps += steps / kFrames;
        figures.frame += (steps + Milliseconds(&Renderer::Update)) / kFrames;
    }
    figures.allocations = static_cast<double>(allocations - before) / kFrames;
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

/// A side of 0 stands for the home map, whose pictures and layouts are then read during the load.
Figures Measure(int side) {
    Figures figures{};
    BoardScene scene;
    Debug::Enabled = false;
    BoardScene::BeginLoad(TestMap::Lawn(11, 11));
    Renderer::Update();  // opening the loading window for the first time is no part of a map's cost
    scene.Load(side == 0 ? TestMap::Lawn(1, 1) : FullBoard(5));
    MapMgr::ClearAllMapData();
    Renderer::Update();
    const TestMap map = side == 0 ? TestMap::Named("Map_BaseCamp") : FullBoard(side);
    MeasureLoad(map, figures);
    MeasureFrames(figures);
    figures.copies = CopyTemplatesOf(map);
    return figures;
}

Figures CountDrawCalls(int) {
    BoardScene scene(BoardScene::kWithPictures);
    Debug::Enabled = false;
    scene.Load(TestMap::Named("Map_BaseCamp"));
    scene.Run(2);
    return {.drawCalls = static_cast<double>(Renderer::LastFrame().drawCalls)};
}

Figures InOwnProcess(Figures (*measure)(int), int side) {
    Figures figures{};
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    if (fork() == 0) {
        figures = measure(side);
        _exit(write(ends[1], &figures, sizeof figures) < 0);
    }
    close(ends[1]);
    const bool isWhole = read(ends[0], &figures, sizeof figures) == sizeof figures;
    close(ends[0]);
    wait(nullptr);
    if (!isWhole) throw std::runtime_error("the measurement has failed");
    return figures;
}

void Board(benchmark::State& state) {
    Figures f{};
    for (auto _ : state) f = InOwnProcess(&Measure, static_cast<int>(state.range(0)));
    state.counters = {{"loadMs", f.load},
                      {"loadToCopies", f.load / f.copies},
                      {"longestLoadFrameMs", f.longestFrame},
                      {"megabytes", f.megabytes},
                      {"idleStepsMs", f.steps},
                      {"idleFrameMs", f.frame},
                      {"idleAllocations", f.allocations},
                      {"allCellsChangingMs", f.allChanging}};
}
BENCHMARK(Board)->Arg(35)->Name("FullBoard")->Iterations(1);
BENCHMARK(Board)->Arg(0)->Name("HomeMap")->Iterations(1);

void LargeToUsualBoard(benchmark::State& state) {
    const auto calmest = [](int side) {
        return std::ranges::min({InOwnProcess(&Measure, side), InOwnProcess(&Measure, side)}, {}, &Figures::load);
    };
    Figures usual{}, large{};
    for (auto _ : state) usual = calmest(35), large = calmest(100);
    state.counters = {{"load", large.load / usual.load},
                      {"memory", large.megabytes / usual.megabytes},
                      {"idleFrame", large.frame / usual.frame}};
}
BENCHMARK(LargeToUsualBoard)->Iterations(1);

void DrawCalls(benchmark::State& state) {
    for (auto _ : state) state.counters["calls"] = InOwnProcess(&CountDrawCalls, 0).drawCalls;
}
BENCHMARK(DrawCalls)->Iterations(1);

}  // namespace

BENCHMARK_MAIN();
