#pragma once

#include "core/app/game_state.h"
#include "core/basics/point.h"
#include "engine/motion/ease.h"

class MapObject;

/// The numbers and options of merging, and single questions about objects of the board; the rules behind the answers
/// stand in `merge_rules.h`.
class MergeMgr {
public:
    static constexpr int MERGE_NEED_COUNT = 3;
    static constexpr float FLOATING_MERGE_DISTANCE = 1.2f;
    static constexpr float MOVE_OFFSET = 0.3f;         ///< how far the preview pushes an object aside
    static constexpr float IN_SITU_MOVE_TIME = 0.5f;   ///< one way of the preview's leaning
    static constexpr float MERGE_MOVE_TIME = 0.5f;     ///< the group gathers
    static constexpr float GENERATE_MOVE_TIME = 0.2f;  ///< a result flies to its cell
    static constexpr float BACK_ORIPOS_TIME = 0.2f;
    static constexpr Ease MOVE_EASE = Ease::OutCubic;
    static constexpr float MOVE_RATE = 0.4f;  ///< how far a member leans
    static constexpr float SCALE_RATE = 1.2f;

    static GameState SceneName();

    /// Only a drop onto an equal object merges. The player's choice counts at home, at the anniversary, on the island.
    static bool IsOverlappingMerge();
    static void SetIsOverlappingMerge(bool on);
    /// Results merge on with what they touch. The player's choice counts at home and at the anniversary.
    static bool IsContinuousMerge();
    static void SetIsContinuousMerge(bool on);
    static constinit bool GenerateSpecialDisabled;  ///< no bubbles, for recordings

    /// The second id counts as the kind of the first; that says nothing about the other way round.
    static bool CanMerge(int entityID, int checkID);
    /// The locks of both objects allow a merge.
    static bool CanMerge(const MapObject& ori, const MapObject& tar);
    static bool IsLevelMax(int id);
    static constexpr bool IsFirstClassDragonEgg(int id) { return id >= 50000 && id < 60000 && id % 10 == 2; }

    static void AddScore(int value);
    /// From the second merge of a chain on, a combo ball.
    static void ShowContinuousMergeCount(int count, Point point);
};
