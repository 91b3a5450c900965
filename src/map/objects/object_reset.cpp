/*
 * Brings an object into a neutral state on both sides of its stay in the pool.
 * `ReturnPoolClearAssociation` detaches it from creatures, timers and the board, and
 * `ResetMemberVariables` later restores its pose, health and idle state for the next use. Both run
 * on the whole `MapObject` and call into its other facets, so the order of those calls is part of
 * the contract. Two smaller methods only release whoever works on an object that stays on the
 * board.
 */
#include "map/objects/object_reset.h"

#include <cmath>

#include "config/rows/map_rows.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "map/board/board_events.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_mgr.h"
#include "ui/animations/anim_mgr.h"

Event<void()> ObjectReset::Event_DailyChestBackPool;

namespace {
constexpr Vec3 kFullSize{1, 1, 1};

bool IsHarvestable(const MapObject& object) {
    return object.BasicData() && object.BasicData()->canHarvest;
}
}  // namespace

void ObjectReset::ResetMemberVariables() {
    MapObject& self = Self(this);
    if (self.entityNode) {
        self.entityNode->SetLocalPosition(self.entityNodeInitPos);
        self.entityNode->SetLocalScale(kFullSize);
    }
    if (self.skeletonAnimation) self.skeletonAnimation->SetSpeed(1);
    // `PutAway` does not clear these values, because they are still read when an object has just been removed.
    self.SetStaticPos({});
    BoardEvents::takenOut(self);
    self.SetIsCanBeSelected(true);
    // Objects that cannot be destroyed are not healed, unless they are creatures.
    if (self.IsMonster() || self.DestructType() != DestructType::CannotBeDestroy) self.Heal();
    if (self.IsMonster()) {
        self.SetCurrentAP(self.APCeiling());
        self.SetAnniversaryAP(0);
    }

    Vec3 scale = kFullSize;
    if (self.IsMonster() || self.IsZombies()) {
        AnimMgr::SetOpacity(self, 1);
        scale = self.Object().LocalScale();
        // The absolute value removes the direction left from the last use, and the random sign
        // picks a new one: -0.8 becomes 0.8 or -0.8, so the size is kept.
        scale.x = std::abs(scale.x) * (RandomInt(0, 2) == 1 ? -1.0f : 1.0f);
    }
    self.Object().SetLocalScale(scale);
    self.ResetMergeVariable();
    self.SwitchStatus(StatusName::Idle);
    self.RainCloudStartMove();
}

void ObjectReset::ReturnPoolClearAssociation() {
    MapObject& self = Self(this);
    self.BattlePiece::PutAway();
    self.Object().SetLocalScale(kFullSize);
    KillTweens(self.Object());
    self.StopEntityIdleAnimation();

    // First, the creatures that attend to the object leave it.
    self.Kind().PutAway(self);
    self.AttackTarget::PutAway();
    self.Polluter::PutAway();
    self.Harvestable::PutAway();
    self.HarvestWorker::PutAway();

    // This ends the object's own work. It may restart movements and timers, which the next facets stop.
    self.ObjectStates::PutAway();
    self.RestingCreature::PutAway();
    self.Perishable::PutAway();
    self.Draggable::PutAway();
    self.Mergeable::PutAway();
    self.SpawnProducer::PutAway();
    self.TimedLife::PutAway();
    self.TapProducer::PutAway();
    self.ObjectSpecials::PutAway();
    ClearObjectAttribute();
    self.FloatingLeaf::PutAway();
    self.BallHolder::PutAway();
    self.SpecialBubble::PutAway();
    BoardEvents::putAway(self);

    self.SkinWearer::PutAway();
    self.ObjectDisplay::PutAway();
    self.PurifyingPower::PutAway();
    self.CombatValues::PutAway();
    self.ObjectCore::PutAway();
}

void ObjectReset::ClearObjectAttribute() {
    MapObject& self = Self(this);
    if (!Ref(&self.Object())) Debug::LogErrorFormat("错误排查代码出问题的物品id{0}", self.Id());
    // This is tested before `MapItem::PutAway`, while the object still has its role on the board.
    if (self.IsEntity() && self.Id() == MapObject::OBJECT_ID_DAILY_CHEST) Event_DailyChestBackPool();
    self.ResetColours();
    self.MapItem::PutAway();
}

// A creature goes idle, which also makes it put down what it carries. For other objects the merge
// ends a harvest in progress, if they can be harvested at all.
void ObjectReset::ReadyMergeClearAssociation() {
    MapObject& self = Self(this);
    if (self.IsMonster()) return self.SwitchStatusToIdle();
    if (IsHarvestable(self)) CollectMgr::CollectInterrupt(self, true);
}

void ObjectReset::BeingSqueezeAwayClearAssociation() {
    MapObject& self = Self(this);
    // A foundation only loses its builder; the harvest check below is not reached for it.
    if (self.ObjectType() == MapObject::Foundation_ObjectType) return self.ClearBuilder();
    if (IsHarvestable(self)) CollectMgr::CollectInterrupt(self, true);
}
