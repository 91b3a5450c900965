#pragma once

#include "protocol/messages.h"

/// Guards the game against items that came with a newer server.
class UnknownIDHandlerModel {
public:
    static bool CheckIDExit(int id);
    static bool CheckDefenseHasUnknownID(const google::protobuf::RepeatedPtrField<GameProto::Monster_data>& army);
    /// Puts a placeholder in the place of every unknown object.
    static void CheckMapDataChangeUnknownID(google::protobuf::RepeatedPtrField<GameProto::Grid_data>& grid);

    static constinit inline bool UnkownMonsterInPlunder = false;  ///< a raid was left for that reason
};
