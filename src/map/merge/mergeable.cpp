/*
 * Takes a merge from its preview to the new objects, and on to the next merge of a chain.
 * `deleteList` holds the group and `resetPosList` the objects that make room; both must be filled
 * before a merge on cells starts. `Merge` ends the preview and starts a gathering animation, whose
 * final callback lets the shared `MergePass` create the results. On cells, `MergeCallback` then
 * inspects the first result, and `ContinueMerge` may call `Merge` on it, which closes the loop.
 * Floating merges stop after their results.
 */
#include "map/merge/mergeable.h"

#include <algorithm>

#include "config/rows/map_rows.h"
#include "core/app/is_in.h"
#include "engine/base/debug.h"
#include "engine/base/random.h"
#include "map/board/map_grid.h"
#include "map/board/map_mgr.h"
#include "map/camera/camera_gesture_mgr.h"
#include "map/merge/board_field.h"
#include "map/merge/merge_gathering.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/merge_pass.h"
#include "map/merge/merge_preview.h"
#include "map/objects/map_object.h"
#include "ui/notices/merge_tip.h"
#include "ui/pools/component_pool.h"
#include "ui/windows/common_object_mgr.h"

namespace {
// A group of five shows no tip, a group of six does.
constexpr std::size_t kLargestGroupWithoutTip = 5;
constexpr Vec3 kTipLift{0, 2, 0};

/// True if the tip is still in use. Clearing the map returns all tips to their pool.
bool IsShown(const Ref<MergeTip>& tip) {
    return tip && tip->Object().IsActive();
}

// Ends the preview with `HandOver` instead of `Release`, because the members must not go back to
// work before they are merged. Another object's preview is left alone.
void EndPreviewOf(MapObject& merging) {
    merging.HideMergeTip();
    if (MergePreview::Holder() == &merging) MergePreview::HandOver();
}
}  // namespace

// --- the preview

void Mergeable::PrepareMergeAnimation(MapGrid& grid) {
    if (MergePreview::Holder() != &Self(this)) return;
    const Vec3 target = MapMgr::GetWorldPosByPoint(grid.point);
    MergePreview::LeanTowards(target);
    MergePreview::SlideAside(resetPosList);
    // The objects have been told to move aside, so the list is emptied; `deleteList` stays for the
    // tip and the merge.
    resetPosList.clear();
    if (deleteList.size() > kLargestGroupWithoutTip) ShowMergeTip(target);
}

void Mergeable::CancelMergePreview() {
    // Comes before the holder check, because a tip can outlive the preview.
    HideMergeTip();
    if (MergePreview::Holder() != &Self(this)) return;
    MergePreview::Release();
    resetPosList.clear();
}

void Mergeable::ShowMergeTip(Vec3 position) {
    auto* pool = CommonObjectMgr::MergeTipPool();
    if (!pool) return;
    // Reuses the tip while it is shown, so repeated previews take no further instance from the
    // pool.
    if (!IsShown(mergeTip)) mergeTip = pool->GetInstance();
    SceneObject& tip = mergeTip->Object();
    tip.SetParent(CommonObjectMgr::MergeTipParent(), Keep::Local);
    tip.SetLocalScale({1, 1, 1});
    tip.SetPosition(position + kTipLift);
    mergeTip->Refresh(std::to_string(deleteList.size()));
}

void Mergeable::HideMergeTip() {
    // Forgets the tip before testing it. One that is no longer active is not recycled a second
    // time.
    if (const auto tip = std::exchange(mergeTip, nullptr); IsShown(tip))
        CommonObjectMgr::MergeTipPool()->RecycleInstance(tip);
}

// --- the merge

void Mergeable::Merge(MapGrid& grid) {
    // Starts a merge on cells; the results appear later, in `finish`. An empty group leaves the
    // preview and the counter unchanged.
    if (deleteList.empty()) return;
    EndPreviewOf(Self(this));
    ++ContinuousMergCount;
    const auto finish = [](MergeGathering& run) {
        Mergeable& merging = *run.merging;
        // Restores the pushed objects from the run, because the list is cleared below once the
        // gathering has been started, and `GenerateObject` reads it from the member.
        merging.resetPosList = run.pushed;
        merging.GenerateObject(run.group, run.cell);
        const MergePass& pass = MergePass::Last();
        // There is no chain if no result got a cell, for example because the results float.
        if (pass.firstResultCell) MergeCallback(*pass.firstResultCell);
    };
    mergeAnimation = MergeGathering::Start(Self(this), deleteList, resetPosList, MapMgr::GetWorldPosByPoint(grid.point),
                                           grid.point, finish);
    resetPosList.clear();
}

// Starts a merge in the air, at the object's current position. Nothing is pushed aside, and
// `finish` uses the place instead of a cell, so no chain follows.
void Mergeable::Merge() {
    if (deleteList.empty()) return;
    MapObject& self = Self(this);
    EndPreviewOf(self);
    if (deleteList.front()->IsMonster()) MapMgr::isMergeDrage = true;
    const auto finish = [](MergeGathering& run) { run.merging->GenerateFloatingObject(run.group, run.place); };
    mergeAnimation = MergeGathering::Start(self, deleteList, {}, self.Object().Position(), {}, finish);
}

void Mergeable::Merge(std::span<MapObject* const> mergeList) {
    // A second request during the animation is ignored, so it cannot replace the group that is
    // being merged.
    if (mergeList.empty() || Self(this).CurrentMergeState() == MergeState::MergeAnimation) return;
    SetDeleteList(mergeList);
    Merge();
    if (auto* camera = CameraGestureMgr::Instance()) camera->MoveCameraInstant(deleteList.front()->Object().Position());
}

// Merges without the gathering animation: the members jump to the start position, and the results
// are created before this returns.
void Mergeable::MonsterFiveMerge(std::span<MapObject* const> mergeList, Vec3 startPostion) {
    MapObject& self = Self(this);
    if (mergeList.empty() || self.CurrentMergeState() == MergeState::MergeAnimation) return;
    SetDeleteList(mergeList);
    for (MapObject* member : mergeList) {
        // Stops running movements first, because they would pull the member away from its new
        // position.
        KillTweens(member->Object());
        member->Object().SetPosition(startPostion);
        member->SetCurrentMergeState(MergeState::MergeAnimation);
        member->SetIsCanBeSelected(false);
    }
    if (mergeList.front()->IsMonster()) MapMgr::isMergeDrage = true;
    HideMergeTip();
    self.UpdateFaceDirection(startPostion);
    GenerateFloatingObject(mergeList, startPostion);
}

void Mergeable::ClearMergeAnimation() {
    CancelMergePreview();
    if (!mergeAnimation) return;
    // Empties the member before `Kill` runs, so `mergeAnimation` no longer refers to the stopped
    // run.
    std::exchange(mergeAnimation, {}).Kill();
    KillTweens(Self(this).Object());  // stop the object's movement back to its cell, which `Kill` has started
}

void Mergeable::GenerateObject(std::span<MapObject* const> list, Point targetPos) {
    // Passes on the pushed objects and then clears them, so that the next merge does not move them
    // again.
    MergePass::Last().MergeOnCells(list, resetPosList, targetPos, false);
    resetPosList.clear();
}

void Mergeable::GenerateFloatingObject(std::span<MapObject* const> list, Vec3 targetPos) {
    MergePass::Last().MergeFloating(list, targetPos);
}

// --- chains

void Mergeable::MergeCallback(Point targetPoint) {
    // The checks go from cell to object to data, and the message names the first that is absent.
    const MapGrid* cell = MapMgr::GetMapGridData(targetPoint);
    MapObject* result = cell ? cell->Entity() : nullptr;
    if (!result || !result->BasicData()) {
        const char* what = !cell ? "格子为空" : !result ? "格子物体为空" : "格子物体数据为空";
        return Debug::LogErrorFormat("{0}{1}*{2}", what, targetPoint.x, targetPoint.y);
    }
    if (IsIn(GameState::MountainsSeas) || !MergeMgr::IsContinuousMerge()) return;
    if (result->BasicData()->canMerge && !MergeMgr::IsLevelMax(result->Id())) ContinueMerge(targetPoint, *result);
}

void Mergeable::ContinueMerge(Point targetPoint, MapObject& result) {
    Debug::LogFormat("判断连续合成目标点：{0}**{1}", targetPoint.x, targetPoint.y);
    // Shows the count beside the result before the search, so it appears even if the chain ends
    // here.
    MergeMgr::ShowContinuousMergeCount(ContinuousMergCount,
                                       targetPoint + Point::neighbour[static_cast<std::size_t>(RandomInt(0, 8))]);

    const MergePass& pass = MergePass::Last();
    // Leftovers are absent from this list, so a chain does not start from one.
    if (std::ranges::count(pass.lastMergeGeneratedObjects, &result, &MergePiece::object) == 0) return;
    BoardField board;
    board.sparesTheHand = true;
    MergeSearch& search = BoardField::Search();
    if (!search.Continue(board, BoardField::PieceOf(result), pass.lastMergeGeneratedObjects, pass.lastMoveGridList)) {
        return;
    }
    Debug::LogFormat("连续合成点{0}**{1}", result.StaticPos().x, result.StaticPos().y);
    result.ResetMergeVariable();
    // Copies the group out of the shared search before the merge starts, because a later search
    // overwrites it.
    for (const MergePiece& member : search.group) result.deleteList.push_back(member.object);
    // The result merges on its own first cell. When that merge finishes, `MergeCallback` runs
    // again, so the chain goes on until a check or the search stops it.
    result.Merge(*result.StaticMapGridList().front());
}
