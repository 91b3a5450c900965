// The part of `Mergeable` that finds the group to merge, and merges with the universal stone.

#include <algorithm>

#include "config/rows/map_rows.h"
#include "config/table_data_mgr.h"
#include "core/app/is_in.h"
#include "map/board/map_grid.h"
#include "map/board/map_kind.h"
#include "map/board/map_mgr.h"
#include "map/merge/board_field.h"
#include "map/merge/merge_mgr.h"
#include "map/merge/merge_pass.h"
#include "map/merge/merge_preview.h"
#include "map/merge/ms_universal_stone_confirm_ui.h"
#include "map/objects/map_object.h"
#include "map/objects/widgets/drag_outline.h"
#include "map/touch/drag_object_mgr.h"
#include "map/touch/object_outlines.h"
#include "ui/windows/ui_mgr.h"

// One count for all objects, not one for each. `BeginCheck` sets it back to 0.
constinit int Mergeable::ContinuousMergCount = 0;

namespace {

/// Returns the object that the player drags, or null if there is none or it floats.
const MapObject* DraggedOnCells() {
    const DragObjectMgr* drag = DragObjectMgr::Instance();
    const MapObject* dragged = drag ? drag->dragObject.Get() : nullptr;
    return dragged && !dragged->IsFloatingObject() ? dragged : nullptr;
}

/// Makes the outlines of the dragged object and of its merge group bold.
void OutlineGroup(std::span<MapObject* const> group) {
    const MapObject* dragged = DraggedOnCells();
    if (!dragged) return;
    for (const Ref<DragOutline>& outline : ObjectOutlines::mapObjectOutLine) {
        const MapObject* owner = outline ? outline->parentMapObject.Get() : nullptr;
        if (!owner) continue;
        outline->SetBold(owner == dragged || owner->CurrentStatusName() == StatusName::MergeAnimationStatus);
    }
    // The group's outlines exist only for a dragged stone and are rebuilt after each check. With
    // an empty group, the old ones are recycled and none are built.
    if (!dragged->IsSyntheticStone()) return;
    ObjectOutlines::RecycleAllsyntheticStoneOutLine();
    for (MapObject* member : group) ObjectOutlines::BuildSyntheticStoneOutLine(*member);
}

void CopyObjects(const std::vector<MergePiece>& pieces, std::vector<MapObject*>& objects) {
    objects.resize(pieces.size());
    std::ranges::transform(pieces, objects.begin(), &MergePiece::object);
}

}  // namespace

void Mergeable::SetDeleteList(std::span<MapObject* const> group) {
    // The span may view `deleteList` itself, and a vector must not be assigned from its own
    // elements.
    if (group.data() != deleteList.data()) deleteList.assign(group.begin(), group.end());
}

void Mergeable::ResetMergeVariable() {
    Self(this).SetCurrentMergeState(MergeState::CanMerge);
    deleteList.clear();
    resetPosList.clear();
}

void Mergeable::BeginCheck() {
    MapObject* earlier = MergePreview::Holder();
    // If the same object moves on to another cell, its preview only leaves the old cell. If the
    // preview belongs to another object, or to a floating one, it is cancelled completely.
    if (earlier == &Self(this) && !earlier->IsFloatingObject()) {
        HideMergeTip();
        MergePreview::LeaveCell();
    } else if (earlier) {
        earlier->CancelMergePreview();
    }
    ContinuousMergCount = 0;
    ResetMergeVariable();
}

void Mergeable::HoldGroup() {
    // The first entry of `deleteList` is the object itself, so only the others are passed on. The
    // list must not be empty here, because `subspan(1)` needs at least one element.
    MergePreview::Hold(Self(this), std::span(deleteList).subspan(1));
}

// On success, `deleteList` holds the merge group and `resetPosList` the objects to be pushed away.
// If the search fails or there is no room for the result, both end up empty.
bool Mergeable::CheckCanMerge(MapGrid& grid) {
    MapObject& self = Self(this);
    if (self.IsFloatingObject()) return CheckFloatingObjCanMerge();
    if (self.CurrentMergeState() == MergeState::MergeAnimation) return false;
    BeginCheck();

    // The search object is obtained by reference and outlives this call, so its results are copied
    // into the members instead of being used in place.
    MergeSearch& search = BoardField::Search();
    bool merges = search.Drop(BoardField(), BoardField::PieceOf(self), grid.point);
    if (merges) {
        CopyObjects(search.group, deleteList);
        CopyObjects(search.pushed, resetPosList);
        merges = MergePass::HasRoom(deleteList, resetPosList, grid.point);
    }
    if (merges) {
        HoldGroup();
    } else {
        CancelMergePreview();
        ResetMergeVariable();
    }
    // Also runs after a failed check, so that outlines made bold for the previous cell become thin
    // again.
    OutlineGroup(deleteList);
    return merges;
}

bool Mergeable::CheckFloatingObjCanMerge() {
    MapObject& self = Self(this);
    if (self.CurrentMergeState() == MergeState::MergeAnimation) return false;
    if (MapKind::Current().PlayerControl() != MapKind::Control::Full || IsIn(GameState::AnniversaryScene)) return false;
    BeginCheck();
    const auto mergeRow = TableDataMgr::GetSingleMergeEventData(self.Id());
    if (!self.IsFloatingObject() || !IsMergeKind(*self.BasicData(), mergeRow.get())) return false;

    deleteList.push_back(&self);
    // Creatures are searched in the list of all active ones, hence the test of the id below. The
    // list for other objects may be null, which counts as empty.
    const auto* candidates =
        self.IsMonster() ? &MapMgr::activeMonsterList() : MapMgr::GetMapObjectEntityListByID(self.Id());
    for (MapObject* other : candidates ? std::span<MapObject* const>(*candidates) : std::span<MapObject* const>()) {
        if (other->Id() != self.Id() || other->CurrentMergeState() != MergeState::CanMerge) continue;
        if (other->AwaitsAnswer()) continue;
        // Only x and y count: objects that are 3 apart in x and 4 in y have the distance 5,
        // whatever their depth.
        const float distance = Length((other->Object().Position() - self.Object().Position()).XY());
        // The candidates can include this object itself, at distance 0. The search in `deleteList`
        // keeps it from being counted twice.
        if (distance < MergeMgr::FLOATING_MERGE_DISTANCE && std::ranges::count(deleteList, other) == 0) {
            deleteList.push_back(other);
        }
    }
    // The dropped object counts towards the number: if 3 are needed, two others must be near.
    if (std::ssize(deleteList) < MergeMgr::MERGE_NEED_COUNT) return false;
    HoldGroup();
    return true;
}

// --- the universal stone

void Mergeable::SyntheticStoneMerge(MapGrid& tagertGrid) {
    // Entry 0 is the stone. Entry 1 is the first ordinary object, whose id selects the merge row,
    // so at least two entries are needed.
    if (deleteList.size() < 2) return;
    const auto row = TableDataMgr::GetSingleMergeEventData(deleteList[1]->Id());
    if (!row) return;
    const MergeCounts counts = MergePass::CountsOf(deleteList);
    const bool leavesStone = MergePass::LeavesStone(deleteList, counts.leftovers);
    // Counts the ordinary objects that are used up. With the stone, five others and one leftover,
    // all 5 are used if the stone is what remains, otherwise 6 - 1 - 1 = 4.
    const int others = static_cast<int>(deleteList.size()) - 1 - (leavesStone ? 0 : counts.leftovers);
    // The answer comes later, so the target is kept as a point and its cell is looked up again
    // then.
    syntheticStoneTagertGrid = tagertGrid.point;
    auto* window = UIMgr::ShowUI<MSUniversalStoneConfirmUI>("MSUniversalStoneConfirmUI");
    if (!window) return;
    window->SetData({row->id, others}, {row->targetID, counts.outputs}, leavesStone);
    // The stone may be gone when the player answers, so the callback checks its reference first.
    window->Event_ResultCallBack.Set([stone = UseRef(&Self(this).Object())](bool agreed) {
        if (stone) stone->Get<MapObject>()->Event_SyntheticStoneResultCallBack(agreed);
    });
}

void Mergeable::Event_SyntheticStoneResultCallBack(bool obj) {
    MapGrid* grid = MapMgr::GetMapGridData(syntheticStoneTagertGrid);
    // Check again: the board may have changed while the player was deciding.
    if (obj && grid && CheckCanMerge(*grid)) Merge(*grid);
}
