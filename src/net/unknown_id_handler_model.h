#pragma once

#include <memory>
#include <string_view>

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

/// Finds ids in the server's messages that this version of the game does not know, so that their objects can be skipped
/// or replaced.
class UnknownIDHandlerModel {
public:
    template <class Message>
    using List = google::protobuf::RepeatedPtrField<Message>;

    static constexpr std::string_view UnknownIDSpriteName = "un_known_object";
    static constexpr int UnknownID = 70052;  ///< the item whose frame is shown around unknown creatures
    /// True if an opponent was skipped because of an unknown creature. The raid window tells the player, and resets
    /// this flag.
    static constinit inline bool UnkownMonsterInPlunder = false;

    /// True if the id is that of a known currency, skin piece or board object.
    static bool CheckIDExit(int id);
    static bool CheckReward(const List<GameProto::Common_item>& rewards);  ///< true if all these rewards are known
    static bool CheckDefenseHasUnknownID(const List<GameProto::Monster_data>& army);
    /// Replaces unknown objects by one that every client knows.
    static void CheckMapDataChangeUnknownID(List<GameProto::Grid_data>& cells);
    /// Removes each activity that offers or asks for something unknown.
    static void CheckActivityGitData(GameProto::Get_all_activity_data_response& response);
    static std::shared_ptr<Picture> GetUnknownIDSprite();
};
