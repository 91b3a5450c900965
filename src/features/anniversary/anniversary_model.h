#pragma once

#include <string_view>

#include "engine/base/math.h"
#include "map/land/next_seal.h"

class MapObject;
struct GameSceneData;
struct TapEventData;
struct TapPlace;

namespace GameProto {
class Anniversary_data;
}

/// The anniversary map, which the player enters from the home map. Its data is requested whenever the home map is
/// loaded and the player's level is high enough.
class AnniversaryModel : public NextSeal {
public:
    static constexpr Vec3 ENTRANCE_POSITION_OFFSET{0, 3, 0};
    static constexpr std::string_view LocalDataTableName = "anniversary_map_object_local_data";

    /// Returns the player level that opens the map.
    static int ENTRANCE_UNLOCK_LEVEL();

    // --- the map's data
    /// `Initializing` is true while the data is being loaded, `Initialized` once it has arrived.
    static constinit bool Initializing, Initialized;

    /// Loads the map's data if the player's level is high enough. If `enterAnniversary` is true, the player then goes
    /// to the map, unless another map was opened in the meantime.
    static void Initialize(bool enterAnniversary);
    static void LoadDataFromServer(const GameProto::Anniversary_data& data);
    /// Ends the current load. Replies that arrive later are ignored.
    static void AbandonLoad();
    /// Call this when the data is out of date. The next visit loads it again.
    static void DropData();
    static void Forget();

    static GameSceneData& SceneData();
    /// Copies the current board into `SceneData`.
    static void SaveSceneData();
    /// Creates the local table of countdowns if it does not exist. Call this after loading the board.
    static void CheckLocalDataTable();

    // --- entering and leaving the map
    /// True if at least one creature is not resting in a house of the home map.
    static bool ExitMonsterForAnniversary();
    static void GoToMap();
    static void GoHome();

    /// Gives the currency of a tapped object.
    static void HearOfTap(MapObject& object, const TapEventData& row, int amount, const TapPlace& place);

    // --- creatures
    /// the outpost where the creature is stationed, or null
    static MapObject* GetMonsterOutpost(const MapObject& creature);
    static MapObject* GetAP0Monster();
};
