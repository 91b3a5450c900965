#pragma once

#include <string_view>

#include "core/basics/point.h"

class MapObject;
class ResultTable;

/// A second database of the player, `<player id>_in_time.db`, that follows the festival map cell by cell. Events of the
/// board only mark what has changed; ten times a second the last state of it is written. Everywhere else it stands
/// still.
class SaveInTime {
public:
    static void Init(int userId);
    static bool IsDisable();

    /// Makes the tables from the board that has just been built, unless there are some.
    static void InitializeDataTabel();
    /// Writes every cell of the board.
    static void InitSaveMapObjects();

    /// Null: the object has left the cell, the creature the board.
    static void UpdateMapObjectTable(Point cell, MapObject* object);
    static void UpdateMapGridTable(Point cell);
    static void UpdateMonsterTable(int onlyId, MapObject* monster);
    /// The board's work for each frame.
    static void Update();
    static void SQLExecuteNonQuery();

    static bool CheckHasTable(std::string_view name);
    static bool haveCache() { return CheckHasTable(MapGridTableName); }
    /// Empty when there is no such table.
    static ResultTable LoadTable(std::string_view name);
    static void DeleteDataTable();

    static constexpr std::string_view MapGridTableName = "map_object_data", MonsterTableName = "map_monster_data";
    static constexpr float BATCH_UPDATE_INTERVAL = 0.1f;
};
