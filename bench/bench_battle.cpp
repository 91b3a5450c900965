/*
 * Times the logic of a whole battle, from adding the fighters to clearing them away, and reports
 * battle.steps as a counter.
 */
#include <benchmark/benchmark.h>

#include "../tests/features/battle/logic_battle.h"
#include "config/table_data_mgr.h"
#include "engine/base/files.h"
#include "promises.h"

static void FullBattle(benchmark::State& state) {
    TableDataMgr::Event_LoadTable.Set(
        [](const std::string& name) { return ReadFile(SOURCE_DIR "/content/tables/" + name + ".json"); });
    LogicBattle battle;
    for (auto _ : state) {
        // Two neighbours share an id but differ in the first argument: i = 4 and i = 5 both get
        // 50102 + 200 = 50302.
        for (int i = 0; i < 10; ++i) battle.Add(i % 2 == 0, 1'000'000).id = 50102 + 100 * (i / 2);
        battle.Begin();
        battle.Finish(0.02);
        battle.Clear();
    }
    state.counters["steps"] = battle.steps;
}
BENCHMARK(FullBattle)->Unit(benchmark::kMillisecond);

int main(int count, char** words) {
    const Results results(count, words);
    Promise("logic of a battle of five against five, to its last step", results.Milliseconds("FullBattle"), 5, "ms");
}
