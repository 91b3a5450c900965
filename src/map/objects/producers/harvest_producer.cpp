/*
 * Keeps the number of harvests that an object has left. `CollectInit` fills or restores the number
 * through `PrepareHarvests` and starts the cooldown if some are missing. A double tap goes through
 * `CanCollected` and sends a creature, whose work `CollectMgr` times. `CollectedSuccess` then
 * takes one harvest off and starts the cooldown or removes the object, and `CollectChargeTimeOver`
 * adds one harvest back per cooldown.
 */
#include "map/objects/producers/harvest_producer.h"

#include "config/rows/map_rows.h"
#include "config/rows/row_values.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "map/board/board_events.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_mgr.h"
#include "map/objects/producers/producer_rules.h"
#include "map/reports/data_convert.h"
#include "protocol/messages.h"
#include "storage/local_cache.h"
#include "ui/animations/anim_mgr.h"
#include "ui/effects/vfx_mgr.h"

namespace {

constexpr auto kCollect = MapObjectSignStateEnum::Collect;
constexpr int kNoWorkerText = 22900001;

RowPtr<HarvestEventData> HarvestRow(const MapObject& object) {
    return TableDataMgr::GetSingleHarvestEventData(object.Id());
}

}  // namespace

RowPtr<HarvestEventData> Harvestable::PrepareHarvests() {
    MapObject& self = Self(this);
    // Sets the counts to 0 first, so an object that returns early below as not harvestable has no
    // harvests left over.
    CollectTimeClear();
    const auto row = self.BasicData()->canHarvest ? HarvestRow(self) : nullptr;
    foundationCanHarvest = row && row->foundationCanHarvest && IsIn(GameState::MainSceneMode);
    if (!row || foundationCanHarvest) {
        self.SetSignStateToNo(kCollect, self.Id());
        return nullptr;
    }
    // The null result keeps both `CollectInit` overloads from opening a cooldown timer where time
    // does not pass.
    if (!MapKind::Current().TimePasses()) {
        currentCollectMount = currentMaxCollectMount = MapObject::INFINITE_VALUE;
        collectAtSameTimeMount = 1;
        return nullptr;
    }
    collectTimer.isSetUp = true;
    collectAtSameTimeMount = row->harvestAtSameTime;
    collectAmountReachDestory = row->noCountDestroy;
    currentCollectMount = currentMaxCollectMount = CountOrInfinite(row->count);
    return row;
}

void Harvestable::CollectInit() {
    const auto row = PrepareHarvests();
    if (!row) return;
    // The count is full at this point, so this opens no timer and only clears the saved seconds.
    StartCollectTurnOnTheTimer(*row, static_cast<float>(row->cooldown));
    Self(this).SetSign(kCollect);
}

void Harvestable::CollectInit(int currentMount, int, float time, bool sendToServer) {
    const auto row = PrepareHarvests();
    if (!row) {
        if (currentCollectMount > 0) Debug::Log("加载掠夺采集数据");
        return;
    }
    const bool isKnown = Self(this).HasSign(kCollect);
    // Saved values count only if the object already has its sign. With a row count of 5, a saved
    // count of 2 and 30 seconds, it resumes at 2 of 5 with 30 seconds to go. A row count of -1
    // ignores the saved count.
    if (isKnown && row->count != -1) currentCollectMount = currentMount;
    StartCollectTurnOnTheTimer(*row, isKnown && time > 0 ? time : static_cast<float>(row->cooldown));
    if (!isKnown) Self(this).ReportNewSign(kCollect, sendToServer);
}

// Also drops the harvests that are left. `StopCollectTimer` closes the timer but keeps the count.
void Harvestable::CollectTimeClear() {
    currentCollectMount = currentMaxCollectMount = 0;
    Self(this).CloseProducerTimer(kCollect);
}

void Harvestable::PutAway() {
    CollectMgr::CollectInterrupt(Self(this), true);
    // Needed although `CollectInterrupt` updates the status too, because `ChangeState` does
    // nothing while the map is being cleared. It must come before the reset of the fields.
    SetCurrentItemStatus(ItemStatus::None);
    *this = {};
}

void Harvestable::StartCollectTurnOnTheTimer(const HarvestEventData& data, float coolDownTime) {
    MapObject& self = Self(this);
    collectTimer.savedSeconds = 0;
    // A cooldown of 0 means that harvests do not grow back.
    if (!self.CanCountDown() || data.cooldown == 0) return;
    if (currentCollectMount >= currentMaxCollectMount) return Debug::Log("当前已达到最大上限，停止充能");
    self.OpenProducerTimer(kCollect, coolDownTime);
    Debug::LogFormat("ID:{0} 可以采集,剩余采集数量{1}", self.Id(), currentCollectMount);
}

void Harvestable::StopCollectTimer() {
    if (HarvestRow(Self(this))) Self(this).CloseProducerTimer(kCollect);
}

void Harvestable::CollectChargeTimeOver() {
    MapObject& self = Self(this);
    ++currentCollectMount;
    self.MarkDirtyAtHome();
    // Each timer brings back one harvest and opens the next: from 3 of 5 it goes to 4 with a new
    // timer, then to 5 without one.
    if (currentCollectMount < currentMaxCollectMount) {
        self.OpenProducerTimer(kCollect, static_cast<float>(HarvestRow(self)->cooldown));
    }
    Debug::LogFormat("ID:{0} 采集数量累加一 当前可采集次数：{1}", self.Id(), currentCollectMount);
    DataConvert::ReportUpdated(self, GameProto::OBJECT_ACT_TYPE_COLLECT_UPDATE);
}

// The first reason that applies wins. An object that has neither room nor harvests left reports
// `MonsterFull`.
CanNoBeCollectedReasonEnum Harvestable::CanCollected() const {
    using enum CanNoBeCollectedReasonEnum;
    const MapObject& self = Self(this);
    if (!self.BasicData() || !self.BasicData()->canHarvest) return InNotCanHarvest;
    if (!self.IsUnLocked()) return IsLock;
    if (self.CurrentStatusName() == StatusName::MergeAnimationStatus) return ReadyMergrStatus;
    if (self.CurrentStatusName() == StatusName::Drag) return IsDrag;
    if (CollectMgr::IsAllMonsterCollect(self)) return MonsterFull;
    return currentCollectMount > 0 ? Normal : MountNotEnough;
}

void Harvestable::FindOneMonsterCollect() {
    MapObject& self = Self(this);
    const CanNoBeCollectedReasonEnum reason = CanCollected();
    Debug::LogFormat("当前的采集状态:{0}", static_cast<int>(reason));
    if (reason != CanNoBeCollectedReasonEnum::Normal) return;
    VFXMgr::PlayDoubleClickVFX(self);

    MapObject* worker = MapKind::Current().FindHarvester(self);
    if (!worker) return AnimMgr::PlayFirstLevelTipFromMap(L10NMgr::GetText(kNoWorkerText), self.TipMountPosition());
    if (!CheckRoomForYield()) return;
    // Do this before setting the new target, because the end of a harvest clears the worker's target.
    if (worker->CurrentStatusName() == StatusName::Collecting) worker->SwitchStatus(StatusName::Idle);
    // Puts down an earlier yield where the creature stands, before it gets the new order.
    worker->UnloadingCollectObject(worker->Object().Position());
    worker->ObeyPlayer(self, true);
}

void Harvestable::StopAllWorkingMonster(bool stopAll) {
    CollectMgr::CollectInterrupt(Self(this), stopAll);
}

void Harvestable::CollectedSuccess(MapObject& monsterData) {
    MapObject& self = Self(this);
    --currentCollectMount;
    const MapKind& map = MapKind::Current();
    BoardEvents::harvested(self);
    if (map.IsGarden() && self.IsGroundObject()) LocalCache::RecordDirtyMapObject(self.StaticPos(), &self);
    constexpr Point kNoCell{-1, -1};
    // Read before the workers are sent away, while the creature still has its load.
    const int carried = monsterData.CarriedArticleId();
    // The last harvest of such an object removes it. The report goes out first, with the cell in
    // place of the object, and the workers leave before their target does. Nothing may use `self`
    // after the removal.
    if (currentCollectMount < 1 && collectAmountReachDestory) {
        DataConvert::MonsterCollectOver(monsterData, nullptr, self.IsGroundObject() ? self.StaticPos() : kNoCell,
                                        carried, self.Id());
        Debug::LogFormat("{0} is harvested bare and leaves the board", self.Id());
        CollectMgr::CollectInterrupt(self, true);
        return MapMgr::RemoveMapObjectEntity(self);
    }
    const int cooldown = HarvestRow(self)->cooldown;
    const bool recharges = cooldown != 0 && map.TimePasses();
    // A running timer is left alone, or frequent harvests would keep pushing the regrowth back.
    // Going from 5 to 4 of 5 opens it, and going from 4 to 3 lets it run on.
    if (recharges && currentCollectMount < currentMaxCollectMount && !TimerMgr::IsTimerOpen(collectTimer.timer)) {
        self.OpenProducerTimer(kCollect, static_cast<float>(cooldown));
    }
    DataConvert::MonsterCollectOver(monsterData, self.IsGroundObject() ? &self : nullptr, kNoCell, carried, self.Id());
    Debug::LogFormat("{0} has {1} of {2} harvests left", self.Id(), currentCollectMount, currentMaxCollectMount);
}

void Harvestable::SetCurrentItemStatus(ItemStatus state) {
    MapObject& self = Self(this);
    // `CollectMgr::ChangeState` calls this with `CollectTarget` while workers are only on their
    // way, which removes the effect.
    if (state == ItemStatus::BeCollecting || state == ItemStatus::CollectMonsterFull) {
        VFXMgr::PlayCollectingVFX(self);
    } else {
        VFXMgr::RemoveCollectingVFX(self);
    }
    self.SwitchItemStatus(state);
}
