/*
 * Turns events on the board into task progress. The recording methods only queue an event; once
 * per frame `Update` empties the queue and passes each record to the listed tasks that it
 * advances. `AllTaskDic` and `CurrentTaskList` share the same task objects: the first finds them
 * by id, the second holds those of the loaded map in card order. A changed count returns through
 * the task's own event to `Response_OnTaskCountChanged`, which reports and saves it.
 * `Response_MapLoadFinish` has to run for each map first, because records are dropped while the
 * list belongs to another one.
 */
#include "features/tasks/task_model.h"

#include <algorithm>
#include <optional>

#include "account/analytics/self_event.h"
#include "account/analytics/tdga_model.h"
#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/player_model.h"
#include "core/player/player_state.h"
#include "engine/base/debug.h"
#include "engine/scene/frame.h"
#include "features/league/league_model.h"
#include "features/tasks/task_game_data.h"
#include "map/board/board_events.h"
#include "map/board/gained_objects.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "net/net_mgr.h"
#include "net/reports/own_board.h"
#include "protocol/messages.h"
#include "storage/map_mode.h"

constinit Event<void(TaskGameData&)> TaskModel::Event_OneTaskCompleted;
constinit Event<void(TaskGameData&)> TaskModel::Event_OneTaskRefresh;
constinit Event<void(TaskGameData&)> TaskModel::Event_TaskCountChanged;
constinit Event<void()> TaskModel::Event_TaskInitializeOver;

namespace {
using TaskPtr = TaskModel::TaskPtr;

auto& currentTaskList = PlayerState<std::vector<TaskPtr>>();
/// the map for which `currentTaskList` was built
auto& taskGameState = PlayerState<GameState>();
auto& recordTaskQueue = PlayerState<std::vector<RecordTaskData>>();

TaskType TypeOf(const TaskGameData& task) {
    return static_cast<TaskType>(task.TableData()->targetType);
}

/// True if `AllTaskDic` still contains the task. After a new login, windows may still hold old tasks.
bool IsKnown(const TaskGameData& task) {
    const auto found = TaskModel::AllTaskDic().find(task.Id());
    return found != TaskModel::AllTaskDic().end() && found->second.get() == &task;
}

bool HasRow(int taskId) {
    if (TableDataMgr::GetSingleTaskData(taskId)) return true;
    Debug::LogErrorFormat("TaskData has no row {0}", taskId);
    return false;
}

// `taskGameState` is set only in `Response_MapLoadFinish`, so after a change of map this stays
// false until the new list is built.
bool ListIsOfThisMap() {
    return IsIn(taskGameState);
}

int OnCuredLand(const std::vector<MapObject*>& objects) {
    return static_cast<int>(std::ranges::count_if(objects, [](const MapObject* each) { return each->IsPurified(); }));
}

// Counts the objects on cured land that fit the row: those with the id `tragetIndex` or, if that
// is 0, those with the tag `targetTag`. An object counts once for each time its row lists the tag,
// so 3 cured objects that list it twice give 6.
int Owned(const TaskData& row) {
    const auto& board = MapMgr::entityMapObjectDic();
    if (row.tragetIndex != 0) {
        const auto found = board.find(row.tragetIndex);
        return found == board.end() ? 0 : OnCuredLand(found->second);
    }
    int sum = 0;
    for (const auto& [id, objects] : board) {
        if (objects.empty() || !objects.front()->BasicData()) continue;
        const auto tags = std::ranges::count(objects.front()->BasicData()->targetTag, row.targetTag);
        sum += static_cast<int>(tags) * OnCuredLand(objects);
    }
    return sum;
}

/// Counts what the task asks for on the board, such as objects or cured cells. Returns nullopt for tasks that count
/// events.
std::optional<int> FoundOnBoard(const TaskGameData& task) {
    switch (TypeOf(task)) {
        case TaskType::Have:
            return Owned(*task.TableData());
        case TaskType::HavePurifiedTerrain:
        case TaskType::PurifyAllTerrain:
            return static_cast<int>(MapMgr::GetCuredTerrain().size());
        default:
            return {};
    }
}

/// Sets the progress of a new or restored task. The task may be complete at once, for example if a game update has
/// lowered its total.
void SetTaskInitCurrentCount(TaskGameData& task) {
    if (task.IsCompleted()) return;
    const auto found = FoundOnBoard(task);
    // Tasks that count events are touched only if they are already full, since `SetCurrentCount`
    // is what completes them. With a saved count of 10 and a total lowered to 8, the call limits
    // the count to 8 and completes the task. Below the total, no needless change event is raised.
    if (found || task.CurrentCount() >= task.TotalCount()) task.SetCurrentCount(found.value_or(task.CurrentCount()));
}

void Begin(TaskGameData& task) {
    // The total has to come first, because `SetCurrentCount` limits the count to it and compares
    // with it.
    task.InitializeTotalCount();
    SetTaskInitCurrentCount(task);
}

void BeginAndList(TaskPtr task) {
    Begin(*task);
    currentTaskList.push_back(std::move(task));
}

// Adds to a waiting record of the same type and item, so two merges of item 7 in a frame become
// one record with count 2. An `itemID` of 0 means no particular item and joins the first record of
// its type. If +1 and -1 cancel out, the record stays with count 0, which still makes `Update`
// recount a `Have` task.
void RecordTask(TaskType typeID, int itemID, int count) {
    if (!ListIsOfThisMap()) return;
    for (RecordTaskData& record : recordTaskQueue) {
        if (record.typeID != typeID || (itemID != 0 && record.itemID != itemID)) continue;
        record.itemCount += count;
        return;
    }
    recordTaskQueue.push_back({typeID, itemID, count});
}

bool Advances(const RecordTaskData& record, const TaskGameData& task) {
    using enum TaskType;
    constexpr TaskType kWithoutItem[] = {HavePurifiedTerrain, PurifyTerrain, PurifyAllTerrain, GetScore,
                                         PurifyTerrainWithMerge};
    if (TypeOf(task) != record.typeID) return false;
    // For these types the item says nothing, so the type alone decides.
    if (std::ranges::count(kWithoutItem, record.typeID) > 0) return true;
    // A record without an item has id 0 and so also fits a task whose `tragetIndex` is 0. Other
    // records can still match by tag below.
    if (record.itemID == task.TableData()->tragetIndex) return true;
    const auto item = TableDataMgr::GetSingleMapObjectData(record.itemID);
    return item && std::ranges::count(item->targetTag, task.TableData()->targetTag) > 0;
}

void ChangeTaskCount(TaskGameData& task, int change) {
    if (!IsKnown(task)) return Debug::LogError(task.Id());
    if (task.IsCompleted()) return;
    // For tasks that look at the board, `change` is only a signal to count again: an object gained
    // on uncured land adds nothing. For the others, it is added to the count. Completed tasks have
    // returned above, so they stay full even if their objects are lost later.
    task.SetCurrentCount(FoundOnBoard(task).value_or(task.CurrentCount() + change));
}

// Gives 0 if the list was built for another map. A completed task that its successor has replaced
// is no longer counted.
int CompletedIn(GameState state) {
    if (taskGameState != state) return 0;
    return static_cast<int>(std::ranges::count_if(currentTaskList, &TaskGameData::IsCompleted));
}

void SendSuccessor(int oldId, const TaskGameData& next) {
    GameProto::Create_task_event event;
    event.set_old_id(static_cast<std::uint32_t>(oldId));
    GameProto::Task_data& data = *event.mutable_next_data();
    data.set_id(static_cast<std::uint32_t>(next.Id()));
    data.set_is_completed(next.IsCompleted());
    data.set_finish_count(static_cast<std::uint32_t>(next.CurrentCount()));
    data.set_reward(static_cast<std::uint32_t>(next.RewardID()));
    NetMgr::CacheSend(CmdProto::GenerateTask, event, MapMode::Normol);
}

/// Updates the tasks in each frame, before `OwnBoard` saves the board.
const FrameSystem counting{Phase::LateSteps, &TaskModel::Update, 1};
}  // namespace

const std::vector<TaskPtr>& TaskModel::CurrentTaskList() {
    return currentTaskList;
}

OrderedMap<int, TaskPtr>& TaskModel::AllTaskDic() {
    static auto& tasks = PlayerState<OrderedMap<int, TaskPtr>>();
    return tasks;
}

/// Counts an object that the player has gained. Ignores the floating objects that are created while a map is loading.
static void CountGained(const MapObject& object) {
    if (object.IsFloatingObject() && !MapMgr::IsInPlay()) return;
    // One gain feeds both types, but only `Have` is taken back when the object leaves the board;
    // `Get` never falls.
    TaskModel::RecordOperateWithTaskTag(TaskType::Have, object.Id(), 1);
    TaskModel::RecordOperateWithTaskTag(TaskType::Get, object.Id(), 1);
}

void TaskModel::BindEvent() {
    HearOfGainedObjects(&CountGained);
    MapMgr::Event_MapObjectReturnPool.Add([](MapObject& object) {
        // Clearing a map also returns objects to the pool, which is no loss for the player.
        if (!MapMgr::isMapClearing) TaskModel::RecordOperateWithTaskTag(TaskType::Have, object.Id(), -1);
    });
}

void TaskModel::Clear() {
    recordTaskQueue.clear();
    AllTaskDic().clear();
    currentTaskList.clear();
}

TaskPtr TaskModel::BuildTaskGameData(TaskPtr task) {
    task->Event_OnChangeTaskCount.Add(&Response_OnTaskCountChanged);
    task->Event_OnCompleteTask.Add(&Reponse_OnCompleteTask);
    // Replaces an entry with the same id. `IsKnown` compares pointers, so it is false for the
    // replaced object from now on.
    AllTaskDic()[task->Id()] = task;
    return task;
}

// --- building the task list of a map

void TaskModel::Response_MapLoadFinish() {
    // Events from before this point belong to no task in the new list. Tasks that look at the
    // board lose nothing, because `Begin` counts it afresh.
    recordTaskQueue.clear();
    currentTaskList.clear();
    taskGameState = GlobalVariable::GetGameState();
    if (taskGameState == GameState::MainSceneMode) ListHomeTasks();
    for (const int id : MapKind::Current().Tasks()) List(id);
    Event_TaskInitializeOver();
}

void TaskModel::ListHomeTasks() {
    // Works on a copy, because `Begin` can complete a task, and the replacement of a task changes
    // `AllTaskDic`. Tasks with the same `showPos` keep their order from there.
    std::vector<TaskPtr> tasks;
    for (const auto& [id, task] : AllTaskDic()) {
        if (IsHomeLevel(task->TableData()->level)) tasks.push_back(task);
    }
    std::ranges::stable_sort(tasks, {}, [](const TaskPtr& task) { return task->TableData()->showPos; });
    for (const TaskPtr& task : tasks) BeginAndList(task);
}

void TaskModel::List(int id) {
    const bool isResumed = MapKind::Current().GoesOn();
    // A resumed run takes up only tasks that `AllTaskDic` still holds, and silently skips the
    // rest. A new run creates its tasks, so there only a missing row stops it.
    if ((isResumed && !AllTaskDic().contains(id)) || !HasRow(id)) return;
    if (MapKind::Current().IsDone(id)) {
        // A task that is already done is listed for display only. It skips `BuildTaskGameData` and
        // `Begin`, so the model does not listen to it and nothing is completed a second time.
        AllTaskDic()[id] = currentTaskList.emplace_back(std::make_shared<TaskGameData>(id, true));
    } else {
        BeginAndList(isResumed ? AllTaskDic().at(id) : BuildTaskGameData(std::make_shared<TaskGameData>(id)));
    }
}

void TaskModel::EndRun(bool keepsProgress) {
    if (!keepsProgress) {
        // Keep the tasks of the home map, because only a new login would restore them.
        for (const TaskPtr& task : currentTaskList) {
            if (!IsHomeLevel(task->TableData()->level)) AllTaskDic().erase(task->Id());
        }
    }
    // If the progress is kept, the tasks live on in `AllTaskDic`, where `List` finds them by id
    // when the run goes on.
    currentTaskList.clear();
}

// --- counting

void TaskModel::RecordOperateWithTaskType(TaskType typeID, int count) {
    // The league is told at once and on every map, even if `RecordTask` then drops the event.
    LeagueModel::UpdateTask(typeID, count);
    RecordTask(typeID, 0, count);
}

void TaskModel::RecordOperateWithTaskTag(TaskType typeID, int itemID, int count) {
    LeagueModel::UpdateTask(typeID, itemID, count);
    RecordTask(typeID, itemID, count);
}

void TaskModel::HearOfMerge(const Merged& merge) {
    // With 3 dead cells, the first type counts one merge and the second counts 3 cells.
    if (merge.deadCells > 0) {
        RecordOperateWithTaskTag(TaskType::MergeOnDeathTrap, merge.id, 1);
        RecordOperateWithTaskType(TaskType::PurifyTerrainWithMerge, merge.deadCells);
    }
    RecordOperateWithTaskTag(TaskType::Merge, merge.id, 1);
    // Only exact multiples of five count: 5 members give one, 10 give two, 7 give none.
    const int fives = merge.members % 5 == 0 ? merge.members / 5 : 0;
    for (int i = 0; i < fives; ++i) RecordOperateWithTaskTag(TaskType::FiveMerge, merge.id, 1);
}

/// Applies the recorded events to the current tasks. The loops use no iterators, because completing a task may change
/// `recordTaskQueue` and `currentTaskList`.
void TaskModel::Update() {
    while (!recordTaskQueue.empty()) {
        const RecordTaskData record = recordTaskQueue.front();
        // The record is copied and removed before it is applied. If it stayed in the queue, an
        // event raised meanwhile could be added to it and be lost with it; now it gets a new
        // record, which this loop still handles.
        recordTaskQueue.erase(recordTaskQueue.begin());
        for (std::size_t i = 0; i < currentTaskList.size() && ListIsOfThisMap(); ++i) {
            // The copied pointer keeps the task alive if completing it removes it from the list.
            const TaskPtr task = currentTaskList[i];
            if (Advances(record, *task)) ChangeTaskCount(*task, record.itemCount);
        }
    }
}

void TaskModel::Response_OnTaskCountChanged(TaskGameData& task, int change) {
    Debug::LogFormat("任务：{0}的计数+{1}", task.Id(), change);
    // `SetCurrentCount` raises the event even for a change of 0, which is not worth a message.
    // Tasks of other maps are not sent.
    if (change != 0 && IsKnown(task) && IsHomeLevel(task.TableData()->level)) {
        GameProto::Change_task_event event;
        event.set_id(static_cast<std::uint32_t>(task.Id()));
        event.set_add_count(static_cast<std::uint32_t>(change));
        NetMgr::CacheSend(CmdProto::UpdateTask, event, MapMode::Normol);
    }
    // the task's progress is saved with the board
    OwnBoard::SaveSoon();
    Event_TaskCountChanged(task);
}

// --- used by windows

void TaskModel::CompleteTaskWithDiamond(TaskGameData& task) {
    if (!IsKnown(task)) return Debug::LogErrorFormat("完成未知任务，任务ID：{0}", task.Id());
    if (task.IsCompleted()) return;
    // Set before the count, because filling the count completes the task, and those who hear of
    // that can then read `UseDiamond`.
    task.SetUseDiamond(true);
    task.SetCurrentCount(task.TotalCount());
    TDGAModel::UserDefineEvent(SelfEvent::TASK_SKIP_COUNT, "");
    TDGAModel::UserDefineEvent(SelfEvent::GENERAL_ACTIVITY_CLICK_SKIP_TASK, TextOf(task.Id()));
}

// On null, the old task stays in place. Whether it is completed is not checked here, so the caller
// must see to that.
TaskPtr TaskModel::RefreshTheTask(TaskGameData& old) {
    const int nextId = old.TableData()->nextTask;
    if (nextId == 0) return nullptr;
    if (!IsKnown(old)) {
        Debug::LogErrorFormat("刷新未知的任务,任务ID:{0}", old.Id());
        return nullptr;
    }
    return HasRow(nextId) ? RefreshTask(old, taskGameState == GameState::MainSceneMode) : nullptr;
}

TaskPtr TaskModel::RefreshTask(TaskGameData& old, bool isSend) {
    // Keeps `old` alive to the end. The list and `AllTaskDic` both let go of it below, while its
    // id and row are still in use.
    const TaskPtr replaced = old.shared_from_this();
    // A window may hold the old task for longer, but its events must no longer reach the model.
    old.Event_OnChangeTaskCount.Remove(&Response_OnTaskCountChanged);
    old.Event_OnCompleteTask.Remove(&Reponse_OnCompleteTask);
    AllTaskDic().erase(old.Id());
    TaskPtr next = BuildTaskGameData(std::make_shared<TaskGameData>(old.TableData()->nextTask));
    // Sent before `Begin`, so that the creation is handed over ahead of the count changes that
    // `Begin` may report for the new task.
    if (isSend) SendSuccessor(old.Id(), *next);
    // The successor takes the same place in the list, and so the same card position.
    std::ranges::replace(currentTaskList, replaced, next);
    // `Begin` may change or even complete the new task at once, so listeners must learn of the
    // replacement first.
    Event_OneTaskRefresh(*next);
    Begin(*next);
    return next;
}

void TaskModel::RecordTaskProgressCount(int taskId) {
    if (!AllTaskDic().contains(taskId)) return Debug::LogError("任务列表中不存在此任务");
    TaskGameData& task = *AllTaskDic().at(taskId);
    task.SetCurrentTipCount(task.CurrentTipCount() + 1);
}

void TaskModel::RefreshRecordCount(TaskGameData& task) {
    task.SetRecordCount(task.CurrentCount());
}

void TaskModel::SetTaskInitTotalCount(TaskGameData& task) {
    task.InitializeTotalCount();
}

// --- stars

/// Each task of the home map gives one star. Counts the first task of each column, then the later ones, whose ids start
/// at 1500, 2500 and 3500.
int TaskModel::TaskTotalStarCount() {
    constexpr int kColumns = 3;
    int stars = kColumns;
    for (const auto& row : TableDataMgr::GetAllTaskDatas()) {
        const bool isInColumn = row->showPos >= 1 && row->showPos <= kColumns;
        // In column 2, for example, id 2500 adds a star and 2499 does not. The first tasks are
        // already in the starting value of `stars`.
        if (IsHomeLevel(row->level) && isInColumn && row->id >= row->showPos * 1000 + 500) ++stars;
    }
    return stars;
}

int PlayerModel::TotalTaskStar() {
    // If nobody answers the event, the chapters add 0.
    return TaskModel::TaskTotalStarCount() + TaskModel::Event_StarsOfChapters().value_or(0);
}

int TaskModel::ChapterGetStarCount() {
    return CompletedIn(GameState::LevelModel);
}

int TaskModel::BaseCampStarCount() {
    return CompletedIn(GameState::MainSceneMode);
}
