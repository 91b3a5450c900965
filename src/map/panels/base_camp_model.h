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

/// The saved picture of the home map, from the login to the board and back. Its creature records are all the creatures
/// that the player has, also those that are away on other maps.
class BaseCampModel {
public:
    static constexpr std::string_view LocalDataTableName = "map_object_local_data";

    static GameSceneData& SceneData();
    /// Builds the picture anew from the server's cells and creatures, the layout, and the countdowns kept on the
    /// device.
    static void LoadDataFromServer(const GameProto::Game_data& data);
    /// Once the board stands: makes the table of the countdowns if the login found none.
    static void CheckLocalDataTable();
    /// Takes the board as it stands.
    static void SaveSceneData();

    /// Id of the creature that this portal yields; 0 for what is no portal.
    static int GetRandomMonster(int portalId);
    /// -1 when there is no such creature.
    static int GetMonsterAP(int onlyId);

private:
    static void MergeMonsterData(const google::protobuf::RepeatedPtrField<GameProto::Monster_id_data>& monsterDataList);
};
