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
#include "map/merge/merge_data.h"
#include "map/merge/merge_rules.h"

namespace GameProto {
class Update_object_event;
}

/// Carries out a merge in one go: removes the group, creates the results, and reports them to the server and the tasks.
///
/// The group returns to its pools half way through, and a result may reuse its objects, so everything that is needed
/// later is copied into the fields of this class first. There is only one `MergePass`, so its lists keep their memory
/// from merge to merge.
class MergePass {
public:
    using Objects = std::span<MapObject* const>;

    static MergePass& Last();
    static MergeCounts CountsOf(Objects group);
    /// True if the merge leaves over exactly one object, and this object is the universal stone.
    static bool LeavesStone(Objects group, int leftovers);
    /// True if the results and the pushed objects find room. False only on the island, which has no trophy balls for
    /// objects without a cell.
    static bool HasRoom(Objects group, Objects pushed, Point target);

    /// `group` begins with the object that started the merge.
    void MergeOnCells(Objects group, Objects pushed, Point target, bool isAutomatic);
    void MergeFloating(Objects group, Vec3 place);

    // --- needed to continue a chain of merges
    std::vector<MergePiece> lastMergeGeneratedObjects;  ///< results on cells, without leftovers
    std::vector<Point> lastMoveGridList;                ///< the cells of the group, then those of the results
    std::optional<Point> firstResultCell;

private:
    MergePass();
    bool Begin(Objects group, Point cell);

    // --- removing the group
    int CountDeadCells() const;
    void KeepIslandSurvivors(bool isAutomatic);
    void DeleteObject();
    void MoveSqueezedObject();

    // --- creating the results
    void GenerateNextLevelObject();
    void GenerateCurrentLevelObject();
    void GenerateActivityEgg();
    void GenerateMapObject(const MergeData& data);
    void TellTutorial(int id) const;
    void GenerateFloating(const MapObjectData& made);
    bool GenerateOnCells(const MergeData& data);
    void GenerateIslandOffer(const MergeData& data);
    void PackOffer(const MergeData& data);
    void PackUnplaced();

    // --- reporting
    void Report();
    void ReportAnniversary();
    void ReportIsland() const;
    void RecordTasks(int deadCells) const;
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
    bool isIsland = false;
    std::vector<MapObject*> consumed, squeezed;
    /// Names that the player gave to creatures of the group; each is passed on to one result.
    std::deque<std::string> inheritedNames;
    std::vector<MergeData> rolled;
    std::vector<int> unplaced;
    MapGridList mergeArea, found;
    std::unique_ptr<GameProto::Update_object_event> change;
};
