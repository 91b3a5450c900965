#pragma once

#include <vector>

#include "core/basics/point.h"

class MapObject;

namespace GameProto {
class Coord_data;
}

/// Reports the changes that the board's code makes on the island. Each action of the player becomes one report: start
/// it with `..._ReadyData`, add the changes, and send it. On other maps, nothing is sent.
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
    /// Grants the currencies that the player earns when a merge creates `count` objects with the id `resultId`, and
    /// adds them to the report.
    static void Update_Mergeobject_Event_AddMaterial(int resultId, int count, const MapObject& firstMerged);
    static void Update_Mergeobject_Event_AddForNpc(const std::vector<MapObject*>& changed);
    /// Sends the report of the merge. If the merge has created an islander, the islander moves in, spare chips (see
    /// `IslandStock::IsSpareChip`) in stores and loot balls become spirit stones, and special offers of such chips are
    /// removed.
    static void Update_Mergeobject_Event_Send();

    static void MS_Unlock_Map_Server(int areaId, const std::vector<MapObject*>& removed);
    static void MS_DebugAddObject_Server(const MapObject& added);
};
