#pragma once

#include <boost/describe/class.hpp>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"

class CollectBall;
class MapObject;
class SceneObject;
enum class ItemStatus : int;
struct HarvestEventData;
struct MapObjectData;

enum class CanNoBeCollectedReasonEnum : int {
    Normal,  ///< the object can be harvested
    IsLock,
    MountNotEnough,
    MonsterFull,
    InNotCanHarvest,
    IsDrag,
    ReadyMergrStatus,
};

/// An object that creatures can harvest. It holds a number of harvests, which grow back one at a time.
class Harvestable {
public:
    void CollectInit();
    void CollectInit(int currentMount, int maxMount, float time, bool sendToServer);
    void CollectTimeClear();

    void StartCollectTurnOnTheTimer(const HarvestEventData& data, float coolDownTime);
    void StopCollectTimer();
    void CollectChargeTimeOver();

    CanNoBeCollectedReasonEnum CanCollected() const;
    /// Carries out the player's order to harvest this object: sends a free worker.
    void FindOneMonsterCollect();
    /// Sends the workers away. If `stopAll` is false, workers that are still on their way are not stopped.
    void StopAllWorkingMonster(bool stopAll);
    /// Call this when a worker has taken one harvest. The object may have left the board when this returns.
    void CollectedSuccess(MapObject& monsterData);
    /// Sets what creatures do to this object, and shows or removes the effect of a harvest.
    void SetCurrentItemStatus(ItemStatus state);

    int CurrentCollectMount() const { return currentCollectMount; }
    int CurrentMaxCollectMount() const { return currentMaxCollectMount; }
    bool CollectAmountReachDestory() const { return collectAmountReachDestory; }
    bool FoundationCanHarvest() const { return foundationCanHarvest; }

    bool isCollectMapObject = false;
    int currentCollectMount = 0;     ///< harvests left
    int currentMaxCollectMount = 0;  ///< harvests when full
    int collectAtSameTimeMount = 0;  ///< how many workers can harvest at the same time
    bool collectAmountReachDestory = false;
    bool foundationCanHarvest = false;  ///< true at home for objects that can only be harvested on other maps
    int collectChargeTimer = -1;
    float collectChargeTimeOutTime = 0;            ///< seconds left while paused
    float collectChargeTimeOutTimeBrokenLine = 0;  ///< whole seconds left at the last save

private:
    /// Fills the object with all its harvests. Returns its harvest row, or null if the object cannot be harvested on
    /// this map or never runs out.
    RowPtr<HarvestEventData> PrepareHarvests();
};

/// A creature's side of a harvest: it walks to the object, works, and carries the yield until it lays it down.
class HarvestWorker {
public:
    void MoveToCollectStatusEnter();
    void MoveToCollectStatusUpdate();
    void MoveToCollectStatusQuit();
    void CollectingStatusEnter();
    void CollectingStatusQuit();

    void StartCollect();
    void EndCollect();
    void CollectSuccess(MapObject& workingTarget);
    void CollectOutPut(MapObject& workingTarget);

    /// Makes the creature carry an object of this row.
    void CollectMountingObject(const RowPtr<MapObjectData>& data);
    /// Lays the carried object, if any, down near this world position.
    void UnloadingCollectObject(Vec3 position);

    void PlayIdleAnimation();
    void SetDoubleClickTag(bool isSentByDoubleClick);

    CollectBall* CollectArticleMapObject() const { return collectArticleMapObject; }
    void SetCollectArticleMapObject(CollectBall* article) { collectArticleMapObject = article; }
    int CarriedArticleId() const;  ///< 0 if the creature carries nothing
    float WeightSpeed() const { return weightSpeed; }
    float CollectRate() const { return collectRate; }
    float CollectCritRate() const { return collectCritRate; }
    Vec3 ProgressbarPosition() const;

    Event<void(int targetId, int producedId, int multiplier, Point cell)> Event_CollectSuccess;
    /// Raised when a harvest that the player has ordered is done.
    Event<void(MapObject& worker, MapObject& target)> Event_PlaceMonsterOnCollectableMapObject;

    CollectBall* collectArticleMapObject = nullptr;  ///< pooled
    Ref<SceneObject> articleMountPosition;           ///< parent of the carried object
    Ref<SceneObject> progressbarMountPosition;       ///< position of the progress bar
    float weightSpeed = 1;                           ///< walking speed while the creature carries something
    float collectRate = 1;                           ///< factor of the time that a harvest takes
    float collectCritRate = 1;                       ///< chance of a double yield in a raid, out of 10000

private:
    void PlunderOutPut(MapObject& workingTarget, int producedId);
    void LayDownInTrophyBall(int id, Vec3 position);

    BOOST_DESCRIBE_CLASS(HarvestWorker, (), (articleMountPosition, progressbarMountPosition), (), ())
};

/// Joins the facets for both sides of a harvest: the harvested object and the creature that works there.
class HarvestProducer : public Harvestable, public HarvestWorker {
    BOOST_DESCRIBE_CLASS(HarvestProducer, (HarvestWorker), (), (), ())
};
