/*
 * Checks that counting a merge does not get slower as the task table grows. The same benchmark
 * runs with 20 and with 2,000 rows while the same three tasks are open, so the ratio of the two
 * times shows what the extra rows cost.
 */
#include <benchmark/benchmark.h>

#include <algorithm>

#include "../tests/map/board_scene.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "promises.h"
#include "protocol/messages.h"

namespace {
constexpr int kFlower = 20101, kPlants = 3, kColumns = 3;

/// Creates `rowCount` tasks that count merges, and opens the first three. Returns the rows.
std::vector<boost::local_shared_ptr<TaskData>> GiveTasks(int rowCount) {
    std::vector<boost::local_shared_ptr<TaskData>> made;
    google::protobuf::RepeatedPtrField<GameProto::Task_data> open;
    for (int id = 1; id <= rowCount; ++id) {
        const auto row = boost::make_local_shared<TaskData>();
        row->id = id;
        // The open tasks 1, 2 and 3 get the positions 2, 3 and 1, so no two of them share one.
        row->showPos = 1 + id % kColumns;
        row->targetType = static_cast<int>(TaskType::Merge);
        row->targetTag = kPlants;
        // The highest possible target keeps the tasks from being completed during the measurement.
        row->count = std::numeric_limits<int>::max();
        made.push_back(row);
        if (id <= kColumns) open.Add()->set_id(static_cast<std::uint32_t>(id));
    }
    TableDataMgr::TaskDataTable(DataTable<TaskData>(std::vector<RowPtr<TaskData>>(made.begin(), made.end())));
    TaskModel::LoadGameDataFromServer(open);
    return made;
}

/// Measures how the current tasks count a merge.
void CountMerge(benchmark::State& state) {
    static BoardScene scene;
    Debug::Enabled = false;
    const auto rows = GiveTasks(static_cast<int>(state.range(0)));
    scene.Load(TestMap::Lawn(8, 8));
    // Only the tasks of the home map are reported to the server, which would take much longer than the counting.
    for (const auto& row : rows) row->level = 1;
    for (auto _ : state) {
        TaskModel::RecordOperateWithTaskTag(TaskType::Merge, kFlower, 1);
        TaskModel::Update();
    }
    const auto& tasks = TaskModel::CurrentTaskList();
    // Each task must have counted at least one merge per iteration, or the time would say nothing
    // about counting. The list is also tested for being empty, because all_of is true for an empty
    // list.
    const auto counts = [&](const auto& task) { return task->CurrentCount() >= state.iterations(); };
    if (tasks.empty() || !std::ranges::all_of(tasks, counts)) state.SkipWithError("the tasks do not count the merges");
}
BENCHMARK(CountMerge)->Arg(20)->Arg(2000);

}  // namespace

int main(int count, char** words) {
    const Results results(count, words);
    Promise("counting a merge with 2,000 rows in the task table, against 20",
            results.Ratio("CountMerge/2000", "CountMerge/20"), kSame, "x");
}
