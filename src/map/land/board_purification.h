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

/// How a purification power was released. Ordinary powers (`None`) collect the cure counts that they change, and report
/// them when the last one has landed. Automatic powers report each change at once.
enum class PurificationPowerSourceType : int { None = 0, Automatic = 1 };

/// Flags for the fields that are sent: 1 for the state, 2 for the dead level, 4 for the cure count.
enum class UpdateTerrainEventType : int {
    None = 0,
    StatusChange = 1,
    DeadLevelChange = 2,
    StatusAndDeadLevelChange = 3,
    CureCountChange = 4,
    DeadLevelAndCureCountChange = 6,
    AllChange = 7,
};

/// A change of one cell that has not been sent to the server yet.
struct UpdateTerrainInfo {
    Point point{};
    GameProto::Grid_state state{};
    int dead_level = 0, cure_count = 0;
    MapObject* entity = nullptr;  ///< not sent
    int exp = 0;                  ///< experience, granted when the change is sent, but only on the home map
};
using TerrainChanges = OrderedMap<Point, UpdateTerrainInfo>;

/// Cures dead land: launches purification powers, keeps track of them, and reacts when the state of a cell changes.
class BoardPurification {
public:
    /// Launches a purification power at an enemy or a dead cell. If there is neither, the player receives experience
    /// instead. If the new power takes its value from an earlier power, `takenFrom` points to that power's value.
    /// `powerValue` is subtracted there first, so that no report saves it twice.
    static void CreatPurificationPowerLogic(Point point, Vec3 position, int id, GameProto::MATERIAL_TYPE material_type,
                                            GameProto::AFFECT_MATERIAL_TYPE affectMaterialType,
                                            PurificationPowerSourceType type, int powerValue, int* takenFrom = nullptr);

    // --- flying purification powers
    static int PurificationIndex() { return purificationIndex; }  ///< the serial number of the next power
    static void SetPurificationIndex(int index) { purificationIndex = index; }
    static int PurificationCount() { return purificationCount; }  ///< the number of flying ordinary powers
    /// Sets the number of flying ordinary powers. If it becomes 0, reports the collected cure counts and grants
    /// `purifyingExp`.
    static void SetPurificationCount(int count);
    static bool IsPurifying() { return purificationCount > 0; }
    static void AddPurification(MapObject& obj);
    static void RemovePurification(MapObject& obj);
    /// Removes all flying ordinary powers before they take effect.
    static void ClearPurificationList();
    static void SetPurificationPowerAutomaticCureGird(int index, MapObject& obj);
    static void RemovePurificationPowerAutomaticCureGird(int index);
    /// Removes all flying automatic powers before they take effect.
    static void ClearAutomaticPurification();
    static std::vector<MapObject*>& purificationList();
    static OrderedMap<int, MapObject*>& purification_Automatic_GridCureValueChangeList();
    static constinit int purifyingExp;  ///< experience that the player receives when the last ordinary power has landed
    /// Adds to `purifyingExp` on the home map. On other maps, adds to the chapter's score at once.
    static void AddPurifyingExp(int exp);

    // --- reports
    /// Changed cure counts of cells, which are sent when the last ordinary power has landed.
    static TerrainChanges& purification_GridCureValueChangeList();
    static void SetPurificationPowerGridCureValueChangeList(const UpdateTerrainInfo& info);
    /// Sends the change of one cell to the server at once.
    static void SetPurificationPowerGridAllChangeList(const UpdateTerrainInfo& info);
    /// Sends changes of cells to the server, but only on the home map and the anniversary map.
    static void SendGridStatusChange(UpdateTerrainEventType type, const TerrainChanges& infos);

    // --- cells
    /// Cures a dead cell and returns the change, which the caller must report. Plays the visual effect if `isSeen`.
    static UpdateTerrainInfo CureGrid(MapGrid& grid, bool isSeen);
    static void EventStartPurifier(MapObject& obj);
    static void EventMapGridStatusChange(MapGrid& gridInfo, MapGridState lastState, MapGridState nextState);
    static void ChangeMapGridStatusToDead(Point point, int purificationLevel);
    static std::vector<Point> GetAllUnlockAnNoCureList();
    /// The turf of all cured cells.
    static std::vector<MapObject*>& unlockAndCuredTerrainList();
    static std::vector<MapObject*>& GetCuredTerrain() { return unlockAndCuredTerrainList(); }
    /// Returns the number of cells with land, without locked areas that open for money, spent diamonds or a player
    /// level.
    static int EffectiveBlocksCount();
    /// Tidies the board: lifts the movable objects on cured land, except houses, and puts them down again grouped by
    /// kind.
    static void SortOutAllGrid();

private:
    static constinit int purificationIndex, purificationCount;
};
