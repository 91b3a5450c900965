// The part of `IslandPiece` for miracles, their seats and the secondary miracles.

#include "account/analytics/tdga_model.h"
#include "config/rows/island_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "engine/draw/sprite.h"
#include "features/island/island_tools.h"
#include "features/island/miracles/miracle_collect_icon_item.h"
#include "features/island/miracles/ms_miracle_skeleton.h"
#include "features/island/miracles/seat_sprite_item.h"
#include "features/island/ms_model.h"
#include "features/island/pieces/island_piece.h"
#include "guides/guide_progress.h"
#include "guides/tutorial_section.h"
#include "map/board/map_mgr.h"
#include "map/touch/ms_guide_arrow_tip.h"
#include "ui/animations/anim_mgr.h"

using enum TutorialSection;

namespace {
// An offset of two units upward. The camera looks at the point above the object, not at its base.
constexpr Vec3 kAbove{0, 2, 0};

/// Points the guide's arrow at the miracle. Returns false if the guide is complete.
bool PointAtMiracle(MapObject& miracle) {
    if (GuideProgress::IsTutorialComplete(MSMiracleGuide)) return false;
    IslandPiece::Of(miracle).MSWorkerGuideArrow().PointAt(*miracle.tipMountPosition, {0, 1});
    return true;
}

// Adding and removing the pulse handler both walk this one list, so an event added here is covered
// on both sides.
std::array<Event<void()>*, 3> EventsOfSecondaries() {
    return {&MapMgr::Event_MapInitialzeLoadFinish, &MSModel::Event_SeatToMiracle, &MSModel::Event_FoxBuildMiracleOver};
}

// Resets the scale to 1 after ending the tweens, so that the next pulse starts from the normal
// size. An object without a node is left alone.
void StopPulse(MapObject& secondary) {
    if (!secondary.entityNode) return;
    KillTweens(*secondary.entityNode);
    secondary.entityNode->SetLocalScale({1, 1, 1});
}

// A secondary miracle is wanted if its target seat is found on the map, or else if its target
// miracle exists and is hungry. The miracle is looked up only when no seat is found.
bool IsWanted(const MapObject& secondary) {
    const auto [seatId, miracleId] = MSModel::GetTagertSeatAndMiracle(secondary.Id());
    if (MapMgr::GetMapObjectEntityByIDForUnlock(seatId)) return true;
    const MapObject* miracle = MSModel::GetTagertMiracle(miracleId);
    return miracle && MSModel::IsHungry(*miracle);
}
}  // namespace

// --- the wait for the next harvest

void IslandPiece::MiracleTimeInit() {
    if (IsIn(GameState::PlunderMode) || HasStore()) return;
    MapObject& self = Owner();
    state.miracleTimeFormData.Clear();
    if (!IsBuilt()) return SetMiracleCollectItem(nullptr);
    // No end time is known here, so the wait counts as over: the icon appears at once and no timer
    // starts.
    MiracleTimeFinish({});
    // The camera moves only if the arrow was shown, that is, while the miracle guide is
    // incomplete.
    if (PointAtMiracle(self)) island::LookAt(self.Object().Position() + kAbove);
}

void IslandPiece::MiracleTimeInitForServer(std::int64_t overTimeStamp) {
    if (IsIn(GameState::PlunderMode)) return;
    // Cleared before the store is tested, unlike in `MiracleTimeInit`, so a miracle with products
    // in store keeps no old end time.
    state.miracleTimeFormData.Clear();
    if (HasStore()) return;
    if (!IsBuilt()) return SetMiracleCollectItem(nullptr);
    state.miracleTimeFormData.overTimeStamp = overTimeStamp;
    // An end time that has already passed shows the icon immediately. Otherwise the timer calls
    // the same function later.
    if (state.miracleTimeFormData.TimeArrive()) {
        MiracleTimeFinish({});
    } else {
        StartMiracleTurnOnTheTimer();
    }
    PointAtMiracle(Owner());
}

// Expects the end time or duration to be in the form data already. `MiracleTimeInitForServer` and
// `OnMiracleEmptied` store it just before they call this.
void IslandPiece::StartMiracleTurnOnTheTimer() {
    SetMiracleCollectItem(nullptr);
    LoopFigure(false);
    state.miracleTimeFormData.StartTiming({this, &IslandPiece::MiracleTimeFinish});
}

// The parameter is unused. It only gives the function the signature of a timer callback, and
// direct calls pass an empty value.
void IslandPiece::MiracleTimeFinish(const std::any&) {
    MiracleCollectItem().Init(Owner());
    LoopFigure(true);
}

void IslandPiece::OnMiracleEmptied() {
    MSModel::MS_ReleaseStockSetPlantData_Server(Owner());
    // Must come before the timer starts, because the timer reads this duration. Without upgrade
    // data the wait is 0 seconds.
    SetMiracleRemainTime(state.mSUpgradeData ? static_cast<float>(state.mSUpgradeData->cooldown) : 0);
    StartMiracleTurnOnTheTimer();
}

void IslandPiece::SetMiracleRemainTime(float seconds) {
    if (IsMiracle()) state.miracleTimeFormData.Init(seconds);
}
void IslandPiece::MiracleTimeClear() {
    if (IsMiracle()) state.miracleTimeFormData.StopTiming();
}
// Starts the timer again after `MiracleTimeClear`, with the time that the form data still holds.
// An unbuilt miracle, or one with products in store, has nothing to wait for.
void IslandPiece::RestoreMiracleTimeTimeOut() {
    if (IsMiracle() && IsBuilt() && !HasStore()) StartMiracleTurnOnTheTimer();
}

// --- feeding

void IslandPiece::PlayFeedHint() {
    MSMiracleSkeleton().PlayTouWeiAnimation();
}

void IslandPiece::FeedMoveCallbackHandler(MapObject& item, MapObject* miracle) {
    // the miracle may no longer be hungry when the food arrives
    const bool isWelcome = miracle && MSModel::IsHungry(*miracle);
    if (!isWelcome) return MapMgr::SetMapObjectToNormolPostion(item, item.StaticPos());
    TDGAModel::UserRightEvent(SelfEvent::MS_FeedMiracle, "投喂方式统计", Format("id:{0} 拖动", miracle->Id()));
    MapMgr::RemoveMapObjectEntity(item);
    MSModel::AddUpgradeExp(*miracle, item);
}

// --- seats

void IslandPiece::SeatInit() {
    SetUpSeat(false);
}

void IslandPiece::SeatInit(int count) {
    // Keeps the count between 0 and `kSeatPlaces - 1`: -1 becomes 0, and `kSeatPlaces` becomes one
    // less.
    state.seatAddCount = std::clamp(count, 0, MSModel::kSeatPlaces - 1);
    SetUpSeat(true);
}

// The arrow shows only between two guides, after `MSWorkerGuide` is complete and before
// `MSMiracleSeatGuide` is. The camera follows it only when the caller passed a seat count.
void IslandPiece::SetUpSeat(bool movesCamera) {
    MapObject& self = Owner();
    state.seatData = TableDataMgr::GetSingleBaseData(self.Id());
    RefreshSeat();
    // Do not show the arrow before the player has foxes, because only they can build here.
    if (!GuideProgress::IsTutorialComplete(MSWorkerGuide) || GuideProgress::IsTutorialComplete(MSMiracleSeatGuide)) {
        SetMSSeatGuideArrow(nullptr);
    } else {
        MSSeatGuideArrow().Init(*self.tipMountPosition);
        if (movesCamera) island::LookAt(self.Object().Position() + kAbove);
    }
    SetSeatMapObjectAlpa();
}

void IslandPiece::SetSeatMapObjectAlpa() {
    if (!IsMiracleRuin() || !seatSpriteItem) return;
    const bool isOpen = Owner().IsUnLocked();
    island::ShiftColors(*seatSpriteItem->seatSprite, isOpen ? -60 : -90, isOpen ? 50 : 15);
}

// --- secondary miracles

void IslandPiece::AddToSeat() {
    ++state.seatAddCount;
    RefreshSeat();
}

void IslandPiece::InitSecondaryMiracle() {
    MapObject& self = Owner();
    // Removes the handlers before adding them, so that a repeated call does not leave the piece
    // listening twice.
    StopListeningAsSecondary();
    for (auto* event : EventsOfSecondaries()) event->Add(this, &IslandPiece::AnimationForSecondaryMiracle);
    if (IsBuilt() && GuideProgress::IsTutorialComplete(MSWorkerGuide) &&
        !GuideProgress::IsTutorialComplete(MSSecondaryMiracleGuide)) {
        MSWorkerGuideArrow().PointAt(*self.tipMountPosition, {0, 0.64f});
    } else {
        SetMSWorkerGuideArrow(nullptr);
    }
    AnimationForSecondaryMiracle();
}

void IslandPiece::StopListeningAsSecondary() {
    if (!IsSecondMiracle()) return;
    for (auto* event : EventsOfSecondaries()) event->Remove(this, &IslandPiece::AnimationForSecondaryMiracle);
}

// Stops the old pulse before deciding on a new one. Repeated events therefore do not stack tweens,
// and a miracle that is no longer wanted returns to its normal size.
void IslandPiece::AnimationForSecondaryMiracle() {
    MapObject& self = Owner();
    StopPulse(self);
    if (IsBuilt() && self.entityNode && self.IsUnLocked() && IsWanted(self))
        AnimMgr::PlayBreathAnimation(*self.entityNode, 1.15f, 1);
}
