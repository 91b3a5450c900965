/*
 * Leads a new player through the island: merging the islander, the first crop, orders, workers,
 * ruins, chests and the secondary miracle. On arrival, CheckMSEntranceGuideTutorialIndex runs a
 * list of checks; after that, the listeners call the checks that an event concerns. The checks
 * decide from the finished guides and the objects on the board what to show, so they can be
 * repeated after a login or a change on the board. Finishing one guide often calls the check for
 * the next, as from crops to orders and from orders to workers. Single targets share the arrow
 * MSGuideArrow, while materials, chests and first ruins get arrows from a pool.
 */
#include "features/tutorial/triggers/island_guides.h"

#include <algorithm>

#include "account/analytics/tdga_model.h"
#include "core/app/is_in.h"
#include "engine/base/listener.h"
#include "features/island/areas/ms_map_unlock_slider.h"
#include "features/island/guide/ms_guide_ui.h"
#include "features/island/island_events.h"
#include "features/island/island_tools.h"
#include "features/island/ms_glory_model.h"
#include "features/island/ms_model.h"
#include "features/island/ms_npc_model.h"
#include "features/island/pieces/island_piece.h"
#include "features/tutorial/tutorial_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/touch/drag_object_mgr.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "protocol/messages.h"
#include "storage/player_profile.h"
#include "ui/pools/pool_mgr.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;
using Arrows = PoolMgr_MSGuideArrowTip;

// Shows the lower corner of cell (5,6) in the middle of the screen.
constinit const Vec3 IslandGuides::MS_Npc_Camera_Postion{-MapMgr::MAP_GRID_WIDTH / 2, 11 * MapMgr::MAP_GRID_HEIGHT / 2,
                                                         -10};

namespace {

constexpr int kIsland = 1, kIslanderType = 927, kSecondaryMiracle = 93307;
constexpr int kFirstArea = 100, kSecondArea = 101, kThirdArea = 102;
constexpr Point kMergeCells[] = {{6, 5}, {5, 6}, {5, 7}};

bool IsWaiting(TutorialSection section) {
    return GuideProgress::IsTutorialLockAndNotComplete(section);
}
MapObject* OnBoard(int id) {
    return MapMgr::GetMapObjectEntityByIDForUnlock(id);
}
// Returns 0 if there is no data for the islander. The callers then treat the islander like one
// that has not levelled up, so MSNpcFinishOrder leads back to the orders.
int IslanderLevel() {
    const auto islander = MSNpcModel::GetPlayerData(kIslanderType);
    return islander ? islander->level : 0;
}
SceneObject& TipMountOf(MapObject& object) {
    return object.tipMountPosition ? *object.tipMountPosition : object.Object();
}

// Accepts null and then does nothing, so callers can pass the result of a search on the board
// directly.
void PointAtIslander(MapObject* islander) {
    if (!islander) return;
    IslandPiece::Of(*islander).InitMSPlayer(false);
    IslandGuides::MSGuideArrow().PointAt(islander->Object(), {1.34f, 2.36f});
    IslandGuides::MSGuideArrow().Object().SetLocalAngles({0, 0, -40});
}

/// Points at the button that unlocks an area. Returns false if the area is already open.
bool LeadToArea(int areaId) {
    auto& areas = MapMgr::msmapUnlockCacheDict();
    if (!areas.contains(areaId)) return false;
    // An entry without a slider still means that the area is closed. The result is then true
    // although nothing is pointed at, and the callers do not complete their guide.
    if (const auto slider = areas.at(areaId).slider) {
        island::LookAt(slider->Object().Position());
        IslandGuides::MSGuideArrow().PointAt(slider->Object(), {0, 345});
        IslandGuides::MSGuideArrow().Object().SetLocalScale({100, 100, 100});
    }
    return true;
}

bool WaitsForFoxes() {
    return IsWaiting(MSWorkerGuide) && IsDone(MSNpcOrderGuide);
}
bool WaitsForFirstRuins() {
    return IsDone(MSWorkerGuide) && !IsDone(MSCollectTipGuide);
}
MapMgr::Objects FirstRuins() {
    MapMgr::Objects ruins{OnBoard(IslandGuides::MS_WorkerCollect_ID1), OnBoard(IslandGuides::MS_WorkerCollect_ID2)};
    // Missing ruins are removed, so an empty list means that both are gone. CheckMSCollectTipGuide
    // uses this to end its guide.
    std::erase(ruins, nullptr);
    return ruins;
}

/// Updates the arrows over harvested materials, over the objects that bring foxes, and over the first ruins. All of
/// them are created again, because `RecycleAllCropOutputTip` removes all of them.
void LayOutMarkers() {
    Arrows::RecycleAllCropOutputTip();
    // The height is a function rather than a number because the ruins need two values: 4 over a
    // ruin with a store and 2.42 over one without.
    const auto mark = [](const MapMgr::Objects& objects, auto height) {
        for (const auto& object : objects) Arrows::GetCropOutputTip()->PointAt(object->Object(), {0, height(*object)});
    };
    mark(MapMgr::GetMsMapObjectEntityListType(MapObjectData::kMaterial), [](const MapObject&) { return 2.0f; });
    const auto* notes = MapMgr::GetMapObjectEntityListByID(IslandGuides::MS_Worker_ID);
    if (notes && WaitsForFoxes()) mark(*notes, [](const MapObject&) { return 2.64f; });
    if (WaitsForFirstRuins())
        mark(FirstRuins(), [](const MapObject& ruin) { return IslandPiece::Of(ruin).HasStore() ? 4 : 2.42f; });
}

/// Puts the three objects of the merge lesson back on their cells. Returns false if one is missing.
bool LayOutMerge() {
    constexpr int kId = IslandGuides::MS_MERGE_NPC_ID;
    // An object that already stands on one of the merge cells is not a stray. Filling one cell
    // therefore never empties another.
    const auto isStray = [](const MapObject* object) {
        return object->IsUnLocked() && std::ranges::count(kMergeCells, object->StaticPos()) == 0;
    };
    // With objects on (6,5), (5,6) and (2,2), the first two cells are passed over and the object
    // from (2,2) goes to (5,7). With only two objects, no stray is left for the last cell and the
    // result is false; objects moved before that stay where they were put.
    for (const Point point : kMergeCells) {
        MapGrid* cell = MapMgr::GetMapGridData(point);
        if (!cell) return false;
        if (cell->Entity() && cell->Entity()->Id() == kId) continue;
        const auto* all = MapMgr::GetMapObjectEntityListByID(kId);
        if (!all) return false;
        const auto stray = std::ranges::find_if(*all, isStray);
        if (stray == all->end()) return false;
        MapObject& object = **stray;
        // All three objects must still exist after this, because merging them is the player's part
        // of the lesson.
        object.MoveEnd_NoMergeForGuid(*cell);
    }
    return true;
}

void LeadToIslander(MapObject& islander) {
    // The step is not set again if it is already shown. The camera and the arrow are renewed in
    // either case, since the player may have just come back to the island.
    if (!GuideProgress::IsRunningAt(MSMergeNpcGuide, GuideStep::TapIslander))
        GuideProgress::SetStep(MSMergeNpcGuide, GuideStep::TapIslander);
    island::LookAt(islander.Object().Position());
    IslandGuides::MSGuideArrow().Init(TipMountOf(islander));
}

/// Unlocks the guide about orders, because it is locked after each login, and shows it at `step`.
void GoOnWithOrders(int step) {
    GuideProgress::UnLockTutorial(MSNpcOrderGuide);
    GuideProgress::SetStep(MSNpcOrderGuide, step);
}

/// Until the first crop has been tapped, moves the camera to it or to what it is merged from. Where the view begins,
/// one of these objects may be off screen, and then the hand that shows the merge is hidden.
void LookAtFirstCrop() {
    if (!IsDone(MSMergeNpcGuide) || !IsWaiting(MSCropGuide)) return;
    // The order is the preference. If there is no crop but both 95302 and 95301 are on the board,
    // the camera goes to 95302.
    for (const int id : {IslandGuides::MS_CROP_ID, 95303, 95302, 95301}) {
        if (const MapObject* part = OnBoard(id)) return island::LookAt(part->Object().Position());
    }
}

void CheckMergeNpcGuide() {
    // An index above 100 means that the first area is already open. The guide leads up to opening
    // it, so nothing is left to show.
    if (IslandGuides::GetMSMapUnlockSliderMinIndex() > kFirstArea) return Complete(MSMergeNpcGuide);
    if (IsDone(MSMergeNpcGuide)) return;
    // Read before the guide is unlocked, so that it tells how far the player was on arrival.
    const bool waitsForTap = GuideProgress::IsRunningAt(MSMergeNpcGuide, GuideStep::TapIslander);
    GuideProgress::UnLockTutorial(MSMergeNpcGuide);
    // While the objects to merge are still there, the guide begins with the dialogue. The merge
    // itself is set up later by BeginMergeLesson, when the greeting has been read. Without such
    // objects, or if the tap was already due, the guide goes on at the islander.
    if (!waitsForTap && OnBoard(IslandGuides::MS_MERGE_NPC_ID)) {
        UIMgr::ShowUI("MSGuideUI", MSGuideEnum::NpcDialogue);
        return;
    }
    if (MapObject* islander = OnBoard(IslandGuides::MS_MERGE_TagertNPC_ID)) LeadToIslander(*islander);
}

void ContinueFirstGuide() {
    using Profile = PlayerProfile;
    if (GuideProgress::GetSectionIndex(MSMergeNpcGuide) != GuideStep::FirstIslandArea) return;
    // The load and save functions let IsFirstTime keep a mark in the player's profile, so that the
    // event is reported once and not on each pass.
    if (island::IsFirstTime(Profile::LoadMS_OpenFirstLandSuccess, Profile::SaveMS_OpenFirstLandSuccess))
        TDGAModel::UserDefineEvent(SelfEvent::MS_OpenFirstLandSuccess, "");
    UIMgr::ShowUI("MSGuideUI", MSGuideEnum::NpcDialogue);
    if (island::IsFirstTime(Profile::LoadMS_OpenLandIntroductionPopUp, Profile::SaveMS_OpenLandIntroductionPopUp))
        TDGAModel::UserDefineEvent(SelfEvent::MS_OpenLandIntroductionPopUp, "");
    GuideProgress::NextStep(MSMergeNpcGuide, GuideStep::FirstIslandArea);
}

void HearOfOpenedArea(int next) {
    // The event passes the number after the opened area. For example, 102 means that area 101 was
    // opened, which continues with the workers.
    const int opened = next - 1;
    if (opened == kFirstArea) {
        ContinueFirstGuide();
    } else if (opened == kSecondArea) {
        IslandGuides::CheckMSWorkerGuide();
    } else {
        IslandGuides::CheckMSCropOutputGuide();
    }
    if (opened == kThirdArea) IslandGuides::ShowMSRuinArrow();
    IslandGuides::CheckSecondaryMiracleGuide();
}

void HearOfPlacedObject(MapObject& object) {
    if (object.BasicData()->greenHillType == MapObjectData::kPlant) IslandGuides::CheckMSCropGuide();
}

void HearOfPutOut(const MapObject& source) {
    const IslandPiece& piece = IslandPiece::Of(source);
    // A plant that has nothing left in store completes the crop guide here, before the markers are
    // laid out for what it has put on the board.
    if (piece.IsPlant() && !piece.HasStore()) IslandGuides::ClickMSCropMapObject();
    if (piece.IsPlant() || piece.IsTreasureChest()) IslandGuides::CheckMSCropOutputGuide();
}

// The two handlers of storeEmptied are listed in the order of their dependency: the second needs
// MSCollectTipGuide to be done, and the first may complete it.
const Listener islandListeners[] = {
    {MapMgr::Event_MapObjectPlaced, &HearOfPlacedObject},
    {MapMgr::Event_UnLockHighAreaOver, &HearOfOpenedArea},
    {IslandEvents::greetingRead, &IslandGuides::BeginMergeLesson},
    {IslandEvents::putOut, &HearOfPutOut},
    {IslandEvents::materialsCollected, &IslandGuides::ClickMSCropOutputMapObject},
    {IslandEvents::foxesHired, &IslandGuides::ClickMSWorkerMapObject},
    {IslandEvents::ruinSearched, &IslandGuides::CheckMSCollectTipGuide},
    {IslandEvents::storeEmptied, &IslandGuides::CheckMSCollectTipGuide, &IslandGuides::CheckMSCollectTipFinishGuide},
};

}  // namespace

void IslandGuides::RecycleBoardArrows() {
    SetMSGuideArrow(nullptr);
    Arrows::RecycleAllCropOutputTip();
    Arrows::RecycleAllTreasureTip();
}

// --- arriving

void IslandGuides::CheckMSEntranceGuideTutorialIndex() {
    if (IsIn(GameState::MainSceneMode) && IsRunning(MSEntranceGuide) &&
        GuideProgress::GetSectionIndex(MSEntranceGuide) <= GuideStep::IslandNews) {
        TDGAModel::UserDefineEvent(SelfEvent::MS_EntranceTransformOpening, "弹出青丘开场UI");
        UIMgr::ShowUI("MSGuideUI", MSGuideEnum::EntranceGuide);
    }
    if (!IsIn(GameState::MountainsSeas)) return;
    if (!IsDone(MSEntranceGuide)) {  // not `IsRunning`, because the player may arrive before this guide starts
        GuideProgress::HideCurrentStep(MSEntranceGuide);
        Complete(MSEntranceGuide);
    }
    // The order follows the dependencies. CheckMergeNpcGuide may complete the guide that both crop
    // checks ask about. CheckMSNpcOrderGuide can go on to CheckMSWorkerGuide, whose completion the
    // checks for ruins and the secondary miracle need. Some checks also use the same arrow, so a
    // later one that points at something takes it over.
    for (const auto check :
         {CheckMergeNpcGuide, LookAtFirstCrop, CheckMSCropGuide, CheckMSCropOutputGuide, CheckMSNpcOrderGuide,
          CheckMSCollectTipGuide, CheckMSCollectTipFinishGuide, CheckOpenTreasureChestGuide, CheckGetWorkerGuide,
          CheckSecondaryMiracleGuide, MSCollectTipFinishOrder, ShowMSRuinArrow}) {
        check();
    }
}

void IslandGuides::BeginMergeLesson() {
    // An object that is being dragged must be back on its cell before LayOutMerge looks at the
    // positions.
    DragObjectMgr::Instance()->PutBack();
    // There are three ways on: show the merge if its objects can be laid out, point at the
    // islander if the merge has already happened, or skip the guide. Without the last one, the
    // player would be held in a lesson that cannot be finished.
    if (LayOutMerge()) {
        TutorialModel::TurnGuideLine(MSMergeNpcGuide, {0, 0, -183.04f});
        island::LookAt(MS_Npc_Camera_Postion);
    } else if (MapObject* islander = OnBoard(MS_MERGE_TagertNPC_ID)) {
        LeadToIslander(*islander);
    } else {
        GuideProgress::SkipChooseTutorial(MSMergeNpcGuide);
    }
}

// Only hides the hand that shows the merge. The guide stays unfinished, because the islander must
// still be tapped and the first area opened.
void IslandGuides::MSCheckMergeItem(int id) {
    if (IsIn(GameState::MountainsSeas) && id == MS_MERGE_TagertNPC_ID && IsRunning(MSMergeNpcGuide))
        GuideProgress::HideCurrentStep(MSMergeNpcGuide);
}

// --- crops

void IslandGuides::CheckMSCropGuide() {
    if (!IsIn(GameState::MountainsSeas) || !IsWaiting(MSCropGuide)) return;
    // Once the crop exists, an arrow over it replaces the hand that shows the merge. Until then,
    // the merge is shown only if the islander's guide is done, so that two merge lessons do not
    // overlap.
    if (MapObject* crop = OnBoard(MS_CROP_ID)) {
        GuideProgress::HideCurrentStep(MSCropGuide);
        MSGuideArrow().PointAt(crop->Object(), {0, 4.25f});
    } else if (IsDone(MSMergeNpcGuide)) {
        GuideProgress::ShowCurrentStep(MSCropGuide);  // shows the merge that produces the crop
    }
}

void IslandGuides::ClickMSCropMapObject() {
    if (!IsIn(GameState::MountainsSeas) || IsDone(MSCropGuide)) return;
    Complete(MSCropGuide);
    SetMSGuideArrow(nullptr);
}

void IslandGuides::CheckMSCropOutputGuide() {
    if (IsIn(GameState::MountainsSeas)) LayOutMarkers();
}

void IslandGuides::ClickMSCropOutputMapObject() {
    if (IsIn(GameState::MountainsSeas) && !IsDone(MSCollectCropGuide)) {
        // Must come before the check for orders, which does not begin its guide until
        // MSCollectCropGuide is done.
        Complete(MSCollectCropGuide);
        CheckMSNpcOrderGuide();
    }
    // Runs on each collection, not just the first, because the collected materials are gone and
    // their arrows must go too.
    CheckMSCropOutputGuide();
}

// --- orders

void IslandGuides::CheckMSNpcOrderGuide() {
    if (!IsIn(GameState::MountainsSeas)) return;
    // If the guide is done or not yet due, MSNpcFinishOrder changes nothing itself and only passes
    // on to CheckMSWorkerGuide.
    if (IsDone(MSNpcOrderGuide) || !IsDone(MSCollectCropGuide)) return MSNpcFinishOrder();
    // Above level 1 the orders have been learned, and only opening area 101 remains. At level 2
    // with that area closed, the guide points at its button; if the area is open, the guide is
    // complete and the workers are next.
    if (IslanderLevel() > 1) {
        if (LeadToArea(kSecondArea)) return GoOnWithOrders(GuideStep::SecondIslandArea);
        Complete(MSNpcOrderGuide);
        return CheckMSWorkerGuide();
    }
    // The player has opened the orders before, but the islander is still below level 2.
    // MSNpcFinishOrder then goes back to OpenOrders and points at the islander again.
    if (GuideProgress::GetSectionIndex(MSNpcOrderGuide) >= GuideStep::FillOrder) return MSNpcFinishOrder();
    GuideProgress::UnLockTutorial(MSNpcOrderGuide);
    MapObject* islander = OnBoard(MS_MERGE_TagertNPC_ID);
    if (islander) island::LookAt(islander->Object().Position());
    PointAtIslander(islander);
}

void IslandGuides::MSNpcFinishOrder() {
    if (!IsIn(GameState::MountainsSeas)) return;
    if (IsDone(MSCollectCropGuide) && !IsDone(MSNpcOrderGuide) &&
        GuideProgress::GetSectionIndex(MSNpcOrderGuide) >= GuideStep::FillOrder) {
        if (IslanderLevel() < 2) {
            GoOnWithOrders(GuideStep::OpenOrders);
            return PointAtIslander(OnBoard(MS_MERGE_TagertNPC_ID));
        }
        GoOnWithOrders(GuideStep::SecondIslandArea);
        // If the area is already open, there is no button to point at, so the guide is completed
        // at once.
        if (LeadToArea(kSecondArea)) return;
        Complete(MSNpcOrderGuide);
    }
    // Also reached if the orders need nothing. It must follow the completion above, because the
    // worker guide waits for MSNpcOrderGuide to be done.
    CheckMSWorkerGuide();
}

void IslandGuides::MSNpcOrderUIShow() {
    if (!IsIn(GameState::MountainsSeas) || !IsDone(MSCollectCropGuide) ||
        !GuideProgress::IsRunningAt(MSNpcOrderGuide, GuideStep::OpenOrders))
        return;
    GuideProgress::NextStep(MSNpcOrderGuide, GuideStep::OpenOrders);
    SetMSGuideArrow(nullptr);
}

void IslandGuides::OnUIMSNpcOrderGuideHide(const UIBase& hidden) {
    // The level-up window is the signal because both methods called below decide by the islander's
    // level. Waiting until it is hidden also keeps it from covering what they point at.
    if (!IsIn(GameState::MountainsSeas) || hidden.Name() != "RoleLevelUpUI") return;
    constexpr int kOpen = 1;
    const auto* status = MSModel::GetIslandStatus(kIsland);
    if (!status || static_cast<int>(status->status()) != kOpen) return;
    if (IsRunning(MSNpcOrderGuide)) {
        MSNpcFinishOrder();
    } else if (IsDone(MSCollectTipFinishGuide)) {
        MSCollectTipFinishOrder();
    }
}

// --- workers

void IslandGuides::CheckMSWorkerGuide() {
    if (!IsIn(GameState::MountainsSeas) || !WaitsForFoxes()) return;
    // Without these objects there is nothing to tap, so the guide counts as done. This comes
    // before LayOutMarkers, which then marks the first ruins instead.
    if (!MapMgr::GetMapObjectEntityListByID(MS_Worker_ID)) Complete(MSWorkerGuide);
    LayOutMarkers();
}

void IslandGuides::ClickMSWorkerMapObject(MapObject&) {
    if (!IsIn(GameState::MountainsSeas) || IsDone(MSWorkerGuide)) return;
    TDGAModel::UserDefineEvent(SelfEvent::MS_ClickWorker, "点击NPC");
    // Completed before CheckSecondaryMiracleGuide is called below, because that check returns
    // while MSWorkerGuide is not done.
    Complete(MSWorkerGuide);
    UIMgr::ShowUI("MSGuideUI", MSGuideEnum::WorkerIntroduceGuide);
    Arrows::RecycleAllCropOutputTip();
    SetMSGuideArrow(nullptr);
    // These features need foxes, which are available only now.
    CheckSecondaryMiracleGuide();
    for (MapObject* seat : MapMgr::GetMsMapObjectEntityListType(MapObjectData::kSeat))
        IslandPiece::Of(*seat).SeatInit();
}

void IslandGuides::CheckGetWorkerGuide() {
    if (!IsIn(GameState::MountainsSeas) || !IsRunning(MSGetWorkerGuide)) return;
    if (MapObject* worker = OnBoard(MS_ExtraWorker_ID)) IslandPiece::Of(*worker).WorkerTimeInit();
}

void IslandGuides::CheckMSCollectTipGuide() {
    if (!IsIn(GameState::MountainsSeas) || !WaitsForFirstRuins()) return;
    // The guide lasts until both ruins are gone. If one is left, LayOutMarkers still puts an arrow
    // over it; if none is, it only clears the old ones.
    if (FirstRuins().empty()) Complete(MSCollectTipGuide);
    LayOutMarkers();
    ShowMSRuinArrow();
}

void IslandGuides::CheckMSCollectTipFinishGuide() {
    // Nothing is completed here. The guide ends in MSCollectTipFinishOrder, when the islander has
    // reached level 3.
    if (!IsIn(GameState::MountainsSeas) || IsDone(MSCollectTipFinishGuide) || !IsDone(MSCollectTipGuide)) return;
    MapObject* islander = MapMgr::GetMapObjectEntityByType(kIslanderType);
    if (islander) island::LookAt(islander->Object().Position() + Vec3{0, 2, 0});
    PointAtIslander(islander);
}

void IslandGuides::MSCollectTipFinishOrder() {
    if (!IsDone(MSCollectTipFinishGuide) && IsDone(MSCollectTipGuide) && IslanderLevel() == 3)
        Complete(MSCollectTipFinishGuide);
    // A separate condition, so that a guide completed just above leads on to the third area in the
    // same call. At level 3 with area 102 as the lowest closed one, the arrow goes to its button;
    // while area 101 is still closed, nothing happens.
    if (IsDone(MSCollectTipFinishGuide) && IslanderLevel() > 2 && GetMSMapUnlockSliderMinIndex() == kThirdArea)
        LeadToArea(kThirdArea);
}

// --- chests, miracles and ruins

void IslandGuides::CheckOpenTreasureChestGuide() {
    constexpr int kLastGuidedGlory = 4;
    if (IsDone(MSOpenTreasureChestGuide)) return;
    Arrows::RecycleAllTreasureTip();
    // Chests are still marked at glory level 4, and the guide ends at 5. The arrows were recycled
    // before this line, so none are left over when it returns.
    if (MSGloryModel::GloryLevel() > kLastGuidedGlory) return Complete(MSOpenTreasureChestGuide);
    for (const auto& chest : MapMgr::GetMsMapObjectEntityListType(MapObjectData::kTreasureChest))
        Arrows::GetTreasureTip()->PointAt(chest->Object(), {0, 2});
}

void IslandGuides::CheckSecondaryMiracleGuide() {
    if (!IsIn(GameState::MountainsSeas) || IsDone(MSSecondaryMiracleGuide) || !IsDone(MSWorkerGuide)) return;
    const auto [seat, miracle] = MSModel::GetTagertSeatAndMiracle(kSecondaryMiracle);
    const auto* parts = MapMgr::GetMapObjectEntityListByID(kSecondaryMiracle);
    // The parts are marked only while the seat or the miracle they belong to is on the board.
    if (!parts || (!OnBoard(seat) && !OnBoard(miracle))) return;
    for (const auto& part : *parts) {
        // Each part supplies its own arrow, so several can be marked at once without taking
        // MSGuideArrow from another guide. Locked parts get none.
        if (part->IsUnLocked()) IslandPiece::Of(*part).MSWorkerGuideArrow().PointAt(TipMountOf(*part), {0, 0.64f});
    }
}

void IslandGuides::ShowMSRuinArrow() {
    if (!PointsAtRuins()) return;
    for (const auto& ruin : MapMgr::GetMsMapObjectEntityListType(MapObjectData::kRuin))
        IslandPiece::Of(*ruin).RuinGuideArrow().PointAt(ruin->Object(), {0, 2});
}
