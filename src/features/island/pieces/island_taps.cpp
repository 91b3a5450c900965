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
#include "features/island/pieces/island_piece.h"
#include "features/island/ruins/building_item.h"
#include "features/island/ruins/collect_ruin_item.h"
#include "features/island/ruins/panel_pools.h"
#include "features/island/screen/ms_ui_ctrl.h"
#include "features/island/skip/ms_skip_time_ui.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "storage/player_profile.h"
#include "ui/notices/toast.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/over_chat.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

// Decides what a tap on an island object does. `ClickInPeriodTimeLiftUpMS` closes open popups,
// then a collecting fox, a filled store, a simple object or a lack of foxes can each end the tap
// before a handler for the kind of object is chosen. The handlers get the fox that works on the
// object, or null, and use it to choose between offering work and dealing with the remaining wait.
// Several of them also complete guide sections and take down guide arrows, so an early return
// above them leaves both untouched. The id here is the toast for players who have no foxes yet.
constexpr int kFoxesAreAway = 93000217;

void ClosePopups() {
    PoolMgr_CollectRuinItem::RecycleAllCollectRuinItem();
    PoolMgr_BuildingItem::RecycleAllBuildingItem();
    PoolMgr_PlantItem::RecycleAllPlantItem();
}

void IntroduceIslander() {
    // Runs only while the guide stands at this step, and the call to `NextStep` below moves it on,
    // so later taps skip the introduction.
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
    // A copy, because the loop removes these objects from the map and must not depend on a list
    // that the removals may change.
    const MapMgr::Objects workers = *listed;
    // The deletions go out as one batch: prepare, add each worker, then send once after the loop.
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

void TapBasics(const IslandPiece& piece) {
    if (piece.IsPlant()) {
        // A plant with no time left gets no panel here.
        if (piece.PlantRemainTime() > 0) PoolMgr_PlantItem::GetPlantItem()->Init(piece.Owner());
    } else if (piece.IsMSGuidWorker()) {
        GatherGuideWorkers(piece.Owner());
    } else if (piece.IsMSmaterials()) {
        MSModel::CollectAllMaterials();
    } else if (piece.IsMSPlayer()) {
        TapIslander();
    }
}

// --- taps on objects that need a fox

/// True if taps on the object only show a message until the player has foxes. This includes the object that brings an
/// extra fox: the fox stays only for a limited time, which would be wasted while no fox can work.
bool NeedsFox(const IslandPiece& piece) {
    // A plain building counts only until it is built, whereas a ruined factory or a miracle counts
    // both before and after.
    return piece.IsRuin() || piece.IsRuinedFactory() || piece.IsMiracle() || piece.IsMSWorker() ||
           (piece.IsBuilding() && !piece.IsBuilt());
}

void OfferCollection(IslandPiece& piece) {
    // A miracle skips the amount check and always gets the panel. Anything else with nothing left
    // to collect goes to `FinishIfSpent`, which may finish it off instead of opening an empty
    // panel.
    if (!piece.IsMiracle() && piece.RuinsAmount() < 1) return piece.FinishIfSpent();
    PoolMgr_CollectRuinItem::GetCollectRuinItem()->Init(piece.Owner());
}

void HurryFox(const IslandPiece& piece, const FoxData& fox, SkipTimeType type) {
    // A remaining time worth less than one gem goes straight to the handler, without an offer
    // first.
    if (MSModel::TimeToGem(fox.timer.RemainTime()) < 1) {
        MSModel::MSSkipTimeUIHandle(piece.Owner(), SkipTimeType::CollectRuinAddSpeed);
    } else {
        MSSkipTimeUI::Offer(fox.timer, piece.Owner(), type);
    }
}

void TapRuin(IslandPiece& ruin, const FoxData* fox) {
    // Comes first, because `OfferCollection` can end in `FinishIfSpent` and clear the ruin.
    ruin.SetRuinGuideArrow(nullptr);
    if (!fox) return OfferCollection(ruin);
    HurryFox(ruin, *fox, SkipTimeType::CollectRuinAddSpeed);
}

void TapUnbuilt(IslandPiece& building, const FoxData* fox) {
    if (fox) {
        HurryFox(building, *fox, SkipTimeType::BuildingAddSpeed);
    } else {
        PoolMgr_BuildingItem::GetBuildingItem()->Init(building.Owner());
    }
    // This guide and its arrow belong to ruined factories, so plain buildings and miracles stop
    // here.
    if (!building.IsRuinedFactory()) return;
    island::CompleteGuide(MSBigRuinGuide);
    building.SetMSWorkerGuideArrow(nullptr);
}

void TapFactory(IslandPiece& factory, const FoxData* fox) {
    if (!fox) {
        OfferCollection(factory);
    } else if (fox->foxActionType == FoxActionType::Build) {
        MSSkipTimeUI::Offer(fox->timer, factory.Owner(), SkipTimeType::BuildingAddSpeed);
    }
    island::CompleteGuide(MSBigRuinGuide);
    island::CompleteGuide(MSBigRuinRepairGuide);
    factory.SetMSWorkerGuideArrow(nullptr);
}

// --- the rest

void TapMiracle(IslandPiece& miracle, const FoxData* fox) {
    // Collecting needs both conditions: the time has run out and no fox is at work. Otherwise the
    // tap opens the information window.
    if (miracle.MiracleRemainTime() <= 0 && !fox) {
        OfferCollection(miracle);
        miracle.SetMiracleCollectItem(nullptr);
    } else {
        UIMgr::ShowUI("MiracleMsgUI", Ref(&miracle.Owner()));
    }
    miracle.SetMSWorkerGuideArrow(nullptr);
    island::CompleteGuide(MSMiracleGuide);
}

void TapSeat(IslandPiece& seat) {
    const auto row = TableDataMgr::GetSingleBaseData(seat.Owner().Id());
    if (!row) return;
    // If the needed object is already on the map, the view goes to it. If not, the window for this
    // seat opens.
    if (const MapObject* secondary = MapMgr::GetMapObjectEntityByIDForUnlock(row->needItem)) {
        island::LookAt(secondary->Object().Position());
    } else {
        OverChat::ShowOverChat("MiracleRuinUI", row->id);
    }
    TDGAModel::UserRightEvent(SelfEvent::MS_FirstBaseSeatUI, "点击建筑基座（ID）的人数", row->id);
    island::CompleteGuide(MSMiracleSeatGuide);
    seat.SetMSWorkerGuideArrow(nullptr);
    seat.SetMSSeatGuideArrow(nullptr);
}

void TapClickable(IslandPiece& piece) {
    SoundMgr::PlayClickItem();
    MapObject& object = piece.Owner();
    if (!TableDataMgr::GetSingleTapEventData(object.Id()))
        return Debug::LogFormat("点击事件物品id:{0} 点击事件表中不存在", object.Id());
    // A result below 1 ends the tap before any output is given or the click event is raised.
    if (object.ClickOutPutCurrentMount() < 1) return;
    piece.ClickOutPutData_MS();
    object.Event_ValidClick(object);
}

void HireWorker(IslandPiece& worker) {
    MSModel::AddOneFox(BuyFoxType::Merge);
    MSModel::MSClickWorkProductServer(worker.Owner());
    // Without the island screen only the animation is skipped; the worker is still hired and
    // removed.
    if (MSUICtrl* screen = island::Screen()) screen->PlayFlyInAnimationFromMap_Worker(worker.Owner(), 1);
    MapMgr::RemoveMapObjectEntity(worker.Owner());
    worker.SetMSWorkerGuideArrow(nullptr);
}

void TapOther(IslandPiece& piece, const FoxData* fox) {
    MapObject& object = piece.Owner();
    // The first match wins, so the order matters. `canClick` is tested before loot balls and
    // workers, and an object of either kind with that flag set is therefore handled by
    // `TapClickable`.
    if (piece.IsTreasureChest()) {
        OverChat::ShowOverChat("OpenTreasureChestUI", Ref(&object));
    } else if (piece.IsMiracle()) {
        TapMiracle(piece, fox);
    } else if (piece.IsMiracleRuin()) {
        TapSeat(piece);
    } else if (piece.IsSecondMiracle()) {
        MSModel::ClickSecondaryMiracle(object);
    } else if (piece.IsMSSpecialBall()) {
        SoundMgr::PlayClickBubble();
        MSModel::OnMSSpecialBallClick(object);
    } else if (object.BasicData()->canClick) {
        TapClickable(piece);
    } else if (piece.IsMSBall()) {
        MSModel::OpenLootBall(object);
    } else if (piece.IsMSWorker()) {
        HireWorker(piece);
    }
}

}  // namespace

void IslandPiece::ClickInPeriodTimeLiftUpMS() {
    MapObject& self = Owner();
    // Returns before `ClosePopups`, so a tap on an object that is merging or cannot be selected
    // leaves open popups alone.
    if (self.CurrentMergeState() == MergeState::MergeAnimation || !self.IsCanBeSelected()) return;
    ClosePopups();
    IntroduceIslander();

    const FoxData* fox = MSModel::FoxIsWorking(self);
    // While a fox collects here, the tap does nothing more, not even empty a filled store.
    if ((IsRuinedFactory() || IsMiracle()) && fox && fox->foxActionType == FoxActionType::Collect) return;
    // Special balls are left out because their store holds what is on offer. They go on to
    // `TapOther`, which opens them with their own sound.
    if (HasStore() && !IsMSSpecialBall()) {
        SoundMgr::PlayClickBubble();
        return FreeStock();
    }
    SoundMgr::PlayClickItem();
    TapBasics(*this);
    // `TapBasics` has dealt with these two completely, and guide workers are already off the map.
    // Plants and islanders carry on through the checks below.
    if (IsMSmaterials() || IsMSGuidWorker()) return;
    // Placed after the store check, so waiting items can be taken even before the worker guide is
    // complete.
    if (NeedsFox(*this) && !GuideProgress::IsTutorialComplete(MSWorkerGuide)) return ShowToast(kFoxesAreAway);

    if (IsRuin()) return TapRuin(*this, fox);
    // Comes before `TapFactory` and `TapOther`, so both see factories and miracles only once they
    // are built.
    if ((IsBuilding() || IsRuinedFactory() || IsMiracle()) && !IsBuilt()) return TapUnbuilt(*this, fox);
    if (IsRuinedFactory()) return TapFactory(*this, fox);
    TapOther(*this, fox);
}

void IslandPiece::ClickOutPutData_MS() {
    constexpr int kGivesCurrency = 2;
    MapObject& self = Owner();
    const auto row = TableDataMgr::GetSingleTapEventData(self.Id());
    // Only rows that give currency pass. The check for an empty list protects the read of its
    // first entry below.
    if (!row || row->outputType != kGivesCurrency || row->outputCount.empty()) return;
    island::Gain(self, static_cast<int>(DMDataID::Lingshi), row->outputCount[0]);
    MapMgr::RemoveMapObjectEntity(self);
    MSModel::MS_SendcollectLingShi_Server(self);
}
