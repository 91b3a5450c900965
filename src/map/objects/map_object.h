#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "config/row.h"
#include "engine/motion/tween.h"
#include "engine/scene/object.h"
#include "map/board/floating_leaf.h"
#include "map/board/map_item.h"
#include "map/merge/ball_holder.h"
#include "map/merge/draggable.h"
#include "map/merge/mergeable.h"
#include "map/merge/special_bubble.h"
#include "map/merge/tappable.h"
#include "map/objects/battle_piece.h"
#include "map/objects/harvest_producer.h"
#include "map/objects/island_piece.h"
#include "map/objects/object_core.h"
#include "map/objects/object_display.h"
#include "map/objects/object_reset.h"
#include "map/objects/object_specials.h"
#include "map/objects/object_states.h"
#include "map/objects/producer_books.h"
#include "map/objects/spawn_producer.h"
#include "map/objects/tap_producer.h"
#include "map/objects/timed_life.h"
#include "monsters/builder.h"
#include "monsters/creature_brain.h"
#include "monsters/fighter.h"
#include "monsters/purifying_power.h"
#include "monsters/sleeper.h"

class IStatus;
class MiracleCollectIconItem;
struct MapObjectData;
struct MergeData;

namespace GameProto {
enum MAP_OBJECT_STATUS : int;
}

/// An object on the board.
class MapObject : public MapItem,
                  public ObjectCore,
                  public ObjectStates,
                  public ObjectDisplay,
                  public ObjectSpecials,
                  public ObjectReset,
                  public IslandPiece,
                  public BattlePiece,
                  public TapProducer,
                  public HarvestProducer,
                  public SpawnProducer,
                  public TimedLife,
                  public ProducerBooks,
                  public Draggable,
                  public Tappable,
                  public Mergeable,
                  public BallHolder,
                  public SpecialBubble,
                  public FloatingLeaf,
                  public CreatureBrain,
                  public Fighter,
                  public Sleeper,
                  public Builder,
                  public PurifyingPower {
public:
    static constinit bool IsCollectingAnniversayCurrency;

    const RowPtr<MapObjectData>& BasicData() const { return basicData; }
    int Id() const;
    bool IsFloatingObject() const;  ///< beside the grid
    bool IsMonster() const;
    bool SavePosition() const;
    const std::string& MonsterName() const { return monsterName; }  ///< a creature's own name, if it has one
    int MonsterOnlyId() const { return onlyId; }
    /// Makes it an object of another id and leaves everything else.
    void RefreshTableData(int id);

    // Seconds left; 0 for what it doesn't do.
    float ClickOutPutCooldownCurrentTime() const;
    float CollectChargeTime() const;
    float DerivativeTimeLeft() const;
    float SurvivalTime() const;
    /// Keeps what the running timers have left, for a save that reads it afterwards.
    void TemporarySaveTimerTime() {}

    int ClickOutPutCurrentMount() const { return clickOutPutCurrentMount; }
    int ClickOutPutMaxMount() const { return clickOutPutMaxMount; }
    int CurrentCollectMount() const { return currentCollectMount; }
    int CurrentMaxCollectMount() const { return currentMaxCollectMount; }
    int DerivativeCurrentMount() const { return derivativeCurrentMount; }
    int DerivativeCurrentMaxMount() const { return derivativeCurrentMaxMount; }
    int Remain_amount() const { return remain_amount; }
    std::int64_t CurrentHP() const { return currentHP; }
    float CurrentBuildProgress() const { return currentBuildProgress; }
    GameProto::MAP_OBJECT_STATUS MapObjectStatus() const { return mapObjectStatus; }

    /// It reacts to touch.
    bool IsCanBeSelected() const { return isCanBeSelected; }
    void SetIsCanBeSelected(bool can) { isCanBeSelected = can; }
    IStatus* CurrentStatus() const { return currentStatus; }  ///< null before its first state
    void AnimationOverCheckMerge() {}                         ///< it may merge where it has just arrived
    void ReturnPoolClearAssociation() {}                      ///< before it is used up

    Vec3 TipMountPosition() const { return Object().Position(); }  ///< where tips over it start

    // --- on the island
    bool IsBuilding() const { return false; }
    bool IsRuinedFactory() const { return false; }
    bool IsMiracle() const { return false; }
    void SetMSBuild() {}                           ///< shows whether it is closed or being built
    MiracleCollectIconItem& MiracleCollectItem();  ///< made when it is first needed

    std::string monsterName;
    Sequence DyingAnimation;
    Ref<MiracleCollectIconItem> miracleCollectItem;
    Ref<SceneObject> entityTransform;        ///< carries its picture, if it has one
    Ref<SceneObject> derivativeProgressbar;  ///< where the bar of its production stands
    Ref<SceneObject> trailEffectVFX;         ///< while it flies
    int onlyId = 0;
    /// What paused timers have left.
    float clickChargeTimeOutTime = 0, collectChargeTimeOutTime = 0, derivativeChargeTimeOutTime = 0,
          survivalTimeOutTime = 0;
    int clickOutPutCurrentMount = 0, clickOutPutMaxMount = 0;
    int currentCollectMount = 0, currentMaxCollectMount = 0;
    int derivativeCurrentMount = 0, derivativeCurrentMaxMount = 0;
    int remain_amount = 0;
    std::int64_t currentHP = 0;
    float currentBuildProgress = 0;
    GameProto::MAP_OBJECT_STATUS mapObjectStatus{1};

    BOOST_DESCRIBE_CLASS(MapObject, (MapItem), (), (), ())

private:
    bool isCanBeSelected = true;
    IStatus* currentStatus = nullptr;
    RowPtr<MapObjectData> basicData;
};

/// The whole object, for the source of one of its facets.
template <class Facet>
MapObject& Self(Facet* facet) {
    return static_cast<MapObject&>(*facet);
}
template <class Facet>
const MapObject& Self(const Facet* facet) {
    return static_cast<const MapObject&>(*facet);
}
