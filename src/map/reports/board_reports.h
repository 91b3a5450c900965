#pragma once

#include <vector>

#include "core/basics/point.h"

class MapObject;
class Reply;

namespace GameProto {
class Coord_data;
enum Object_act_type : int;
}  // namespace GameProto

/// The board changes first, the server hears of it afterwards; only the home map and the anniversary map report.
///
/// There is one pending change. Open it, change the board and fill the lists, close it: all in one go. Records are made
/// at the close, so they show the objects as they are then.
class BoardReports {
public:
    /// What the last single output put on a cell, if anything.
    static constinit MapObject* currentAddMapObject;
    static std::vector<GameProto::Coord_data>& removeList();  ///< what leaves its cell, as it stood before
    static std::vector<MapObject*>& addList();                ///< what stands on a cell afterwards
    static std::vector<MapObject*>& addTrophyBallList();      ///< new trophy balls

    /// Opens a change in which this object leaves its cell and, with `addSelf`, stands on one afterwards.
    static void StartAddObjectUpdate(MapObject& data, bool addSelf);
    /// Closes the change and sends it. With the acting object, the log describes it.
    static void ConverUpdateObjectToSendServer(GameProto::Object_act_type type,
                                               const MapObject* tagertObject = nullptr);
    static void ClearAllList();
    /// A whole change beside the pending one: the object stays where it is and has another record.
    static void ReportUpdated(MapObject& object, GameProto::Object_act_type type);

    // What comes out of a trophy ball and starts to produce is reported in one message at the end.
    static void AddDelayMapObject(MapObject& mapobject);
    static void SendDelayDataToServer();
    static void ClearDelaySendData();

    static void AddMonsterToServer(const MapObject& mapObject);
    static void DelMonsterToServer(const MapObject& mapObject);
    /// A harvest has ended. Either the target stays and `staticPos.x` is -1, or it is none and leaves that cell.
    static void MonsterCollectOver(const MapObject& monster, const MapObject* collectTarget, Point staticPos,
                                   int mountID, int collectTargetTagertID);
    static void RequestAnniversaryCollectFinish(int msgID, const Reply& response, bool isSucceed);
    /// What a creature carried now stands on a cell, is in a trophy ball, or is lost.
    static void MonsterLayDown(const MapObject& monsterData, const MapObject* mountData, const MapObject* floatingData);
};
