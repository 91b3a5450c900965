#pragma once

#include <boost/describe/class.hpp>

#include "config/row.h"
#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "map/objects/producers/producer_books.h"

class CollectBall;
class MapObject;
class SceneObject;
enum class ItemStatus : int;
struct HarvestEventData;
struct MapObjectData;
struct MonsterAttributesData;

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
    void PutAway();  ///< sends all workers away

    void StartCollectTurnOnTheTimer(const HarvestEventData& data, float coolDownTime);
    void StopCollectTimer();
    void CollectChargeTimeOver();

    CanNoBeCollectedReasonEnum CanCollected() const;
    /// Call this when the player double-taps the object. Sends a creature to harvest it.
    void FindOneMonsterCollect();
    /// Sends away the creatures that are harvesting this object. With `stopAll`, also sends away those that are still
    /// coming.
    void StopAllWorkingMonster(bool stopAll);
    /// Call this when a worker has taken one harvest. The object may have left the board when this returns.
    void CollectedSuccess(MapObject& monsterData);
    /// Sets the object's `ItemStatus`, and shows the harvest effect while creatures harvest the object.
    void SetCurrentItemStatus(ItemStatus state);

    int CurrentCollectMount() const { return currentCollectMount; }
    int CurrentMaxCollectMount() const { return currentMaxCollectMount; }
    bool CollectAmountReachDestory() const { return collectAmountReachDestory; }
    /// Despite its name, true if the object is on the home map but can only be harvested on other maps.
    bool FoundationCanHarvest() const { return foundationCanHarvest; }
    /// How many workers can harvest at the same time.
    int CollectAtSameTimeMount() const { return collectAtSameTimeMount; }

private:
    friend class ProducerBooks;
    /// Refills the object's harvests and returns its harvest row. Returns null if the object cannot be harvested on
    /// this map, and in raids, where harvests never run out.
    RowPtr<HarvestEventData> PrepareHarvests();

    int currentCollectMount = 0;     ///< harvests left
    int currentMaxCollectMount = 0;  ///< harvests when full
    int collectAtSameTimeMount = 0;
    bool collectAmountReachDestory = false, foundationCanHarvest = false;
    ProducerTimer collectTimer;  ///< runs until the next harvest has grown back
};

/// The part of `MapObject` for creatures that harvest: they walk to an object, work there and carry the yield away.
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

    /// Makes the creature carry the object that `data` describes.
    void CollectMountingObject(const RowPtr<MapObjectData>& data);
    /// Puts the carried object, if any, down near this world position.
    void UnloadingCollectObject(Vec3 position);

    void InitializeCollectData(const MonsterAttributesData& monsterData);
    void RecycleCarriedArticle();  ///< takes away what the creature carries
    void PutAway() { RecycleCarriedArticle(); }

    CollectBall* CollectArticleMapObject() const { return collectArticleMapObject; }
    int CarriedArticleId() const;                      ///< 0 if the creature carries nothing
    float WeightSpeed() const { return weightSpeed; }  ///< walking speed while the creature carries something
    float CollectRate() const { return collectRate; }  ///< multiplies the time of each harvest
    /// Chance of a double yield in a raid, out of 10000.
    float CollectCritRate() const { return collectCritRate; }
    Vec3 ProgressbarPosition() const;

    Event<void(int targetId, int producedId, int multiplier, Point cell)> Event_CollectSuccess;
    /// Raised when a worker has finished a harvest that the player ordered.
    Event<void(MapObject& worker, MapObject& target)> Event_PlaceMonsterOnCollectableMapObject;

    Ref<SceneObject> articleMountPosition;      ///< parent of the carried object
    Ref<SceneObject> progressbarMountPosition;  ///< the progress bar appears at this node

private:
    void LayDownInTrophyBall(int id, Vec3 position);

    CollectBall* collectArticleMapObject = nullptr;  ///< pooled
    float weightSpeed = 1, collectRate = 1, collectCritRate = 1;

    BOOST_DESCRIBE_CLASS(HarvestWorker, (), (articleMountPosition, progressbarMountPosition), (), ())
};

/// The part of `MapObject` for both sides of a harvest: the harvested object and the creature.
class HarvestProducer : public Harvestable, public HarvestWorker {
    BOOST_DESCRIBE_CLASS(HarvestProducer, (HarvestWorker), (), (), ())
};
