#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/app/game_state.h"
#include "core/basics/point.h"

// The rules of merging: which objects merge, and how many results they give. They only read table rows and cells, and
// change nothing.

class MapObject;
struct MapObjectData;
struct MergeEventData;
enum class MapGridState : int;

struct MergeCounts {
    int outputs = 0;    ///< objects of the next level
    int leftovers = 0;  ///< objects that stay as they were
    friend bool operator==(MergeCounts, MergeCounts) = default;
};
/// Returns what a merge gives. Five members give two objects of the next level, and three more give another one.
/// `givesOnlyOne` is for the merge that completes an islander, of which there is only one.
constexpr MergeCounts CountMerge(int members, bool givesOnlyOne = false) {
    if (givesOnlyOne) return {1, members - 3};
    return {members % 5 / 3 + 2 * (members / 5), members < 5 ? members % 3 : (members - 3) % 5 / 4};
}

/// An object, as the merge rules see it.
struct MergePiece {
    MapObject* object = nullptr;         ///< for the caller; the rules do not read it
    const MapObjectData* row = nullptr;  ///< null if there is no object
    Point anchor;
    bool isLocked = false, isOpen = true;
    bool isBuilding = false, isSyntheticStone = false;  // both exist only on the island
    bool isMerging = false, isAttacked = false;

    explicit operator bool() const { return row != nullptr; }
    Point Area() const;
    bool Is(const MergePiece& other) const { return row == other.row && anchor == other.anchor; }
};

/// A board, as the merge rules see it.
class MergeField {
public:
    virtual ~MergeField() = default;
    virtual Point Size() const = 0;
    /// Also returns `Locked` where there is no cell.
    virtual MapGridState StateAt(Point point) const = 0;
    virtual MergePiece PieceAt(Point point) const = 0;
    virtual const MergeEventData* MergeRow(int id) const = 0;  ///< null at the highest level

    GameState mode = GameState::MainSceneMode;
    bool needsOverlap = false;  ///< true if only a drop onto an equal object merges
};

bool CountsAsKind(const MergeEventData* kindRow, int kindId, int id);
/// False if one of the objects is a chest that was bought, or an island building that is still closed.
bool LocksAllowMerge(const MergePiece& ori, const MergePiece& tar, GameState mode);
/// True if objects of this kind can merge at all.
bool IsMergeKind(const MapObjectData& row, const MergeEventData* mergeRow);

/// Finds the objects that merge when one is dropped, looking at each cell once. Reuse the same `MergeSearch` for all
/// drops, because only the first one allocates its lists.
class MergeSearch {
public:
    /// Finds the objects that merge when `dropped` is put down on `cell`. Returns false if this drop does not merge.
    bool Drop(const MergeField& field, const MergePiece& dropped, Point cell);
    /// True if the result `first` starts another merge. For this, it must be connected with at least two equal objects
    /// that were on the board before the last merge.
    bool Continue(const MergeField& field, const MergePiece& first, std::span<const MergePiece> results,
                  std::span<const Point> cellsOfLastMerge);

    std::vector<MergePiece> group;   ///< the given objects first, then the others in the order in which they were found
    std::vector<MergePiece> pushed;  ///< other objects in the drop area, which must make room

private:
    void Begin(const MergePiece& ori, int kindId);
    bool Visit(Point point);  ///< false if outside the board or already visited
    void Join(const MergePiece& piece);
    void FourDirFindTile(Point anchor, Point area);
    void FindAroundTile(Point searchPos);
    bool MayJoin(const MergePiece& tar, Point cell) const;

    bool CoverAreaNotValid(Point anchor, Point area) const;
    bool IsCoverAreaAllCured(const MergePiece& piece) const;
    bool IsObjectTypeEqual(const MergePiece& other) const;
    bool IsExistSameTypeObject(Point anchor, Point area) const;
    bool MakeRoom(Point anchor, Point area);

    const MergeField* field = nullptr;
    MergePiece ori;
    int kind = 0;
    const MergeEventData* kindRow = nullptr;
    Point size;
    std::vector<std::uint32_t> visited;  ///< for each cell, the number of the last search that saw it
    std::uint32_t searchNumber = 0;
};
