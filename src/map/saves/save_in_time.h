#pragma once

#include <string_view>

#include "core/basics/point.h"

class MapObject;
class ResultTable;

/// Saves the changed cells and creatures of the festival map ten times a second, in a database of its own. The game
/// never reads this copy: it loads the board that `SaveMajorFestivalsData` has saved. Does nothing on other maps.
class SaveInTime {
public:
    static void Init(int userId);
    static bool IsDisable();

    /// Creates the tables and saves the whole board in them. Does nothing if the tables exist.
    static void InitializeDataTabel();
    /// Writes every cell of the board.
    static void InitSaveMapObjects();

    /// Call the next three functions after a change. Null means that the object has left the cell, or the creature has
    /// left the board.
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
