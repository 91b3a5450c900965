#pragma once

class MapObject;
struct GameSceneData;

/// The anniversary map.
class AnniversaryModel {
public:
    static constinit bool Initializing, Initialized;  ///< its data is on the way, is there
    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();
    static constinit int SeallockId;  ///< the lowest sealed area; 0: none

    /// Player level from which the map is open.
    static int ENTRANCE_UNLOCK_LEVEL();

    static constinit bool IsSeallockEffective;                 ///< that area can be opened now
    static bool ExitMonsterForAnniversary() { return false; }  // STUB: some creature is away from the home camp
    static void CheckLocalDataTable();
    static MapObject* GetMonsterOutpost(const MapObject& creature);  ///< where it is stationed, or null

    static void Initialize(bool /*enterAnniversary*/) {}  // STUB
};
