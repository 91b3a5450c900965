#pragma once

#include <vector>

#include "core/basics/point.h"

class MapObject;
class Reply;

namespace GameProto {
class Coord_data;
enum Object_act_type : int;
}  // namespace GameProto

/// Reports changes of the home map and the anniversary map to the server.
///
/// There is only one pending report, which lists the changed objects. Start it with `StartAddObjectUpdate` or
/// `ClearAllList`, change the board, and fill the lists. Then send it with `ConverUpdateObjectToSendServer`, before
/// other code can start a new one. The report contains the objects' state at the time of sending.
class BoardReports {
public:
    /// The object that the last call of `MapMgr::OutPutOneMapObject` has put on cells, or null.
    static constinit MapObject* currentAddMapObject;
    static std::vector<GameProto::Coord_data>& removeList();  ///< ids and cells of objects that were removed or changed
    static std::vector<MapObject*>& addList();                ///< objects that were added to cells or changed
    static std::vector<MapObject*>& addTrophyBallList();      ///< new trophy balls
    static void ListBall(MapObject* ball);                    ///< adds it to `addTrophyBallList`, unless it is null

    /// Starts a new pending report that removes `data` from its cell. If the object stays on the board, pass true as
    /// `addSelf`: the report then adds it again in its new state.
    static void StartAddObjectUpdate(MapObject& data, bool addSelf);
    /// Sends the pending report. If `tagertObject` is given, also logs a description of the change.
    static void ConverUpdateObjectToSendServer(GameProto::Object_act_type type,
                                               const MapObject* tagertObject = nullptr);
    static void ClearAllList();
    /// Reports the new state of an object at once. Does not affect the pending report.
    static void ReportUpdated(MapObject& object, GameProto::Object_act_type type);

    // Collect the producers that come out of a trophy ball, and report all of them in one message.
    static void AddDelayMapObject(MapObject& mapobject);
    static void SendDelayDataToServer();
    static void ClearDelaySendData();

    static void AddMonsterToServer(const MapObject& mapObject);
    static void DelMonsterToServer(const MapObject& mapObject);
    /// Reports the end of a harvest. If the target remains on its cell, pass the target and {-1, -1}. If the harvest
    /// has used it up, pass null and its cell. For a floating target, pass null and {-1, -1}.
    static void MonsterCollectOver(const MapObject& monster, const MapObject* collectTarget, Point staticPos,
                                   int mountID, int collectTargetTagertID);
    static void RequestAnniversaryCollectFinish(int msgID, const Reply& response, bool isSucceed);
    /// Reports that a creature has put down its load on a cell (`mountData`) or in a trophy ball (`floatingData`). Both
    /// are null if the load is lost.
    static void MonsterLayDown(const MapObject& monsterData, const MapObject* mountData, const MapObject* floatingData);
};
