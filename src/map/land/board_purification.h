#pragma once

#include <vector>

#include "core/basics/point.h"
#include "engine/base/ordered_map.h"

class MapGrid;
class MapObject;
enum class MapGridState : int;

namespace GameProto {
enum AFFECT_MATERIAL_TYPE : int;
enum Grid_state : int;
enum MATERIAL_TYPE : int;
}  // namespace GameProto

/// Ordinary powers report together, when the last has landed; automatic ones each for itself.
enum class PurificationPowerSourceType : int { None = 0, Automatic = 1 };

/// Which fields of a terrain change are sent: bit 1 the state, 2 the level, 4 the count.
enum class UpdateTerrainEventType : int {
    None = 0,
    StatusChange = 1,
    DeadLevelChange = 2,
    StatusAndDeadLevelChange = 3,
    CureCountChange = 4,
    DeadLevelAndCureCountChange = 6,
    AllChange = 7,
};

/// A change of one cell that the server has yet to hear of.
struct UpdateTerrainInfo {
    Point point{};
    GameProto::Grid_state state{};
    int dead_level = 0, cure_count = 0;
    MapObject* entity = nullptr;  ///< not sent
    int exp = 0;                  ///< granted when the change is sent
};
using TerrainChanges = OrderedMap<Point, UpdateTerrainInfo>;

/// Cures dead land: launches purification powers, keeps their books, and reacts when a cell changes its state.
class BoardPurification {
public:
    /// Sends a power at an enemy or a dead cell; with neither it becomes experience. Its value may be taken from
    /// another power, which gives it away in the moment in which the new one has it: each report finds it in one of
    /// them.
    static void CreatPurificationPowerLogic(Point point, Vec3 position, int id, GameProto::MATERIAL_TYPE material_type,
                                            GameProto::AFFECT_MATERIAL_TYPE affectMaterialType,
                                            PurificationPowerSourceType type, int powerValue, int* takenFrom = nullptr);

    // --- powers on their way
    static int PurificationIndex() { return purificationIndex; }  ///< number of the next one
    static void SetPurificationIndex(int index) { purificationIndex = index; }
    static int PurificationCount() { return purificationCount; }  ///< of the ordinary ones
    /// At 0 what has been gathered goes to the server.
    static void SetPurificationCount(int count);
    static bool IsPurifying() { return purificationCount > 0; }
    static void AddPurification(MapObject& obj);
    static void RemovePurification(MapObject& obj);
    /// Stops the ordinary ones.
    static void ClearPurificationList();
    static void SetPurificationPowerAutomaticCureGird(int index, MapObject& obj);
    static void RemovePurificationPowerAutomaticCureGird(int index);
    /// Stops the automatic ones.
    static void ClearAutomaticPurification();
    static std::vector<MapObject*>& purificationList();
    static OrderedMap<int, MapObject*>& purification_Automatic_GridCureValueChangeList();
    static constinit int purifyingExp;  ///< owed when the last ordinary one has landed
    /// Owes it, where it is earned; a chapter counts it at once.
    static void AddPurifyingExp(int exp);

    // --- reports
    /// Counts that wait for the last power.
    static TerrainChanges& purification_GridCureValueChangeList();
    static void SetPurificationPowerGridCureValueChangeList(const UpdateTerrainInfo& info);
    /// Goes out at once.
    static void SetPurificationPowerGridAllChangeList(const UpdateTerrainInfo& info);
    /// Only the home map and the anniversary map report their land.
    static void SendGridStatusChange(UpdateTerrainEventType type, const TerrainChanges& infos);

    // --- cells
    /// A power has given the cell all that it needs, before the player's eyes or while he is leaving.
    static UpdateTerrainInfo CureGrid(MapGrid& grid, bool isSeen);
    static void EventStartPurifier(MapObject& obj);
    static void EventMapGridStatusChange(MapGrid& gridInfo, MapGridState lastState, MapGridState nextState);
    static void ChangeMapGridStatusToDead(Point point, int purificationLevel);
    static std::vector<Point> GetAllUnlockAnNoCureList();
    /// The turf of the cured cells.
    static std::vector<MapObject*>& unlockAndCuredTerrainList();
    static std::vector<MapObject*>& GetCuredTerrain() { return unlockAndCuredTerrainList(); }
    /// Land cells that play alone can cure.
    static int EffectiveBlocksCount();
    /// Sets everything that can be dragged down anew, equal objects together.
    static void SortOutAllGrid();

private:
    static constinit int purificationIndex, purificationCount;
};
