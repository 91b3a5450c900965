#include <benchmark/benchmark.h>

#include "../tests/map/board_scene.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/log/debug.h"
#include "features/tasks/task_model.h"
#include "map/merge/merge_mgr.h"
#include "promises.h"
#include "protocol/messages.h"

namespace {
constexpr int kFlower = 20101, kPlants = 3, kColumns = 3;

/// Creates `rowCount` tasks that count merges, and opens the first three.
void GiveTasks(int rowCount) {
    std::vector<RowPtr<TaskData>> rows;
    google::protobuf::RepeatedPtrField<GameProto::Task_data> open;
    for (int id = 1; id <= rowCount; ++id) {
        const auto row = boost::make_local_shared<TaskData>();
        row->id = id;
        row->showPos = 1 + id % kColumns;
        row->targetType = static_cast<int>(TaskType::Merge);
        row->targetTag = kPlants;
        row->count = 1'000'000;
        rows.push_back(row);
        if (id <= kColumns) open.Add()->set_id(static_cast<std::uint32_t>(id));
    }
    TableDataMgr::TaskDataTable(DataTable<TaskData>(rows));
    TaskModel::LoadGameDataFromServer(open);
}

void MergeWithTasks(benchmark::State& state) {
    static BoardScene scene;
    Debug::Enabled = false;
    MergeMgr::GenerateSpecialDisabled = true;
    GiveTasks(static_cast<int>(state.range(0)));
    scene.Load(TestMap::Lawn(8, 8));
    if (TaskModel::CurrentTaskList().empty()) return state.SkipWithError("no task counts the merges");
    for (auto _ : state) {
        state.PauseTiming();
        for (const auto& cell : MapMgr::MapGrids()) {
            if (cell->entity) MapMgr::RemoveMapObjectEntity(*cell->entity);
        }
        for (const int x : {0, 3, 4}) BoardScene::Put({x, 0}, kFlower);
        BoardScene::RunSeconds(3);
        state.ResumeTiming();

        BoardScene::At(0, 0)->DragEnd(BoardScene::Cell(2, 0), BoardScene::Cell(2, 0), true);
        while (BoardScene::At(0, 0) && BoardScene::IdAt(0, 0) == kFlower) RunFrame();
        TaskModel::Update();
    }
}
BENCHMARK(MergeWithTasks)->Arg(20)->Arg(2000)->Unit(benchmark::kMillisecond)->Iterations(100);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("a merge with 2,000 rows in the task table, against one with 20",
            results.Ratio("MergeWithTasks/2000", "MergeWithTasks/20"), 1.1, "x");
}
