#pragma once

#include <string_view>

struct GameSceneData;

namespace GameProto {
class Game_data;
class Monster_id_data;
}  // namespace GameProto
namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

/// The saved state of the home map. It also contains the player's creatures on other maps.
class BaseCampModel {
public:
    static constexpr std::string_view LocalDataTableName = "map_object_local_data";

    static GameSceneData& SceneData();
    /// Builds the state from the server's data, the map's layout, and the countdowns that are stored on the device.
    static void LoadDataFromServer(const GameProto::Game_data& data);
    /// Call this after loading the board. Creates the local table of countdowns if it does not exist.
    static void CheckLocalDataTable();
    /// Updates the saved state from the board.
    static void SaveSceneData();

    /// Returns the id of a random creature for the portal to produce, or 0 if `portalId` is not a portal.
    static int GetRandomMonster(int portalId);
    /// Returns the creature's action points, or -1 if there is no such creature.
    static int GetMonsterAP(int onlyId);

private:
    static void MergeMonsterData(const google::protobuf::RepeatedPtrField<GameProto::Monster_id_data>& monsterDataList);
};
