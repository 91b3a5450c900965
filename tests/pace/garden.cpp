/*
 * Answers questions about the home map by reading the game's models and managers at the moment of
 * the call. Nothing is cached, so two calls around a move can be compared to see what it changed.
 * Counts of land go through one cell filter, and questions about tasks go through one test over
 * the open tasks. The object lists are copies, but hold plain pointers to the game's own objects,
 * so they should be taken afresh after a move.
 */
#include "pace/garden.h"

#include "config/rows/chapter_rows.h"
#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/player/player_model.h"
#include "features/tasks/task_game_data.h"
#include "features/tasks/task_model.h"
#include "game/board_rules.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/creatures/monster_mgr.h"
#include "map/objects/map_object.h"

namespace garden {

namespace {

int CellsThatAre(MapGridState state) {
    return static_cast<int>(std::ranges::count_if(
        MapMgr::MapGrids(), [state](const auto& cell) { return cell->Vegetation() && cell->Status() == state; }));
}

// Completed tasks are skipped before the test runs, so callers need not check for them.
bool AnyOpenTask(const std::function<bool(TaskType, const TaskData&)>& test) {
    return std::ranges::any_of(TaskModel::CurrentTaskList(), [&](const TaskModel::TaskPtr& task) {
        return !task->IsCompleted() && test(static_cast<TaskType>(task->TableData()->targetType), *task->TableData());
    });
}

}  // namespace

const PlayerData& Player() {
    return PlayerModel::Data();
}

int CuredCells() {
    return CellsThatAre(MapGridState::UnlockAndCured);
}

int DeadCells() {
    return CellsThatAre(MapGridState::UnlockButDead);
}

int FreeCells() {
    return MapMgr::GetEmptyPlotCount();
}

int SealedAreas() {
    return static_cast<int>(std::ranges::count_if(MapMgr::mapUnlockCacheDict(), [](const auto& area) {
        return static_cast<MapUnlockDataType>(area.second.data->type) != MapUnlockDataType::RechargeUnlock;
    }));
}

Objects Creatures() {
    return MonsterMgr::AllMapMonsterList();
}

int TeamPower() {
    std::vector<int> powers;
    for (const MapObject* creature : Creatures()) powers.push_back(creature->FightingValue());
    std::ranges::sort(powers, std::greater());
    // Cuts the sorted list to five, or fills it up with zeros: powers 9 and 7 become 9, 7, 0, 0, 0
    // and give 16.
    powers.resize(5);
    return std::accumulate(powers.begin(), powers.end(), 0);
}

Objects Usable(const std::function<bool(const MapObject&)>& test) {
    Objects found = AllObjects();
    std::erase_if(found, [&](const MapObject* object) {
        // A floating object passes whatever the land below it. The caller's test runs only for
        // objects that pass here.
        const bool isAtRest =
            object->IsFloatingObject() || (object->IsPurified() && object->CurrentMergeState() == MergeState::CanMerge);
        return !isAtRest || !test(*object);
    });
    return found;
}

// Counts by way of `Usable`, so objects on dead land or in the middle of something are left out.
int CountOfKind(int kind) {
    return static_cast<int>(Usable([kind](const MapObject& object) { return object.ObjectType() == kind; }).size());
}

bool IsAskedFor(TaskType type, const MapObject& object) {
    return AnyOpenTask([&](TaskType its, const TaskData& task) {
        // A task can name one object by id or a whole family by tag; either match is enough.
        return its == type && (task.tragetIndex == object.Id() ||
                               std::ranges::count(object.BasicData()->targetTag, task.targetTag) > 0);
    });
}

bool IsSavedForTask(const MapObject& object) {
    return AnyOpenTask([&](TaskType type, const TaskData& task) {
        // The icon of a task that accepts several houses is the smallest of them.
        const bool acceptsSeveral = type == TaskType::Have && task.tragetIndex == 0;
        // `taskIcon` holds an object id as text, which stands in for the missing target.
        const auto wanted =
            TableDataMgr::GetSingleMapObjectData(acceptsSeveral ? std::atoi(task.taskIcon.c_str()) : task.tragetIndex);
        if (!wanted || wanted->objectType != object.ObjectType()) return false;
        // For a wanted level of 4, a Get task saves levels up to 3, because the new object must
        // still be made. Other tasks save level 4 as well.
        return type == TaskType::Get ? wanted->level > object.Level() : wanted->level >= object.Level();
    });
}

}  // namespace garden
