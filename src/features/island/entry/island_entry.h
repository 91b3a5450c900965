#pragma once

#include <memory>

#include "engine/base/event.h"

class Material;
struct GameSceneData;

namespace GameProto {
class Davidiv_Game_data;
class Davidiv_island_data;
class Island_status_config;
}  // namespace GameProto

/// Knows whether the island is open, loads it from the server, and leads the player there and back.
class IslandEntry {
public:
    // --- the island's status: open or closed
    /// Asks the server which islands are open. If this island is open, calls `Initialize` to load it in the background.
    static void MS_GetIslandStatusConfig();
    static constinit bool GetIslandStatusConfigResult;                            ///< true once the server has answered
    static const GameProto::Island_status_config* GetIslandStatus(int islandId);  ///< null if the status is unknown
    static bool IsIslandOpen();
    /// Handles the server's push that an island has closed or opened.
    static void MS_NotifyIslandClose_CallBack(const GameProto::Island_status_config& island);
    /// Raised when the server has answered which islands are open, even if it has refused to.
    static constinit Event<void()> Event_StatusLoaded;
    /// Raised when the server has closed or opened this island while the player is elsewhere.
    static constinit Event<void()> Event_StatusPushed;
    static int ENTRANCE_UNLOCK_LEVEL();

    // --- loading
    /// Starts to load the island, unless it is already loading or being played, or the player's level is below
    /// `ENTRANCE_UNLOCK_LEVEL`. With `enterMountainsSeas`, the player goes there as soon as it is loaded.
    static void Initialize(bool enterMountainsSeas);
    /// `Initializing` is true while the data is being loaded, `Initialized` once it has arrived.
    static constinit bool Initializing, Initialized;
    static void LoadDataFromServer(const GameProto::Davidiv_Game_data& data);
    static void LoadMSBaseData(const GameProto::Davidiv_Game_data& data);
    static constinit Event<void(const GameProto::Davidiv_Game_data&)> Event_LoadDataOver;
    static GameProto::Davidiv_Game_data& serverData();      ///< the data of the last load
    static GameProto::Davidiv_island_data& msIslandData();  ///< the map in `serverData`
    static void OnConnectionLost();
    static void ForgetIsland();  ///< call this at a sign-out, and when the server has refused the player's data

    // --- visits to the island
    static void GoToIsland();  ///< call this on the home map, once the island's data is loaded
    static void GoHome();
    static void MS_EnterSence();
    static void MS_LeaveSence();
    /// Stops everything that runs only during a visit to the island.
    static void EndVisit();
    /// Stops all timers of the island. The island has to be loaded again afterwards.
    static void StopIslandTimers();
    static GameSceneData& SceneData();
    static void SaveSceneData();  ///< copies the current board into `SceneData`
    /// Set during a load: lowest id of a sealed area among the cells that the server sent, or 0 if there is none.
    /// Opening an area of type `kIslanderLock` adds 1.
    static constinit int SeallockId;
    static std::shared_ptr<Material> spriteRuinShader();  ///< material of objects in sealed areas or on dead land
    static std::shared_ptr<Material> spriteNormolShader();
};
