#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/app/game_state.h"
#include "core/basics/point.h"

// Who merges with whom and how much comes of it. The rules see rows and cells only, and change nothing.

class MapObject;
struct MapObjectData;
struct MergeEventData;
enum class MapGridState : int;

struct MergeCounts {
    int outputs = 0;    ///< of the next level
    int leftovers = 0;  ///< stay what they were
    friend bool operator==(MergeCounts, MergeCounts) = default;
};
/// Two for every five and one for three more. The last islander of a run comes only once.
constexpr MergeCounts CountMerge(int members, bool givesOnlyOne = false) {
    if (givesOnlyOne) return {1, members - 3};
    return {members % 5 / 3 + 2 * (members / 5), members < 5 ? members % 3 : (members - 3) % 5 / 4};
}

/// What the rules know of an object.
struct MergePiece {
    MapObject* object = nullptr;         ///< only handed back
    const MapObjectData* row = nullptr;  ///< null stands for no object
    Point anchor;
    bool isLocked = false, isOpen = true;
    bool isBuilding = false, isSyntheticStone = false;  // of the island
    bool isMerging = false, isAttacked = false;

    explicit operator bool() const { return row != nullptr; }
    Point Area() const;
    bool Is(const MergePiece& other) const { return row == other.row && anchor == other.anchor; }
};

/// What the rules know of a board.
class MergeField {
public:
    virtual ~MergeField() = default;
    virtual Point Size() const = 0;
    /// Locked also where there is no cell.
    virtual MapGridState StateAt(Point point) const = 0;
    virtual MergePiece PieceAt(Point point) const = 0;
    virtual const MergeEventData* MergeRow(int id) const = 0;  ///< null at the highest level

    GameState mode = GameState::MainSceneMode;
    bool needsOverlap = false;  ///< only a drop onto an equal object merges
};

bool CountsAsKind(const MergeEventData* kindRow, int kindId, int id);
/// A bought chest doesn't merge any more, a closed island building not yet.
bool LocksAllowMerge(const MergePiece& ori, const MergePiece& tar, GameState mode);
/// The object is of a kind that can merge at all.
bool IsMergeKind(const MapObjectData& row, const MergeEventData* mergeRow);

/// Finds the group of a drop. Whoever keeps the search keeps its lists, so that only the first one allocates; each cell
/// is looked at once.
class MergeSearch {
public:
    /// True when this drop merges.
    bool Drop(const MergeField& field, const MergePiece& dropped, Point cell);
    /// True when results of a merge go on merging: the first one must touch two objects that were there before.
    bool Continue(const MergeField& field, const MergePiece& first, std::span<const MergePiece> results,
                  std::span<const Point> cellsOfLastMerge);

    std::vector<MergePiece> group;   ///< in the order of finding, what was given first
    std::vector<MergePiece> pushed;  ///< others in the drop area

private:
    void Begin(const MergePiece& ori, int kindId);
    bool Visit(Point point);  ///< false outside the board and the second time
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
