#include <benchmark/benchmark.h>

#include "../tests/map/board_scene.h"
#include "allocations.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/merge/merge_mgr.h"
#include "map/touch/drag_object_mgr.h"
#include "promises.h"

// Measures the time and the allocations of dragging and merging.

namespace {
constexpr int kFlower = 20101, kSide = 35;

BoardScene& Game() {
    static BoardScene scene;
    Debug::Enabled = false;
    MergeMgr::GenerateSpecialDisabled = true;
    return scene;
}

/// Calls `enter` for one cell after another, and measures each call.
template <class Enter>
void CrossTheBoard(benchmark::State& state, MapObject& held, Enter enter) {
    int step = 0;
    std::int64_t allocated = 0;
    for (auto _ : state) {
        const std::int64_t before = allocations;
        enter(BoardScene::Cell(1 + step++ % (kSide - 1), kSide / 2));
        allocated = allocations - before;
        state.PauseTiming();
        RunFrame();
        state.ResumeTiming();
    }
    if (held.DeleteList().size() != kSide * kSide) state.SkipWithError("the objects do not form one merge group");
    state.counters["allocations"] = static_cast<double>(allocated);
}

MapObject& CornerOfAFullBoard() {
    TestMap map = TestMap::Lawn(kSide, kSide);
    for (const auto& cell : map.layout->playerDataList) cell->entityId = kFlower;
    Game().Load(map);
    return *BoardScene::At(0, 0);
}

/// Measures dragging an object over a full board, including the outlines of its merge group.
void DragOverAFullBoard(benchmark::State& state) {
    MapObject& held = CornerOfAFullBoard();
    DragObjectMgr& hand = *DragObjectMgr::Instance();
    hand.dragObject = &held;
    hand.DragStart(held.Object().Position().XY());
    CrossTheBoard(state, held,
                  [&](const MapGrid& cell) { hand.DragObject(MapMgr::GetWorldPosByPointCenter(cell.point).XY()); });
    hand.PutBack();
}
BENCHMARK(DragOverAFullBoard)->Unit(benchmark::kMillisecond)->Iterations(500);

/// Measures the worst case of a drag, in which the whole merge group is searched again at each cell.
void PreviewOnAFullBoard(benchmark::State& state) {
    MapObject& held = CornerOfAFullBoard();
    CrossTheBoard(state, held, [&](MapGrid& cell) {
        held.DragEndChangePosition();
        held.DragStartChangePosition(cell);
    });
}
BENCHMARK(PreviewOnAFullBoard)->Unit(benchmark::kMillisecond)->Iterations(500);

/// Measures a merge, from the drop to the new object. The argument is the `GameState`.
void DropToNewObject(benchmark::State& state) {
    Game().Load(TestMap::Lawn(8, 8), static_cast<GameState>(state.range(0)));
    std::int64_t allocated = 0;
    for (auto _ : state) {
        state.PauseTiming();
        for (const auto& cell : MapMgr::MapGrids()) {
            if (cell->entity) MapMgr::RemoveMapObjectEntity(*cell->entity);
        }
        for (const int x : {0, 3, 4}) BoardScene::Put({x, 0}, kFlower);
        BoardScene::RunSeconds(3);
        // so that each merge produces the same objects
        SeedRandom(1);
        state.ResumeTiming();

        const std::int64_t before = allocations;
        BoardScene::At(0, 0)->DragEnd(BoardScene::Cell(2, 0), BoardScene::Cell(2, 0), true);
        while (BoardScene::At(0, 0) && BoardScene::IdAt(0, 0) == kFlower) RunFrame();
        allocated = allocations - before;
    }
    state.counters["allocations"] = static_cast<double>(allocated);
}
BENCHMARK(DropToNewObject)
    ->Arg(static_cast<int>(GameState::MainSceneMode))
    ->Arg(static_cast<int>(GameState::LevelModel))
    ->Unit(benchmark::kMillisecond)
    ->Iterations(20);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a drag enters a cell of a board full of equal objects",
            results.Milliseconds("DragOverAFullBoard") / Slowness(), 0.3, "ms");
    Figure("that whole group is released and found again", results.Milliseconds("PreviewOnAFullBoard"), "ms");
    Figure("allocations of a merge at home, with its two messages",
           results.Counter("DropToNewObject/1", "allocations"));
    Figure("allocations of a merge in a chapter", results.Counter("DropToNewObject/3", "allocations"));
}
