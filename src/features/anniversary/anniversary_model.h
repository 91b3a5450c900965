#pragma once

#include <string_view>

#include "core/basics/point.h"
#include "engine/base/math.h"

class MapObject;
struct GameSceneData;

namespace GameProto {
class Anniversary_data;
}

/// The anniversary map: a second board, on which only creatures work that the player has stationed in its outposts.
/// Its data is fetched after every load of the home map, and kept here until the player goes there.
class AnniversaryModel {
public:
    static constexpr Vec3 ENTRANCE_POSITION_OFFSET{0, 3, 0};
    static constexpr std::string_view LocalDataTableName = "anniversary_map_object_local_data";

    /// Player level from which the map is open.
    static int ENTRANCE_UNLOCK_LEVEL();

    // --- its data
    static constinit bool Initializing, Initialized;  ///< it is on the way, is there

    /// Opens the map's journal and fetches its data, unless that is under way.
    static void Initialize(bool enterAnniversary);
    static void LoadDataFromServer(const GameProto::Anniversary_data& data);
    /// The replies that are still to come are ignored.
    static void AbandonLoad();
    /// The next entry fetches the data anew and opens the journal again.
    static void DropData();
    static void Forget();

    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();
    /// Once the board stands: makes the table of the countdowns if the load found none.
    static void CheckLocalDataTable();

    // --- there and back
    /// Some creature does not rest in a house of the home map.
    static bool ExitMonsterForAnniversary();
    static void GoToMap();
    static void GoHome();

    // --- creatures
    static MapObject* GetMonsterOutpost(const MapObject& creature);  ///< where it is stationed, or null
    static MapObject* GetAP0Monster();

    // --- sealed areas
    static constinit int SeallockId;            ///< the lowest one; 0: none
    static constinit bool IsSeallockEffective;  ///< that area can be opened now
    static int NextSeallockId();                ///< -1: none

    /// The cells that are kept free for the item that opens the next area; none on other maps.
    struct KeyPlace {
        int keyId = 0;
        Point anchor, end;

        bool Takes(int id, Point at) const { return keyId != 0 && id == keyId && at == anchor; }
        bool Overlaps(Point at, Point area) const {
            return keyId != 0 && at.x < end.x && at.y < end.y && anchor.x < at.x + area.x && anchor.y < at.y + area.y;
        }
    };
    static KeyPlace CurrentKeyPlace();
};
