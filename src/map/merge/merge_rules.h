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
    int outputs = 0;    ///< number of new objects, which have the next level
    int leftovers = 0;  ///< number of objects in the group that stay unmerged
    friend bool operator==(MergeCounts, MergeCounts) = default;
};
/// Returns what a merge gives: three objects give one of the next level, five give two, eight give three. Set
/// `givesOnlyOne` if the result is an islander, because each islander exists only once.
constexpr MergeCounts CountMerge(int members, bool givesOnlyOne = false) {
    if (givesOnlyOne) return {1, members - 3};
    return {members % 5 / 3 + 2 * (members / 5), members < 5 ? members % 3 : (members - 3) % 5 / 4};
}

/// The data of an object that the merge rules need.
struct MergePiece {
    MapObject* object = nullptr;         ///< for the caller; the rules do not read it
    const MapObjectData* row = nullptr;  ///< null if there is no object
    Point anchor;
    bool isLocked = false, isOpen = true;
    bool isSyntheticStone = false;
    bool isMerging = false, isAttacked = false;

    explicit operator bool() const { return row != nullptr; }
    Point Area() const;
    bool IsBuilding() const;  ///< always false outside the island
    bool Is(const MergePiece& other) const { return row == other.row && anchor == other.anchor; }
};

/// Gives the merge rules access to a board.
class MergeField {
public:
    virtual ~MergeField() = default;
    virtual Point Size() const = 0;
    /// Returns `Locked` for points without a cell.
    virtual MapGridState StateAt(Point point) const = 0;
    virtual MergePiece PieceAt(Point point) const = 0;
    virtual const MergeEventData* MergeRow(int id) const = 0;  ///< null if the object has the highest level

    GameState mode = GameState::MainSceneMode;
    bool needsOverlap = false;  ///< true if objects merge only when dropped onto an equal one
};

bool CountsAsKind(const MergeEventData* kindRow, int kindId, int id);
/// False if one of the objects is a chest that the player has bought, or an island building that is still locked.
bool LocksAllowMerge(const MergePiece& ori, const MergePiece& tar, GameState mode);
/// True if objects of this kind can merge at all.
bool IsMergeKind(const MapObjectData& row, const MergeEventData* mergeRow);

/// Finds the objects that merge. Use the same `MergeSearch` for many searches to avoid allocations.
class MergeSearch {
public:
    /// Finds the objects that merge when `dropped` is put down on `cell`. Returns false if this drop does not merge.
    bool Drop(const MergeField& field, const MergePiece& dropped, Point cell);
    /// Finds the objects that merge with `first`, a result of the last merge. Returns false unless at least two of them
    /// were on the board before that merge.
    bool Continue(const MergeField& field, const MergePiece& first, std::span<const MergePiece> results,
                  std::span<const Point> cellsOfLastMerge);

    std::vector<MergePiece> group;   ///< begins with the dropped object, or with the results of the last merge
    std::vector<MergePiece> pushed;  ///< other objects in the drop area, which must make room

private:
    void Begin(const MergePiece& ori, int kindId);
    bool Visit(Point point);  ///< marks a point as visited; false if outside the board or already visited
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
