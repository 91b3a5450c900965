#pragma once

#include "protocol/forward.h"

class MapObject;
class Reply;
struct GameSceneData;

/// The island.
class MSModel {
public:
    static constinit bool Initializing, Initialized;  ///< its data is on the way, is there
    static void MS_Purchase_CallBack(int msgID, const Reply& response, bool isSucceed);

    static GameSceneData& SceneData();
    /// Takes the board as it stands.
    static void SaveSceneData();
    static constinit int SeallockId;  ///< the lowest sealed area; 0: none
    /// The server closes or opens an island.
    static void MS_NotifyIslandClose_CallBack(const GameProto::Island_status_config& island);

    // Objects that leave the island's board are reported together.
    static void Update_Deleteobject_Event_ReadyData();
    static void Update_Deleteobject_Event_Add(const MapObject& mapObject);
    static void Update_Deleteobject_Event_Send();

    static constinit int strengthCount;  ///< stamina

    static void ChangeStrength(int count, bool limit);
};
