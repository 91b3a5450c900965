#pragma once

#include <string_view>

#include "core/basics/point.h"

class MapObject;
class ResultTable;

/// A second database of the player, `<player id>_in_time.db`, which saves the festival map cell by cell. Changes on the
/// board only mark cells and creatures; ten times a second, the latest state of the marked ones is written. On all
/// other maps, this class does nothing.
class SaveInTime {
public:
    static void Init(int userId);
    static bool IsDisable();

    /// If there are no tables yet, creates them and fills them from the board that has just been built.
    static void InitializeDataTabel();
    /// Writes every cell of the board.
    static void InitSaveMapObjects();

    /// Call one of the next three functions when something has changed. Null means that the object has left the cell,
    /// or the creature has left the board.
    static void UpdateMapObjectTable(Point cell, MapObject* object);
    static void UpdateMapGridTable(Point cell);
    static void UpdateMonsterTable(int onlyId, MapObject* monster);
    /// Call this each frame.
    static void Update();
    static void SQLExecuteNonQuery();

    static bool CheckHasTable(std::string_view name);
    static bool haveCache() { return CheckHasTable(MapGridTableName); }
    /// Returns an empty result if there is no table with this name.
    static ResultTable LoadTable(std::string_view name);
    static void DeleteDataTable();

    static constexpr std::string_view MapGridTableName = "map_object_data", MonsterTableName = "map_monster_data";
    static constexpr float BATCH_UPDATE_INTERVAL = 0.1f;
};
