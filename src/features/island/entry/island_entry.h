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

/// Whether the island is open, and its way from the server onto the board: save index, journal, game data.
class IslandEntry {
public:
    // --- open or closed
    static void MS_GetIslandStatusConfig();             ///< an open island is then loaded in the background
    static constinit bool GetIslandStatusConfigResult;  ///< the answer has come
    static const GameProto::Island_status_config* GetIslandStatus(int islandId);  ///< null while unknown
    static bool IsIslandOpen();
    /// The server closes or opens an island.
    static void MS_NotifyIslandClose_CallBack(const GameProto::Island_status_config& island);
    static int ENTRANCE_UNLOCK_LEVEL();

    // --- loading
    /// Starts a load, unless one is under way or the island is being played; on request the island opens after it.
    static void Initialize(bool enterMountainsSeas);
    static constinit bool Initializing, Initialized;  ///< its data is on the way, is there
    static constinit bool enterMountainsSeasAfterInitialized;
    static void LoadDataFromServer(const GameProto::Davidiv_Game_data& data);
    static void LoadMSBaseData(const GameProto::Davidiv_Game_data& data);
    static constinit Event<void(const GameProto::Davidiv_Game_data&)> Event_LoadDataOver;
    static GameProto::Davidiv_Game_data& serverData();      ///< as it was last loaded
    static GameProto::Davidiv_island_data& msIslandData();  ///< its map
    static void OnConnectionLost();
    static void ForgetIsland();  ///< at a sign-out, and before the game is loaded anew

    // --- on the board
    static void GoToIsland();  ///< from the home map, with loaded data
    static void GoHome();
    static void MS_EnterSence();
    static void MS_LeaveSence();
    /// Ends what runs on the island only during a visit.
    static void EndVisit();
    /// Nothing happens on the island any more; it has to be loaded anew.
    static void StopIslandTimers();
    static GameSceneData& SceneData();
    static void SaveSceneData();  ///< takes the board as it stands
    static void CheckLocalDataTable() {}
    static constinit int SeallockId;                      ///< the lowest sealed area; 0: none
    static std::shared_ptr<Material> spriteRuinShader();  ///< fades what is closed or stands on dead land
    static std::shared_ptr<Material> spriteNormolShader();
};
