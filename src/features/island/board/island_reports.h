#pragma once

#include <vector>

#include "core/basics/point.h"

class MapObject;

namespace GameProto {
class Coord_data;
}

/// Tells the server what the board's own code does on the island, one message for each action of the player: a batch is
/// opened, filled and sent. Off the island nothing is sent.
class IslandReports {
public:
    static void Update_Moveobject_Event_ReadyData();
    static void Update_Moveobject_Event_Add(int id, Point start, Point end);
    static void Update_Moveobject_Event_Send();

    static void Update_Deleteobject_Event_ReadyData();
    static void Update_Deleteobject_Event_Add(const MapObject& mapObject);
    static void Update_Deleteobject_Event_Send();

    static void Update_Mergeobject_Event_ReadyData();
    static void Update_Mergeobject_Event_Remove(const GameProto::Coord_data& removed);
    static void Update_Mergeobject_Event_Move_List(const MapObject& moved, Point previousCell);
    static void Update_Mergeobject_Event_Add(MapObject& created);
    static void Update_Mergeobject_Event_AddSpecialOffer(const MapObject& ball);
    /// Grants what so many results bring.
    static void Update_Mergeobject_Event_AddMaterial(int resultId, int count, const MapObject& firstMerged);
    static void Update_Mergeobject_Event_AddForNpc(const std::vector<MapObject*>& changed);
    /// A new islander moves in, and his spare chips become spirit stones.
    static void Update_Mergeobject_Event_Send();

    static void MS_Unlock_Map_Server(int areaId, const std::vector<MapObject*>& removed);
    static void MS_DebugAddObject_Server(const MapObject& added);
};
