/*
 * Finds the group that a drop or a finished merge joins together, by a depth-first search over
 * neighbouring cells. `Drop` checks the dropped object and its area, collects the group and then
 * lists the objects that must move away; `Continue` starts from the results of the last merge
 * instead. Both set `field` and call `Begin` before any other step, because the helpers read the
 * origin and kind stored there. `group` and `pushed` belong to the latest search, and their
 * contents are meaningful only if it returned true.
 */
#include "map/merge/merge_rules.h"

#include <algorithm>
#include <utility>

#include "config/rows/map_rows.h"
#include "map/board/map_grid.h"
#include "map/merge/merge_mgr.h"
#include "map/objects/object_constants.h"

namespace {
constexpr int kTypeThatResistsTheStone = 970;

/// Calls `question` for the cells of an area, column by column, until `question` returns true.
template <class Question>
bool AnyCell(Point anchor, Point area, Question question) {
    // An area with a zero side asks nothing and gives false. Callers that want to visit the whole
    // area pass a question that returns false.
    for (int x = anchor.x; x < anchor.x + area.x; ++x) {
        for (int y = anchor.y; y < anchor.y + area.y; ++y) {
            if (question(Point(x, y))) return true;
        }
    }
    return false;
}

bool Holds(const std::vector<MergePiece>& pieces, const MergePiece& piece) {
    return std::ranges::any_of(pieces, [&](const MergePiece& each) { return each.Is(piece); });
}
}  // namespace

Point MergePiece::Area() const {
    // Rows without both side lengths count as one cell.
    const std::vector<int>& area = row->area;
    return area.size() < 2 ? Point::one : Point(area[0], area[1]);
}

bool MergePiece::IsBuilding() const {
    return row->greenHillType == MapObjectData::kBuilding;
}

// Without a merge row, an object matches its own id alone; `mergeList` adds further ids that may
// join.
bool CountsAsKind(const MergeEventData* kindRow, int kindId, int id) {
    return id == kindId || (kindRow && std::ranges::count(kindRow->mergeList, id) > 0);
}

// On the island, one building in the pair is enough to require that both objects are unlocked.
// Elsewhere, an object that starts locked may merge while it is closed, but not after it has been
// opened.
bool LocksAllowMerge(const MergePiece& ori, const MergePiece& tar, GameState mode) {
    if (mode == GameState::MountainsSeas && (ori.IsBuilding() || tar.IsBuilding()))
        return !ori.isLocked && !tar.isLocked;
    return !(ori.row->initLock && ori.isOpen) && !(tar.row->initLock && tar.isOpen);
}

bool IsMergeKind(const MapObjectData& row, const MergeEventData* mergeRow) {
    return row.canMerge && mergeRow && row.id != ObjectConstants::OBJECT_ID_SPECIAL_BALL &&
           row.objectType != ObjectConstants::OBJECT_TYPE_TROPHY_BALL;
}

bool MergeSearch::Drop(const MergeField& board, const MergePiece& dropped, Point cell) {
    field = &board;
    const MergePiece under = field->PieceAt(cell);
    // A stone has no kind of its own and takes that of the object below it. `ori` remains the
    // stone, however.
    const MergePiece& ofKind = dropped.isSyntheticStone ? under : dropped;
    // Runs before the first early return, so a refused drop does not leave the group of the
    // previous search behind.
    Begin(dropped, ofKind ? ofKind.row->id : 0);

    if (field->mode == GameState::PlunderMode || dropped.isMerging) return false;
    if (field->mode == GameState::MountainsSeas && under && under.Area() != Point::one) return false;
    if (!ofKind || !IsMergeKind(*ofKind.row, kindRow)) return false;
    // Refuses a stone put back on its own place. `under` can be read here because the line above
    // has returned if it is empty.
    if (dropped.isSyntheticStone && (under.Is(dropped) || under.row->objectType == kTypeThatResistsTheStone)) {
        return false;
    }
    const Point area = dropped.Area();
    if (CoverAreaNotValid(cell, area)) return false;

    // Marks the old cells of the dropped object, where the board may still show it, so that the
    // search does not count it twice.
    Join(dropped);
    // Starts with the neighbours of the drop area. An equal object directly below a one-cell drop
    // joins when the search comes back from a neighbour.
    FourDirFindTile(cell, area);
    if (std::ssize(group) < MergeMgr::MERGE_NEED_COUNT) return false;
    if (!dropped.isSyntheticStone && field->needsOverlap && !IsExistSameTypeObject(cell, area)) return false;
    return MakeRoom(cell, area);
}

bool MergeSearch::Continue(const MergeField& board, const MergePiece& first, std::span<const MergePiece> results,
                           std::span<const Point> cellsOfLastMerge) {
    field = &board;
    Begin(first, first.row->id);
    // Hides the new objects from the search, leftovers included. Results of the right kind are
    // then added directly, even if they do not touch `first`, which must itself be among them.
    for (const Point cell : cellsOfLastMerge) Visit(cell);
    for (const MergePiece& result : results) {
        if (result.row->id == kind) Join(result);
    }
    const auto fresh = std::ssize(group);
    FourDirFindTile(first.anchor, first.Area());
    // One new and two old objects continue the chain. Two new and one old also make three, but do
    // not, because just one was there before.
    return std::ssize(group) >= MergeMgr::MERGE_NEED_COUNT && std::ssize(group) - fresh >= 2;
}

// --- the search, depth first

void MergeSearch::Begin(const MergePiece& origin, int kindId) {
    ori = origin;
    kind = kindId;
    kindRow = field->MergeRow(kindId);
    size = field->Size();
    visited.resize(static_cast<std::size_t>(size.x * size.y));
    // A new number makes the old marks invalid without clearing the array. A cell marked 7 counts
    // as unvisited in search 8.
    ++searchNumber;
    group.clear();
    pushed.clear();
}

inline bool MergeSearch::Visit(Point point) {
    if (point.x < 0 || point.y < 0 || point.x >= size.x || point.y >= size.y) return false;
    // Marks the cell and tests the old mark in one step. On a board of 10 by 8, the point (2, 3)
    // has the index 2 * 8 + 3 = 19; the bounds check must come first.
    return std::exchange(visited[static_cast<std::size_t>(point.x * size.y + point.y)], searchNumber) != searchNumber;
}

void MergeSearch::Join(const MergePiece& piece) {
    group.push_back(piece);
    AnyCell(piece.anchor, piece.Area(), [&](Point cell) {
        Visit(cell);
        return false;
    });
}

// Inner cells of a joined object are already marked by `Join`, so this reaches its outer
// neighbours. Marks also end the recursion.
void MergeSearch::FourDirFindTile(Point anchor, Point area) {
    AnyCell(anchor, area, [&](Point cell) {
        for (const Point next : {cell.Left(), cell.Down(), cell.Right(), cell.Up()}) {
            if (Visit(next)) FindAroundTile(next);
        }
        return false;
    });
}

void MergeSearch::FindAroundTile(Point searchPos) {
    const MergePiece tar = field->PieceAt(searchPos);
    if (!MayJoin(tar, searchPos)) return;
    // A large object joins at the first cell that the search touches. `Join` marks its other
    // cells, so they cannot add it again.
    if (const Point area = tar.Area(); area != Point::one) {
        Join(tar);
        return FourDirFindTile(tar.anchor, area);
    }
    // Most objects cover only one cell. For them, this is faster than `FourDirFindTile`.
    group.push_back(tar);
    if (Visit(searchPos.Left())) FindAroundTile(searchPos.Left());
    if (Visit(searchPos.Down())) FindAroundTile(searchPos.Down());
    if (Visit(searchPos.Right())) FindAroundTile(searchPos.Right());
    if (Visit(searchPos.Up())) FindAroundTile(searchPos.Up());
}

// The emptiness test must stay first, because the rest reads `row`. On the island the whole area
// must be cured; elsewhere the touched cell must merely not be locked.
inline bool MergeSearch::MayJoin(const MergePiece& tar, Point cell) const {
    if (!tar || !CountsAsKind(kindRow, kind, tar.row->id)) return false;
    if (tar.isMerging || tar.isAttacked || tar.row->id == ObjectConstants::OBJECT_ID_SPECIAL_BALL) return false;
    if (field->mode == GameState::MountainsSeas && !IsCoverAreaAllCured(tar)) return false;
    return field->StateAt(cell) != MapGridState::Locked && LocksAllowMerge(ori, tar, field->mode);
}

// --- the drop area

bool MergeSearch::CoverAreaNotValid(Point anchor, Point area) const {
    return AnyCell(anchor, area, [&](Point cell) {
        const MergePiece piece = field->PieceAt(cell);
        if (piece && (!piece.row->canDrag || piece.isMerging || piece.isAttacked)) return true;
        // Dead land is allowed below an object that joins the merge, because the merge cures it.
        return field->StateAt(cell) != MapGridState::UnlockAndCured && !MayJoin(piece, cell);
    });
}

bool MergeSearch::IsCoverAreaAllCured(const MergePiece& piece) const {
    return !AnyCell(piece.anchor, piece.Area(),
                    [&](Point cell) { return field->StateAt(cell) != MapGridState::UnlockAndCured; });
}

bool MergeSearch::IsObjectTypeEqual(const MergePiece& other) const {
    // The dropped object may still stand on the board, and must not count as its own partner.
    if (!other || other.Is(ori)) return false;
    if (field->mode == GameState::MountainsSeas && other.IsBuilding() && other.isLocked) return false;
    return other.row->objectType == ori.row->objectType && other.row->level == ori.row->level &&
           CountsAsKind(kindRow, kind, other.row->id);
}

bool MergeSearch::IsExistSameTypeObject(Point anchor, Point area) const {
    return AnyCell(anchor, area, [&](Point cell) { return IsObjectTypeEqual(field->PieceAt(cell)); });
}

// Succeeds if each object in the way may leave its whole area. An object below several cells is
// listed once, and members of the group stay out because the merge consumes them.
bool MergeSearch::MakeRoom(Point anchor, Point area) {
    return !AnyCell(anchor, area, [&](Point cell) {
        const MergePiece other = field->PieceAt(cell);
        if (!other || other.row->id == ori.row->id || Holds(pushed, other) || Holds(group, other)) return false;
        if (CoverAreaNotValid(other.anchor, other.Area())) return true;
        pushed.push_back(other);
        return false;
    });
}
