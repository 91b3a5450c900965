/*
 * Both benchmarks first call GiveCreatures, which loads a lawn, puts the creatures on it and then
 * lets the handbook's model collect its data. They check the size of the resulting list before
 * timing anything. The merge search runs with 50 and with 1,000 creatures, and main divides the
 * two times to see whether the cost grows with the list.
 */
#include <benchmark/benchmark.h>

#include <array>

#include "../tests/map/board_scene.h"
#include "engine/base/debug.h"
#include "features/creatures/handbook/monster_hand_book_sort.h"
#include "features/creatures/handbook/monster_illustration_msg_model.h"
#include "map/board/map_mgr.h"
#include "promises.h"

// Measures the handbook of creatures: sorting its list, and finding the creatures that can merge with one of them.

namespace {
void GiveCreatures(int count) {
    // The library may call a benchmark function several times, so the scene is made once and only
    // its map is loaded again.
    static BoardScene scene;
    constexpr std::array kKinds = {50102, 50203, 50304, 50405, 50507, 55008, 50809};
    Debug::Enabled = false;
    scene.Load(TestMap::Lawn(8, 8));
    // The kinds repeat in a cycle of seven: i = 9 gives kKinds[2], which is 50304.
    for (int i = 0; i < count; ++i) MapMgr::CreateMapObject(kKinds[static_cast<std::size_t>(i) % kKinds.size()]);
    MonsterIllustrationMsgModel::sort().selectMerge = 2;
    MonsterIllustrationMsgModel::InitData();
}

void SortHandbook(benchmark::State& state) {
    GiveCreatures(1000);
    if (MonsterIllustrationMsgModel::currentOperatingMonsterList().size() != 1000)
        return state.SkipWithError("the list is not full");
    for (auto _ : state) MonsterIllustrationMsgModel::StartNewSort();
}
BENCHMARK(SortHandbook)->Unit(benchmark::kMillisecond);

void FindGroupOfLastCard(benchmark::State& state) {
    GiveCreatures(static_cast<int>(state.range(0)));
    const auto& list = MonsterIllustrationMsgModel::currentOperatingMonsterList();
    // Must come before the loop, because back() is undefined for an empty list.
    if (list.empty()) return state.SkipWithError("the list is empty");
    for (auto _ : state) benchmark::DoNotOptimize(MonsterIllustrationMsgModel::GetOneMonsterMergeList(*list.back()));
}
BENCHMARK(FindGroupOfLastCard)->Arg(50)->Arg(1000);
}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("sorting and filtering a handbook of 1,000 creatures", results.Milliseconds("SortHandbook"), 5, "ms");
    Promise("a card finds its merge group among 1,000 creatures, against among 50",
            results.Ratio("FindGroupOfLastCard/1000", "FindGroupOfLastCard/50"), kSame, "x");
}
