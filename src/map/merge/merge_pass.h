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

/// Carries a merge out in one go: the group leaves, the results appear, the server and the tasks hear of it.
///
/// The group is back in its pools half way through and may come out again as a result, so everything that is needed
/// afterwards is copied here first. There is one record, which keeps its lists from merge to merge.
class MergePass {
public:
    using Objects = std::span<MapObject* const>;

    static MergePass& Last();
    static MergeCounts CountsOf(Objects group);
    /// A single leftover of a merge with the universal stone is the stone itself.
    static bool LeavesStone(Objects group, int leftovers);
    /// The island has no trophy balls for what finds no cell, so it refuses such a merge; elsewhere always true.
    static bool HasRoom(Objects group, Objects pushed, Point target);

    /// The first of the group is the one that merges.
    void MergeOnCells(Objects group, Objects pushed, Point target, bool isAutomatic);
    void MergeFloating(Objects group, Vec3 place);

    // --- what a chain goes on with
    std::vector<MergePiece> lastMergeGeneratedObjects;  ///< results on cells, without leftovers
    std::vector<Point> lastMoveGridList;                ///< the cells of the group, then those of the results
    std::optional<Point> firstResultCell;

private:
    MergePass();
    bool Begin(Objects group, Point cell);

    // --- taking away
    int CountDeadCells() const;
    void KeepIslandSurvivors(bool isAutomatic);
    void DeleteObject();
    void MoveSqueezedObject();

    // --- making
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

    // --- telling
    void Report();
    void ReportAnniversary();
    void ReportIsland() const;
    void RecordTasks(int deadCells) const;
    void Trace() const;

    /// The merging object as it was.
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
    std::deque<std::string> inheritedNames;  ///< that the player gave to the creatures; each goes on to one result
    std::vector<MergeData> rolled;
    std::vector<int> unplaced;
    MapGridList mergeArea, found;
    std::unique_ptr<GameProto::Update_object_event> change;
};
