#include "map/objects/object_reset.h"

#include <cmath>

#include "config/rows/map_rows.h"
#include "core/app/global_variable.h"
#include "engine/base/random.h"
#include "engine/motion/skeleton.h"
#include "map/board/board_events.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_ball.h"
#include "map/objects/producers/collect_mgr.h"
#include "map/touch/click_to_collect_tip.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"
#include "ui/pools/component_pool.h"

Event<void()> ObjectReset::Event_DailyChestBackPool;

namespace {
constexpr Vec3 kFullSize{1, 1, 1};

bool IsHarvestable(const MapObject& object) {
    return object.BasicData() && object.BasicData()->canHarvest;
}
bool HasHitPoints(const MapObject& object) {
    return object.IsMonster() || object.DestructType() != DestructType::CannotBeDestroy;
}
}  // namespace

void ObjectReset::ResetMemberVariables() {
    MapObject& self = Self(this);
    if (self.entityNode) {
        self.entityNode->SetLocalPosition(self.entityNodeInitPos);
        self.entityNode->SetLocalScale(kFullSize);
    }
    if (self.skeletonAnimation) self.skeletonAnimation->SetSpeed(1);
    self.currentBuildProgress = 0;
    self.currentBuildingTime = 0;
    self.ResetIslandProgress();
    if (HasHitPoints(self)) self.currentHP = self.maxHP = self.baseHP;
    if (self.IsMonster()) {
        self.currentAP = self.aPCeiling;
        self.anniversaryAP = 0;
    }

    Vec3 scale = kFullSize;
    if (self.IsMonster() || self.IsZombies()) {
        AnimMgr::SetOpacity(self, 1);
        scale = self.Object().LocalScale();
        scale.x = std::abs(scale.x) * (RandomInt(0, 2) == 1 ? -1.0f : 1.0f);
    }
    self.Object().SetLocalScale(scale);
    self.ResetMergeVariable();
    self.SwitchStatus(StatusName::Idle);
    self.RainCloudStartMove();
}

void ObjectReset::ReleaseOthers() {
    MapObject& self = Self(this);
    if (self.HousesSleepers()) self.ClearAllSleeper();
    if (self.ObjectType() == MapObject::Foundation_ObjectType) self.ClearAllBuilder();
    if (HasHitPoints(self)) self.ClearAllAttacker();
    if (IsHarvestable(self)) CollectMgr::CollectInterrupt(self, true);
}

void ObjectReset::RecycleCarriedArticle() {
    MapObject& self = Self(this);
    CollectBall* article = self.CollectArticleMapObject();
    if (!article) return;
    MapMgr::CollectBallPool().RecycleInstance(article);
    self.SetCollectArticleMapObject(nullptr);
}

void ObjectReset::RecycleSights() {
    for (const auto& sight : std::exchange(Self(this).doublePFXList, {})) {
        if (!sight) continue;
        sight->SetActive(false);
        MapMgr::DoubleClickSightTipPool().RecycleInstance(sight);
    }
}

void ObjectReset::ReturnPoolClearAssociation() {
    MapObject& self = Self(this);
    self.isFrameMapObject = self.playFrameHit = self.awaitsAnswer = false;
    self.isDoubleClick = self.isSelected = self.isDraged = self.isTimeStill = self.isPlayerOperate = false;
    self.Object().SetLocalScale(kFullSize);
    self.RevertMaterialToDefault();
    KillTweens(self.Object());
    StopEntityIdleAnimation();
    self.onlyId = 0;

    ReleaseOthers();
    self.SetCurrentItemStatus(ItemStatus::None);
    RecycleCarriedArticle();
    if (self.Id() == MapObject::OBJECT_ID_EXCHANGE_ITEM) self.ResetExchangeActivityItem();
    self.SwitchStatus(StatusName::Idle);
    self.ClearMergeAnimation();
    self.DerivativeClear(true);
    self.CollectTimeClear();
    self.SurvivalTimeClear();
    self.ClearClickOutPutTime();

    ClearPurifier();
    ClearObjectAttribute();
    self.RecycleLeaf();
    self.StopTrophyBallTimer();
    self.RecycleSpecialData();
    ClearOutpost();
    HideTip();
    BoardEvents::putAway(self);

    VFXMgr::RemoveTrailVFX(self.entityNode.Get());
    VFXMgr::RemoveMapChestUnlockedVFX(self);
    RecycleSights();
    // Stop these movements, because `SwitchStatus` has restarted them. Objects in a pool must not move.
    self.floatingAnim.Kill();
    self.RainCloudStopMove();
    self.SetMonsterName({});
    self.placement = 0;
    self.remain_amount = 0;
    self.mapObjectSignState = static_cast<int>(MapObjectSignStateEnum::None);
}

void ObjectReset::ClearObjectAttribute() {
    MapObject& self = Self(this);
    if (!Ref(&self.Object())) Debug::LogErrorFormat("错误排查代码出问题的物品id{0}", self.Id());
    if (self.godTip) self.godTip->SetActive(false);
    const bool isDailyChest = self.Id() == MapObject::OBJECT_ID_DAILY_CHEST;
    if (self.IsEntity() && isDailyChest) Event_DailyChestBackPool();
    self.SetColorValues(0, 1, 1);
    if (self.IsEntity() && self.BasicData() && !isDailyChest) self.Event_StaticPosRefresh.Clear();
    for (const auto& [part, place] : self.wallDict) {
        part->SetActive(true);
        part->SetLocalPosition(place);
    }
    self.mapObjectSourcesType = MapObejctSourcesType::None;
    self.shouldShowGodTip = false;
    self.isBridge = self.isEntity = self.isVegetation = self.isSealLock = false;
    self.hue = 0;
}

void ObjectReset::ReadyMergeClearAssociation() {
    MapObject& self = Self(this);
    if (self.IsMonster()) return self.SwitchStatusToIdle();
    if (IsHarvestable(self)) CollectMgr::CollectInterrupt(self, true);
}

void ObjectReset::BeingSqueezeAwayClearAssociation() {
    MapObject& self = Self(this);
    if (self.ObjectType() == MapObject::Foundation_ObjectType) return self.ClearBuilder();
    if (IsHarvestable(self)) CollectMgr::CollectInterrupt(self, true);
}

void ObjectReset::StopEntityIdleAnimation() {
    MapObject& self = Self(this);
    if (!self.entityNode) return;
    KillTweens(*self.entityNode);
    self.entityNode->SetLocalPosition(self.entityNodeInitPos);
    self.entityNode->SetLocalScale(kFullSize);
}

void ObjectReset::ClearPurifier() {
    MapObject& self = Self(this);
    if (!self.isPurifier) return;
    KillTweens(self.Object());
    self.isPurifier = self.purifierIsStart = false;
    if (self.entityNode) self.entityNode->SetLocalScale(kFullSize);
}

void ObjectReset::ClearOutpost() {
    Self(this).InitializeOutpost();
}

void ObjectReset::HideTip() {
    const auto tip = std::exchange(Self(this).clickToCollectTip, nullptr);
    if (!tip) return;
    tip->ClearHideTimer();
    MapMgr::clickToCollectTipPool().RecycleInstance(tip);
}
