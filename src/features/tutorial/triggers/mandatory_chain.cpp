/*
 * Leads a new player through the links in a fixed order, choosing the next one from the finished
 * links and the state of the board. The check functions call each other down the chain until one
 * announces its link. The window's button then calls BeginLink, which arranges the objects, moves
 * the camera and shows the step on arrival. The matching action completes the link and, except
 * after the last one, opens a timed mask that runs the next check. Beside this path, isAnnounced
 * and lastMove let RepeatLostAnnouncement restart a stalled chain, while KeepLinkPossible repairs
 * the board during a lesson.
 */
#include "features/tutorial/triggers/mandatory_chain.h"

#include <algorithm>
#include <span>

#include "account/analytics/tdga_model.h"
#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "core/player/com_util.h"
#include "engine/base/debug.h"
#include "engine/input/gestures.h"
#include "engine/scene/frame.h"
#include "features/tutorial/steps/guide_masks.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_model.h"
#include "features/tutorial/tutorial_ui_data_editor.h"
#include "features/tutorial/tutorial_ui_model.h"
#include "guides/guide_progress.h"
#include "guides/section_steps.h"
#include "guides/tutorial_section.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/objects/map_object.h"
#include "map/touch/drag_object_mgr.h"
#include "ui/windows/ui_mgr.h"

using enum TutorialSection;

namespace {

constexpr int kSprout = 20101, kPartnerEgg = 50101, kBeforeMergeFlame = 52000;
constexpr Point kFirstAreaCell{7, 6}, kDeadSproutCell{5, 4};
// Searched in this order. Neither {5, 3} nor {6, 2} is listed, so filling one of these required
// cells cannot take the sprout from the other.
constexpr Point kMergeFlameFindList[] = {{7, 4}, {6, 3}, {7, 3}, {8, 3}, {5, 2}, {7, 2}, {8, 2}, {5, 1},
                                         {6, 1}, {7, 1}, {8, 1}, {5, 0}, {6, 0}, {7, 0}, {8, 0}};
constexpr Point kDoubleCollectFindList[] = {{5, 4}, {7, 4}, {6, 2}, {6, 3}, {7, 3}, {8, 3}, {5, 2}, {7, 2}, {8, 2},
                                            {5, 1}, {6, 1}, {7, 1}, {8, 1}, {5, 0}, {6, 0}, {7, 0}, {8, 0}};

/// The objects that a link needs on the board.
struct Layout {
    TutorialSection link;
    int id;
    std::span<const Point> cells;  ///< each must contain an object with this `id`; the player touches the last one
    std::optional<Point> gap;      ///< the cell to which the player drags the touched object
    // Cells where Fetch looks for a replacement. If the list is empty, one absent object is enough
    // to make the link impossible.
    std::span<const Point> strays = {};
    std::string_view complaint = {};  ///< logged when an object is put back
};
// The order matters because the last cell is the one to drag from. The egg from {5, 0} goes to {7,
// 3}, between {6, 3} and {8, 3}; the sprout from {6, 2} goes to {5, 2}, next to {5, 3}; the one
// from {8, 1} goes to {8, 0}, next to {7, 0}.
constexpr Point kEggCells[] = {{6, 3}, {8, 3}, {5, 0}}, kFlameCells[] = {{5, 3}, {6, 2}}, kHarvestCells[] = {{5, 2}},
                kFiveCells[] = {{7, 0}, {6, 0}, {8, 1}};
constexpr Layout kLayouts[] = {
    {NewMandatory_MergeNotPurified, kPartnerEgg, kEggCells, Point{7, 3}},
    {NewMandatory_MergeFlame, kSprout, kFlameCells, Point{5, 2}, kMergeFlameFindList,
     "52 移动引导数据异常 移动到正常位置"},
    {NewMandatory_DoubleCollect,
     MandatoryChain::mergeFlameId,
     kHarvestCells,
     {},
     kDoubleCollectFindList,
     "53 合成引导数据异常 移动到正常位置"},
    {NewMandatory_FiveNerge, kSprout, kFiveCells, Point{8, 0}},
};

/// The camera position for a link, and the step that is shown there.
struct Lesson {
    TutorialSection link;
    int step;
    Vec2 camera;
    float seconds;
    // Third component of the rotation given to the guide line. Without a value, the line is not
    // turned.
    std::optional<float> lineAngle;
};
// NewMandatory_Merge has no entry, because BeginLink handles it separately by unlocking Save.
constexpr Lesson kLessons[] = {
    {NewMandatory_UnLockForest, GuideStep::UnlockForest, {3, 10}, 1, {}},
    {NewMandatory_MoveMap, GuideStep::MoveMap, {3, 10}, 0.1f, -210},
    {NewMandatory_MergeNotPurified, GuideStep::MergeNotPurified, {5.85f, 7.33f}, 1, 115},
    {NewMandatory_MergeFlame, GuideStep::MergeFlame, {2.8f, 6.9f}, 1, -152},
    {NewMandatory_DoubleCollect, GuideStep::DoubleCollect, {4.52f, 6.19f}, 1, {}},
    // the camera position is relative to the crystal
    {NewMandatory_ClickCrystal, GuideStep::ClickCrystal, {0, 1.3f}, 1, {}},
    {NewMandatory_FiveNerge, GuideStep::MergeFive, {12, 6.65f}, 1, -28.3f},
};

/// If no link has been shown for this many seconds, the chain is checked again. Longer than any planned pause between
/// two links.
constexpr float kLongestPause = 4;
/// true from the announcement of a lesson until its start
constinit bool isAnnounced = false;
constinit double lastMove = 0;  ///< time at which a link was last shown or about to appear

/// True on the home map if this is the first unfinished link. Two links at the same time would block each other.
bool IsDue(TutorialSection link) {
    // Relies on the enum values of the links being consecutive and in playing order. For
    // NewMandatory_Merge the loop body does not run, so nothing has to be finished before it.
    for (int earlier = static_cast<int>(NewMandatory_Merge); earlier < static_cast<int>(link); ++earlier) {
        if (!IsDone(TutorialSection{earlier})) return false;
    }
    return !IsDone(link) && IsIn(GameState::MainSceneMode);
}

void Announce(TutorialSection link) {
    // The first link is played through the Save section, which BeginLink unlocks, so it is not
    // unlocked here.
    if (link != NewMandatory_Merge) GuideProgress::UnLockTutorial(link);
    UIMgr::ShowUI("NewMandatoryGuideUI", link);
    isAnnounced = true;
}

void Finish(TutorialSection link, SelfEvent event, std::string_view label) {
    GuideProgress::HideCurrentStep(link);
    Complete(link);
    TDGAModel::UserRightEvent(event, label, "");
}

MapObject* ObjectAt(Point point) {
    const MapGrid* cell = MapMgr::GetMapGridData(point);
    return cell ? cell->Entity() : nullptr;
}
bool Holds(Point point, int id) {
    return ObjectAt(point) && ObjectAt(point)->Id() == id;
}
bool IsCured(Point point) {
    const MapGrid* cell = MapMgr::GetMapGridData(point);
    return cell && cell->IsCured();
}
MapObject* Crystal() {
    return MapMgr::GetMapObjectEntityByIDForUnlock(MandatoryChain::clickCrystalId);
}
const Layout* LayoutOf(TutorialSection link) {
    const auto* found = std::ranges::find(kLayouts, link, &Layout::link);
    return found == std::end(kLayouts) ? nullptr : found;
}

/// Moves one of the layout's objects from a wrong cell to `target`. Returns true on success.
bool Fetch(Point target, const Layout& layout) {
    for (const Point cell : layout.strays) {
        // The harvest list contains its own target {5, 2}, which has already been found not to
        // hold the object.
        if (cell == target) continue;
        Debug::LogFormat("Find{0}", cell.ToString());
        if (!Holds(cell, layout.id)) continue;
        ObjectAt(cell)->MoveEnd_NoMergeForGuid(*MapMgr::GetMapGridData(target));
        Debug::LogError(layout.complaint);
        // Checks the target again, since the move counts only if the object really ended up there.
        // Only the first match is tried; other strays are left alone.
        return Holds(target, layout.id);
    }
    return false;
}

/// Moves a mergeable object out of the gap. Returns false if the object cannot be moved.
bool Clear(Point gap) {
    MapObject* inGap = ObjectAt(gap);
    // An empty gap needs no work, and an object that cannot merge at the moment is left where it
    // is and does not make the link impossible.
    if (!inGap || !inGap->BasicData() || inGap->CurrentMergeState() != MergeState::CanMerge) return true;
    MapGridList room;
    if (!inGap->BasicData()->canDrag || !MapMgr::GetPlacableGrids(gap, *inGap->BasicData(), nullptr, room))
        return false;
    inGap->MoveEnd_NoMergeForGuid(*room.front());
    return true;
}

/// Arranges the objects that a link needs. Returns false if the link is no longer possible.
bool LayOut(TutorialSection link) {
    if (link == NewMandatory_ClickCrystal) return Crystal() != nullptr;
    const Layout* layout = LayoutOf(link);
    // Links without a layout need no objects. While a suitable object is being dragged or merged,
    // its cell may rightly be empty, so the board is left alone; otherwise the check in each frame
    // would interfere with the player's own move.
    if (!layout || MandatoryChain::IsOnTheMove(layout->id)) return true;
    const auto isThere = [&](Point cell) { return Holds(cell, layout->id) || Fetch(cell, *layout); };
    // The cells are filled before the gap is cleared, so an object lying in the gap can still be
    // used. With sprouts at {5, 3} and {5, 2} but none at {6, 2}, Fetch moves the one from {5, 2}
    // to {6, 2}, and Clear then finds the gap empty.
    return std::ranges::all_of(layout->cells, isThere) && (!layout->gap || Clear(*layout->gap));
}

/// Returns the object that the player has to touch in this link.
MapObject* TouchedIn(TutorialSection link) {
    if (link == NewMandatory_ClickCrystal) return Crystal();
    const Layout* layout = LayoutOf(link);
    return layout ? ObjectAt(layout->cells.back()) : nullptr;
}

const Lesson* RunningLesson() {
    if (!IsIn(GameState::MainSceneMode) || MapMgr::isMapInitializeLoading) return nullptr;
    const auto runs = [](const Lesson& lesson) { return GuideProgress::IsRunningAt(lesson.link, lesson.step); };
    const auto* found = std::ranges::find_if(kLessons, runs);
    return found == std::end(kLessons) ? nullptr : found;
}

/// True if there are unfinished links, but none is shown or about to appear.
bool HasStopped() {
    // The last link being done means that the chain is over, so there is nothing left to restart.
    if (IsDone(NewMandatory_FiveNerge) || !IsIn(GameState::MainSceneMode) || MapMgr::isMapInitializeLoading)
        return false;
    const bool isOnScreen = UIMgr::IsOpen("NewMandatoryGuideUI") || IsRunning(Save) || RunningLesson() ||
                            TutorialUIModel::IsUIActive(Evilforest);
    // The mask and the camera movement cover the time between BeginLink and ShowLesson, when the
    // window is closed but no step is running yet.
    return !isOnScreen && !TutorialMgr::Instance()->guildMask->IsActive() &&
           !CameraGestureMgr::Instance()->isCameraMoving;
}

// Completes this link and all later ones, which ends the chain. Used when the sprouts for the
// merge cannot be supplied.
void GiveUpFromMergeFlame() {
    for (const auto link :
         {NewMandatory_MergeFlame, NewMandatory_DoubleCollect, NewMandatory_ClickCrystal, NewMandatory_FiveNerge}) {
        Complete(link);
    }
}

void ShowLesson(const Lesson& lesson) {
    // This runs only when the camera has arrived. By then the link may be finished or the player
    // may have left the home map.
    if (!IsDue(lesson.link)) return;
    GuideProgress::SetStep(lesson.link, lesson.step);
    if (lesson.lineAngle) TutorialModel::TurnGuideLine(lesson.link, {0, 0, *lesson.lineAngle});
    const auto* window = TutorialUIModel::WindowOf(lesson.link);
    if (window && lesson.link == NewMandatory_UnLockForest) window->RangeLimit().HideMask();
}

}  // namespace

bool MandatoryChain::IsOnTheMove(int id) {
    const auto* objects = MapMgr::GetMapObjectEntityListByID(id);
    return objects && std::ranges::any_of(*objects, [](const auto& object) {
               return object->IsDraged() || object->CurrentMergeState() == MergeState::MergeAnimation;
           });
}

// --- checks

void MandatoryChain::CheckNewMandatory() {
    // The first link has no completing function of its own; it counts as done once Save is done.
    if (IsDone(Save)) Complete(NewMandatory_Merge);
    if (IsDue(NewMandatory_Merge)) return Announce(NewMandatory_Merge);
    CheckNewMandatoryMergeOver();
}

void MandatoryChain::RepeatLostAnnouncement() {
    const double now = FrameClock::Time();
    if (!HasStopped()) {
        // The waiting time starts anew in each frame in which something is shown or the chain
        // cannot continue.
        lastMove = now;
    } else if (std::exchange(isAnnounced, false) || now - lastMove > kLongestPause) {
        lastMove = now;
        CheckNewMandatory();
    }
}

void MandatoryChain::CheckNewMandatoryMergeOver() {
    if (!IsIn(GameState::MainSceneMode)) return;
    // The forest may have been opened without this lesson, in which case the link is completed
    // without being announced.
    if (IsDone(Evilforest) || IsCured(kFirstAreaCell)) Complete(NewMandatory_UnLockForest);
    if (IsDue(NewMandatory_UnLockForest)) return Announce(NewMandatory_UnLockForest);
    CheckNewMandatory_MoveMap();
}

void MandatoryChain::CheckNewMandatory_MoveMap() {
    if (IsDue(NewMandatory_MoveMap)) return Announce(NewMandatory_MoveMap);
    CheckNewMandatory_MergeNotPurified();
}

void MandatoryChain::CheckNewMandatory_MergeNotPurified() {
    constexpr auto kLink = NewMandatory_MergeNotPurified;
    if (!IsIn(GameState::MainSceneMode)) return;
    // LayOut can move objects, so it is called only while this link is due. This layout has no
    // strays: if one egg is gone, the link is completed and the chain goes on.
    if (IsCured({6, 3}) || IsCured({8, 3}) || (IsDue(kLink) && !LayOut(kLink))) Complete(kLink);
    if (IsDue(kLink)) return Announce(kLink);
    CheckNewMandatory_MergeFlame();
}

void MandatoryChain::CheckNewMandatory_MergeFlame() {
    if (!IsIn(GameState::MainSceneMode)) return;
    if (IsCured(kDeadSproutCell)) Complete(NewMandatory_MergeFlame);
    if (!IsDue(NewMandatory_MergeFlame)) return CheckNewMandatory_DoubleCollect();
    // Later links build on the result of this merge, so they are given up together with it.
    if (!LayOut(NewMandatory_MergeFlame)) return GiveUpFromMergeFlame();
    Announce(NewMandatory_MergeFlame);
}

void MandatoryChain::CheckNewMandatory_DoubleCollect() {
    if (!IsDue(NewMandatory_DoubleCollect)) return CheckNewMandatory_ClickCrystal();
    if (LayOut(NewMandatory_DoubleCollect)) return Announce(NewMandatory_DoubleCollect);
    // The object to harvest comes from the previous merge, so that link is made unfinished again
    // and its step is set back for a repeat.
    GuideProgress::LockTutorial(NewMandatory_MergeFlame);
    GuideProgress::SetStep(NewMandatory_MergeFlame, kBeforeMergeFlame);
    // This must be tested before calling the previous check. With the cell cured, that check would
    // complete its link and call this function again, and the two would keep calling each other.
    if (IsCured(kDeadSproutCell)) {
        GiveUpFromMergeFlame();
        return Debug::LogError("53 合成引导数据异常 未发现20102 回滚到上一步引导 上一步已完成 解锁52，53，54，55 引导");
    }
    CheckNewMandatory_MergeFlame();
    Debug::LogError("53 合成引导数据异常 未发现20102 回滚到上一步引导");
}

void MandatoryChain::CheckNewMandatory_ClickCrystal() {
    if (!IsIn(GameState::MainSceneMode)) return;
    // The crystal's absence counts as done only after the harvest link; before that, it says
    // nothing about this link.
    if (IsDone(NewMandatory_DoubleCollect) && !Crystal()) Complete(NewMandatory_ClickCrystal);
    if (IsDue(NewMandatory_ClickCrystal)) return Announce(NewMandatory_ClickCrystal);
    CheckNewMandatory_FiveNerge();
}

void MandatoryChain::CheckNewMandatory_FiveNerge() {
    if (!IsDue(NewMandatory_FiveNerge)) return;
    // Completing the link makes the next condition false, so an impossible last lesson ends the
    // chain without an announcement.
    if (IsCured({9, 0}) || IsCured({10, 0}) || !LayOut(NewMandatory_FiveNerge)) Complete(NewMandatory_FiveNerge);
    if (IsDue(NewMandatory_FiveNerge)) Announce(NewMandatory_FiveNerge);
}

void MandatoryChain::KeepLinkPossible() {
    const Lesson* running = RunningLesson();
    if (running && !LayOut(running->link)) {
        // The step is hidden and the link locked before the new check, which may announce this
        // same link again or go to another.
        GuideProgress::HideCurrentStep(running->link);
        GuideProgress::LockTutorial(running->link);
        CheckNewMandatory();
        running = nullptr;
    }
    const MapObject* wanted = running ? TouchedIn(running->link) : nullptr;
    // Passing null clears the preference, which also happens for links that have no object to
    // touch.
    Gestures::Prefer(wanted ? &wanted->Object() : nullptr);
}

// --- starting a link

void MandatoryChain::BeginLink(TutorialSection link) {
    auto& camera = *CameraGestureMgr::Instance();
    if (link == NewMandatory_Merge) {
        isAnnounced = false;
        camera.MoveCameraInstant(Vec3(ComUtil::BaseCampCameraInitPos));
        return TutorialMgr::UnLockTutorial(Save);
    }
    const auto* lesson = std::ranges::find(kLessons, link, &Lesson::link);
    // Returning here leaves isAnnounced set, so RepeatLostAnnouncement can check the chain again
    // once the window is closed.
    if (lesson == std::end(kLessons) || !IsDue(link)) return;
    isAnnounced = false;
    if (!LayOut(link)) return CheckNewMandatory();  // the board may have changed while the announcement was open
    Vec2 place = lesson->camera;
    // LayOut has just confirmed that the crystal exists. With a crystal at (10, 5), the camera
    // goes to (10, 6.3).
    if (link == NewMandatory_ClickCrystal) place = place + Crystal()->Object().Position().XY();
    GuideProgress::UnLockTutorial(link);
    TutorialMgr::OpenGuidMask(1, nullptr);
    camera.shouldMoveAfterDragEnd = false;
    // The captured pointer refers to an element of the constant table, so it is still valid when
    // the camera arrives.
    camera.MoveCamera(Vec3(place), lesson->seconds, [lesson] { ShowLesson(*lesson); });
}

// --- completing a link

void MandatoryChain::CheckNewMandatory_MergeNotPurifiedMergeOver(int id) {
    // Being due is enough: the right merge also counts if its step is not on screen yet. Merges
    // with another result are ignored.
    if (!IsDue(NewMandatory_MergeNotPurified) || id != MergeNotPurifiedEggId) return;
    Finish(NewMandatory_MergeNotPurified, SelfEvent::NewGuid_DieTerrainOperation, "死地指引");
    TutorialMgr::OpenGuidMask(mergeFlameTime, &CheckNewMandatory_MergeFlame);
}

void MandatoryChain::CheckNewMandatory_MergeFlameMergeOver(int id) {
    if (!IsDue(NewMandatory_MergeFlame) || id != mergeFlameId) return;
    Finish(NewMandatory_MergeFlame, SelfEvent::NewGuid_PurificationOperation, "净化粒子指引");
    TutorialMgr::OpenGuidMask(doubleFlameTime, &CheckNewMandatory_DoubleCollect);
}

void MandatoryChain::CheckNewMandatory_DoubleCollectOver(MapObject& worker) {
    // There is no test of what was harvested; whoever calls this while the link is due completes
    // it.
    if (!IsDue(NewMandatory_DoubleCollect)) return;
    Finish(NewMandatory_DoubleCollect, SelfEvent::NewGuid_CollectOperation, "采集引导");
    worker.UnloadingCollectObject(TutorialMgr::Instance()->Object().Position());
    DragObjectMgr::Instance()->PutBack();
    // A lambda selects the overload without parameters; the bare function name would be ambiguous
    // here, unlike in the two functions above.
    TutorialMgr::OpenGuidMask(clickCrystalTime, [] { CheckNewMandatory_ClickCrystal(); });
}

void MandatoryChain::CheckNewMandatory_ClickCrystal(MapObject& tapped) {
    if (!IsDue(NewMandatory_ClickCrystal) || tapped.Id() != clickCrystalId) return;
    Finish(NewMandatory_ClickCrystal, SelfEvent::NewGuid_ClickBallOperation, "净化球引导");
    TutorialMgr::OpenGuidMask(fiveNergeTime, [] { CheckNewMandatory_FiveNerge(); });
}

void MandatoryChain::CheckNewMandatory_FiveNerge(int id) {
    if (!IsDue(NewMandatory_FiveNerge) || id != fiveNergeId) return;
    // No mask or further check follows, because this is the end of the chain.
    Finish(NewMandatory_FiveNerge, SelfEvent::NewGuid_FiveMergeOperation, "5合引导");
}
