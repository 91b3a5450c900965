#pragma once

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"

class CollectProgressbar;
class MapObject;

/// A creature that harvests an object or is on its way there. Its progress bar holds the timer of the harvest.
struct CollectSingleMessage {
    explicit CollectSingleMessage(MapObject& workingObject);
    /// Returns the progress bar to its pool.
    void EnterPool();
    bool IsWorking() const;  ///< true while the creature harvests, even if the harvest is paused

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

/// Keeps track of all harvests and their timers. The harvested object is called the carrier, the creature the worker.
class CollectMgr {
public:
    /// The workers of each harvestable object. Objects without workers have no entry.
    static OrderedMap<MapObject*, CollectData>& allCollectData();
    /// Raised when a worker starts to harvest, but only in raids.
    static constinit Event<void(int objectId, Point workerCell)> Event_OneMonsterStartToCollect;

    static void MonsterMovingToCollect(MapObject& carrier, MapObject& worker);
    static void StartCollect(MapObject& carrier, MapObject& worker);
    static float GetNeedTime(const MapObject& carrier, const MapObject& worker);  ///< seconds
    static void CollectTimerOver(ObjectParam param);
    /// Removes the worker from the carrier's workers, whether or not its harvest is complete.
    static void CollectOver(MapObject* carrier, MapObject* worker);
    /// Makes room by sending away the worker that needs the longest to finish.
    static void CollectOverOneMonsterIsCollecting(MapObject& carrier);
    /// Sends away the creatures that are harvesting this object. With `stopAll`, also sends away those that are still
    /// coming.
    static void CollectInterrupt(MapObject& carrier, bool stopAll);

    /// Returns the object that the worker harvests or is walking to, or null.
    static MapObject* CarrierOf(const MapObject& worker);
    /// True if the object has no room for another worker. Counts workers that harvest it or that the player has sent.
    static bool IsAllMonsterCollect(const MapObject& carrier);
    /// Like `IsAllMonsterCollect`, but counts every worker that is on its way, not only those that the player has sent.
    static bool IsAllMonsterCollectWithFocus(const MapObject& carrier);
    /// Sets the object's `ItemStatus` according to its workers.
    static void ChangeState(MapObject& carrier);

    /// Pauses all harvests on the board until `StartTimer` is called.
    static void StopTimer();
    static void StartTimer();
};
