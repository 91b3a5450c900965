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

/// The saved state of the home map. It is filled at login, loaded onto the board, and updated when the player leaves
/// the board. It contains all creatures of the player, even those on other maps.
class BaseCampModel {
public:
    static constexpr std::string_view LocalDataTableName = "map_object_local_data";

    static GameSceneData& SceneData();
    /// Builds the state from the server's cells and creatures, the layout, and the countdowns that are stored on the
    /// device.
    static void LoadDataFromServer(const GameProto::Game_data& data);
    /// Call this once the board is loaded. Creates the table of countdowns if the login found none.
    static void CheckLocalDataTable();
    /// Copies the state of the board.
    static void SaveSceneData();

    /// Returns the id of the creature that a portal produces, or 0 if `portalId` is no portal.
    static int GetRandomMonster(int portalId);
    /// Returns -1 if there is no such creature.
    static int GetMonsterAP(int onlyId);

private:
    static void MergeMonsterData(const google::protobuf::RepeatedPtrField<GameProto::Monster_id_data>& monsterDataList);
};
