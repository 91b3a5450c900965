#pragma once

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"

class CollectProgressbar;
class MapObject;

/// One worker at one harvestable object, or on its way there. Its bar holds the timer of the harvest.
struct CollectSingleMessage {
    explicit CollectSingleMessage(MapObject& workingObject);
    /// Gives the bar back.
    void EnterPool();
    bool IsWorking() const;  ///< its timer runs or is paused

    MapObject* collectObject;
    Ref<CollectProgressbar> progressbar;
    float allTime = 0, remainTime = 0;  ///< seconds, kept while paused
    bool timeout = false;               ///< paused
};

/// The workers of one harvestable object.
struct CollectData {
    MapObject* carrierObject = nullptr;
    OrderedMap<MapObject*, CollectSingleMessage> allMessage;
};

/// Who harvests what.
struct ObjectParam {
    MapObject* carrierObject = nullptr;
    MapObject* workingObject = nullptr;
};

/// Knows which workers are busy on which harvestable object (the carrier), and times their work.
class CollectMgr {
public:
    /// An object stands here while it has workers.
    static OrderedMap<MapObject*, CollectData>& allCollectData();
    /// In raids only.
    static constinit Event<void(int objectId, Point workerCell)> Event_OneMonsterStartToCollect;

    static void MonsterMovingToCollect(MapObject& carrier, MapObject& worker);
    static void StartCollect(MapObject& carrier, MapObject& worker);
    static float GetNeedTime(const MapObject& carrier, const MapObject& worker);  ///< seconds
    static void CollectTimerOver(ObjectParam param);
    /// The worker leaves, done or not.
    static void CollectOver(MapObject* carrier, MapObject* worker);
    /// The worker that is furthest from done makes room.
    static void CollectOverOneMonsterIsCollecting(MapObject& carrier);
    /// Without `stopAll`, those who are still on their way walk on.
    static void CollectInterrupt(MapObject& carrier, bool stopAll);

    /// Where this worker is busy or going; null when nowhere.
    static MapObject* CarrierOf(const MapObject& worker);
    /// No room is left, counting those at work and those whom the player has sent.
    static bool IsAllMonsterCollect(const MapObject& carrier);
    /// No room is left, counting all who are on their way.
    static bool IsAllMonsterCollectWithFocus(const MapObject& carrier);
    /// Gives the object the role that fits its workers.
    static void ChangeState(MapObject& carrier);

    /// Holds all harvests of the board, and lets them go on.
    static void StopTimer();
    static void StartTimer();
};
