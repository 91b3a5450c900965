#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "config/row.h"
#include "engine/base/math.h"
#include "map/board/map_grid_list.h"
#include "map/board/map_kind.h"
#include "map/merge/merge_data.h"
#include "map/merge/merge_rules.h"

namespace GameProto {
class Update_object_event;
}

/// Carries out a merge: removes the group, creates the results and reports both. Removed objects return to their pool
/// and may be reused as results, so copy all needed data before removing them.
class MergePass {
public:
    using Objects = std::span<MapObject* const>;

    static MergePass& Last();
    static MergeCounts CountsOf(Objects group);
    /// True if the universal stone, which merges with objects of other kinds, is left over after the merge.
    static bool LeavesStone(Objects group, int leftovers);
    /// True if the results and the pushed objects find room. Always true on maps with trophy balls, which take objects
    /// without a cell.
    static bool HasRoom(Objects group, Objects pushed, Point target);

    /// `group` begins with the object that started the merge.
    void MergeOnCells(Objects group, Objects pushed, Point target, bool isAutomatic);
    void MergeFloating(Objects group, Vec3 place);

    // --- needed to continue a chain of merges
    std::vector<MergePiece> lastMergeGeneratedObjects;  ///< results that cover cells; leftovers are not included
    std::vector<Point> lastMoveGridList;                ///< the cells of the group, then those of the results
    std::optional<Point> firstResultCell;

private:
    MergePass();
    bool Begin(Objects group, Point cell);

    // --- removing the group
    int CountDeadCells() const;
    void KeepSurvivors(bool isAutomatic);
    void DeleteObject();
    void MoveSqueezedObject();

    // --- creating the results
    void GenerateNextLevelObject();
    void GenerateCurrentLevelObject();
    void GenerateExtraResult();
    void GenerateMapObject(const MergeData& data);
    void GenerateFloating(const MapObjectData& made);
    bool GenerateOnCells(const MergeData& data);
    void PackOffer(const MergeData& data);
    void PackUnplaced();

    // --- reporting
    void Report();
    void Tell(int deadCells) const;
    void Trace() const;

    /// The object that started the merge, as it was before the merge.
    struct Merging {
        int id = 0;
        Point anchor, area;
        Vec3 position;
    } merging;
    RowPtr<MergeEventData> row;
    MergeCounts counts;
    Point target;
    const MapKind* map = nullptr;
    std::vector<MapObject*> consumed, squeezed;
    /// Names that the player gave to creatures of the group. Each new creature takes one, as long as there are any
    /// left.
    std::deque<std::string> inheritedNames;
    std::vector<MergeData> rolled;
    std::vector<int> unplaced;
    MapGridList mergeArea, found;
    std::vector<MovedObject> moved;
    std::vector<MapObject*> made;
    std::unique_ptr<GameProto::Update_object_event> change;
};
