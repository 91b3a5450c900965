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
    Normal,  ///< it can
    IsLock,
    MountNotEnough,
    MonsterFull,
    InNotCanHarvest,
    IsDrag,
    ReadyMergrStatus,
};

/// Holds harvests that creatures take and that grow back one at a time.
class Harvestable {
public:
    void CollectInit();
    void CollectInit(int currentMount, int maxMount, float time, bool sendToServer);
    void CollectTimeClear();

    void StartCollectTurnOnTheTimer(const HarvestEventData& data, float coolDownTime);
    void StopCollectTimer();
    void CollectChargeTimeOver();

    CanNoBeCollectedReasonEnum CanCollected() const;
    /// The player asks for a worker.
    void FindOneMonsterCollect();
    /// Without `stopAll`, those who are still on their way walk on.
    void StopAllWorkingMonster(bool stopAll);
    /// This worker has taken one harvest. The object may have left the board when this returns.
    void CollectedSuccess(MapObject& monsterData);
    /// Sets the object's role towards workers, with the effect that goes with it.
    void SetCurrentItemStatus(ItemStatus state);

    int CurrentCollectMount() const { return currentCollectMount; }
    int CurrentMaxCollectMount() const { return currentMaxCollectMount; }
    bool CollectAmountReachDestory() const { return collectAmountReachDestory; }
    bool FoundationCanHarvest() const { return foundationCanHarvest; }

    bool isCollectMapObject = false;
    int currentCollectMount = 0;     ///< harvests left
    int currentMaxCollectMount = 0;  ///< harvests when full
    int collectAtSameTimeMount = 0;  ///< workers at once
    bool collectAmountReachDestory = false;
    bool foundationCanHarvest = false;  ///< harvestable elsewhere, but not here at home
    int collectChargeTimer = -1;
    float collectChargeTimeOutTime = 0;            ///< seconds left while paused
    float collectChargeTimeOutTimeBrokenLine = 0;  ///< whole seconds left at the last save

private:
    /// Leaves it full. Returns the row, or none if nothing is left to set up.
    RowPtr<HarvestEventData> PrepareHarvests();
};

/// A creature's side of a harvest: it walks there, works, and carries the yield until it lays it down.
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

    /// From now on it carries an object of this row.
    void CollectMountingObject(const RowPtr<MapObjectData>& data);
    /// Lays what it carries down near this place in the world, if it carries anything.
    void UnloadingCollectObject(Vec3 position);

    void PlayIdleAnimation();
    void SetDoubleClickTag(bool isSentByDoubleClick);

    CollectBall* CollectArticleMapObject() const { return collectArticleMapObject; }
    void SetCollectArticleMapObject(CollectBall* article) { collectArticleMapObject = article; }
    int CarriedArticleId() const;  ///< 0 with empty hands
    float WeightSpeed() const { return weightSpeed; }
    float CollectRate() const { return collectRate; }
    float CollectCritRate() const { return collectCritRate; }
    Vec3 ProgressbarPosition() const;

    Event<void(int targetId, int producedId, int multiplier, Point cell)> Event_CollectSuccess;
    /// A harvest that the player asked for has ended.
    Event<void(MapObject& worker, MapObject& target)> Event_PlaceMonsterOnCollectableMapObject;

    CollectBall* collectArticleMapObject = nullptr;  ///< pooled
    Ref<SceneObject> articleMountPosition;           ///< where what it carries hangs
    Ref<SceneObject> progressbarMountPosition;       ///< where the bar of its work shows
    float weightSpeed = 1;                           ///< walking speed while it carries something
    float collectRate = 1;                           ///< factor of the time that a harvest takes
    float collectCritRate = 1;                       ///< of 10000: a double yield in a raid

private:
    void PlunderOutPut(MapObject& workingTarget, int producedId);
    void LayDownInTrophyBall(int id, Vec3 position);

    BOOST_DESCRIBE_CLASS(HarvestWorker, (), (articleMountPosition, progressbarMountPosition), (), ())
};

/// Both sides of harvesting.
class HarvestProducer : public Harvestable, public HarvestWorker {
    BOOST_DESCRIBE_CLASS(HarvestProducer, (HarvestWorker), (), (), ())
};
