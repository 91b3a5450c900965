/*
 * Turns presses and short taps on the board into selection, actions and moves. `ClickObject`
 * handles the press: it toggles the selection and records the pressed object in
 * `detectionMapObject`. `ClickObjectInPeriodTimeLiftUp` must come after it for the same object,
 * since it ignores a target that was not pressed last; it then runs the action, or first shows a
 * tip whose button runs it. A move needs a separate call of `ClickToMoveObject` with null, because
 * `ClickObject` passes on only presses that hit an object.
 */
#include "map/touch/click_object_mgr.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/global_variable.h"
#include "core/app/is_in.h"
#include "core/player/unanswered/own_deed.h"
#include "core/text/l10n_mgr.h"
#include "core/time/timer_mgr.h"
#include "engine/base/debug.h"
#include "engine/scene/frame.h"
#include "engine/scene/register.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/board_events.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/objects/map_object.h"
#include "map/objects/producers/collect_mgr.h"
#include "map/objects/widgets/drag_outline.h"
#include "map/objects/widgets/move_tip.h"
#include "map/reports/guide_log_up_load.h"
#include "map/touch/click_to_collect_tip.h"
#include "map/touch/double_click_mgr.h"
#include "map/touch/finger_mgr.h"
#include "map/touch/object_outlines.h"
#include "ui/pools/component_pool.h"

template class RegisterClass<ClickObjectMgr>;

constinit Event<void(Vec3, MapObject*)> ClickObjectMgr::Event_ClickObject,
    ClickObjectMgr::Event_ClickObjectInPeriodTimeLiftUp;
constinit Ref<ClickObjectMgr> ClickObjectMgr::instance;

using enum TutorialSection;

namespace {
constexpr int kUse = 27800007, kEnter = 32500004;

// In `MountainsSeas` the tutorial of that mode must be complete as well as `Save`.
bool HasLearntToMove() {
    return GuideProgress::IsTutorialComplete(Save) &&
           (!IsIn(GameState::MountainsSeas) || GuideProgress::IsTutorialComplete(MSMergeNpcGuide));
}

/// Returns true if a running tutorial forbids the move.
bool IsGuided(const MapObject& chosen, Point target) {
    // A missing answer counts as no objection: `showsDrag` then defaults to false and `mayDrag` to
    // true, so the move is allowed.
    return BoardEvents::showsDrag().value_or(false) || !BoardEvents::mayDrag(chosen.StaticPos(), target).value_or(true);
}

void AdvanceOutpostGuide(int step) {
    if (!GuideProgress::IsTutorialComplete(Anniversary)) GuideProgress::NextStep(Anniversary, step);
}
}  // namespace

void ClickObjectMgr::Created() {
    instance = this;
    MapMgr::Event_MapObjectRemove.Add(this, &ClickObjectMgr::Event_MapObjectRemove);
    MapMgr::Event_MapObjectOutPool.Add(this, &ClickObjectMgr::Event_MapObjectOutPool);
    MapMgr::Event_MapInitialzeLoadFinish.Add(this, &ClickObjectMgr::HideMoveTip);
}

void ClickObjectMgr::Event_MapObjectRemove(MapObject& removed) {
    // This test must come before the loop below, which clears `detectionMapObject`. Otherwise the
    // outlines and the confirm tip would stay after their object has gone.
    if (detectionMapObject == &removed) {
        ObjectOutlines::RecycleInstanceAllOutLine();
        HideConfirmClickTip();
    }
    for (Ref<MapObject>* held : {&detectionMapObject, &choiceMapObject, &choiceMoveMapObject}) {
        if (*held == &removed) *held = nullptr;
    }
    PutAwayMSGuideArrowFrom(removed);
}

// --- selection

void ClickObjectMgr::ClickObject(Vec3 position, MapObject* mapObject) {
    ObjectOutlines::RecycleInstanceAllOutLine();
    // This must be set before `ClickToMoveObject`, because `ChooseToMove` copies it. A second
    // press on the same object makes it null, and so also cancels the object chosen for a move.
    choiceMapObject = choiceMapObject == mapObject ? nullptr : mapObject;
    if (mapObject) {
        ClickToMoveObject(position, mapObject);
        // Set even when the press has just cleared the selection, so that lifting the finger still
        // runs the action. A press on nothing leaves the old value.
        detectionMapObject = mapObject;
        GuideLogUpLoad::GuideLogFinger(GuideLog_FingerType::Tap, GuideLog_TargetType::MapObject,
                                       TextOf(mapObject->Id()));
    }
    if (choiceMapObject) ObjectOutlines::OutlineWithPartners(*choiceMapObject, &DrawClickTipOutLine);
    Event_ClickObject(position, choiceMapObject.Get());
}

// The state of the object decides the colour first, and the table row only if the state gives
// none. An object that can merge but not be dragged may thus reach `OutlineObject` without a
// colour.
void ClickObjectMgr::DrawClickTipOutLine(MapObject& mapObject, bool isSelf) {
    const MapObjectData& row = *mapObject.BasicData();
    std::optional<Color> color = ObjectOutlines::ColorByState(mapObject);
    if (!color && row.canDrag) color = row.canMerge ? DragOutline::CAN_MOVE_CAN_MERGE : DragOutline::CAN_MOVE_NO_MERGE;
    if (!color && !row.canMerge) color = DragOutline::NO_MOVE_NO_MERGE;
    ObjectOutlines::OutlineObject(mapObject, color, isSelf);
}

// --- the end of a tap

static bool IsSoonAfter(double time) {
    // A time of 0 means that there has been no tap yet. With an interval of 0.3, a tap at 10.0 s
    // counts as recent until 10.3 s.
    const auto* doubleTaps = DoubleClickMgr::Instance();
    return doubleTaps && time > 0 && FrameClock::RealTime() - time <= doubleTaps->intervalTime;
}

void ClickObjectMgr::Event_MapObjectOutPool(MapObject& made) {
    if (IsSoonAfter(lastTapTime)) outOfLastTap.emplace_back(&made);
}

bool ClickObjectMgr::HasComeOutOfLastTap(Vec3 position, const MapObject& target) const {
    constexpr float kSamePlace = 0.5f;
    // All three must hold: the last tap is recent, the place is nearly the same, and the target
    // left the pool after that tap. A tap at (2.3, 1) after one at (2, 1) is 0.3 away and so
    // counts as the same place.
    return IsSoonAfter(lastTapTime) && Length((position - lastTapPlace).XY()) < kSamePlace &&
           std::ranges::count(outOfLastTap, &target, &PooledRef<MapObject>::Get) > 0;
}

void ClickObjectMgr::ClickObjectInPeriodTimeLiftUp(Vec3 position, MapObject& target) {
    if (detectionMapObject != &target || HasComeOutOfLastTap(position, target)) return;
    // The list and the time are renewed before any action runs, because `Event_MapObjectOutPool`
    // uses them to record the objects that the action makes. An ignored tap returns earlier and so
    // does not extend the period.
    outOfLastTap.clear();
    lastTapPlace = position;
    lastTapTime = FrameClock::RealTime();
    Event_ClickObjectInPeriodTimeLiftUp(position, &target);
    const auto row = TableDataMgr::GetSingleTapEventData(target.Id());
    // A tip needs both the table row and the global switch. An object without a row acts at once.
    const bool asks = row && row->showTip && GlobalVariable::isConfirmClick;

    // The mode decides what a tap does. In `MountainsSeas` the kind of the object handles it;
    // elsewhere the object itself does. The outpost in `AnniversaryScene` asks for confirmation
    // whatever `asks` says, and in the remaining modes `asks` has no effect.
    if (IsIn(GameState::MountainsSeas)) {
        if (!asks) return MSConfirmClick(target);
        AskFirst(target.TipMountPosition(), kUse, target, &ClickObjectMgr::MSConfirmClick);
    } else if (IsIn(GameState::MainSceneMode) && asks) {
        AskFirst(target.TipMountPosition(), kUse, target, &ClickObjectMgr::ConfirmClick);
    } else if (IsIn(GameState::AnniversaryScene) && target.Id() == MapObject::OBJECT_ID_OUTPOST) {
        AskFirst(target.Object().Position(), kEnter, target, &ClickObjectMgr::EnterOutpost);
        AdvanceOutpostGuide(GuideStep::TapOutpost);
    } else {
        ConfirmClick(target);
    }
}

void ClickObjectMgr::AskFirst(Vec3 position, int textId, MapObject& target,
                              void (ClickObjectMgr::*confirmed)(MapObject&)) {
    // The old tip goes first, because `confirmClickTip` can hold only one. The button of the new
    // tip calls `confirmed` on this manager with the target.
    HideConfirmClickTip();
    const Ref<ClickToCollectTip> tip = MapMgr::clickToCollectTipPool().GetInstance();
    confirmClickTip = &tip->Object();
    tip->ShowClickConfirmButton(position, L10NMgr::GetText(textId), &target, {this, confirmed});
}

void ClickObjectMgr::HideConfirmClickTip() {
    if (confirmClickTip) MapMgr::clickToCollectTipPool().RecycleInstance(confirmClickTip->Get<ClickToCollectTip>());
}

void ClickObjectMgr::ConfirmClick(MapObject& mapObject) {
    HideConfirmClickTip();
    mapObject.ClickInPeriodTimeLiftUp();
}

void ClickObjectMgr::MSConfirmClick(MapObject& mapObject) {
    // Also needed when no question was asked for this tap, since a tip from an earlier tap may
    // still be open.
    HideConfirmClickTip();
    mapObject.Kind().Tapped(mapObject);
}

void ClickObjectMgr::EnterOutpost(MapObject& mapObject) {
    mapObject.Kind().Tapped(mapObject);
    HideConfirmClickTip();
    // A press on nothing clears the selection and its outlines, and tells the listeners of
    // `Event_ClickObject`.
    ClickObject({}, nullptr);
    mapObject.SetIsSelected(false);
    AdvanceOutpostGuide(GuideStep::EnterOutpost);
}

// --- moving by two taps

MapObject* ClickObjectMgr::ChoiceMoveMapObject() const {
    return choiceMoveMapObject.Get();
}
void ClickObjectMgr::SetChoiceMoveMapObject(MapObject* mapObject) {
    choiceMoveMapObject = mapObject;
}

// Until the player has learnt to move, each call drops the chosen object. After that, a call with
// null does nothing unless an object was chosen before.
void ClickObjectMgr::ClickToMoveObject(Vec3 position, MapObject* mapObject) {
    if (!HasLearntToMove()) {
        choiceMoveMapObject = nullptr;
    } else if (mapObject) {
        ChooseToMove(position, *mapObject);
    } else if (choiceMoveMapObject) {
        MoveChosen(position);
    }
}

void ClickObjectMgr::ChooseToMove(Vec3 position, MapObject& mapObject) {
    choiceMoveMapObject = choiceMapObject;
    offsetPostion = {};
    const MapGrid* tapped = MapMgr::GetMapGridData(position);
    if (!tapped || mapObject.IsFloatingObject() || mapObject.Area().x <= 1) return;
    // A wide object can be tapped beside its anchor, so the offset is kept to hold it at the same
    // cell. With the anchor at (4, 5) and a tap at (5, 5) the offset is (-1, 0); a later tap at
    // (8, 8) then moves the anchor to (7, 8). Each part is at least -1, so -3 becomes -1. Objects
    // one cell wide keep a zero offset.
    const Point toAnchor = mapObject.StaticPos() - tapped->point;
    offsetPostion = Vec2(Point(std::max(toAnchor.x, -1), std::max(toAnchor.y, -1)));
}

void ClickObjectMgr::MoveChosen(Vec3 position) {
    MapObject& chosen = *choiceMoveMapObject;
    const MapGrid* tapped = MapMgr::GetMapGridData(position);
    const bool isReady = chosen.Object().IsActiveInTree() && chosen.IsGroundObject() && chosen.IsCanBeSelected() &&
                         chosen.CurrentMergeState() != MergeState::MergeAnimation;
    const bool isPossible = isReady && tapped && !tapped->Entity();
    // A move that the tutorial forbids keeps the chosen object, so the player can tap another
    // cell. Every other outcome drops it below.
    if (isPossible && IsGuided(chosen, tapped->point)) return;
    choiceMoveMapObject = nullptr;
    if (!isPossible || FingerMgr::Instance()->draging || !ClickCanMoveTo(position)) return;

    // The offset can lead off the board even though the tapped cell is on it, so the result is
    // checked again.
    MapGrid* target = MapMgr::GetMapGridData(tapped->point + Point(offsetPostion));
    if (!target) return Debug::LogError("寻找到的格子信息为NUll");
    StartMoveToTagert(*target, chosen, MapMgr::GetWorldPosByPoint(tapped->point));
}

// Checks only the tapped cell. `CheckCanBePlace` checks every cell that the object would cover.
bool ClickObjectMgr::ClickCanMoveTo(Vec3 position) {
    const MapGrid* cell = MapMgr::GetMapGridData(position);
    return cell && cell->IsCured();
}

bool ClickObjectMgr::CheckCanBePlace(MapGrid& target, const MapObject& mapObject) {
    MapGridList cells;
    // `IsLegalMovement` must run first, because it fills `cells`. An occupied cell is accepted if
    // the object there gives way.
    return MapMgr::IsLegalMovement(target.point, mapObject.Area(), cells) &&
           std::ranges::all_of(cells, [](const auto& cell) {
               return cell->IsCured() && (!cell->Entity() || cell->Entity()->GivesWay());
           });
}

// `target` is the cell for the anchor, while `position` only places the tip. The chosen object is
// dropped even if the move is refused.
void ClickObjectMgr::StartMoveToTagert(MapGrid& target, MapObject& mapObject, Vec3 position) {
    choiceMoveMapObject = nullptr;
    if (!mapObject.IsPurified() || !CheckCanBePlace(target, mapObject)) return;
    OwnDeed::TakeHold();
    // Collecting and building are ended while the object is still at its old place, before
    // `MoveEnd`.
    CollectMgr::CollectInterrupt(mapObject, true);
    mapObject.ClearBuilder();
    mapObject.MoveEnd(target);
    ShowMoveTip(position + Vec3{0, 0.8f, 0});
}

void ClickObjectMgr::ShowMoveTip(Vec3 position) {
    // Returns the tip of the previous move, so that two quick moves do not show two tips.
    HideMoveTip();
    moveTip = &MapMgr::MoveTip().GetInstance()->Object();
    moveTip->SetPosition(position);
    moveTipTimer = TimerMgr::OpenOneTimerWithSecond(1, {this, &ClickObjectMgr::HideMoveTip});
}

void ClickObjectMgr::HideMoveTip() {
    // This runs for a new move and after a map has loaded, not only when the second is over. The
    // timer is dropped too, since it belongs to the old tip and could hide the next one early.
    moveTipTimer = {};
    if (moveTip) MapMgr::MoveTip().RecycleInstance(moveTip->Get<MoveTip>());
}
