#pragma once

#include <span>
#include <vector>

#include "core/basics/point.h"
#include "engine/base/event.h"
#include "engine/motion/tween.h"

class MapGrid;
class MapObject;
class MergeTip;

/// Merges with its equals: a check finds the group, a preview shows it, `Merge` gathers it and makes the results.
class Mergeable {
public:
    static constinit int ContinuousMergCount;  ///< merges in the present chain

    /// The group of the last check, this object first.
    std::vector<MapObject*>& DeleteList() { return deleteList; }
    void SetDeleteList(std::span<MapObject* const> group);
    void ResetMergeVariable();

    // --- the check. After a yes the other members wait, until `Merge` or `CancelMergePreview`.
    bool CheckCanMerge(MapGrid& grid);  ///< the anchor cell of the drop
    bool CheckFloatingObjCanMerge();
    /// The universal stone asks the player first.
    void SyntheticStoneMerge(MapGrid& tagertGrid);
    void Event_SyntheticStoneResultCallBack(bool obj);

    // --- the preview
    void PrepareMergeAnimation(MapGrid& grid);
    /// Everybody goes back and is free again; the list keeps its members. Harmless at any time.
    void CancelMergePreview();
    void ShowMergeTip(Vec3 position);
    void HideMergeTip();

    // --- the merge
    void Merge(MapGrid& grid);
    void Merge();  ///< of a floating group, where this object is
    /// Merges these creatures, and the camera shows it.
    void Merge(std::span<MapObject* const> mergeList);
    /// Merges creatures in fives, this one first, at once and at this place.
    void MonsterFiveMerge(std::span<MapObject* const> mergeList, Vec3 startPostion);
    /// The object leaves the board: its preview or gathering ends without results, and the others are free again.
    void ClearMergeAnimation();
    void AnimationOverCheckMerge() {}  ///< a glide that asks for it has ended; none does

    /// The results, at once. The group goes back to its pools, and this object with it.
    void GenerateObject(std::span<MapObject* const> list, Point targetPos);
    void GenerateFloatingObject(std::span<MapObject* const> list, Vec3 targetPos);

    Event<void(int)> Event_MergeInDeadland;     ///< with its id
    Event<void(int)> Event_PureTerrainByMerge;  ///< with the number of dead cells under the group

    std::vector<MapObject*> deleteList;
    std::vector<MapObject*> resetPosList;  ///< others in the drop area, which must make room
    Sequence mergeAnimation;

private:
    void BeginCheck();
    void HoldGroup();
    static void MergeCallback(Point targetPoint);
    static void ContinueMerge(Point targetPoint, MapObject& result);

    Point syntheticStoneTagertGrid;
    Ref<MergeTip> mergeTip;
};
