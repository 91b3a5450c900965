#pragma once

#include <memory>
#include <string_view>
#include <vector>

class Picture;

namespace google::protobuf {
template <class Element>
class RepeatedPtrField;
}

namespace GameProto {
class Common_item;
class Get_all_activity_data_response;
class Grid_data;
class Monster_data;
}  // namespace GameProto

/// Guards the game against items that came with a newer server. It shows and sends nothing itself.
class UnknownIDHandlerModel {
public:
    template <class Message>
    using List = google::protobuf::RepeatedPtrField<Message>;

    static constexpr std::string_view UnknownIDSpriteName = "un_known_object";
    static constexpr int UnknownID = 70052;  ///< the object that the raid's loader puts in place of an unknown one
    /// An opponent was passed over for a creature of his; the raid window tells the player and clears it.
    static constinit inline bool UnkownMonsterInPlunder = false;

    /// A currency, a skin piece or a board object.
    static bool CheckIDExit(int id);
    static bool CheckReward(const List<GameProto::Common_item>& rewards);  ///< true when all are known
    static bool CheckDefenseHasUnknownID(const List<GameProto::Monster_data>& army);
    static bool CheckDefenseHasUnknownID(const std::vector<GameProto::Monster_data>& army);
    /// Unknown objects become one that every client has.
    static void CheckMapDataChangeUnknownID(List<GameProto::Grid_data>& cells);
    static void CheckMapDataChangeUnknownID(std::vector<GameProto::Grid_data>& cells);
    /// Takes out each activity that offers or asks for something unknown.
    static void CheckActivityGitData(GameProto::Get_all_activity_data_response& response);
    static std::shared_ptr<Picture> GetUnknownIDSprite();
};
