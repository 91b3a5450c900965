/*
 * Measures how fast the table manager reads a table and finds a row by its id. Reading competes
 * with boost::json, which parses the same text into a generic document, and finding competes with
 * a flat hash map that points to the same rows. UseTable makes the generated text the source for
 * the manager, so it has to run before a benchmark asks for rows.
 */
#include <benchmark/benchmark.h>

#include <boost/json.hpp>
#include <boost/unordered/unordered_flat_map.hpp>
#include <random>
#include <thread>

#include "config/record_format.h"
#include "config/rows/loot_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "promises.h"

namespace {
constexpr int kRows = 10000;

/// Returns the JSON text of 10,000 rows that resemble those of the game's object table.
const std::string& TableText() {
    // The text is built in the first call and kept, so later calls cost only a check and return
    // the same string.
    static const std::string text = [] {
        std::string json = "[";
        for (int i = 0; i < kRows; ++i) {
            MapObjectData row;
            // Ids come in groups of ten: i = 37 gives (3 + 1) * 100 + 7 = 407. No two rows share
            // an id, because the last part stays below 100.
            row.id = (i / 10 + 1) * 100 + i % 10;
            row.standbyName = "object " + std::to_string(row.id);
            row.currentName = "0";
            row.name = 10000000 + row.id;
            row.describe = 10100000 + row.id;
            row.illustration = i % 6 + 1;
            row.illustrationType = "Resources";
            row.objectType = i / 10 + 1;
            row.typeName = "Flower";
            row.targetTag = {i % 7, 12};
            row.area = {1, 1};
            row.level = i % 10;
            row.price = i;
            row.canMerge = row.canDrag = true;
            row.liveTime = {};
            // Only every fourth row has nested loot, and its list and its default point to one
            // shared entry.
            if (i % 4 == 0) {
                const auto entry = std::make_shared<ObjectInfo>(ObjectInfo{1, row.id + 1, 5000});
                row.deadOutput = std::make_shared<OutputData>();
                row.deadOutput->rateLootList = {entry, entry};
                row.deadOutput->defaultLoot = entry;
            }
            FormatOf<MapObjectData>().Write(json, &row);
            json += i + 1 < kRows ? ",\n" : "]";
        }
        return json;
    }();
    return text;
}

void UseTable() {
    TableDataMgr::Event_LoadTable.Set([](const std::string&) { return TableText(); });
}

/// Returns the ids of all rows in random order, so that the processor's caches help little.
std::vector<int> Ids() {
    std::vector<int> ids;
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) ids.push_back(row->id);
    // The fixed seed gives both look-up benchmarks the same order of ids, in each run of the
    // program.
    std::shuffle(ids.begin(), ids.end(), std::mt19937(1));
    return ids;
}

void ReadTable(benchmark::State& state) {
    UseTable();
    for (auto _ : state) {
        benchmark::DoNotOptimize(TableDataMgr::MapObjectDataTable());
        // Unloading is part of the measured time. It makes the next iteration start without the
        // rows of this one.
        TableDataMgr::UnloadAllData();
    }
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * TableText().size()));
}

void ParseDocument(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(boost::json::parse(TableText()));
    state.SetBytesProcessed(static_cast<std::int64_t>(state.iterations() * TableText().size()));
}

void FindRow(benchmark::State& state) {
    UseTable();
    const auto ids = Ids();
    // Start a thread, as the game does. From then on, the program counts references of `std::shared_ptr` atomically,
    // which is slower.
    std::thread([] {}).join();
    std::size_t i = 0;
    for (auto _ : state) {
        int level = TableDataMgr::GetSingleMapObjectData(ids[i])->level;
        benchmark::DoNotOptimize(level);
        // Goes back to the first id after the last one without a division, which would weigh on
        // such a short loop.
        i = i + 1 == ids.size() ? 0 : i + 1;
    }
}

void FindInFlatMap(benchmark::State& state) {
    UseTable();
    const auto ids = Ids();
    boost::unordered_flat_map<int, const MapObjectData*> rows;
    // The map holds plain pointers, and the rows still belong to the manager. They must not be
    // unloaded while the map is in use.
    for (const auto& row : TableDataMgr::GetAllMapObjectDatas()) rows.emplace(row->id, row.get());
    std::size_t i = 0;
    for (auto _ : state) {
        int level = rows.find(ids[i])->second->level;
        benchmark::DoNotOptimize(level);
        i = i + 1 == ids.size() ? 0 : i + 1;
    }
}
}  // namespace

// The warm-up runs are not measured, so they absorb the cost of building the text in the first
// call of TableText.
BENCHMARK(ReadTable)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.5)->MinTime(0.3);
BENCHMARK(ParseDocument)->Unit(benchmark::kMillisecond)->MinWarmUpTime(0.5)->MinTime(0.3);
BENCHMARK(FindRow);
BENCHMARK(FindInFlatMap);

int main(int count, char** words) {
    const Results results(count, words);
    Promise("reading 10,000 rows, against parsing their text into a JSON document",
            results.Ratio("ReadTable", "ParseDocument"), 1, "x");
    Promise("a row by its id, against a flat hash map", results.Ratio("FindRow", "FindInFlatMap"), 2, "x");
}
