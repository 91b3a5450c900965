#pragma once

#include <vector>

#include "core/basics/point.h"

class MapObject;
class Reply;

namespace GameProto {
class Coord_data;
enum Object_act_type : int;
}  // namespace GameProto

/// Reports changes of the board to the server after they have been made. Only the home map and the anniversary map
/// report changes.
///
/// Changes of objects are collected in one pending change. Open it with `StartAddObjectUpdate`, or with `ClearAllList`
/// for an empty one. Then change the board, fill the lists and call `ConverUpdateObjectToSendServer`, all without
/// interruption. The records of the objects are made at the end, so they contain the state at that time.
class BoardReports {
public:
    /// The object that the last `OutPutOneMapObject` has put on a cell, or null.
    static constinit MapObject* currentAddMapObject;
    static std::vector<GameProto::Coord_data>& removeList();  ///< objects that leave their cells, as they were before
    static std::vector<MapObject*>& addList();                ///< objects that stand on cells afterwards
    static std::vector<MapObject*>& addTrophyBallList();      ///< new trophy balls

    /// Opens a change in which `data` leaves its cell. If `addSelf` is true, the object also stands on a cell
    /// afterwards.
    static void StartAddObjectUpdate(MapObject& data, bool addSelf);
    /// Closes the change and sends it. If `tagertObject` is given, also logs a description of the change that names
    /// this object.
    static void ConverUpdateObjectToSendServer(GameProto::Object_act_type type,
                                               const MapObject* tagertObject = nullptr);
    static void ClearAllList();
    /// Reports an object that stays on its cell but has a new state. Does not affect the pending change.
    static void ReportUpdated(MapObject& object, GameProto::Object_act_type type);

    // Objects that come out of a trophy ball and start to produce are collected here, and reported in one message.
    static void AddDelayMapObject(MapObject& mapobject);
    static void SendDelayDataToServer();
    static void ClearDelaySendData();

    static void AddMonsterToServer(const MapObject& mapObject);
    static void DelMonsterToServer(const MapObject& mapObject);
    /// Reports the end of a harvest. If the target remains, pass a `staticPos` whose x is -1. If the target is used up,
    /// pass null as `collectTarget`, and the cell that it leaves as `staticPos`.
    static void MonsterCollectOver(const MapObject& monster, const MapObject* collectTarget, Point staticPos,
                                   int mountID, int collectTargetTagertID);
    static void RequestAnniversaryCollectFinish(int msgID, const Reply& response, bool isSucceed);
    /// Reports that a creature has put down its load: on a cell (`mountData`) or in a trophy ball (`floatingData`). If
    /// both are null, the load is lost.
    static void MonsterLayDown(const MapObject& monsterData, const MapObject* mountData, const MapObject* floatingData);
};
