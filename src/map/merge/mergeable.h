#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapGrid;
class MapObject;
class MergeTip;

/// Merges an object with others of its kind: a check finds the group, a preview shows it, and `Merge` moves the objects
/// together and creates the results.
class Mergeable {
public:
    static constinit int ContinuousMergCount;  ///< number of merges in the current chain

    /// The group that the last check found. This object comes first.
    std::vector<MapObject*>& DeleteList() { return deleteList; }
    void SetDeleteList(std::span<MapObject* const> group);
    void ResetMergeVariable();

    // --- checks. A successful check makes the other objects of the group stop what they are doing, until you call
    // `Merge` or `CancelMergePreview`.
    bool CheckCanMerge(MapGrid& grid);  ///< `grid` is where the object's anchor would land
    bool CheckFloatingObjCanMerge();
    /// Asks the player to confirm a merge with the universal stone, which merges with objects of other kinds.
    void SyntheticStoneMerge(MapGrid& tagertGrid);
    void Event_SyntheticStoneResultCallBack(bool obj);

    // --- the preview
    void PrepareMergeAnimation(MapGrid& grid);
    /// Ends the preview: all objects move back, but stay in `DeleteList`. Can be called at any time.
    void CancelMergePreview();
    void ShowMergeTip(Vec3 position);
    void HideMergeTip();

    // --- the merge
    void Merge(MapGrid& grid);
    void Merge();  ///< merges a group of floating objects at this object's position
    /// Merges these creatures at the position of this object, and moves the camera to them.
    void Merge(std::span<MapObject* const> mergeList);
    /// Merges these creatures at once, without the animation that gathers them. This object must be the first of the
    /// list.
    void MonsterFiveMerge(std::span<MapObject* const> mergeList, Vec3 startPostion);
    /// Call this when the object leaves the board. Cancels the merge that this object has started, if any, so that the
    /// rest of the group moves back.
    void ClearMergeAnimation();
    /// Sets the animation of a merge that starts at this object.
    void SetMergeAnimation(Sequence animation) { mergeAnimation = animation; }
    void PutAway() { ClearMergeAnimation(); }  ///< `ResetMergeVariable` clears the rest, since merges still read it
    void AnimationOverCheckMerge() {}

    /// Removes the merged objects, which may include this one, and creates the results.
    void GenerateObject(std::span<MapObject* const> list, Point targetPos);
    void GenerateFloatingObject(std::span<MapObject* const> list, Vec3 targetPos);

    Event<void(int)> Event_MergeInDeadland;     ///< the parameter is the id of the merged objects
    Event<void(int)> Event_PureTerrainByMerge;  ///< the parameter is the number of dead cells under the group

private:
    void BeginCheck();
    void HoldGroup();
    static void MergeCallback(Point targetPoint);
    static void ContinueMerge(Point targetPoint, MapObject& result);

    std::vector<MapObject*> deleteList;
    std::vector<MapObject*> resetPosList;  ///< other objects in the drop area, which must make room
    Sequence mergeAnimation;
    Point syntheticStoneTagertGrid;
    Ref<MergeTip> mergeTip;
};
