#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapGrid;
class MapObject;
class MergeTip;

/// Merges an object with others of its kind: a check finds the group, a preview shows it, and `Merge` gathers it and
/// creates the results.
class Mergeable {
public:
    static constinit int ContinuousMergCount;  ///< merges in the current chain

    /// The group of the last check, this object first.
    std::vector<MapObject*>& DeleteList() { return deleteList; }
    void SetDeleteList(std::span<MapObject* const> group);
    void ResetMergeVariable();

    // --- the check. If it returns true, the other members wait until `Merge` or `CancelMergePreview`.
    bool CheckCanMerge(MapGrid& grid);  ///< `grid` is the cell for the object's anchor
    bool CheckFloatingObjCanMerge();
    /// Asks the player before merging with the universal stone.
    void SyntheticStoneMerge(MapGrid& tagertGrid);
    void Event_SyntheticStoneResultCallBack(bool obj);

    // --- the preview
    void PrepareMergeAnimation(MapGrid& grid);
    /// Moves all objects back and ends their waiting, but keeps `DeleteList`. Can be called at any time.
    void CancelMergePreview();
    void ShowMergeTip(Vec3 position);
    void HideMergeTip();

    // --- the merge
    void Merge(MapGrid& grid);
    void Merge();  ///< merges a floating group at this object's position
    /// Merges these creatures at the position of this object, and moves the camera to them.
    void Merge(std::span<MapObject* const> mergeList);
    /// Merges a list of creatures in groups of five, at once and at `startPostion`. This object must be the first of
    /// the list.
    void MonsterFiveMerge(std::span<MapObject* const> mergeList, Vec3 startPostion);
    /// Call this when the object leaves the board. Ends its preview or gathering without results, and lets the other
    /// objects of the group go back to their cells.
    void ClearMergeAnimation();
    void AnimationOverCheckMerge() {}  ///< not used at present

    /// Creates the results at once. The group returns to its pools, this object included.
    void GenerateObject(std::span<MapObject* const> list, Point targetPos);
    void GenerateFloatingObject(std::span<MapObject* const> list, Vec3 targetPos);

    Event<void(int)> Event_MergeInDeadland;     ///< the parameter is the object's id
    Event<void(int)> Event_PureTerrainByMerge;  ///< the parameter is the number of dead cells under the group

    std::vector<MapObject*> deleteList;
    std::vector<MapObject*> resetPosList;  ///< other objects in the drop area, which must make room
    Sequence mergeAnimation;

private:
    void BeginCheck();
    void HoldGroup();
    static void MergeCallback(Point targetPoint);
    static void ContinueMerge(Point targetPoint, MapObject& result);

    Point syntheticStoneTagertGrid;
    Ref<MergeTip> mergeTip;
};
