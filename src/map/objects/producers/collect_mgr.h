#pragma once

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"

class CollectProgressbar;
class MapObject;

/// One worker at a harvestable object, or on its way there. The worker's progress bar holds the timer of the harvest.
struct CollectSingleMessage {
    explicit CollectSingleMessage(MapObject& workingObject);
    /// Returns the progress bar to its pool.
    void EnterPool();
    bool IsWorking() const;  ///< true if the timer runs or is paused

    MapObject* collectObject;
    Ref<CollectProgressbar> progressbar;
    float allTime = 0, remainTime = 0;  ///< total and remaining seconds; stored only while paused
    bool timeout = false;               ///< true while paused
};

/// The workers of one harvestable object.
struct CollectData {
    MapObject* carrierObject = nullptr;
    OrderedMap<MapObject*, CollectSingleMessage> allMessage;
};

/// A worker and the object that it harvests.
struct ObjectParam {
    MapObject* carrierObject = nullptr;
    MapObject* workingObject = nullptr;
};

/// Knows which workers are busy on which harvestable object (the carrier), and times their work.
class CollectMgr {
public:
    /// The harvestable objects that have workers.
    static OrderedMap<MapObject*, CollectData>& allCollectData();
    /// Raised when a worker starts to harvest, but only in raids.
    static constinit Event<void(int objectId, Point workerCell)> Event_OneMonsterStartToCollect;

    static void MonsterMovingToCollect(MapObject& carrier, MapObject& worker);
    static void StartCollect(MapObject& carrier, MapObject& worker);
    static float GetNeedTime(const MapObject& carrier, const MapObject& worker);  ///< seconds
    static void CollectTimerOver(ObjectParam param);
    /// Removes the worker from the object, whether it has finished or not.
    static void CollectOver(MapObject* carrier, MapObject* worker);
    /// Makes room by sending away the worker that needs the longest to finish.
    static void CollectOverOneMonsterIsCollecting(MapObject& carrier);
    /// Sends the workers away. If `stopAll` is false, workers that are still on their way are not stopped.
    static void CollectInterrupt(MapObject& carrier, bool stopAll);

    /// Returns the object that the worker harvests or is walking to, or null.
    static MapObject* CarrierOf(const MapObject& worker);
    /// True if there is no room for another worker, counting those at work and those that the player has sent.
    static bool IsAllMonsterCollect(const MapObject& carrier);
    /// Like `IsAllMonsterCollect`, but also counts workers that are on their way without having been sent by the
    /// player.
    static bool IsAllMonsterCollectWithFocus(const MapObject& carrier);
    /// Sets the object's `ItemStatus` according to its workers.
    static void ChangeState(MapObject& carrier);

    /// The next two functions pause and resume all harvests on the board.
    static void StopTimer();
    static void StartTimer();
};
