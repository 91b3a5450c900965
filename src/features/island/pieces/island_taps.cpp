// Handles taps on objects of the island. The order of the checks in `ClickInPeriodTimeLiftUpMS` matters.

#include "account/analytics/tdga_model.h"
#include "assets/sound/sound_mgr.h"
#include "config/rows/island_rows.h"
#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "engine/base/debug.h"
#include "features/island/crops/plant_item.h"
#include "features/island/foxes/fox_data.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/island/island_events.h"
#include "features/island/island_tools.h"
#include "features/island/ms_model.h"
#include "features/island/orders/ms_order_ui.h"
#include "features/island/ruins/building_item.h"
#include "features/island/ruins/collect_ruin_item.h"
#include "features/island/ruins/panel_pools.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "features/island/skip/ms_skip_time_ui.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

constexpr int kFoxesAreAway = 93000217;

void ClosePopups() {
    PoolMgr_CollectRuinItem::RecycleAllCollectRuinItem();
    PoolMgr_BuildingItem::RecycleAllBuildingItem();
    PoolMgr_PlantItem::RecycleAllPlantItem();
}

void IntroduceIslander() {
    if (!GuideProgress::IsRunningAt(MSMergeNpcGuide, GuideStep::TapIslander)) return;
    if (island::IsFirstTime(PlayerProfile::LoadMS_NpcClick, PlayerProfile::SaveMS_NpcClick))
        TDGAModel::UserDefineEvent(SelfEvent::MS_NpcClick, "点击NPC");
    UIMgr::ShowUI("MSGuideUI", MSGuideEnum::NpcGuide);
    GuideProgress::NextStep(MSMergeNpcGuide, GuideStep::TapIslander);
}

// --- taps that need no fox

void GatherGuideWorkers(MapObject& tapped) {
    MSUICtrl* screen = island::Screen();
    const MapMgr::Objects* listed = MapMgr::GetMapObjectEntityListByID(tapped.Id());
    if (!screen || !listed) return;
    const MapMgr::Objects workers = *listed;
    MSModel::Update_Deleteobject_Event_ReadyData();
    screen->PlayFlyInAnimationFromMap_Worker(tapped, static_cast<int>(workers.size()));
    for (MapObject* worker : workers) {
        MSModel::Update_Deleteobject_Event_Add(*worker);
        MapMgr::RemoveMapObjectEntity(*worker);
    }
    MSModel::Update_Deleteobject_Event_Send();
    IslandEvents::foxesHired(tapped);
}

void TapIslander() {
    if (!GuideProgress::IsTutorialComplete(MSCollectCropGuide) || !island::AreOrdersOpen()) return;
    TDGAModel::UserRightEvent(SelfEvent::MS_OpenOrderUIWay, "统计玩家通过不同渠道打开订单界面的次数", "点击Npc");
    UIMgr::ShowUI("MSOrderUI", MountainsSeasOrderEnum::Order);
}

void TapBasics(MapObject& object) {
    if (object.IsPlant()) {
        if (object.PlantRemainTime() > 0) PoolMgr_PlantItem::GetPlantItem()->Init(object);
    } else if (object.IsMSGuidWorker()) {
        GatherGuideWorkers(object);
    } else if (object.IsMSmaterials()) {
        MSModel::CollectAllMaterials();
    } else if (object.IsMSPlayer()) {
        TapIslander();
    }
}

// --- taps on objects that need a fox

/// True if taps on the object only show a message until the player has foxes. This includes the object that brings an
/// extra fox: the fox stays only for a limited time, which would be wasted while no fox can work.
bool NeedsFox(const MapObject& object) {
    return object.IsRuin() || object.IsRuinedFactory() || object.IsMiracle() || object.IsMSWorker() ||
           (object.IsBuilding() && !object.IsBuilt());
}

void OfferCollection(MapObject& object) {
    if (!object.IsMiracle() && object.RuinsAmount() < 1) return object.FinishIfSpent();
    PoolMgr_CollectRuinItem::GetCollectRuinItem()->Init(object);
}

void HurryFox(MapObject& object, const FoxData& fox, SkipTimeType type) {
    if (MSModel::TimeToGem(fox.timer.RemainTime()) < 1) {
        MSModel::MSSkipTimeUIHandle(object, SkipTimeType::CollectRuinAddSpeed);
    } else {
        MSSkipTimeUI::Offer(fox.timer, object, type);
    }
}

void TapRuin(MapObject& ruin, const FoxData* fox) {
    ruin.SetRuinGuideArrow(nullptr);
    if (!fox) return OfferCollection(ruin);
    HurryFox(ruin, *fox, SkipTimeType::CollectRuinAddSpeed);
}

void TapUnbuilt(MapObject& building, const FoxData* fox) {
    if (fox) {
        HurryFox(building, *fox, SkipTimeType::BuildingAddSpeed);
    } else {
        PoolMgr_BuildingItem::GetBuildingItem()->Init(building);
    }
    if (!building.IsRuinedFactory()) return;
    island::CompleteGuide(MSBigRuinGuide);
    building.SetMSWorkerGuideArrow(nullptr);
}

void TapFactory(MapObject& factory, const FoxData* fox) {
    if (!fox) {
        OfferCollection(factory);
    } else if (fox->foxActionType == FoxActionType::Build) {
        MSSkipTimeUI::Offer(fox->timer, factory, SkipTimeType::BuildingAddSpeed);
    }
    island::CompleteGuide(MSBigRuinGuide);
    island::CompleteGuide(MSBigRuinRepairGuide);
    factory.SetMSWorkerGuideArrow(nullptr);
}

// --- the rest

void TapMiracle(MapObject& miracle, const FoxData* fox) {
    if (miracle.MiracleRemainTime() <= 0 && !fox) {
        OfferCollection(miracle);
        miracle.SetMiracleCollectItem(nullptr);
    } else {
        UIMgr::ShowUI("MiracleMsgUI", Ref(&miracle));
    }
    miracle.SetMSWorkerGuideArrow(nullptr);
    island::CompleteGuide(MSMiracleGuide);
}

void TapSeat(MapObject& seat) {
    const auto row = TableDataMgr::GetSingleBaseData(seat.Id());
    if (!row) return;
    if (const MapObject* secondary = MapMgr::GetMapObjectEntityByIDForUnlock(row->needItem)) {
        island::LookAt(secondary->Object().Position());
    } else {
        OverChat::ShowOverChat("MiracleRuinUI", row->id);
    }
    TDGAModel::UserRightEvent(SelfEvent::MS_FirstBaseSeatUI, "点击建筑基座（ID）的人数", seat.Id());
    island::CompleteGuide(MSMiracleSeatGuide);
    seat.SetMSWorkerGuideArrow(nullptr);
    seat.SetMSSeatGuideArrow(nullptr);
}

void TapClickable(MapObject& object) {
    SoundMgr::PlayClickItem();
    if (!TableDataMgr::GetSingleTapEventData(object.Id()))
        return Debug::LogFormat("点击事件物品id:{0} 点击事件表中不存在", object.Id());
    if (object.ClickOutPutCurrentMount() < 1) return;
    object.ClickOutPutData_MS();
    object.Event_ValidClick(object);
}

void HireWorker(MapObject& worker) {
    MSModel::AddOneFox(BuyFoxType::Merge);
    MSModel::MSClickWorkProductServer(worker);
    if (MSUICtrl* screen = island::Screen()) screen->PlayFlyInAnimationFromMap_Worker(worker, 1);
    MapMgr::RemoveMapObjectEntity(worker);
    worker.SetMSWorkerGuideArrow(nullptr);
}

void TapOther(MapObject& object, const FoxData* fox) {
    if (object.IsTreasureChest()) {
        OverChat::ShowOverChat("OpenTreasureChestUI", Ref(&object));
    } else if (object.IsMiracle()) {
        TapMiracle(object, fox);
    } else if (object.IsMiracleRuin()) {
        TapSeat(object);
    } else if (object.IsSecondMiracle()) {
        MSModel::ClickSecondaryMiracle(object);
    } else if (object.IsMSSpecialBall()) {
        SoundMgr::PlayClickBubble();
        MSModel::OnMSSpecialBallClick(object);
    } else if (object.BasicData()->canClick) {
        TapClickable(object);
    } else if (object.IsMSBall()) {
        MSModel::OpenLootBall(object);
    } else if (object.IsMSWorker()) {
        HireWorker(object);
    }
}

}  // namespace

void IslandPiece::ClickInPeriodTimeLiftUpMS() {
    MapObject& self = Self(this);
    if (self.CurrentMergeState() == MergeState::MergeAnimation || !self.IsCanBeSelected()) return;
    ClosePopups();
    IntroduceIslander();

    const FoxData* fox = MSModel::FoxIsWorking(self);
    if ((IsRuinedFactory() || IsMiracle()) && fox && fox->foxActionType == FoxActionType::Collect) return;
    if (HasStore() && !IsMSSpecialBall()) {
        SoundMgr::PlayClickBubble();
        return FreeStock();
    }
    SoundMgr::PlayClickItem();
    TapBasics(self);
    if (IsMSmaterials() || IsMSGuidWorker()) return;
    if (NeedsFox(self) && !GuideProgress::IsTutorialComplete(MSWorkerGuide)) return ShowToast(kFoxesAreAway);

    if (IsRuin()) return TapRuin(self, fox);
    if ((IsBuilding() || IsRuinedFactory() || IsMiracle()) && !IsBuilt()) return TapUnbuilt(self, fox);
    if (IsRuinedFactory()) return TapFactory(self, fox);
    TapOther(self, fox);
}

void IslandPiece::ClickOutPutData_MS() {
    constexpr int kGivesCurrency = 2;
    MapObject& self = Self(this);
    const auto row = TableDataMgr::GetSingleTapEventData(self.Id());
    if (!row || row->outputType != kGivesCurrency || row->outputCount.empty()) return;
    island::Gain(self, static_cast<int>(DMDataID::Lingshi), row->outputCount[0]);
    MapMgr::RemoveMapObjectEntity(self);
    MSModel::MS_SendcollectLingShi_Server(self);
}
